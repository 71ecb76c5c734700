namespace Game;

/// <summary>
/// The controls over the overview of all islands. Before the first invasions, they offer to continue with the next dungeon. After that,
/// they show the world tier and the community event.
/// </summary>
public sealed partial class MapOverviewPanel : Component
{
    public SceneObject closeButton, map;
    public SceneObject communityMissionPanel, contributionPanel, tierButton, continueButton, stageInfoPanel;
    public CustomLocalizedText biomeText, chapterText;
    public Image stageBg;
    public Sprite stageBgMainQuest, stageBgNormal;

    /// <summary>The button that leads back to the map.</summary>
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

    /// <summary>
    /// Lets the top bar appear again when this panel closes. Called when the player returns to the map, but not when he opens the panel of
    /// an island.
    /// </summary>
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
        // The map is active from the beginning of the flight, so the camera can fly directly to the dungeon.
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
