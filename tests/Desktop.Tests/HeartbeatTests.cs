namespace Desktop.Tests;

public sealed class HeartbeatTests
{
    sealed class Sleeper : Component
    {
        public string heard = "";

        protected override void Paused(bool paused) => heard += paused ? "paused " : "resumed ";
    }

    /// <summary>
    /// Each story lists frames: the seconds on the machine's clock, whether the window is minimised, and the seconds by which the game
    /// advances (-1: not at all). The last text names the pause events that components get.
    /// </summary>
    public static TheoryData<string, (double at, bool minimised, double step)[], string> Stories => new()
    {
        { "ordinary frames, and one that took long", [(0, false, 1 / 60.0), (.02, false, .02), (3, false, 2.98)], "" },
        { "minimised for an hour",
            [(0, false, 1 / 60.0), (1, true, -1), (3600, true, -1), (3601, false, 1 / 60.0), (3601.5, false, .5)], "paused resumed " },
        { "the machine slept", [(0, false, 1 / 60.0), (3600, false, 1 / 60.0), (3600.1, false, .1)], "paused resumed " },
        { "the clock was set back", [(3600, false, 1 / 60.0), (0, false, 0), (.1, false, .1)], "" },
    };

    [Theory]
    [MemberData(nameof(Stories))]
    public void TimeAwayIsNoPlayingTime(string what, (double at, bool minimised, double step)[] story, string heard)
    {
        using var world = World.Start();
        var sleeper = new SceneObject(what).Add<Sleeper>();
        var heartbeat = new Heartbeat();
        var start = new DateTime(2026, 5, 1, 8, 0, 0, DateTimeKind.Utc);
        foreach (var (at, minimised, step) in story)
        {
            var now = start.AddSeconds(at);
            double? seconds = heartbeat.Next(now, minimised);
            Assert.Equal(step, seconds ?? -1, 1e-6);
            if (seconds is not { } given)
                continue;
            World.Step(given);
            Assert.Equal(0, (Clock.UtcNow - now).TotalSeconds, 1e-3);
        }
        Assert.Equal(heard, sleeper.heard);
    }
}
