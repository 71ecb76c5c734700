namespace Game;

/// <summary>
/// The screen of the island map. It places the camera when the map opens, and offers to continue where the player left off.
/// </summary>
public sealed partial class MapPanel : Component
{
    public SceneObject mapObj;

    /// <summary>The sea and the islands, which the overview shows as well.</summary>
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

    /// <param name="dungeonId">
    /// The dungeon to show, or -1 to let the map choose. Ignored if the map is about to reveal the expedition's island.
    /// </param>
    /// <param name="type">-1 also opens the dungeon's card, if the dungeon is unlocked. Any other value only moves the camera.</param>
    public void Init(int dungeonId, int type)
    {
        // The map may already be open and show a dungeon's card or the overview.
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

    /// <summary>
    /// Returns the dungeon that the button "Continue" leads to. During the main quests, this is the first open dungeon, and later the one
    /// that the player entered last.
    /// </summary>
    public DungeonData_SO GetWhereYouLeftOffDungeon() =>
        (HasMainQuest ? FirstOpen : Stages.LastEntered)
            ?? State.allDungeons.FindLast(static dungeon => dungeon.isCompleted) ?? State.allDungeons[0];

    public void OnClickContinue() => Select(GetWhereYouLeftOffDungeon());

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    static DungeonData_SO? Find(int id) => State.allDungeons.Find(dungeon => dungeon.id == id);

    static void Pan(DungeonData_SO dungeon) => EventManager.PanMapCameraToPositionFromDungeonSO(dungeon, closeUp: false, lerp: false);

    /// <summary>
    /// Moves the camera to a dungeon and opens its card. For the expedition's dungeons no card opens, because they are chosen in a menu of
    /// their own.
    /// </summary>
    static void Select(DungeonData_SO dungeon)
    {
        if (!dungeon.IsExpedition())
            EventManager.OpenMapDungeonSelectUi(dungeon);
        EventManager.PanMapCameraToPositionFromDungeonSO(dungeon, closeUp: true, lerp: false);
    }

    /// <summary>Closes the open card, if there is one, through its button. This also lets the dungeons react to taps again.</summary>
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

/// <summary>Controls of the map that are hidden in the overview.</summary>
public sealed class MapBasePanel : Component
{
    /// <summary>
    /// How far the event's card is moved down in a narrow window, where it has no room beside the banner. In canvas units.
    /// </summary>
    internal const float BelowBanner = 80;

    public SceneObject communityMissionSmallPanel;

    bool _isBesideBanner;

    /// <summary>Whether the window is wide enough for the event's card beside the banner.</summary>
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

    /// <summary>Shows the event's card if there are invasions already and no dungeon's card is open.</summary>
    void ShowEvent(bool isCardOpen) => communityMissionSmallPanel.SetActive(!isCardOpen && EventManager.IsIslandInInvasionMode(0));
}

public sealed class OpenMapButton : Component
{
    public void OnClick() => EventManager.OpenMap(-1, -1);
}
