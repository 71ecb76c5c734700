/*
 * Tests the videos that the player watches for a reward or between scenes, and the limit on how
 * often an offer can be watched. The first tests follow a video from the call through the paused
 * and muted game to the payment, including loads that fail. The later ones build an AdLimiter on a
 * test canvas and move the server's time to see when its watches return. Limiters with the same ID
 * share their count, and the count is kept in the save folder.
 */
namespace Game.Tests;

public sealed class VideoTests
{
    /// <summary>
    /// While a video holds the game this is (0, -80), and (1, 0) once time and sound are back.
    /// </summary>
    static (float time, float sound) Game => (Clock.Scale, Mixer.GetFloat("sfxVolume"));

    static int Loads => Scenes.Find<SimulatedVideos>()!.Calls.Count(static call => call == "load rewarded");

    /// <summary>
    /// The 5 seconds give the first video time to load, without which no offer could be watched.
    /// </summary>
    static Launch Ready(string? folder = null)
    {
        var game = new Launch(folder);
        World.Advance(5);
        return game;
    }

    static AdLimiter Limiter(int cap = 2, int hours = 8, Action? reward = null)
    {
        var ui = Ui.Canvas("Offer");
        // Part has to run its callback at once, because the limiter is used right after it.
        AdLimiter limiter = null!;
        ui.Part<CanvasGroup>("Card", _ => limiter = AdLimiter.Build(ui, AdButton.Build(ui, "Claim", "Test"), "FreeChest", cap, hours));
        limiter.adButton.Init(reward);
        return limiter;
    }

    /// <summary>
    /// A time such as "1.00:00:00" means one day and no hours, so it sets the midnight that ends
    /// the test's day.
    /// </summary>
    static void SetServer(string time) => ServerTimeManager.Instance.TimeFetchComplete(
        DateTime.SpecifyKind(DateTime.Parse("2026-01-05") + TimeSpan.Parse(time), DateTimeKind.Utc));

    [Theory]
    [InlineData("works", false, 1)]
    [InlineData("works", true, 0)]
    [InlineData("fail", false, 0)]
    [InlineData("never", false, 0)]
    [InlineData("late 6", false, 1)]
    public void AVideoHoldsTheGamePaysAtMostOnceAndGivesItBackHoweverItEnds(string show, bool isClosedEarly, int rewards)
    {
        using var game = Ready();
        int paid = 0;
        Simulation.Tell("videos.show", show);
        EventManager.ShowRewardedAd(() => paid++, "Test");
        // The second request comes while the first video is on. If it were paid, the sum would
        // grow by 10 and give it away.
        EventManager.ShowRewardedAd(() => paid += 10, "Test");
        Assert.Equal(((0, -80), false), (Game, EventManager.IsRewardedAdReady()));
        // Shortly before the video ends nothing may be paid yet, and it can still be closed early.
        // The 8 seconds below bring the total to 10.9, enough for a video that is 6 seconds late.
        World.Advance(2.9);
        Assert.Equal(0, paid);
        if (isClosedEarly)
            Hand.Tap("Close without the reward");
        World.Advance(8);
        Assert.Equal(((1, 0), rewards, true), (Game, paid, EventManager.IsRewardedAdReady()));
        Assert.DoesNotContain("Simulated", Hand.Texts());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void BothKindsReportWhatTheyEarnAndNoAdsSkipsThem()
    {
        using var game = Ready();
        EventManager.ShowRewardedAd(static () => { }, "Test");
        World.Advance(4);
        EventManager.ShowInterstitialAd();
        World.Advance(4);
        // Both of the last calls belong to the rewarded video, so the one between scenes left no
        // event here. The revenue of both is reported to the attribution.
        Assert.Equal(["AdWatched:Rewarded:Test", "Show RewardedVideo  rewarded"], Scenes.Find<SimulatedGameAnalytics>()!.Calls.TakeLast(2));
        Assert.Equal(["revenue 0.012 USD ", "revenue 0.004 USD "], Scenes.Find<SimulatedAttribution>()!.Calls);
        // An impression without revenue is reported with the value 0 to the analytics but not to
        // the attribution, whose count stays at 2.
        Scenes.Find<AdManager>()!.ImpressionDataReady(new("net", "unit", "rewarded", null));
        Assert.Equal("ad_impression ad_platform= ad_source=net ad_unit_name=unit ad_format=rewarded currency=USD value=0",
            Scenes.Find<SimulatedAppAnalytics>()!.Calls.Last());
        Assert.Equal(2, Scenes.Find<SimulatedAttribution>()!.Calls.Count);

        // If an interstitial video fails, the sound must not stay muted.
        Simulation.Tell("videos.show", "fail");
        EventManager.ShowInterstitialAd();
        World.Advance(2);
        Assert.Equal((1, 0), Game);

        (game.State.isNoAdsBought, int paid, int calls) = (true, 0, Scenes.Find<SimulatedVideos>()!.Calls.Count);
        EventManager.ShowRewardedAd(() => paid++, "Test");
        EventManager.ShowInterstitialAd();
        // With the ads bought off, the reward is paid at once, and no video is called for either
        // kind.
        Assert.Equal((1, (1, 0), calls), (paid, Game, Scenes.Find<SimulatedVideos>()!.Calls.Count));
    }

    [Fact]
    public void FailedLoadsWaitTwiceAsLongEachTimeUntilOneSucceeds()
    {
        using var game = new Launch(prepare: static _ => Simulation.Tell("videos.load", "fail"));
        // Game time stands still, so the pauses can only pass in real time.
        Clock.Scale = 0;
        // Returns the seconds between two attempts to load a video. An attempt itself takes one second, which doesn't count.
        double Pause()
        {
            double start = Clock.RealTime;
            // Ends at the next attempt, or after 99 seconds so that a missing attempt fails the
            // test instead of hanging it.
            for (int before = Loads; Loads == before && Clock.RealTime < start + 99;)
                World.Step(.05);
            return Math.Round(Clock.RealTime - start - 1);
        }

        // The pause doubles from 5 to 40 and then stops at 60 instead of 80.
        Assert.Equal([5, 10, 20, 40, 60], [Pause(), Pause(), Pause(), Pause(), Pause()]);
        Simulation.Tell("videos.load", "works");
        // The pause before this attempt was set by the last failure, so it is still 60. The
        // attempt succeeds within the next second.
        Assert.Equal(60, Pause());
        World.Advance(1.1);
        Simulation.Tell("videos", "fail");
        Simulation.Tell("videos.load", null);
        EventManager.ShowRewardedAd(static () => { }, "Test");
        World.Step(.05);
        // The success has reset the pause, so the next failure starts at 5 again.
        Assert.Equal(5, Pause());
    }

    [Theory]
    [InlineData(8, "09:30:00", "15:59:59", "16:00:00")]
    [InlineData(8, "16:00:00", "23:59:59", "1.00:00:00")]
    [InlineData(5, "10:00:00", "14:59:59", "15:00:00")]
    [InlineData(5, "20:00:00", "23:59:59", "1.00:00:00")]
    public void WatchesReturnAtTheNextBoundary(int hours, string begun, string before, string boundary)
    {
        using var game = Ready();
        SetServer(begun);
        var limiter = Limiter(cap: 1, hours);
        // The period divides the day from midnight and doesn't count from the watch. At 8 hours a
        // watch at 09:30 returns at 16:00. At 5 hours one at 20:00 returns at midnight, because
        // the day ends before the fifth period does.
        limiter.OnAdWatched();
        SetServer(before);
        limiter.CheckIfShouldResetAds();
        limiter.SetTimerText();
        Assert.Equal((1, false, "Ready in 1S  0/1"),
            (limiter.CurrentWatchCount, limiter.adButton.button!.Interactable, Hand.Read(limiter.Object)));

        SetServer(boundary);
        Assert.Equal(0, limiter.CurrentWatchCount);
        // The count is back at once, but the button and its text need up to a second to follow.
        World.Advance(1.1);
        Assert.Equal((true, "Claim 1/1"), (limiter.adButton.button.Interactable, Hand.Read(limiter.Object)));
    }

    [Fact]
    public void UsedUpWatchesStayUsedUpOverARestartWithoutAServer()
    {
        using var folder = new SaveFolder();
        using (Ready(folder))
        {
            int paid = 0;
            var (twin, limiter) = (Limiter(), Limiter(reward: () => paid++));
            // The third tap exceeds the cap of 2 and must not pay. The twin was never tapped, but
            // its button is disabled as well because both use the same ID.
            for (int tap = 0; tap < 3; tap++)
            {
                limiter.adButton.button!.PointerClick(new());
                World.Advance(5);
            }
            Assert.Equal((2, false), (paid, twin.adButton.button!.Interactable));
            twin.Object.SetActive(false);
        }

        // The backend answers a second late, so the limiters below are built before the server's
        // time is known. Neither they nor the one with a cap of 0 may clear the saved count.
        using var game = new Launch(folder, prepare: static _ => Simulation.Tell("backend", "late 1"));
        Limiter().Object.SetActive(false);
        Limiter(cap: 0);
        var early = Limiter();
        World.Advance(2.1);
        Assert.True(ServerTimeManager.Instance.IsKnown);
        early.Object.SetActive(false);
        Assert.Equal((2, "Ready in 3H 59M "), (Limiter().CurrentWatchCount, Hand.Read(Limiter().timerText!.Object)));
    }

    [Fact]
    public void ARemoteRowChangesTheCapAndThePeriodOfItsOwnLimiter()
    {
        using var game = Ready();
        CoreGame.Serve("AdLimiterValues",
            """[{"adId":"Other","adWatchCount":9},{"adId":"FreeChest","adWatchCount":0,"resetTimeInHours":5}]""");
        // The 0 is no usable cap and leaves the limiter's own 2, while the 5 hours of the same row
        // apply.
        Assert.Equal((2, 5), (Limiter().MaxWatchCount, Limiter().resetTimerInHours));
        CoreGame.Serve("AdLimiterValues", """[{"adId":"FreeChest","adWatchCount":7,"resetTimeInHours":-1}]""");
        // Now the cap of 7 applies, and the -1 leaves the limiter's own 8 hours, not the 5 of the
        // earlier row.
        Assert.Equal((7, 8), (Limiter().MaxWatchCount, Limiter().resetTimerInHours));
    }
}
