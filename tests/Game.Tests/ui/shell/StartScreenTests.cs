/*
 * Launches the game with simulated services and checks what the player meets before and just after
 * the camp: consent, splash and loading screens, connection messages and the popup for offline
 * earnings. Simulation.Tell sets how a service behaves, mostly in the prepare callback of a
 * launch, and World.Advance moves the time that the assertions rely on. Tests about returning
 * players launch several games one after the other on the same SaveFolder. Each game must be
 * disposed before the next one starts, because the next reads what the last has left there.
 */
namespace Game.Tests;

public sealed class StartScreenTests
{
    /// <summary>
    /// Compares whole texts, so a longer text that merely includes these words doesn't count.
    /// </summary>
    static bool Shows(string what) => Hand.Texts().Contains(what);

    static SimulatedBackend Backend => Scenes.Find<SimulatedBackend>()!;

    [Fact]
    public void NoFightBeginsBehindTheConsentBannerAndItNeverComesAgain()
    {
        using var folder = new SaveFolder();
        using (var game = new RealGame(folder, isReturning: false, prepare: static () => Simulation.Tell("consent.answer", null)))
        {
            World.Advance(seconds: 8);
            // Eight seconds are enough to get past the splash screen if nothing holds the game.
            // The state, the stopped clock and the remaining splash show together that the banner
            // does hold it.
            Assert.Equal((GameState.NA, 0, true, true),
                (game.State.gameState, Clock.Scale, Shows("Simulated"), Scenes.Find<Splash>() is not null));
            Hand.Tap("Details");
            Hand.Tap("Ad tracking");
            Hand.Tap("Save");
            Assert.Equal(1, Clock.Scale);
            // Only the switch that was tapped may be on. An id that nobody knows counts as
            // refused, too.
            Assert.Equal([false, true, false, false, false], ((string[])["analytics", "attribution", "social", "online", "unknown"])
                .Select(EventManager.GetConsent));
            game.Until(() => game.State.gameState == GameState.LoadingGameScene);
            Assert.Empty(game.Errors);
        }
        // The simulated answer is null again, so the decision can only come from the folder that
        // both games share.
        using var again = RealGame.InCamp(folder, prepare: static () => Simulation.Tell("consent.answer", null));
        Assert.Equal((false, true, false), (Shows("Your privacy"), EventManager.GetConsent("attribution"), EventManager.GetConsent("social")));
    }

    [Fact]
    public void ThePlainBannerHoldsTheGameAndThenTellsEveryDecision()
    {
        using var game = RealGame.InCamp(prepare: static () =>
        {
            Simulation.Tell("consent.answer", null);
            // Without its ConsentManager, the game has to fall back on the plain banner that
            // ConsentAutoStart brings below.
            Scenes.Loaded += static (_, _) => EngineObject.Destroy(Scenes.Find<ConsentManager>());
        });
        Dictionary<string, bool> told = [];
        // Must be subscribed before ConsentAutoStart is added, or decisions told at once would be
        // missed.
        EventManager.OnConsentChanged += (id, isGiven) => told[id] = isGiven;
        new SceneObject("Consent").Add<ConsentAutoStart>();
        World.Advance(seconds: 1);
        Assert.Equal((0, 0), (Clock.Scale, told.Count));
        Hand.Tap("Details");
        Hand.Tap("Ad tracking");
        Hand.Tap("Save");
        // The dictionary has one entry for each id, so 4 means four different consents, refused
        // ones included, however often each was told.
        Assert.Equal((1, 4, true), (Clock.Scale, told.Count, EventManager.GetConsent("attribution")));
        Assert.Equal(["attribution"], told.Keys.Where(id => told[id]));
    }

    [Fact]
    public void TheSplashFadesTwoSecondsAfterTheCampAndTheLoadingScreenCoversEveryChangeOfScene()
    {
        using var game = new RealGame();
        game.Until(() => game.State.gameState == GameState.InMainScene);
        World.Advance(1.95);
        // At 1.95 seconds the splash must still be fully opaque. At 1.95 + .6 = 2.55 it must be
        // gone, which leaves about half a second for the fade.
        Assert.Equal(1, Scenes.Find<Splash>()!.Get<CanvasGroup>()!.Opacity);
        World.Advance(.6);
        Assert.Null(Scenes.Find<Splash>());

        var dungeon = RealGame.SmallDungeon();
        var cover = Scenes.Find<LoadingPanel>()!.obj;
        bool isReady = false;
        EventManager.OnCloseLoadingPanel += () => isReady = true;
        EventManager.StartDungeon(dungeon);
        Assert.Equal(Localizer.GetLocalizedString(LocalizationTable.Dungeons, dungeon.locationNameKey), Hand.Read("Destination"));
        World.Advance(.45);
        // Shortly after the start, the old scene is still active and no dungeon is set, although
        // the loading screen already names the destination.
        Assert.Equal(("MainScene", null), (Scenes.ActiveName, game.State.currentDungeon_SO));
        // Stops at whichever comes first, the event or the first sign that the cover gives way. If
        // the cover fades before the event, isReady is still false and the next assertion fails.
        game.Until(() => isReady || !cover.ActiveSelf || cover.Get<CanvasGroup>()!.Opacity < 1);
        Assert.True(isReady);

        // Returns to the camp while the loading screen is still fading out.
        World.Advance(.3);
        EventManager.OpenLoadingPanel("MainScene", null);
        World.Advance(.45);
        // The cover was fading out when it was asked for again. It must be opaque once more, and
        // name the new destination instead of the dungeon.
        Assert.Equal(("Base Camp", 1), (Hand.Read("Destination"), cover.Get<CanvasGroup>()!.Opacity));
        game.WaitForCamp();
        Assert.Equal((false, null), (cover.ActiveSelf, game.State.currentDungeon_SO));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AFailingBackendIsTriedOnceThenThreeTimesASecondApartAndCanBeDoneWithout()
    {
        using var game = RealGame.InCamp(prepare: static () => Simulation.Tell("backend", "fail"));
        // The launch itself makes a single attempt, which is the first of the calls counted below.
        Assert.Equal(["login"], Backend.Calls);
        Hand.Tap("Retry");
        double start = Clock.RealTime;
        for (int attempt = 0; attempt < 3; attempt++)
        {
            // The count goes from 2 to 4, because the call from the launch is still in the list.
            // The attempts are due 0, 1 and 2 seconds after the tap on Retry, give or take .04.
            game.Until(() => Backend.Calls.Count == 2 + attempt);
            Assert.Equal(attempt, Clock.RealTime - start, .04);
            Assert.False(Shows("No connection"));
        }
        World.Advance(.1);
        Assert.True(Shows("No connection"));

        Hand.Tap("Cancel");
        World.Advance(6);
        // Still four calls, 1 at the launch and 3 after Retry: once the player has cancelled,
        // nothing tries again in the background.
        Assert.Equal((4, false, false), (Backend.Calls.Count, Shows("No connection"), ServerTimeManager.Instance.IsKnown));
        Assert.NotNull(Hand.Reach("Map"));
        game.Enter(RealGame.SmallDungeon());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ALateTimeIsWaitedForThenGivenUpAndStillWelcome()
    {
        using var game = new Launch();
        var online = Scenes.Find<SimulatedOnlineCore>()!;
        // The second frame of a launch lasts as long as the game took to load.
        World.Step(3);
        // Thirty frames are half a second. The long frame before them must not count as waiting
        // time, or the message would flash up at once.
        for (int frame = 0; frame < 30; frame++)
        {
            Assert.False(Shows("Connecting"));
            World.Step(1 / 60.0);
        }
        Simulation.Tell("backend.time", "late 6");
        // A server that is a day ahead makes its time easy to tell from the device's own.
        Simulation.Tell("backend.hoursAhead", "24");
        DateTime? told = null;
        // The second request replaces this one, so its callback must stay silent even when the
        // answer arrives.
        EventManager.OpenNetworkStatusPanelForTimeFetch(_ => Assert.Fail("Only the latest caller is answered."));
        EventManager.OpenNetworkStatusPanelForTimeFetch(time => told = time);

        World.Advance(4.95);
        Assert.Equal((true, false), (Shows("Connecting"), Shows("No connection")));
        World.Advance(1);
        // After 5.95 seconds the game has given up, but the answer is only due after 6. The caller
        // has been told nothing so far, not even that it failed.
        Assert.Equal((false, true, null, 1), (Shows("Connecting"), Shows("No connection"), told, online.Calls.Count));
        World.Advance(.1);
        Assert.Equal(Clock.UtcNow.AddDays(1), told!.Value, TimeSpan.FromSeconds(.1));
        // The late answer closes the message by itself, without a tap, and leads to one more call
        // to the online services.
        Assert.Equal((false, 2), (Shows("No connection"), online.Calls.Count));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void WhoComesBackIsGreetedWithWhatTheExpeditionHasEarnedAndOnlyOnce()
    {
        using var folder = new SaveFolder();
        using (var game = RealGame.InCamp(folder))
            OfflineEarningsManager.Instance.AddCharacterToOfflineEarnings(game.State.allCharacters[0], 0);
        // The extra .01 hours are 36 seconds, which keep the time away just above three full
        // hours.
        using var again = RealGame.InCamp(folder, utc: new WorldSettings().Utc.AddHours(3.01));
        Assert.Equal("3h", Scenes.Find<Popup_OfflineEarnings>()!.awayTimeText.PlainText);
        Assert.NotNull(Hand.Reach("Claim double"));

        // When the player returns to the minimised game, the expedition asks for the popup again. It must not open twice.
        OfflineEarningsManager.Instance.Init();
        Hand.Press("Claim");
        World.Advance(seconds: 2);
        // A second popup would have had two seconds to appear after the first was claimed.
        Assert.Null(Scenes.Find<Popup_OfflineEarnings>());
    }

    /// <param name="server">Whether it tells the time at first. After thirty pauses it does.</param>
    [Theory]
    [InlineData("works")]
    [InlineData("never")]
    public void APauseBeforeTheWelcomeIsPartOfTheTimeAway(string server)
    {
        using var folder = new SaveFolder();
        using (var game = RealGame.InCamp(folder))
            OfflineEarningsManager.Instance.AddCharacterToOfflineEarnings(game.State.allCharacters[0], 0);
        using var again = new RealGame(folder, utc: new WorldSettings().Utc.AddHours(3.01), prepare: () => Simulation.Tell("backend.time", server));
        // Sixty rounds of 1.2 seconds add at most 72 seconds to 3 hours and 36 seconds, so the
        // text remains "3h" however late the popup opens. The limit also ends the loop if it never
        // does.
        for (int pause = 0; Scenes.Find<Popup_OfflineEarnings>() is null && pause < 60; pause++)
        {
            if (pause == 30)
                Simulation.Tell("backend.time", "works");
            Pause(seconds: 1);
            World.Advance(.2);
        }
        Assert.Equal("3h", Scenes.Find<Popup_OfflineEarnings>()?.awayTimeText.PlainText);

        // A long and a short pause in a dungeon, and home again.
        Hand.Press("Claim");
        again.Enter(RealGame.SmallDungeon());
        Pause(seconds: 7200);
        World.Advance(1);
        // The short pause must not replace the long one: the popup at home has to show the 7200
        // seconds, not the last 10.
        Pause(seconds: 10);
        again.Run.EndDungeon();
        again.Until(static () => Scenes.Find<Popup_OfflineEarnings>() is not null);
        Assert.Equal("2h", Scenes.Find<Popup_OfflineEarnings>()!.awayTimeText.PlainText);

        static void Pause(double seconds)
        {
            World.Pause(true);
            // The device's clock jumps while the game is paused, so the game sees the time only as
            // a gap when it resumes.
            Clock.SetDevice(Clock.UtcNow.AddSeconds(seconds));
            World.Pause(false);
        }
    }

    /// <param name="seconds">How long the player looks at the splash screen before he closes the window.</param>
    [Theory]
    [InlineData(.1, false)]
    [InlineData(1, false)]
    [InlineData(1, true)]
    public void AGameClosedBeforeTheWelcomeIsPartOfTheTimeAway(double seconds, bool isMinimised)
    {
        using var folder = new SaveFolder();
        using (var game = RealGame.InCamp(folder))
            OfflineEarningsManager.Instance.AddCharacterToOfflineEarnings(game.State.allCharacters[0], 0);
        var utc = new WorldSettings().Utc;
        // Earlier versions didn't save when he left.
        using (var game = new RealGame(folder, utc: utc.AddHours(3), prepare: static () => Preferences.Delete(OfflineEarningsManager.AwaySinceKey)))
        {
            World.Advance(seconds);
            if (isMinimised)
                World.Pause(true);
        }
        using (var again = RealGame.InCamp(folder, utc: utc.AddHours(4.01)))
        {
            // Counts from the first game, 4.01 hours ago. The short session at 3 hours ended
            // before its welcome, and must not start the count anew.
            Assert.Equal("4h", Scenes.Find<Popup_OfflineEarnings>()?.awayTimeText.PlainText);
            Hand.Press("Claim");

            // Closed while it was minimised.
            World.Pause(true);
            Clock.SetDevice(Clock.UtcNow.AddHours(2));
        }
        using var last = RealGame.InCamp(folder, utc: utc.AddHours(9.03));
        // The count starts at the claim: 9.03 - 4.01 = 5.02 hours. Starting from the moment of
        // closing, two hours later, would show only 3.
        Assert.Equal("5h", Scenes.Find<Popup_OfflineEarnings>()?.awayTimeText.PlainText);
    }

    [Fact]
    public void TheTimeAwayGoesOnUntilItsGoldIsClaimed()
    {
        using var folder = new SaveFolder();
        using (var game = RealGame.InCamp(folder))
            OfflineEarningsManager.Instance.AddCharacterToOfflineEarnings(game.State.allCharacters[0], 0);
        using (ComeBack(hours: 8.01, shown: "8h"))
        {
            // Minimises the game while the popup is open, and closes it without a claim.
            World.Pause(true);
            Clock.SetDevice(Clock.UtcNow.AddHours(1));
            World.Pause(false);
            World.Advance(1);
        }
        // Nothing was claimed at 8.01 hours, so neither that visit nor the pause in it shortens
        // the time: the full 10 hours are shown.
        using (ComeBack(hours: 10.01, shown: "10h"))
        {
            Hand.Press("Claim");

            // The popup opens again because the heroes reach their limit during the game.
            OfflineEarningsManager.Instance.ExpeditionData.accumulatedSeconds = 12 * 3600 - 1;
            World.Advance(3);
            Assert.NotNull(Scenes.Find<Popup_OfflineEarnings>());
        }
        // Counted from the claim at 10.01 hours, 12.02 leaves 2.01. The popup that opened after it
        // and was left unclaimed doesn't change that.
        using var last = ComeBack(hours: 12.02, shown: "2h");

        // The hours count from the default start time of the world, not from the previous visit.
        // The caller has to dispose the game that is returned.
        RealGame ComeBack(double hours, string shown)
        {
            var game = RealGame.InCamp(folder, utc: new WorldSettings().Utc.AddHours(hours));
            Assert.Equal(shown, Scenes.Find<Popup_OfflineEarnings>()?.awayTimeText.PlainText);
            return game;
        }
    }

    [Theory]
    [InlineData("fail")]
    [InlineData("never")]
    [InlineData("late 20")]
    public void TheCampIsReachedWhateverTheServicesDo(string conduct)
    {
        string[] services = ["remote", "videos", "consent", "backend", "probe", "update", "notifications", "achievements", "attribution",
            "social", "online", "gameAnalytics"];
        using var game = RealGame.InCamp(prepare: () => Array.ForEach(services, service => Simulation.Tell(service, conduct)));
        Hand.Tap("Cancel");
        Assert.NotNull(Hand.Reach("Heroes"));
        // The 7 is the fallback passed in the call, so it comes back when no remote value could be
        // loaded.
        Assert.Equal((1, 7), (Clock.Scale, RemoteConfigManager.GetRemoteValue("DungeonLength", 7)));
        // Errors are allowed here, but only these two. The check also passes if there are none.
        Assert.All(game.Errors,
            static error => Assert.Matches("dependencies of the remote configuration|initialization of the online services", error));
    }
}
