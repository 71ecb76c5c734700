using Game;

namespace Tests;

/// <summary>
/// A new player. He taps where the hand points, and on the words where there is no hand. Left alone he does what the guide has asked: watches
/// a fight to its end, takes what he is given, goes back to the camp, and plays the dungeon that the quest or the invasion wants.
/// He only ever touches the screen. Tests, gallery and benchmarks share him.
/// </summary>
sealed class Novice
{
    /// <summary>Where the stand-in keeps what has been earned.</summary>
    const string AchievementsKey = "Simulated.achievements";

    /// <summary>Real seconds that he looks at a step before he taps, and that he waits for the guide before he acts by himself.</summary>
    const double Reading = .4, Waiting = 1;

    /// <summary>What he presses when he sees it, the first one first.</summary>
    static readonly string[] WaysOn = ["Claim loot", "BaseCamp"];

    double _idleSince;

    /// <summary>Seconds of a frame while he only watches.</summary>
    public double Frame { get; init; } = 1 / 30.0;

    /// <summary>Hears of each step once, when he has looked at it and is about to tap.</summary>
    public Action<Tutorial_SO>? Looks { get; set; }

    /// <summary>The ids of the steps that he has been shown.</summary>
    public List<int> Seen { get; } = [];

    public static TutorialManager Tutorials => Scenes.Find<TutorialManager>()!;

    /// <summary>None while he is left alone.</summary>
    public static Tutorial_SO? Shown => TutorialPanel.Current?.tutorialStep;

    static GlobalVariables State => GlobalVariables.Instance;

    /// <summary>Before a game begins: its player has all tutorials behind him, and has long been told of the achievement for the first.</summary>
    public static void Graduate()
    {
        int[] lengths = [TutorialData_SO.StartingSteps, 10, 13];
        foreach (var (tutorial, steps) in lengths.Index())
            Preferences.Set(TutorialManager.PerTutorialKey(tutorial), steps);
        if (!Preferences.Has(AchievementsKey))
            Preferences.Set(AchievementsKey, """{"first_lantern":1}""");
    }

    /// <summary>Once the first fight is on its way: the guide keeps out of it.</summary>
    public static void FightUnguided() => Tutorials.LeaveFirstFight();

    /// <summary>The way to the later tutorials without the fights: the campaign is won up to this dungeon, and each chapter claimed.</summary>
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

    /// <summary>After the first one. Only their own dungeons are played, by heroes who have the strength of the hours between.</summary>
    public void FinishLaterTutorials()
    {
        foreach (int tutorial in (ReadOnlySpan<int>)[Tutorial.Retire, Tutorial.Invasion])
        {
            Reach(tutorial);
            Finish(tutorial);
        }
    }

    /// <summary>From anywhere to the moment in which one of the later tutorials begins.</summary>
    public void Reach(int tutorial)
    {
        const int BeforeTheCage = 9, LastOfTheIsland = 17;

        PlayUntil(static () => TutorialScene.IsMainMenuOpen);
        var options = DebugOptions.Current;
        (options.HeroDamageMultiplierEnabled, options.HeroDamageMultiplier) = (true, 250);
        (options.EnemyDamageMultiplierEnabled, options.EnemyDamageMultiplier) = (true, .003f);
        WinUpTo(tutorial == Tutorial.Retire ? BeforeTheCage : LastOfTheIsland);
        // The home screen learns of it when it is shown.
        EventManager.CloseMainMenu();
        EventManager.OpenMainMenu();
    }

    /// <summary>Until that step is shown. He leaves it as it is.</summary>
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

    /// <summary>One tap on the step that is shown. False without one.</summary>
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

    /// <summary>Lets a frame pass, and now and then takes a step by himself.</summary>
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

    /// <summary>Nothing goes on before a dungeon is won.</summary>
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

    /// <summary>The first button of each is the one that commits him to nothing.</summary>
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
