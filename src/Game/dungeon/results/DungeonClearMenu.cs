namespace Game;

/// <summary>
/// The end of a run, won or lost: the party on its stands counts its experience, then the loot is turned over, then the way leads home or in again.
/// It only shows. Everything has been the player's since the run was decided.
/// </summary>
public sealed partial class DungeonClearMenu : Component
{
    public SceneObject mainCamera, mainVcam;
    public ResultStage stage;

    /// <summary>With a <see cref="PlayableCharacter_InHeroDetailsPanel"/>.</summary>
    public Template character;

    /// <summary>By party slot.</summary>
    public List<HeroEndGamePanel> heroPanels = [];
    public ShowAcquiredLootsUi dungeonClearLootMenu;
    public DungeonManager dungeonManager;
    public SceneObject nextButton, claimButton, campButton;
    public List<CustomLocalizedText> claimTexts = [];

    /// <summary>What the heroes' panels stand in. They count while the cameras still move.</summary>
    public SceneObject heroesPanel;
    public SceneObject firstPanel, statsPanel, endPanel;
    public EndGameGoldMultiplierButton endGameGoldMultiplierButton;
    public Button restartButton;
    public EnterDungeonButtonUi enterDungeonButtonUi;

    public int LevelUpsCompletedCount { get; private set; }

    public int TotalLevelsGained { get; private set; }

    static DropManager Drops => SceneObject.Find(DropManager.ObjectName)!.Get<DropManager>()!;

    /// <summary>Everybody at the place of his slot, and a lone hero in the middle.</summary>
    static List<(Character_Data hero, int place)> Party
    {
        get
        {
            var party = GlobalVariables.Instance.selectedCharacterGroup.Index().Where(static slot => slot.Item is not null).ToList();
            return party.ConvertAll(slot => (slot.Item!, party.Count == 1 ? 1 : slot.Index));
        }
    }

    /// <summary>To be called once, as soon as the run is decided. The panels show it when the menu opens.</summary>
    public void PayExperience()
    {
        foreach (var panel in heroPanels)
            panel.Object.SetActive(false);
        foreach (var (hero, place) in Party)
        {
            heroPanels[place].Object.SetActive(true);
            heroPanels[place].Init(hero, this);
        }
    }

    public void Init(bool isCompleted, bool isInvaded)
    {
        mainCamera.SetActive(false);
        mainVcam.SetActive(false);
        stage.Set(isCompleted);
        foreach (var (hero, place) in Party)
            stage.Stand(character, hero, place);

        var dungeon = GlobalVariables.Instance.currentDungeon_SO!;
        SetUi(dungeon, isCompleted, isInvaded);
        SetCurrentTierIndicator(dungeon, EventManager.GetInvasionTier());
        InGameAudioManager.Instance?.PlayWinLose(isCompleted);

        string onwards = Drops.HasLoot ? "Claim loot" : "Continue";
        claimTexts.ForEach(text => text.Apply(LocalizationTable.UI, onwards));
        Object.SetActive(true);
        enterDungeonButtonUi.Init(dungeon);
        // The next lessons wait in the camp.
        if (EventManager.GetCurrentTutorialStep() is { index: < Lesson.Place.ToTheSecondQuest }
            && EventManager.GetCurrentTutorialId() == Tutorial.Starting)
            restartButton.Interactable = false;
        CallLater(stage.Open(), () =>
        {
            banner.SetActive(true);
            firstPanel.SetActive(true);
        });
    }

    /// <summary>Each panel tells once how many levels its hero has gained.</summary>
    public void LevelUpCompleted(int totalLevels)
    {
        TotalLevelsGained += totalLevels;
        if (++LevelUpsCompletedCount == Party.Count)
            CommunityEventProgressLogger.Instance?.HeroLeveledUp(TotalLevelsGained);
    }

    public void OnClickClaimLoot()
    {
        foreach (var panel in heroPanels)
            panel.Object.SetActive(false);
        statsPanel.SetActive(false);
        firstPanel.SetActive(false);
        var drops = Drops;
        dungeonClearLootMenu.Init(drops);
        endGameGoldMultiplierButton.Init(drops.currencyDroppedAmounts.Find(static dropped => dropped.currencyType == CurrencyType.Gold));
        MakeRoomForOffer();
        nextButton.SetActive(false);
        endPanel.SetActive(true);
        EventManager.SaveGame(SaveType.SaveAll);
    }

    public void OnClickCamp() => dungeonManager.EndDungeon();

    public void OnClickRestart() => dungeonManager.RestartDungeon();

    void ShowSummary(bool shown)
    {
        heroesPanel.SetActive(!shown);
        firstPanel.SetActive(!shown);
        statsPanel.SetActive(shown);
    }

    /// <summary>Who can't wait for one hero doesn't want to wait for the others.</summary>
    void SkipAllXp()
    {
        foreach (var panel in heroPanels)
            panel.SkipXp();
    }
}
