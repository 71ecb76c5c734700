namespace Game;

/// <summary>The screen of the overview. Before the invasions it offers the next stage; afterwards it shows the world tier and the event.</summary>
public sealed partial class MapOverviewPanel : Component
{
    public SceneObject closeButton, map;
    public SceneObject communityMissionPanel, contributionPanel, tierButton, continueButton, stageInfoPanel;
    public CustomLocalizedText biomeText, chapterText;
    public Image stageBg;
    public Sprite stageBgMainQuest, stageBgNormal;

    /// <summary>The one that leads back to the map.</summary>
    public MapZoomButton mapZoomButton;
    public MapPanel mapMenu;
    public WorldTierPanel worldTierPanel;
    public bool shouldReopenTopPanel;

    public void Init()
    {
        EventManager.DisableMapCameraZoom(true);
        SetPanel();
        EventManager.CloseTopCurrencyAndSettings(true);
        map.SetActive(false);
        Object.SetActive(true);
    }

    /// <summary>The player is on the way back to the map, not into an island's panel.</summary>
    public void CloseOverviewPanel() => shouldReopenTopPanel = true;

    /// <summary>Flies back to the map.</summary>
    public void Leave()
    {
        CloseOverviewPanel();
        mapZoomButton.OnClick();
    }

    public void OnClickContinue()
    {
        var dungeon = mapMenu.GetWhereYouLeftOffDungeon();
        Leave();
        // The map is there from the beginning of the flight, so the camera can make straight for the dungeon.
        EventManager.PanMapCameraToPositionFromDungeonSO(dungeon, closeUp: false, lerp: false);
    }

    protected override void Enabled() => closeButton.SetActive(false);

    protected override void Disabled()
    {
        if (!shouldReopenTopPanel)
            return;
        shouldReopenTopPanel = false;
        EventManager.CloseTopCurrencyAndSettings(false);
        map.SetActive(true);
        closeButton.SetActive(true);
        EventManager.DisableMapCameraZoom(false);
    }

    void SetPanel()
    {
        bool hasInvasions = EventManager.IsIslandInInvasionMode(0);
        foreach (var part in (ReadOnlySpan<SceneObject>)[communityMissionPanel, contributionPanel, tierButton])
            part.SetActive(hasInvasions);
        continueButton.SetActive(!hasInvasions);
        stageInfoPanel.SetActive(!hasInvasions);
        if (hasInvasions)
            return;
        var dungeon = Stages.Furthest;
        dungeon.Name(biomeText, chapterText);
        stageBg.Sprite = dungeon.HasMainQuest() ? stageBgMainQuest : stageBgNormal;
    }
}
