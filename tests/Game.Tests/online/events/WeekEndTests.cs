using static Game.Tests.Week;

namespace Game.Tests;

public sealed class WeekEndTests : IDisposable
{
    const int Diamonds = 2, GoldBonus = 0;

    readonly string _folder = Directory.CreateTempSubdirectory("weeks-").FullName;

    static PopUp_CommunityEventReward? Result => Scenes.Find<PopUp_CommunityEventReward>();

    static double Wealth => EventManager.GetCurrency(CurrencyType.Diamonds).amount;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>Every week pays this reward.</summary>
    RealGame Launch(double day, int reward = Diamonds, double target = 1, Action? prepare = null)
    {
        var game = new RealGame(_folder, utc: First.AddDays(day), prepare: () =>
        {
            Target(target);
            prepare?.Invoke();
        });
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

    [Fact]
    public void AWeekThatEndsWhileTheGameIsOpenPaysOnce()
    {
        PlayFirstWeek();
        double paid;
        using (var game = Launch(day: 7 - 20.0 / 86_400))
        {
            (int ended, paid) = (Events.activeEventId, Wealth + 150);
            Assert.Equal(12, Events.GetContributionAmount());
            // Nobody listens for the next reward now.
            game.Until(static () => Result is not null);
            World.Advance(seconds: 1);
            Assert.Contains("12", Result!.contributionUi.tmpUi!.PlainText);
            Hand.Tap(Result.smallClaimButton);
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
        using (Launch(day: 7 * 10 + 1))
            Assert.Equal("2026-01-05", Result is null ? null : Events.GetClaimableVersionId());
        using var tooLate = Launch(day: 7 * 11 + 1);
        Assert.Null(Result);
        Assert.Equal("2026-03-23", Events.GetClaimableVersionId());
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
        Assert.Equal("More gold in dungeons: 1d 23h", label.activeEventRewardText.tmpUi!.PlainText);

        // A failure takes its place, but not in the save.
        string saved = Preferences.GetText("communityEventRewardSave");
        Rewards.ShowEventFailed("2026-01-12", -1);
        Assert.Equal([0, 0, 0], Bonuses());
        Assert.Equal(saved, Preferences.GetText("communityEventRewardSave"));
        Rewards.Load();

        ServerTimeManager.Instance.serverTime = First.AddDays(11);
        Assert.Equal([0, 0, 0], Bonuses());
        World.Advance(seconds: 61, frame: .25);
        Assert.False(label.Object.ActiveSelf);
        Assert.StartsWith("""{"activeRewardId":-1,"isClaimed":false,"isActive":false,"leaderboardVersion":"2026-01-05",""", Preferences.GetText("communityEventRewardSave"));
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
        World.Advance(seconds: 13, frame: .05);
        Assert.Equal((3, "2026-01-05"), (resets, Events.Version));
        Assert.Null(Result);
        Simulation.Tell("probe.reachable", null);
        game.Until(static () => Result is not null, seconds: 6);
        Assert.Equal("2026-01-12", Events.Version);
    }

    [Fact]
    public void AnEventAboutInvasionsBeginsWithFive()
    {
        using var game = Launch(day: 1);
        game.Conquer(islands: 3);
        var monday = Enumerable.Range(1, 200).Select(static week => First.AddDays(7 * week))
            .First(static day => Events.GetEventIdWithSeed($"{day:yyyy-MM-dd}") == CommunityEventId.Invasions);
        JumpTo(monday);
        game.Until(static () => Events.activeEventId == CommunityEventId.Invasions && Events.Version != "2026-01-05");
        int island = Events.GetCommunityEventData()!.GetIslandIndex();
        Assert.InRange(game.State.allDungeons.Count(one => one.islandIndex == island && one.InvasionModeData.IsInvadedInCurrentTier), 5, 12);
    }

    [Fact]
    public void AnotherSaveBringsItsOwnRecordsOrNone()
    {
        using var game = Launch(day: 1, GoldBonus);
        Events.AddContribution(Events.activeEventId, 12);
        Rewards.ActivateReward("2025-12-29", First, -1);
        string[] keys = ["CommunityEventSaveData", "communityEventRewardSave"], texts = [.. keys.Select(static key => Preferences.GetText(key))];
        (double, double) Restore(params string[] restored)
        {
            foreach (var (key, text) in keys.Zip(restored))
                Preferences.Set(key, text);
            Scenes.Find<GameManager>()!.ReloadGame();
            game.WaitForCamp();
            return (Events.GetContributionAmount(), EventManager.GetCommunityEventRewardBonusAmount(GoldBonus));
        }

        Assert.Equal((0, 0), Restore("", ""));
        Assert.Equal((12, .3), Restore(texts));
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
        World.Advance(seconds: 310, frame: .5);
        Assert.Equal("2026-01-06 00:05", Events.Version);
        Assert.NotNull(Result);
    }
}
