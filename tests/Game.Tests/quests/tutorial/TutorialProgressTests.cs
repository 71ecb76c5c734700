/*
 * Checks which step a tutorial takes up from a stored number, which tutorials count as over, and
 * what is left behind when one is ended early. Most tests write preferences or change quests and
 * dungeons, let the TutorialManager read them again with Init, and compare the current step.
 * Resume does this for a single stored number. The order matters: whatever Init is to take into
 * account has to be in place before it is called. Some tests replace the steps of the starting
 * tutorial with a list of another length, because checkpoints and waiting depend on that length.
 */
using Tests;

namespace Game.Tests;

/// <summary>Tests at which step a tutorial goes on, and which tutorial comes next.</summary>
public sealed class TutorialProgressTests
{
    static TutorialManager Tutorials => Novice.Tutorials;

    /// <summary>
    /// Takes back the completion of the starting tutorial and stores the step before Init, which
    /// works out the place from both. Returns a place in the list of steps, not an id.
    /// </summary>
    static int Resume(int tutorial, int stored)
    {
        Novice.Graduate();
        Preferences.Delete("IsStartingTutorialCompleted");
        Preferences.Set($"TutorialStep_{tutorial}", stored);
        Tutorials.Init();
        return Tutorials.tutorialDatas[tutorial].currentStep;
    }

    /// <summary>
    /// Runs all numbers through the same game, one after the other, so each call has to replace
    /// what the previous one stored.
    /// </summary>
    static int[] Resume(int tutorial, int[] stored) => Array.ConvertAll(stored, step => Resume(tutorial, step));

    [Fact]
    public void ATutorialGoesOnAtItsLastCheckpoint()
    {
        using var game = new RealGame();
        // Numbers fall back to the checkpoint before them: 15 becomes 4, and 31 becomes 24. Those
        // out of range are brought to the nearest end, so -3 becomes 0 and 99 becomes 36, which
        // means that the tutorial is over.
        Assert.Equal([0, 0, 4, 4, 16, 22, 24, 32, 36, 36], Resume(Tutorial.Starting, [-3, 3, 5, 15, 21, 23, 31, 35, 36, 99]));
        Assert.Equal([0, 6, 10], Resume(Tutorial.Invasion, [5, 7, 10]));
        // Without the freed hero, the steps about him make no sense, so 4 goes forward to 11. Once
        // he exists, 0 to 8 all lead to 1, but 9 still leads to 11.
        Assert.Equal([0, 0, 11, 11, 13], Resume(Tutorial.Retire, [0, 1, 4, 9, 12]));
        HeroRescueCage.CreateRetiringHero(EventManager.GetSideQuestSO(SideQuestManager.Rescue)!);
        Assert.Equal([1, 1, 1, 11], Resume(Tutorial.Retire, [0, 4, 8, 9]));

        // A list of 33 steps has checkpoints of its own: 17 falls back to 12, while 28 goes
        // forward to 29.
        Tutorials.tutorialDataSOs![0] = new() { tutorialSteps = [.. Enumerable.Repeat(new Tutorial_SO(), 33)] };
        EventManager.OnActivateTutorialStep += static _ => { };
        Assert.Equal([0, 12, 18, 20, 29, 33], Resume(Tutorial.Starting, [11, 17, 19, 27, 28, 33]));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// In the camp, there is neither the fight that the first step waits for, nor the enemy
    /// that the next one waits for. Whether the steps wait depends on how many there are.
    /// </summary>
    [Theory]
    [InlineData(36, Lesson.Welcome, true)]
    [InlineData(22, Lesson.Welcome, false)]
    [InlineData(22, Lesson.TheUltimate, false)]
    [InlineData(22, Lesson.AnEnemy, true)]
    [InlineData(33, Lesson.AnEnemy, false)]
    public void AShortStartingTutorialWaitsForNoFirstFight(int steps, int firstId, bool waits)
    {
        using var game = RealGame.InCamp();
        var first = Assets.All<Tutorial_SO>().First(step => step.tutorialId == firstId);
        // Only the first step is a real one. Blank steps fill the list up to the wanted length.
        Tutorials.tutorialDataSOs![0] = new() { tutorialSteps = [first, .. Enumerable.Range(1, steps - 1).Select(static _ => new Tutorial_SO())] };
        Resume(Tutorial.Starting, 0);
        World.Advance(.5);
        // The step must be in exactly one of two states: still waiting, or already active.
        Assert.Equal((waits, !waits), (first.isWaiting, first.isActive));
    }

    [Fact]
    public void TheHandIsGivenTheFirstIslandOnceTheOverviewOpens()
    {
        using var game = RealGame.InCamp();
        game.Conquer(islands: 1);
        // The object isn't kept, because its effect is the entry that it adds to the panel's list.
        // That must not happen before the overview opens.
        _ = new TutorialModifier_AssignHandToOverviewIndicator(Lesson.TheFirstIsland, Tutorials);
        var targets = TutorialPanel.Current!.requiredButtonAndTutorialIds;
        World.Advance(1);
        Assert.DoesNotContain(targets, static target => target.tutorialId == Lesson.TheFirstIsland);
        game.OpenOverview();
        // Single also fails if the entry has been added twice.
        var button = Assert.Single(targets, static target => target.tutorialId == Lesson.TheFirstIsland).button;
        Assert.Equal(0, button.GetInParents<OverviewMapIslandIndicatorUi>(inactive: true)!.islandIndex);
    }

    [Fact]
    public void WhatIsOverNeverComesAgain()
    {
        using var game = new RealGame();
        Resume(Tutorial.Starting, 36);
        // Both stored numbers would start a tutorial again. The completion of the first one and
        // the claimed quest for the second one must outweigh them.
        Preferences.Set("TutorialStep_0", 5);
        Preferences.Set("TutorialStep_2", 0);
        Scenes.Find<SideQuestManager>()!.questHistory.Add(new() { questID = SideQuestManager.Rescue, isClaimed = true });
        Tutorials.Init();
        Assert.Equal((true, true, Tutorial.None),
            (EventManager.IsTutorialCompleted(Tutorial.Starting), EventManager.IsTutorialCompleted(Tutorial.Retire),
                EventManager.GetCurrentTutorialId()));
    }

    /// <summary>
    /// Whoever has won dungeon 5 is past the starting tutorial, so the old 20 becomes 36.
    /// Otherwise, the number is kept as it is.
    /// </summary>
    [Theory]
    [InlineData(true, 36)]
    [InlineData(false, 20)]
    public void TheKeyOfOlderVersionsIsTakenOverOnce(bool hasWonDungeon5, int step)
    {
        using var game = new RealGame(isReturning: false);
        if (hasWonDungeon5)
            game.State.allDungeons[5].DungeonCompleted();
        Preferences.Set("TutorialStep", 20);
        Tutorials.Init();
        Assert.Equal((step, false), (Preferences.GetInt("TutorialStep_0"), Preferences.Has("TutorialStep")));
    }

    /// <summary>
    /// The claimed quests decide how far the tutorial moves on from the stored place. With three of
    /// them claimed, no step is left, and it ends without telling anyone.
    /// </summary>
    [Theory]
    [InlineData(Lesson.Place.ToTheFirstQuest, 1, Lesson.ToTheHeroes)]
    [InlineData(Lesson.Place.ToTheSecondQuest, 2, Lesson.ToTheStore)]
    [InlineData(Lesson.Place.ToTheFirstQuest, 3, null)]
    public void LessonsAboutQuestsThatAreClaimedArePassedOver(int stored, int claimed, int? stepId)
    {
        using var game = new RealGame();
        EventManager.OnTutorialCompleted += static _ => Assert.Fail("Nobody hears of a forced finish.");
        // Takes one quest more than are claimed: for 2, the quests 0 and 1 are completed and
        // claimed, and quest 2 is the active one.
        foreach (var quest in Scenes.Find<QuestManager>()!.mainQuestDatas.Index().Take(claimed + 1))
            (quest.Item.isCompleted, quest.Item.isClaimed, quest.Item.isActive) =
                (quest.Index < claimed, quest.Index < claimed, quest.Index == claimed);
        Resume(Tutorial.Starting, stored);
        Assert.Equal(stepId, EventManager.GetCurrentTutorialStep()?.tutorialId);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void SwitchedOffTheGameBeginsInTheCampAndNothingIsHeldBack()
    {
        // The handler is added in the preparation, so that it is there when the first scene is
        // loaded and the tutorial is skipped before any step appears.
        using var game = new RealGame(isReturning: false,
            prepare: static () => Scenes.Loaded += static (_, _) => Tutorials.SkipTutorialIfDevelopmentBuild());
        game.WaitForCamp();
        // Reports a lost dungeon, which must not wake any step now.
        EventManager.DungeonCompleted(false, 0);
        World.Advance(1);
        Assert.Equal((null, Tutorial.None, null), (EventManager.GetCurrentTutorialStep(), EventManager.GetCurrentTutorialId(), Novice.Shown));
        // Skipped isn't the same as completed, so the tutorial must not be recorded as done.
        Assert.False(EventManager.IsTutorialCompleted(Tutorial.Starting));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("forced finish", Lesson.Welcome, true)]
    [InlineData("forced finish", Lesson.AnEnemy, false)]
    [InlineData("debug activation", Lesson.AnEnemy, true)]
    [InlineData("debug activation", Lesson.AVase, false)]
    [InlineData("another save", Lesson.AVase, true)]
    public void NothingOfAStepOutlivesItsTutorial(string end, int stepId, bool isShown)
    {
        using var game = new RealGame(isReturning: false, seed: 1);
        // The step must be the current one and also in the wanted state, because a waiting step
        // and a shown one leave different things to clean up.
        new Novice().PlayUntil(() => EventManager.GetCurrentTutorialStep() is { } now && now.tutorialId == stepId && now.isActive == isShown);
        // Both are fetched before the end, since the ended step can't be asked for as the current
        // one afterwards.
        var (step, taps) = (EventManager.GetCurrentTutorialStep()!, Scenes.Find<FingerTap>()!);
        Novice.Graduate();
        Action finish = end switch
        {
            "forced finish" => Tutorials.EndTutorialToFixBug,
            "debug activation" => static () => Tutorials.ActivateTutorialForDebug(Tutorial.Invasion),
            _ => Tutorials.Init,
        };
        finish();

        Assert.Equal((false, false, 1f), (step.isActive, step.isWaiting, Clock.Scale));
        // While a step is shown, taps may be limited to its target. Afterwards, they must reach
        // the props again, with no single object singled out.
        Assert.Equal((1 << Marks.PropLayer, true, null), (taps.LayerMask, taps.IgnoresOverInterface, taps.Only));
        // Added after the end, so the ending itself can't trigger it. The 20 seconds that follow
        // give any delayed step the time to appear.
        EventManager.OnActivateTutorialStep += static shown => Assert.Fail($"{shown.Name} came after the end.");
        World.Advance(20, frame: 1 / 30.0);
        Assert.True(EventManager.IsTutorialCompleted(Tutorial.Starting));
        Assert.Null(Novice.Shown);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void TheFirstInvasionIsBroughtDownToOneAndOtherTilesStayDead()
    {
        using var game = RealGame.InCamp(prepare: static () =>
        {
            Preferences.Set("TutorialStep_1", 0);
            // The player has already seen how the expedition's island rises, so the map doesn't show that now.
            Shortcut.KnowTheMap();
        });
        var novice = new Novice();
        novice.Reach(Tutorial.Invasion);
        // Several dungeons are invaded at once. The first of them in the order of the list is the
        // one that must remain.
        foreach (int id in (int[])[2, 6, 11])
            game.State.allDungeons[id].InvasionModeData.Invade();
        var first = game.State.allDungeons.Find(static dungeon => dungeon.InvasionModeData.IsInvadedInCurrentTier)!;

        novice.PlayTo(Lesson.TheInvadersCard);
        Assert.Equal([first], game.State.allDungeons.FindAll(static dungeon => dungeon.InvasionModeData.IsInvadedInCurrentTier));
        Assert.Same(first, Scenes.Find<ChapterInfoPanel>()!.dungeonData);
        // Disabled tiles are included in the search, so this compares all tiles of the map and
        // finds a single one that can be tapped.
        Assert.Equal([first], Scenes.FindAll<MapTile>()
            .Where(static tile => tile.GetInChildren<FingerSelectable>(inactive: true)!.IsEnabled).Select(static tile => tile.dungeonData));

        // If the player loses the invaded dungeon, the tutorial waits until he has tried again.
        novice.PlayUntil(() => game.State.gameState == GameState.InGameScene);
        game.Lose();
        // Finish has to get through although the run was lost, so the novice must be led into the
        // same dungeon again and win it.
        novice.Finish(Tutorial.Invasion);
        Assert.False(EventManager.IsIslandInvadedInTier(0));
        Assert.Empty(game.Errors);
    }
}
