namespace Game;

/// <summary>
/// The screen of the island map. It says where the camera looks when the map opens, and offers to go on where the player left off.
/// </summary>
public sealed partial class MapPanel : Component
{
    public SceneObject mapObj;

    /// <summary>Sea and islands, which the overview shows as well.</summary>
    public SceneObject land;
    public ChapterInfoPanel chapterInfoPanel;
    public IslandInfoPanel islandInfoPanel;
    public MapOverviewPanel overviewPanel;
    public MapTopBanner mapTopBanner;
    public SceneObject continuePanel;
    public CustomLocalizedText biomeText, chapterText;
    public Label chapterTextTMP;
    public Image stageBg;
    public Sprite stageBgMainQuest, stageBgOfflineEarnings, stageBgNormal;

    static GlobalVariables State => GlobalVariables.Instance;

    static DungeonData_SO? FirstOpen => State.dungeonSoListForContinueWhereYouLeftOff.Find(Stages.IsOpen);

    static bool HasMainQuest => EventManager.GetMainQuest() is not null;

    /// <param name="dungeonId">-1 for none in particular.</param>
    /// <param name="type">-1 opens the dungeon's card if it is unlocked; anything else only goes there.</param>
    public void Init(int dungeonId, int type)
    {
        // An event's panel leads to a dungeon from the open map, too.
        CloseCard();
        if (overviewPanel.Object.ActiveSelf)
            overviewPanel.Leave();

        Get<Canvas>()!.CatchesPointer = true;
        land.SetActive(true);
        mapObj.SetActive(true);
        SetContinueWhereYouLeftOffPanel();
        EventManager.SetTopCurrencyPanelCurrencies(CurrencyType.Diamonds, CurrencyType.Gold, CurrencyType.Darizavare, CurrencyType.Medal);
        Object.SetActive(true);

        if (dungeonId == -1 || EventManager.ShouldUnlockOfflineEarningsIsland())
            Pan(HasMainQuest ? FirstOpen ?? State.allDungeons[^1] : Stages.LastEntered ?? State.allDungeons[0]);
        else if (type == -1 && Find(dungeonId) is { isUnlocked: true })
            SetSelectedDungeonFromInit(dungeonId);
        else
            Pan(Find(dungeonId) ?? Stages.LastEntered ?? State.allDungeons[0]);
        mapTopBanner.ShowIslandUnderCamera();
    }

    public void SetSelectedDungeonFromInit(int id) => Select(Find(id)!);

    public void OpenChapterInfoPanel(DungeonData_SO dungeonData) => chapterInfoPanel.Init(dungeonData);

    public void ActivateMapPanelCanvas(bool activate) => Get<Canvas>()!.IsEnabled = activate;

    public void CloseMap()
    {
        CloseCard();
        mapObj.SetActive(false);
        land.SetActive(false);
        Object.SetActive(false);
    }

    public void GoToIslandClicked() => EventManager.CloseMap();

    public void SetContinueWhereYouLeftOffPanel()
    {
        continuePanel.SetActive(State.allDungeons[0].isCompleted);
        if (!continuePanel.ActiveSelf)
            return;
        var dungeon = HasMainQuest ? Stages.Furthest : Stages.LastEntered ?? State.allDungeons[^1];
        dungeon.Name(biomeText, chapterText);
        chapterTextTMP.Colour = dungeon.IsExpedition() ? Theme.OnDark : Theme.OnLight;
        stageBg.Sprite = dungeon.IsExpedition() ? stageBgOfflineEarnings
            : !HasMainQuest || dungeon.HasMainQuest() || dungeon.InvasionModeData.isInInvasionMode ? stageBgMainQuest : stageBgNormal;
    }

    /// <summary>While a quest runs, the first open dungeon, though the card shows the last: on one road they are the same.</summary>
    public DungeonData_SO GetWhereYouLeftOffDungeon() =>
        (HasMainQuest ? FirstOpen : Stages.LastEntered)
            ?? State.allDungeons.FindLast(static dungeon => dungeon.isCompleted) ?? State.allDungeons[0];

    public void OnClickContinue() => Select(GetWhereYouLeftOffDungeon());

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    static DungeonData_SO? Find(int id) => State.allDungeons.Find(dungeon => dungeon.id == id);

    static void Pan(DungeonData_SO dungeon) => EventManager.PanMapCameraToPositionFromDungeonSO(dungeon, closeUp: false, lerp: false);

    /// <summary>The expedition's dungeons are chosen on its ladder.</summary>
    static void Select(DungeonData_SO dungeon)
    {
        if (!dungeon.IsExpedition())
            EventManager.OpenMapDungeonSelectUi(dungeon);
        EventManager.PanMapCameraToPositionFromDungeonSO(dungeon, closeUp: true, lerp: false);
    }

    /// <summary>A card that went with the map would leave all tiles dead.</summary>
    void CloseCard()
    {
        if (chapterInfoPanel.Object.ActiveSelf)
            chapterInfoPanel.closeButton.OnClick();
    }

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnCloseMap, CloseMap, listens);
        EventManager.Listen(ref EventManager.OnOpenMapDungeonSelectUi, OpenChapterInfoPanel, listens);
        EventManager.Listen(ref EventManager.OnActivateMapPanelCanvas, ActivateMapPanelCanvas, listens);
        EventManager.Listen(ref EventManager.OnOpenIslandInfoPanel, islandInfoPanel.Init, listens);
    }
}

/// <summary>What lies over the islands while no overview is shown.</summary>
public sealed class MapBasePanel : Component
{
    /// <summary>How much lower than the banner the event stands in a narrow window.</summary>
    internal const float BelowBanner = 80;

    public SceneObject communityMissionSmallPanel;

    bool _isBesideBanner;

    /// <summary>A wide window has room for the event there.</summary>
    internal static bool HasRoomBesideBanner =>
        Input.ScreenSize.X / PhoneFrame.Scale > PhoneFrame.Width + 2 * (CommunityMissionPanelSmall.Width + 2 * Theme.Margin);

    protected override void Enabled()
    {
        ShowEvent(false);
        EventManager.OnDisableMapZoomPanel += ShowEvent;
    }

    protected override void Disabled() => EventManager.OnDisableMapZoomPanel -= ShowEvent;

    protected override void Frame()
    {
        if (_isBesideBanner == HasRoomBesideBanner)
            return;
        _isBesideBanner = !_isBesideBanner;
        communityMissionSmallPanel.Rect.AnchoredPosition += new Vector2(0, _isBesideBanner ? BelowBanner : -BelowBanner);
    }

    /// <summary>Like the zoom, it leaves the little that a dungeon's card shows of the map free.</summary>
    void ShowEvent(bool isCardOpen) => communityMissionSmallPanel.SetActive(!isCardOpen && EventManager.IsIslandInInvasionMode(0));
}

public sealed class OpenMapButton : Component
{
    public void OnClick() => EventManager.OpenMap(-1, -1);
}
