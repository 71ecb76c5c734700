namespace Game;

/// <summary>
/// The card of the selected dungeon, which shows its enemies and its loot. From here, the player enters the dungeon or changes the party
/// first.
/// </summary>
public sealed partial class ChapterInfoPanel : Component
{
    const float Height = 420, ExpeditionHeight = 384;
    const string NormalTween = "chapterInfoPanel_Normal", ExpeditionTween = "chapterInfoPanel_OfflineEarnings";
    const string Title = "<size=14><line-height=19>{XX}</line-height></size><br>{YY}";

    public DungeonData_SO dungeonData;
    public CustomLocalizedText dungeonName;
    public Label requiredRating;
    public ClosePanelButton closeButton;
    public Button enterButton, partyButton;
    public MapHeroSelectPanel mapHeroSelectPanel;
    public Image stageBg, panelBg, accent;
    public Sprite stageBgNormal, stageBgMainQuest, stageBgOfflineEarnings, stageBgNotCompleted;
    public SceneObject mainQuestIcon, offlineIcon, normalIcon, invasionExtraLootImage;
    public List<SceneObject> uiToCloseForOfflineEarnings = [];

    /// <summary>One field for each world tier. Its first child is the lock, its second child the number.</summary>
    public List<Image> tierIndicators = [];
    public Sprite mapDetailsTierIndicatorLocked, mapDetailsTierIndicatorUnlocked, mapDetailsTierIndicatorCompleted, mapDetailsTierIndicatorInvaded;
    public MapLootIndicatorsUi mapLootIndicatorsUi;
    public ChapterInfoPanelQuestUi chapterInfoPanelQuestUi;
    public MapEnemiesInfoUi mapEnemiesInfoUi;

    CustomLocalizedText _invasionText;
    string _tween = NormalTween;

    public void Init(DungeonData_SO dungeonData)
    {
        this.dungeonData = dungeonData;
        // Reading the enemies also creates the dungeon's rating and loot, if they come from its invasion data and don't exist yet.
        _ = dungeonData.Enemies;
        SetTexts();
        SetBg();
        closeButton.Object.SetActive(true);
        closeButton.SetCloseAction(OnClickClose);
        enterButton.Interactable = Stages.PartyHasHero;
        mapLootIndicatorsUi.Init(dungeonData);
        chapterInfoPanelQuestUi.Init(dungeonData);
        mapEnemiesInfoUi.Init(dungeonData);
        SetTierIndicators();
        SetHeight();
        EventManager.DisableMapZoomPanel(true);
        Object.SetActive(true);
    }

    public bool IsMainQuestDungeon() => dungeonData.HasMainQuest();

    /// <summary>
    /// Starts the dungeon without spending a ticket. The expedition's dungeons cost tickets, so their card lacks this button.
    /// </summary>
    public void OnClickEnterDungeon() => EventManager.StartDungeon(dungeonData);

    public void OnClickSelectHeroes()
    {
        OnClickClose();
        mapHeroSelectPanel.Init(dungeonData);
        Object.SetActive(false);
    }

    public void OnClickClose()
    {
        EventManager.MapDungeonSelectUiClosed();
        EventManager.DeactivateMapIndicatorCamera(Vector3.Zero);
        EventManager.DisableMapZoomPanel(false);
        closeButton.Object.SetActive(false);
    }

    protected override void Enabled()
    {
        EventManager.OnInvasionStarted += Init;
        _tween = dungeonData.IsExpedition() ? ExpeditionTween : NormalTween;
        TweenComponent.RestartAll(Object, _tween);
    }

    protected override void Disabled()
    {
        EventManager.OnInvasionStarted -= Init;
        closeButton.Object.SetActive(false);
        mapLootIndicatorsUi.Disable();
        TweenComponent.RewindAll(Object, _tween);
    }

    void SetTexts()
    {
        var place = ("XX", (object?)new LocalizedString(LocalizationTable.Dungeons, dungeonData.locationNameKey));
        if (IsMainQuestDungeon())
            dungeonName.Apply($"{Title} {Stages.ChapterNumber}", place, ("YY", new LocalizedString(LocalizationTable.General, "Chapter")));
        else
            dungeonName.Apply(Title, place, ("YY", new LocalizedString(LocalizationTable.Dungeons, dungeonData.dungeonNameKey)));
        double difficulty = dungeonData.GetVisualDifficulty();
        requiredRating.Say(() => Writing.Short(difficulty));
        requiredRating.Colour = PartyMatch.For(dungeonData).Colour;
    }

    void SetBg()
    {
        var invasion = dungeonData.InvasionModeData;
        bool isExpedition = dungeonData.IsExpedition(), isTuned = !isExpedition && invasion.isInInvasionMode;
        bool isInvaded = isTuned && invasion.IsInvadedInCurrentTier;
        var (band, icon, accentColour, panelColour) =
            isExpedition ? (stageBgOfflineEarnings, offlineIcon, "#8C45FF", "#2E2242")
            : isInvaded ? (stageBgMainQuest, normalIcon, "#C2A466", "#3F2724")
            : isTuned && invasion.highestCompletedTier >= EventManager.GetInvasionTier() ? (stageBgMainQuest, normalIcon, "#C2A466", "#2D2D21")
            : isTuned ? (stageBgNotCompleted, normalIcon, "#8D887F", "#423F3B")
            : IsMainQuestDungeon() ? (stageBgMainQuest, mainQuestIcon, "#C2A466", "#2D2D21")
            : (stageBgNormal, normalIcon, "#C0D2DD", "#272F30");
        (stageBg.Sprite, accent.Colour, panelBg.Colour) = (band, Colour.FromHtml(accentColour), Colour.FromHtml(panelColour));
        foreach (var one in (ReadOnlySpan<SceneObject>)[mainQuestIcon, offlineIcon, normalIcon])
            one.SetActive(one == icon);
        invasionExtraLootImage.SetActive(isInvaded);
        if (isInvaded)
            _invasionText.Apply(LocalizationTable.UI, invasion.HasRarerLoot ? "Invaded: rarer loot" : "Invaded");
        uiToCloseForOfflineEarnings.ForEach(part => part.SetActive(!isExpedition));
    }

    /// <summary>Sets the height of the card, which is smaller for the expedition's dungeons.</summary>
    void SetHeight() => Object.Rect.SetSize(1, dungeonData.IsExpedition() ? ExpeditionHeight : Height);

    void SetTierIndicators()
    {
        for (int tier = 1; tier <= tierIndicators.Count; tier++)
        {
            var (plate, state) = (tierIndicators[tier - 1], dungeonData.InvasionModeData.StateAt(tier));
            plate.Sprite = state switch
            {
                TierState.Locked => mapDetailsTierIndicatorLocked,
                TierState.Completed => mapDetailsTierIndicatorCompleted,
                TierState.Invaded => mapDetailsTierIndicatorInvaded,
                _ => mapDetailsTierIndicatorUnlocked,
            };
            var number = plate.Transform.GetChild(1).Object;
            plate.Transform.GetChild(0).Object.SetActive(state == TierState.Locked);
            number.SetActive(state != TierState.Locked);
            number.Get<Label>()!.Colour = state == TierState.Completed ? Theme.OnLight : Theme.OnDark;
        }
    }
}
