/*
 * Checks that the number of physics steps depends on the game time and not on the frames, that
 * holders can stop this time, and that the device clock follows the game. World.Advance and
 * World.Step move the time, Clock shows it, and Witness lets a test see or replace the calls made
 * in between.
 */
namespace Engine.Tests;

public sealed class ClockTests
{
    /// <summary>
    /// A step is .02 s long, so three seconds make 150 steps, 300 at double scale and none at scale
    /// 0. Real time ignores the scale.
    /// </summary>
    [Theory]
    [InlineData(1 / 60.0, 1f, 150)]
    [InlineData(.02, 1f, 150)]
    [InlineData(.0371, 1f, 150)]
    [InlineData(1 / 60.0, 2f, 300)]
    [InlineData(1 / 60.0, 0f, 0)]
    public void ThreeSecondsHaveTheSameStepsWhateverTheFrames(double frame, float scale, int steps)
    {
        using var stage = new Stage();
        Witness.On("Hero");
        Clock.Scale = scale;
        World.Advance(3, frame);
        Assert.Equal(steps, Witness.Seen.Count(line => line == "Hero physics"));
        Assert.Equal(3 * scale, Clock.Time, 1e-4);
        Assert.Equal(3, Clock.RealTime, 1e-6);
    }

    [Fact]
    public void TimeStandsWithinAFrameAndAStepHasItsOwnLength()
    {
        using var stage = new Stage();
        var hero = Witness.On("Hero");
        var seen = new List<(double time, float delta)>();
        foreach (string call in (string[])["physics", "frame", "late"])
            hero.on[call] = () => seen.Add((Clock.Time, Clock.Delta));
        World.Step(.05);
        // Two steps of .02 fit into the frame of .05. All four calls see the time at the end of
        // the frame, and only the delta differs.
        Assert.Equal([(.05, .02f), (.05, .02f), (.05, .05f), (.05, .05f)], seen);
    }

    [Fact]
    public void TimeStandsStillUntilTheLastOfItsHoldersHasLetGoOrIsGone()
    {
        using var stage = new Stage();
        Witness[] holders = [.. ((string[])["Menu", "Film", "Film", "Guide", "Guest"]).Select(static name => Witness.On(name))];
        // An inactive holder doesn't count: the Guest never lets go, yet the time runs again in
        // the end.
        holders[^1].Object.SetActive(false);
        Action[] ends =
        [
            () => Clock.LetGo(holders[0]), () => holders[1].Object.SetActive(false), () => holders[2].IsEnabled = false,
            () => EngineObject.Destroy(holders[3].Object),
        ];
        foreach (var holder in holders)
            Clock.Hold(holder);
        // Holding twice still takes only one LetGo.
        Clock.Hold(holders[0]);
        Clock.Scale = .5f;
        foreach (var end in ends)
        {
            World.Advance(1);
            Assert.Equal((0, 0), (Clock.Time, Clock.Scale));
            end();
        }
        World.Step(.02);
        World.Advance(1);
        // Half of the one second. The step before it adds nothing, as its .01 would exceed the
        // tolerance.
        Assert.Equal(.5, Clock.Time, 1e-4);
    }

    [Fact]
    public void TheDeviceClockRunsWithTheGameAndCanBeSet()
    {
        using var stage = new Stage(new()
        {
            Utc = new(2026, 3, 1, 23, 0, 0, DateTimeKind.Utc),
            Zone = TimeZoneInfo.CreateCustomTimeZone("East", TimeSpan.FromHours(2), "East", "East"),
        });
        World.Advance(60, frame: 1);
        Assert.Equal(new(2026, 3, 1, 23, 1, 0), Clock.UtcNow);
        Assert.Equal(new(2026, 3, 2, 1, 1, 0), Clock.Now);
        Clock.SetDevice(new(2025, 1, 1));
        Assert.Equal(new(2025, 1, 1), Clock.UtcNow);
    }
}
