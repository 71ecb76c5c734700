using Game;

namespace Tests;

/// <summary>
/// A new player. He taps where the tutorial's hand points, or on the tutorial's text if there is no hand. Between two steps he does what
/// the tutorial has asked for: he watches a fight to its end, takes rewards, returns to the camp, and plays the dungeon that the quest or
/// the invasion needs. Tests, the gallery and benchmarks share this class.
/// </summary>
sealed class Novice
{
    /// <summary>Key under which the simulated service saves the achievements.</summary>
    const string AchievementsKey = "Simulated.achievements";

    /// <summary>
    /// Seconds that the player reads a step of the tutorial before tapping,
    /// and seconds without a step after which the player acts on his own.
    /// </summary>
    const double Reading = .4, Waiting = 1;

    /// <summary>Buttons that the player presses as soon as they are visible. The first one has priority.</summary>
    static readonly string[] WaysOn = ["Claim loot", "BaseCamp"];

    double _idleSince;

    /// <summary>Length of a frame in seconds, while the player only watches.</summary>
    public double Frame { get; init; } = 1 / 30.0;

    /// <summary>Called once for each step of the tutorial, just before the player taps.</summary>
    public Action<Tutorial_SO>? Looks { get; set; }

    /// <summary>Ids of the tutorial steps that the player has seen.</summary>
    public List<int> Seen { get; } = [];

    public static TutorialManager Tutorials => Scenes.Find<TutorialManager>()!;

    /// <summary>The tutorial step on the screen, or null between two steps.</summary>
    public static Tutorial_SO? Shown => TutorialPanel.Current?.tutorialStep;

    static GlobalVariables State => GlobalVariables.Instance;

    /// <summary>
    /// Marks all tutorials as finished, and the achievement for the first one as earned. Must be called before the game starts.
    /// </summary>
    public static void Graduate()
    {
        int[] lengths = [TutorialData_SO.StartingSteps, 10, 13];
        foreach (var (tutorial, steps) in lengths.Index())
            Preferences.Set(TutorialManager.PerTutorialKey(tutorial), steps);
        if (!Preferences.Has(AchievementsKey))
            Preferences.Set(AchievementsKey, """{"first_lantern":1}""");
    }

    /// <summary>Ends the tutorial of the first fight, so that the fight goes on without it. Must be called during that fight.</summary>
    public static void FightUnguided() => Tutorials.LeaveFirstFight();

    /// <summary>
    /// Marks the campaign as won up to this dungeon, and its quests as claimed. So the later tutorials begin without hours of fights.
    /// </summary>
    static void WinUpTo(int dungeonId)
    {
        Shortcut.Win(State.allDungeons.Where(dungeon => dungeon.id <= dungeonId && !dungeon.isCompleted));
        foreach (var quest in Scenes.Find<QuestManager>()!.mainQuestDatas.Where(static quest => quest.isCompleted))
            (quest.isClaimed, quest.isActive) = (true, false);
        EventManager.SaveGame(SaveType.SaveAll);
        Scenes.Find<QuestManager>()!.Init();
        World.Advance(seconds: .1);
    }

    public void Finish(int tutorial) => PlayUntil(() => EventManager.IsTutorialCompleted(tutorial));

    /// <summary>
    /// Plays the other two tutorials after the first one. Only the dungeons that
    /// belong to them are really played, with heroes who are strong enough.
    /// </summary>
    public void FinishLaterTutorials()
    {
        foreach (int tutorial in (ReadOnlySpan<int>)[Tutorial.Retire, Tutorial.Invasion])
        {
            Reach(tutorial);
            Finish(tutorial);
        }
    }

    /// <summary>Brings the game from any state to the beginning of one of the later tutorials.</summary>
    public void Reach(int tutorial)
    {
        const int BeforeTheCage = 9, LastOfTheIsland = 17;

        PlayUntil(static () => TutorialScene.IsMainMenuOpen);
        var options = DebugOptions.Current;
        (options.HeroDamageMultiplierEnabled, options.HeroDamageMultiplier) = (true, 250);
        (options.EnemyDamageMultiplierEnabled, options.EnemyDamageMultiplier) = (true, .003f);
        WinUpTo(tutorial == Tutorial.Retire ? BeforeTheCage : LastOfTheIsland);
        // The home screen only notices the victories when it opens.
        EventManager.CloseMainMenu();
        EventManager.OpenMainMenu();
    }

    /// <summary>Plays until this tutorial step is shown, but doesn't tap on it.</summary>
    public void PlayTo(int stepId) => PlayUntil(() => Shown?.tutorialId == stepId);

    public void PlayUntil(Func<bool> isDone, double seconds = 900)
    {
        for (double end = Clock.RealTime + seconds; !isDone();)
        {
            if (Clock.RealTime > end)
            {
                throw new TimeoutException($"Stuck at step {EventManager.GetCurrentTutorialStep()?.tutorialId} in {State.gameState}, "
                    + $"after {string.Join(' ', Seen)}. Shown: {string.Join(", ", Hand.Texts().Take(60))}");
            }
            if (!FollowGuide())
                ActAlone();
        }
    }

    /// <summary>Taps where the current tutorial step wants it. Returns false if there is no step.</summary>
    public bool FollowGuide()
    {
        if (TutorialPanel.Current is not { tutorialStep: { } step } panel)
            return false;
        World.Advance(Reading);
        if (panel.tutorialStep == step && panel.WantedTap is not null)
        {
            if (Seen is not [.., var last] || last != step.tutorialId)
            {
                Seen.Add(step.tutorialId);
                Looks?.Invoke(step);
            }
            TryTap(panel.WantedTap);
        }
        _idleSince = Clock.RealTime;
        return true;
    }

    /// <summary>Runs one frame. From time to time, the player also presses something without being told to.</summary>
    public void ActAlone()
    {
        World.Step(Frame);
        if (Shown is not null || Clock.RealTime < _idleSince + Waiting)
            return;
        _idleSince = Clock.RealTime;
        if (WaysOn.Any(static way => TryTap(way)) || State.gameState != GameState.InMainScene)
            return;
        if (TryTap(Scenes.Find<StoreItemClaimPanel>()?.claimButton) || TryClosePopup())
            return;
        if (!(WantsToPlay && TryPlay()))
            _ = TryTap("CloseButton") || TryTap("Leave Map");
    }

    /// <summary>Whether the tutorial is waiting for a victory in a dungeon.</summary>
    static bool WantsToPlay => EventManager.GetCurrentTutorialStep()?.tutorialId switch
    {
        Lesson.ToTheFirstQuest or Lesson.ToTheSecondQuest => EventManager.GetMainQuest() is { mainQuestData.isCompleted: false },
        Lesson.DrivenOut => EventManager.IsIslandInvadedInTier(0),
        Lesson.AChest or Lesson.TheCage => true,
        _ => false,
    };

    static bool TryPlay()
    {
        if (TryTap("ENTER"))
            return true;
        if (EventManager.GetCurrentTutorialId() != Tutorial.Invasion)
            return TryTap("PLAY");
        var invaded = Scenes.FindAll<MapTile>().Find(static tile => tile.dungeonData.InvasionModeData.IsInvadedInCurrentTier);
        return invaded is null ? TryTap("Main Menu/Map") : TryTap($"{invaded.Name}/Touch") || TryTap("Show Invasion");
    }

    /// <summary>Closes a popup with its first button, because that one never agrees to anything.</summary>
    static bool TryClosePopup() => Scenes.Find<Popup_Base>()?.GetAllInChildren<Button>().Exists(static button => TryTap(button.Object)) == true;

    static bool TryTap(string what) => TryTap(Hand.Reach(what));

    static bool TryTap(SceneObject? thing) => thing is not null && TryTap(Hand.Reach(thing));

    static bool TryTap(Vector2? place)
    {
        if (place is not { } pixel)
            return false;
        Hand.Tap(pixel);
        return true;
    }
}
