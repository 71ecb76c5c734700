namespace Game;

/// <summary>
/// The result of a run, won or lost. Shows experience and loot that the player has already received.
/// </summary>
public sealed partial class DungeonClearMenu : Component
{
    public SceneObject mainCamera, mainVcam;
    public ResultStage stage;

    /// <summary>Template of a hero on the stage, with a <see cref="PlayableCharacter_InHeroDetailsPanel"/>.</summary>
    public Template character;

    /// <summary>Panels with the heroes' experience, from left to right.</summary>
    public List<HeroEndGamePanel> heroPanels = [];
    public ShowAcquiredLootsUi dungeonClearLootMenu;
    public DungeonManager dungeonManager;
    public SceneObject nextButton, claimButton, campButton;
    public List<CustomLocalizedText> claimTexts = [];

    /// <summary>Parent of the panels with the heroes' experience.</summary>
    public SceneObject heroesPanel;
    public SceneObject firstPanel, statsPanel, endPanel;
    public EndGameGoldMultiplierButton endGameGoldMultiplierButton;
    public Button restartButton;
    public EnterDungeonButtonUi enterDungeonButtonUi;

    public int LevelUpsCompletedCount { get; private set; }

    public int TotalLevelsGained { get; private set; }

    static DropManager Drops => SceneObject.Find(DropManager.ObjectName)!.Get<DropManager>()!;

    /// <summary>The heroes of the party, each at the place of his slot. A hero who is alone stands in the middle.</summary>
    static List<(Character_Data hero, int place)> Party
    {
        get
        {
            var party = GlobalVariables.Instance.selectedCharacterGroup.Index().Where(static slot => slot.Item is not null).ToList();
            return party.ConvertAll(slot => (slot.Item!, party.Count == 1 ? 1 : slot.Index));
        }
    }

    /// <summary>Gives the heroes their experience. Must be called once, as soon as the run is decided.</summary>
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
        // The tutorial continues in the camp, so the player can't repeat the dungeon now.
        if (EventManager.GetCurrentTutorialStep() is { index: < Lesson.Place.ToTheSecondQuest }
            && EventManager.GetCurrentTutorialId() == Tutorial.Starting)
            restartButton.Interactable = false;
        CallLater(stage.Open(), () =>
        {
            banner.SetActive(true);
            firstPanel.SetActive(true);
        });
    }

    /// <summary>
    /// Adds the number of levels that a hero has gained. Each panel calls
    /// this once, and the last call reports the sum to the community event.
    /// </summary>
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

    /// <summary>Ends the counting for all heroes, because a player who skips one doesn't want to wait for the others.</summary>
    void SkipAllXp()
    {
        foreach (var panel in heroPanels)
            panel.SkipXp();
    }
}
