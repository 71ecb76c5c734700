/*
 * Tests what becomes of a player's contribution and reward when an event week ends, by running the
 * game on a simulated clock. Many tests begin with PlayFirstWeek, which leaves a contribution of
 * 12, and then call Launch for a later day to see what the restarted game shows and pays. These
 * launches share one save folder, and a game is disposed before the next one opens it, so the
 * order of visits is part of the test. Faults are switched on with Simulation.Tell, in the prepare
 * step when they must already apply during the launch.
 */
using Tests;
using static Game.Tests.Week;

namespace Game.Tests;

public sealed class WeekEndTests : IDisposable
{
    /// <summary>
    /// These ids choose the reward that stays in the game. Diamonds pays 150 at once, GoldBonus
    /// gives .3 for a limited time, and MineBonus raises what the mines yield by half.
    /// </summary>
    const int Diamonds = 2, GoldBonus = 0, MineBonus = 7;

    /// <summary>
    /// xUnit creates the class anew for every test case, so a case starts with its own folder,
    /// while its launches continue one save.
    /// </summary>
    readonly SaveFolder _folder = new();

    static PopUp_CommunityEventReward? Result => Scenes.Find<PopUp_CommunityEventReward>();

    static double Wealth => Shortcut.Money(CurrencyType.Diamonds);

    public void Dispose() => _folder.Dispose();

    /// <summary>Starts the game this many days after the first Monday. Every event pays the same reward.</summary>
    RealGame Launch(double day, int reward = Diamonds, double target = 1, Action? prepare = null)
    {
        var game = new RealGame(_folder, utc: First.AddDays(day), prepare: () =>
        {
            // The default target of 1 makes a contribution of 12 a success, and 1e9 makes it a
            // failure. The test's own step runs afterwards and can still change this.
            Target(target);
            prepare?.Invoke();
        });
        // With a single reward left, it doesn't matter which one the week would choose. This must
        // come before the wait for the camp, because the result popup can open during that wait.
        Rewards.communityEventRewards.RemoveAll(one => one.rewardId != reward);
        game.WaitForCamp();
        return game;
    }

    void PlayFirstWeek(int reward = Diamonds)
    {
        using var game = Launch(day: 1, reward);
        game.OpenEvents();
        Events.AddContribution(Events.activeEventId, 12);
        World.Advance(seconds: 1);
        Assert.Null(Result);
    }

    /// <summary>
    /// The player has lost the first invasion and may need days to win it. The tutorial waits for that, but the other popups must not.
    /// </summary>
    [Fact]
    public void RewardAndCalendarComeWhileTheGuideWaitsForAVictory()
    {
        PlayFirstWeek();
        using var game = Launch(day: 8, prepare: static () =>
        {
            // Without its saved key the daily reward is due again, which gives the test a second
            // popup to expect after the result.
            Preferences.Delete(DailyRewardManager.SAVE_KEY);
            Preferences.Set(TutorialManager.PerTutorialKey(Tutorial.Invasion), Lesson.Place.DrivenOut);
        });
        Assert.Equal(Lesson.DrivenOut, EventManager.GetCurrentTutorialStep()?.tutorialId);
        Hand.Press(Result!.smallClaimButton);
        World.Advance(.1);
        Assert.NotNull(Scenes.Find<PopUp_DailyReward>());
        Hand.Press("Close");
        World.Advance(1);
        Assert.Null(Novice.Shown);
        Shortcut.Win(game.State.allDungeons.Where(static dungeon => dungeon.InvasionModeData.isInvaded));
        game.Until(static () => Novice.Shown?.tutorialId == Lesson.DrivenOut, seconds: 1);
    }

    [Fact]
    public void AWeekThatEndsWhileTheGameIsOpenPaysOnce()
    {
        PlayFirstWeek();
        double paid;
        // A day has 86,400 seconds, so the game starts 20 seconds before the week ends and the
        // change happens while it runs.
        using (var game = Launch(day: 7 - 20.0 / 86_400))
        {
            (int ended, paid) = (Events.activeEventId, Wealth + 150);
            Assert.Equal(12, Events.GetContributionAmount());
            // The week ends while no card shows the next reward. So the event
            // about that reward has no handlers, which must not cause an error.
            game.Until(static () => Result is not null);
            World.Advance(seconds: 1);
            Assert.Contains("12", Result!.contributionUi.tmpUi!.PlainText);
            Hand.Tap(Result.smallClaimButton);
            // Ten more seconds give a second popup or payment time to appear. The claimable
            // version is then the running week, which began on 12 January.
            World.Advance(seconds: 10, frame: .1);
            Assert.Equal((paid, 0, "2026-01-12"), (Wealth, Events.GetContributionAmount(), Events.GetClaimableVersionId()));
            Assert.Equal((true, First.AddDays(7)), (Events.activeEventId != ended, Events.GetPreviousEventEndDate()));
            Assert.Null(Result);
            Assert.Empty(game.Errors);
        }
        using var later = Launch(day: 8);
        Assert.Null(Result);
        Assert.Equal(paid, Wealth);
    }

    [Fact]
    public void AResultWaitsUntilItIsSeenAndNoLongerThanTheServiceKeepsIt()
    {
        PlayFirstWeek();
        using (Launch(day: 9, target: 1e9))
            Assert.Equal(("Not this time", false), (Result!.successStateText.tmpUi!.PlainText, Result.rewardUi.ActiveSelf));
        // Day 71 lies in the tenth week after the first, and the first week's result is still
        // offered. A missing popup turns the value into null, which fails the comparison too.
        using (Launch(day: 7 * 10 + 1))
            Assert.Equal("2026-01-05", Result is null ? null : Events.GetClaimableVersionId());
        // Day 78 is one week further. The result of 5 January is gone, and the claimable version
        // is the running week.
        using var tooLate = Launch(day: 7 * 11 + 1);
        Assert.Null(Result);
        Assert.Equal("2026-03-23", Events.GetClaimableVersionId());
    }

    /// <summary>Each visit has a day and an outcome: the player claims a result, leaves it for later, or finds none.</summary>
    [Theory, Trait("Speed", "Slow")]
    [InlineData("8 claimed, 2 none, 9 none, 15 claimed")]
    [InlineData("8 claimed, 15 claimed, 2 none, 9 none, 16 none, 22 claimed")]
    [InlineData("22 claimed, 9 none, 15 claimed, 2 none, 8 none, 16 none, 22 claimed, 29 claimed")]
    [InlineData("8 left, 2 none, 9 claimed, 10 none")]
    public void ADevicesClockAheadAndBackPaysEachWeekOnce(string visits)
    {
        PlayFirstWeek();
        List<string> seen = [];
        // In the first row, day 8 pays the first week. On day 2 the clock has gone back and the
        // player contributes 12 again, yet day 9 pays nothing for it. Day 15 then pays the second
        // week.
        foreach (string visit in visits.Split(", "))
        {
            int day = int.Parse(visit.Split(' ')[0]);
            using var game = Launch(day);
            double before = Wealth;
            if (visit.EndsWith("claimed") && Result is { } result)
                Hand.Tap(result.smallClaimButton);
            else if (Result is null)
                Events.AddContribution(Events.activeEventId, 12);
            World.Advance(seconds: 1);
            // The outcome comes from the money and not from the tap. The rebuilt text must equal
            // the input, so a failure shows the whole sequence.
            seen.Add($"{day} {(Wealth > before ? "claimed" : Result is null ? "none" : "left")}");
        }
        Assert.Equal(visits, string.Join(", ", seen));
    }

    [Fact]
    public void AnOlderSaveKnowsWhichWeekHasPaidLast()
    {
        const string Key = CommunityEventRewardSaveData.Key;
        PlayFirstWeek();
        using (Launch(day: 8))
            Hand.Tap(Result!.smallClaimButton);
        using (Launch(day: 2, prepare: static () =>
            {
                // Cuts the list of paid weeks out of the save, so the rest must be enough to tell
                // that the first week has paid. If the text isn't found, Split returns one part
                // and parts[1] throws, so an unchanged save can't pass.
                string[] parts = Preferences.GetText(Key).Split(",\"paidVersions\":[\"2026-01-05\"]");
                Preferences.Set(Key, parts[0] + parts[1]);
            }))
        {
            Assert.Null(Result);
        }
        using (Launch(day: 9))
            Assert.Null(Result);
    }

    [Fact]
    public void ABonusThatWasWonOnAClockAheadLastsNoLonger()
    {
        PlayFirstWeek(GoldBonus);
        using (Launch(day: 8, GoldBonus))
            Hand.Tap(Result!.claimButton);
        // The bonus ends four days after its week, on day 11. Seen from day 2 that would be nine
        // days, but the remaining time must be no more than four.
        using (Launch(day: 2, GoldBonus))
            Assert.InRange(Rewards.GetRewardRemainingTime().TotalDays, 3.9, 4);
    }

    /// <summary>
    /// Without the server's time, the device's clock decides whether a bonus is over. But it must not end the bonus for good.
    /// </summary>
    [Fact]
    public void WithoutTheTimeABonusThatIsOverStaysOver()
    {
        static double Visit(RealGame game)
        {
            using (game)
                return EventManager.GetCommunityEventRewardBonusAmount(GoldBonus);
        }
        static void HideTheTime() => Simulation.Tell("backend.time", "fail");
        PlayFirstWeek(GoldBonus);
        using (Launch(day: 8, GoldBonus))
            Hand.Tap(Result!.claimButton);
        // The visits run from left to right on one save. On day 12 the bonus is over by the
        // device's clock and gives 0, but the last visit on day 9 must give .3 again.
        Assert.Equal([.3, 0, .3], [Visit(Launch(day: 9, GoldBonus, prepare: HideTheTime)), Visit(Launch(day: 12, GoldBonus, prepare: HideTheTime)),
            Visit(Launch(day: 9, GoldBonus))]);
    }

    [Fact]
    public void ATimedRewardRunsFromTheEventsEndAndSurvivesARestart()
    {
        static double[] Bonuses() => [.. ((int[])[0, 1, 7]).Select(EventManager.GetCommunityEventRewardBonusAmount)];
        PlayFirstWeek(GoldBonus);
        using (Launch(day: 8, GoldBonus))
            Hand.Tap(Result!.claimButton);

        using var game = Launch(day: 9, GoldBonus);
        var label = Scenes.Find<CommunityEventActiveRewardSmallUi>()!;
        Assert.Null(Result);
        Assert.Equal([.3, 0, 0], Bonuses());
        // The time counts from the week's end on day 7 and not from the claim on day 8. It runs
        // out on day 11, so a little less than two days are left.
        Assert.Equal("More gold in dungeons: 1d 23h", label.activeEventRewardText.tmpUi!.PlainText);

        // A failed event ends the bonus, but not in the saved game.
        string saved = Preferences.GetText("communityEventRewardSave");
        Rewards.ShowEventFailed("2026-01-12", -1);
        Assert.Equal([0, 0, 0], Bonuses());
        Assert.Equal(saved, Preferences.GetText("communityEventRewardSave"));
        // Brings the bonus back from the save. Otherwise the zeros below would come from the
        // failed event and not from the time that has run out.
        Rewards.Load();

        ServerTimeManager.Instance.serverTime = First.AddDays(11);
        Assert.Equal([0, 0, 0], Bonuses());
        World.Advance(seconds: 61, frame: .25);
        Assert.False(label.Object.ActiveSelf);
        Assert.StartsWith("""{"activeRewardId":-1,"isClaimed":false,"isActive":false,"leaderboardVersion":"2026-01-05",""",
            Preferences.GetText("communityEventRewardSave"));
    }

    [Fact]
    public void AHeldBonusRaisesWhatWasMinedWhileTheGameWasClosed()
    {
        // Finds a week whose event pays this bonus by itself. A test can't
        // choose the reward here, because the game reads it during the launch.
        var monday = default(DateTime);
        double plain;
        RealGame Visit(double hours) => RealGame.InCamp(_folder, utc: monday.AddHours(hours));
        // This game runs only so that the rewards can be asked. The search wants a Monday whose
        // preceding week pays the mine bonus, and it throws if 200 weeks hold none.
        using (RealGame.InCamp())
            monday = First.AddDays(7 * Enumerable.Range(0, 200).First(static week => Rewards.GetRewardIdWithSeed(Id(week - 1)) == MineBonus));
        using (var game = Visit(hours: 1))
        {
            game.OpenEvents();
            EventManager.AssignCharacterToIslandMine(HeroTour.Hire(CharacterClass.Mage, Rarity.Epic).characterId, 0, 0);
            plain = Scenes.Find<IslandsMineManager>()!.GetAmountToGainPerMinuteAllSlots(0, 1) * 120;
            Rewards.ActivateReward($"{monday.AddDays(-7):yyyy-MM-dd}", monday, -1);
        }

        // From hour 1 to hour 3.01 are 120.6 minutes, so the two hours in plain are surely full.
        using var later = Visit(hours: 3.01);
        Assert.InRange(plain, 1, 100);
        Assert.Equal(1.5 * plain, EventManager.GetDarizavareAmount(0), 2);
    }

    [Fact]
    public void AResetWithoutAConnectionIsTriedAgainUntilItWorks()
    {
        using var game = Launch(day: 1);
        game.OpenEvents();
        int resets = 0;
        EventManager.OnLeaderboardResetStart += () => resets++;
        Simulation.Tell("probe.reachable", "no");
        JumpTo(First.AddDays(7));
        // Three starts within 13 seconds show that the reset is repeated, and the old version
        // stays in place while no attempt succeeds.
        World.Advance(seconds: 13, frame: .05);
        Assert.Equal((3, "2026-01-05"), (resets, Events.Version));
        Assert.Null(Result);
        Simulation.Tell("probe.reachable", null);
        game.Until(static () => Result is not null, seconds: 6);
        Assert.Equal("2026-01-12", Events.Version);
    }

    /// <summary>
    /// Even if one request fails or is never answered, the new event must
    /// begin, and the result of the old one must follow as soon as possible.
    /// </summary>
    [Theory]
    [InlineData("leaderboard.versions", "never")]
    [InlineData("leaderboard.oldScores", "fail")]
    [InlineData("leaderboard.oldScores", "never")]
    public void OneLostAnswerCostsNeitherTheNewEventNorTheOldReward(string name, string conduct)
    {
        PlayFirstWeek();
        // The launch still gets its answers, because the fault is set after it. The week ends
        // about 10 seconds later, inside the 15 seconds with the fault.
        using var game = Launch(day: 7 - 10.0 / 86_400);
        Simulation.Tell(name, conduct);
        World.Advance(seconds: 15, frame: .05);
        Simulation.Tell(name, null);
        game.Until(static () => Events.communityEventSaveData.currentEventLeaderboardVersion == Id(1), seconds: 30);
        Assert.Equal((Events.GetEventIdWithSeed(Id(1)), 0), (Events.activeEventId, Events.GetContributionAmount()));
        game.Until(static () => Result is not null, seconds: 60);
        World.Advance(seconds: 1);
        Hand.Tap(Result!.smallClaimButton);
        World.Advance(seconds: 60, frame: .05);
        Assert.Null(Result);
        Assert.Equal(Id(1), Events.GetClaimableVersionId());
    }

    /// <summary>The targets of the events come late from the server. Until then, any event would look won.</summary>
    [Fact]
    public void AFailureIsNoVictoryBecauseTheTargetsComeLate()
    {
        using (var game = Launch(day: 1, target: 1e9))
        {
            game.OpenEvents();
            Events.AddContribution(Events.activeEventId, 12);
        }
        using var late = Launch(day: 8, target: 1e9, prepare: static () => Simulation.Tell("remote", "late 6"));
        // The contribution of 12 misses the target of 1e9, but that target hasn't arrived yet. So
        // no result may show until it's there.
        Assert.Null(Result);
        late.Until(static () => Result is not null);
        Assert.Equal("Not this time", Result!.successStateText.tmpUi!.PlainText);
    }

    [Fact]
    public void AnEventAboutInvasionsBeginsWithFive()
    {
        using var game = Launch(day: 1);
        game.Conquer(islands: 3);
        int due = Enumerable.Range(1, 200).First(static week => Events.GetEventIdWithSeed(Id(week)) == CommunityEventId.Invasions);
        JumpTo(First.AddDays(7 * due));
        // The event alone wouldn't prove the change, since the first week might be about invasions
        // as well. So the version must differ too.
        game.Until(static () => Events.activeEventId == CommunityEventId.Invasions && Events.Version != "2026-01-05");
        int island = Events.GetCommunityEventData()!.GetIslandIndex();
        Assert.InRange(game.State.allDungeons.Count(one => one.islandIndex == island && one.InvasionModeData.IsInvadedInCurrentTier), 5, 12);
    }

    [Theory]
    [InlineData("works")]
    [InlineData("never")]
    public void ARestoreBringsItsOwnShareAndRewardOrNone(string signIn)
    {
        OrderedDictionary<string, string> without, with;
        using (Launch(day: 1, GoldBonus))
        {
            without = Cloud.Members();
            Events.AddContribution(Events.activeEventId, 12);
            Rewards.ActivateReward("2025-12-29", First, -1);
            with = Cloud.Members();
        }
        using var game = Launch(day: 1, GoldBonus, prepare: () => Simulation.Tell("signIn", signIn));
        (double share, double bonus, bool hasLabel) Restore(OrderedDictionary<string, string> copy)
        {
            Cloud.Hold(copy, secondsPlayed: 0);
            Assert.Equal(Status.Success, Cloud.Restore());
            game.WaitForCamp();
            Assert.Null(Result);
            Assert.All(["CommunityEventSaveData", "communityEventRewardSave"], key => Assert.Equal(copy[key], Preferences.GetText(key)));
            return (Events.GetContributionAmount(), EventManager.GetCommunityEventRewardBonusAmount(GoldBonus),
                Scenes.Find<CommunityEventActiveRewardSmallUi>() is not null);
        }

        // The popup of this reward isn't open yet, but the reward's time is already running.
        Rewards.ActivateReward("2025-12-22", First, -1);
        // This copy comes first and must wipe the reward that is running on the device. The bonus
        // after the second restore can then come only from its copy, and it stays even without a
        // sign-in.
        Assert.Equal((0, 0, false), Restore(without));
        Assert.Equal((signIn == "works" ? 12 : 0, .3, true), Restore(with));
        Assert.Empty(game.Errors);
    }

    /// <summary>The player isn't signed in, so the popup's request for the final score fails. By then, the reload has destroyed the popup.</summary>
    [Fact]
    public void AReloadRightAfterTheResultHasOpenedIsNoError()
    {
        using var game = Launch(day: 1, prepare: static () => Simulation.Tell("signIn", "never"));
        Rewards.ActivateReward("2025-12-22", First, -1);
        game.Until(static () => Result is not null);
        Scenes.Find<GameManager>()!.ReloadGame();
        game.WaitForCamp();
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void WithoutTheServersTimeTheCountdownGoesByTheDevice()
    {
        using var game = Launch(day: 5, prepare: static () => Simulation.Tell("backend.time", "never"));
        Assert.Equal(2, Events.GetRemainingTimeForEventToEnd().TotalDays, 2);
    }

    [Fact]
    public void TheTestLeaderboardEndsWithinMinutes()
    {
        using var game = Launch(day: 1, prepare: static () => Simulation.Tell("leaderboard.fast", "yes"));
        game.OpenEvents();
        // Day 1 begins at midnight on 6 January, and 310 seconds lead past 00:05, the time in the
        // new version's name.
        World.Advance(seconds: 310, frame: .5);
        Assert.Equal("2026-01-06 00:05", Events.Version);
        Assert.NotNull(Result);
    }
}
