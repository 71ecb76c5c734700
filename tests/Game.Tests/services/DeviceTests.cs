/*
 * Tests how the game deals with its device and backend: the drawn player name, the check of the
 * connection, the offer of an update and the reminders. Each test sets the outside world with
 * Simulation.Tell, starts a game, lets simulated time pass with World.Advance and then reads
 * preferences, screens or recorded errors. Tests about what outlasts a launch give the same
 * SaveFolder to several games and dispose one before they start the next.
 */
namespace Game.Tests;

public sealed class DeviceTests
{
    [Fact]
    public void OnlyTheFirstLoginDrawsAName()
    {
        using var folder = new SaveFolder();
        string name;
        using (var first = new Launch(folder, prepare: static _ => Simulation.Tell("backend.country", "TR")))
        {
            World.Advance(.2);
            Assert.Matches(@"^Player_[1-8]\d{7}$", name = Preferences.GetText("username"));
        }
        // An empty country stands against the stored "TR", so the last assertion shows that the
        // saved country stays, just as the name does.
        using var game = new Launch(folder, prepare: static _ => Simulation.Tell("backend.country", ""));
        World.Advance(.2);
        Assert.Equal((name, name, "TR"),
            (Preferences.GetText("username"), BackendSessionManager.instance!.displayname, game.State.CountryCode));
    }

    [Theory]
    [InlineData("probe", "works", true, 0)]
    [InlineData("probe", "late 2", true, 2)]
    [InlineData("probe", "late 4", false, 3)]
    [InlineData("probe", "fail", false, 0)]
    [InlineData("probe.status", "200", false, 0)]
    [InlineData("probe.reachable", "no", false, 0)]
    public void OnlyA204WithinThreeSecondsIsAConnection(string name, string value, bool isConnected, double seconds)
    {
        using var game = new Launch();
        List<(bool, double)> answers = [];
        Simulation.Tell(name, value);
        // The answers go into a list, so a second answer within the five seconds would fail the
        // test too. Rounding hides the length of a frame: "late 4" must be answered with false at
        // 3, without waiting for the 4.
        EventManager.CheckInternetConnection(answer => answers.Add((answer, Math.Round(Clock.RealTime))));
        World.Advance(5);
        Assert.Equal([(isConnected, seconds)], answers);
    }

    [Theory]
    [InlineData("no", "works", false, 0)]
    [InlineData("yes", "works", true, 0)]
    [InlineData("yes", "fail", false, 1)]
    public void AnUpdateIsOfferedWhenThereIsOne(string available, string install, bool isShown, int errors)
    {
        using var game = new Launch(prepare: _ =>
        {
            Simulation.Tell("update.available", available);
            Simulation.Tell("update.install", install);
        });
        World.Advance(.2);
        Assert.Equal((isShown, errors), (SceneObject.Find("Simulated Screens/Update") is not null, game.Errors.Count));
    }

    [Fact]
    public void TheLatestReminderIsShownOnceAtTheNextLaunchIfItWasAllowed()
    {
        using var folder = new SaveFolder();
        var start = new WorldSettings().Utc;
        using (var game = RealGame.InCamp(folder))
        {
            // Nobody has allowed notifications yet, so this reminder must not lead to a strip.
            EventManager.ScheduleNotification(0, .01, null, null);
            World.Advance(1);
            Assert.Null(SceneObject.Find("Strip"));

            EventManager.RequestPermission();
            World.Advance(.1);
            Hand.Tap("Allow");
            EventManager.ScheduleNotification(0, 5, null, null);
            EventManager.ScheduleNotification(1, 0, "Reminder_3_Title", "");
            // No reminder has the ID 77. The call must leave exactly one error, which names the
            // ID.
            EventManager.ScheduleNotification(77, 1, null, null);
            World.Advance(.1);
            Assert.Equal(start.AddDays(1), Scenes.Find<SimulatedReminders>()!.Due!.Value, TimeSpan.FromMinutes(1));
            Assert.Contains("with ID: '77'", Assert.Single(game.Errors));
        }
        // Two days after the start is one day past the due time, so this launch shows the strip.
        // The next launch has the same clock and finds none, but still knows that the permission
        // was asked for.
        using (RealGame.InCamp(folder, utc: start.AddDays(2)))
            Assert.Equal("The lantern is lit Today's gift has come. The Rogue is eyeing it. Simulated", Hand.Read("Strip"));
        using (RealGame.InCamp(folder, utc: start.AddDays(2)))
            Assert.Equal((null, true), (SceneObject.Find("Strip"), EventManager.IsNotificationPermissionAsked()));
    }
}
