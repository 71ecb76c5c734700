/*
 * Checks how the game signs a player in when the simulated services fail or never answer, and what
 * the leaderboard makes of it. Most tests tell the simulation its faults before the launch, let
 * simulated seconds pass, and then compare the recorded calls, the signed-in state and the game's
 * errors. Telling a name null withdraws its fault, which lets a test go on to the recovery.
 */
namespace Game.Tests;

public sealed class SignInTests
{
    static SimulatedSignIn Service => Scenes.Find<SimulatedSignIn>()!;

    static LeaderboardManager Manager => LeaderboardManager.Instance;

    static List<string> Attempts => [.. Service.Calls.Where(static call => call is "account" or "anonymous" or "link")];

    /// <summary>
    /// Expects name=value with one equals sign, because whatever follows a second one is dropped.
    /// The faults are told in prepare, since the first sign-in already happens in the second that
    /// passes here.
    /// </summary>
    static Launch Start(params string[] lines)
    {
        var game = new Launch(prepare: _ => Array.ForEach(lines, static line => Simulation.Tell(line.Split('=')[0], line.Split('=')[1])));
        World.Advance(seconds: 1);
        return game;
    }

    /// <summary>
    /// The attempts show how far the fallback goes: a rejected account leads to an anonymous
    /// sign-in and then a link, whereas a failed request ends with nobody signed in. A row without
    /// an error demands an empty error list.
    /// </summary>
    [Theory]
    [InlineData("account=works", "account", true, null)]
    [InlineData("account.signIn=fail", "anonymous", true, null)]
    [InlineData("account.signedIn=no", "anonymous", true, null)]
    [InlineData("account.code=fail", "account anonymous", true, "No fresh auth code")]
    [InlineData("signIn.account=fail rejected", "account anonymous link", true, "Authentication Failed : rejected")]
    [InlineData("signIn.account=fail request", "account", false, "Authentication Failed : request")]
    [InlineData("signIn.account=fail parsing", "account anonymous", true, "JSON Parsing Error: parsing. Falling back to anonymous authentication.")]
    [InlineData("signIn.account=fail malformed", "account anonymous", true,
        "Server returned invalid JSON (likely HTML error page). Error: malformed")]
    [InlineData("signIn.account=fail odd", "account anonymous", true, "Unexpected authentication error: InvalidOperationException - odd")]
    [InlineData("online.start=never", "", false, null)]
    public void EachFailureHasItsWayOn(string told, string attempts, bool isSignedIn, string? error)
    {
        using var game = Start(told);
        Assert.Equal((attempts, isSignedIn), (string.Join(' ', Attempts), Service.IsSignedIn));
        if (error is null)
            Assert.Empty(game.Errors);
        else
            Assert.Contains(game.Errors, line => line.Contains(error));
    }

    [Fact]
    public void ARejectedCodeAndAFailedFallbackDoNotLockThePlayerOut()
    {
        using var game = Start("signIn.account=fail rejected", "signIn.anonymous=fail", "signIn.link=fail alreadyLinked");
        Assert.False(Service.IsSignedIn);
        Assert.Contains("This user is already linked with another account. Log in instead.", game.Errors);

        Simulation.Tell("signIn.anonymous", null);
        _ = Manager.ManualInit();
        World.Advance(seconds: 1);
        Assert.True(Service.IsSignedIn);
    }

    [Fact]
    public void RetriesComeEverLaterAndEndWithTheSignIn()
    {
        using var game = Start("account.signedIn=no", "signIn.anonymous=fail");
        List<int> starts = [];
        double begin = Clock.RealTime;
        int seen = Attempts.Count;
        _ = Manager.RetrySignInUntilSignedIn();
        // The second call must not start a series of its own, or start times would appear twice.
        _ = Manager.RetrySignInUntilSignedIn();
        for (; Clock.RealTime < begin + 150; World.Step(.05))
        {
            for (; seen < Attempts.Count; seen++)
                starts.Add((int)(Clock.RealTime - begin));
        }
        // The gaps are 3, 6, 12, 24 and 48 seconds; doubling again puts the next attempt at 189,
        // beyond the 150 seconds watched. The cast cuts off the fraction that the steps of .05
        // seconds add.
        Assert.Equal([0, 3, 9, 21, 45, 93], starts);

        _ = Manager.RetrySignInUntilSignedIn();
        Simulation.Tell("signIn.anonymous", null);
        World.Advance(seconds: 30, frame: .05);
        // Asking again starts over with short waits. Two attempts in 30 seconds also show that the
        // sign-in ends the series, because failures at 0, 3, 9 and 21 seconds would have made
        // four.
        Assert.Equal((seen + 2, true), (Attempts.Count, Service.IsSignedIn));
    }

    [Fact]
    public void TheFirstLessonsHoldTheSignInBackUntilSomebodyAsks()
    {
        using var game = new Launch();
        var lessons = EventManager.OnGetCurrentTutorialId;
        EventManager.OnGetCurrentTutorialId = static () => Tutorial.Starting;
        World.Advance(seconds: 1);
        // The second after the lesson shows that its end alone triggers no sign-in; the
        // leaderboard request below does.
        EventManager.OnGetCurrentTutorialId = lessons;
        World.Advance(seconds: 1);
        Assert.Empty(Attempts);

        var page = Manager.GetLeaderboard(LeaderboardManager.EventLeaderboard, 5, 0, false);
        World.Advance(seconds: 1);
        Assert.Equal(["account"], Attempts);
        Assert.True(page.IsCompletedSuccessfully);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Spaces are removed and the name is cut at the number sign, also the full-width one. "Al" has
    /// only two letters left and gives way to "Delver", while the three of "Zoë" are enough. "Del
    /// ver" becomes the name already in use, so no rename is sent.
    /// </summary>
    [Theory]
    [InlineData("Ab Cd#12", "AbCd#1000", 1)]
    [InlineData(" Zoë＃7 ", "Zoë#1000", 1)]
    [InlineData("Al#1", "Delver#1000", 0)]
    [InlineData("Del ver#5", "Delver#1000", 0)]
    public void ThePlatformsNameIsCleanedForTheLeaderboard(string typed, string online, int updates)
    {
        using var game = Start("account.name=" + typed);
        Assert.Equal((online, updates), (Service.PlayerName, Service.Calls.Count(static call => call == "rename")));
    }

    [Fact]
    public void AMissingVersionIsAskedForThreeTimesMore()
    {
        using var game = Start("leaderboard.versions=fail busy");
        World.Advance(seconds: 8);
        Assert.Equal(3, game.Errors.Count(static line => line.EndsWith("Reason: busy")));
        // Nine seconds have passed since the launch, one of them in Start. The version must now
        // arrive through the game's own next request.
        Simulation.Tell("leaderboard.versions", null);
        World.Advance(seconds: 4);
        Assert.Equal("2026-01-05", Week.Events.communityEventSaveData.currentEventLeaderboardVersion);
    }

    [Fact]
    public void TheCodeIsNeitherLoggedNorSaved()
    {
        List<string> log = [];
        void Hear(LogLevel level, string text) => log.Add(text);
        Log.Written += Hear;
        CustomDebug.shouldDebug = true;
        try
        {
            using var game = Start();
            string code = Scenes.Find<GooglePlayGamesServicesLogin>()!.Token;
            World.Quit();
            var files = Directory.EnumerateFiles(World.DataFolder, "*", SearchOption.AllDirectories).Select(File.ReadAllText);
            // Without this line in the log, the absence of the code would prove nothing.
            Assert.Contains(log, static line => line.Contains("SignIn is successful."));
            Assert.DoesNotContain(log.Concat(files), text => text.Contains(code));
        }
        finally
        {
            CustomDebug.shouldDebug = false;
            Log.Written -= Hear;
        }
    }

    [Theory]
    [InlineData("account", "never")]
    [InlineData("signIn", "fail")]
    [InlineData("leaderboard", "never")]
    [InlineData("leaderboard", "fail other")]
    public void TheGameIsPlayedWhateverTheServicesDo(string service, string conduct)
    {
        using var game = RealGame.InCamp(prepare: () => Simulation.Tell(service, conduct));
        game.OpenEvents();
        Hand.Tap("Ranking");
        World.Advance(seconds: 1);
        Assert.Contains("The other players are simulated on this device.", Hand.Texts());
        Hand.Tap("CloseButton");
        game.Enter(RealGame.SmallDungeon());
        game.Win();
        game.WaitForResult();
        Assert.DoesNotContain(game.Errors, static line => line.Contains("NullReference"));
    }
}
