/*
 * Plays timelines in a simulated world and checks when their tracks act on figures, cameras,
 * effects and callbacks. Tracks are added in the callback of Add, and the timeline then plays by
 * itself once its object is active. Tests advance the world to moments inside or beyond the clips
 * and compare what was called or shown; one test also sets the time by hand.
 */
namespace Engine.Tests;

public sealed class TimelineTests : IDisposable
{
    readonly IDisposable _world = World.Start();

    public TimelineTests() => Models.Read();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void ItPlaysWhileTheGameStandsStillAndGivesTheFigureBack()
    {
        var knight = Figure.Add("Knight", null);
        var stage = new SceneObject("Opening");
        // An inactive stage keeps the timeline from playing, so the track can be bound to the
        // knight first.
        stage.SetActive(false);
        int signals = 0, stops = 0;
        var timeline = stage.Add<Timeline>(timeline =>
        {
            timeline.IgnoreTimeScale = true;
            timeline.Add(new AnimationTrack("Hero")).Clip(0, 1, "Run").Clip(1, 2, "Cheer");
            timeline.Add(new MoveTrack("Hero")).Key(0, Vector3.Zero).Key(2, new(0, 0, 6));
            timeline.Add(new SignalTrack("Signals")).Call(0, () => signals++).Call(2, () => signals++);
        });
        timeline.Stopped += _ => stops++;
        Assert.True(timeline.Bind("Hero", knight.Object));
        // Bind tells by its result whether a track of that name exists.
        Assert.False(timeline.Bind("Nobody", knight.Object));

        // Game time stands still from here, so only IgnoreTimeScale lets the timeline go on.
        Clock.Scale = 0;
        stage.SetActive(true);
        World.Advance(1);
        Assert.Equal((1, true), (signals, timeline.IsPlaying));
        // Halfway through the 2 s, the figure is halfway along the 6 units. Only the signal at 0
        // has been called.
        Assert.Equal(3, knight.Transform.Position.Z, .1f);
        var before = knight.Joints[(int)Joint.LegL];
        World.Step(.1);
        Assert.NotEqual(before, knight.Joints[(int)Joint.LegL]);
        // Together 2.2 s have passed, beyond the end at 2. The signal at the very end must still
        // be called, and Stopped is raised once.
        World.Advance(1.1);
        Assert.Equal((2, 1, false), (signals, stops, timeline.IsPlaying));

        Clock.Scale = 1;
        World.Advance(1);
        // With game time running again, the animator must play its own states; a time above 0
        // shows that it is moving and not merely reset.
        Assert.Equal("Idle", knight.GetCurrentState().Name);
        Assert.True(knight.GetCurrentState().NormalizedTime > 0);
    }

    [Fact]
    public void PlayingMakesNoGarbage()
    {
        var knight = Figure.Add("Knight", null).Object;
        var camera = new SceneObject("Close").Add<VirtualCamera>();
        var effect = new SceneObject("Smoke");
        new SceneObject("Opening").Add<Timeline>(timeline =>
        {
            timeline.Add(new AnimationTrack("Hero") { Binding = knight }).Clip(0, 60, "Run");
            timeline.Add(new MoveTrack("Hero") { Binding = knight }).Key(0, Vector3.Zero).Key(60, new(0, 0, 6));
            timeline.Add(new ActivationTrack("Smoke", new Span(0, 60)) { Binding = effect });
            timeline.Add(new ControlTrack("Boss Smoke", new ControlClip(0, 60, effect)));
            timeline.Add(new CameraTrack("Cameras")).Shot(0, 60, camera);
            timeline.Add(new SignalTrack("Signals")).Call(60, static () => { });
        });
        // The first 10 s are for warming up. All clips last 60 s, so none begins or ends in the 10
        // s that are measured, and the signal at 60 is not reached.
        World.Advance(10);
        long before = GC.GetAllocatedBytesForCurrentThread();
        World.Advance(10);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void ASkipJumpsToTheEndAndTellsOnce()
    {
        int stops = 0, signals = 0;
        var timeline = new SceneObject("Craft").Add<Timeline>(timeline => timeline.Add(new SignalTrack("Result")).Call(3, () => signals++));
        timeline.Stopped += _ => stops++;
        World.Advance(1);
        // Jumping over the signal at 3 must not call it, which is why signals is still 0 below.
        // The second Stop must not raise Stopped again.
        timeline.Time = timeline.Duration;
        timeline.Evaluate();
        timeline.Stop();
        timeline.Stop();
        World.Advance(5);
        Assert.Equal((1, 0), (stops, signals));
        // Play starts from the beginning: this time the signal is passed in the normal way and the
        // timeline stops by itself, which makes two stops.
        timeline.Play();
        World.Advance(4);
        Assert.Equal((2, 1), (stops, signals));
    }

    [Fact]
    public void EffectsAreShownForAWhileAndMayBeSetLate()
    {
        var effect = new SceneObject("Smoke");
        effect.SetActive(false);
        var track = new ControlTrack("Boss Smoke", new ControlClip(1, 2));
        var timeline = new SceneObject("Entrance").Add<Timeline>(timeline =>
        {
            timeline.Add(track);
            // The clip ends at 2, so the longer duration keeps the timeline playing when the
            // effect goes off at 2.5 s.
            timeline.Duration = 3;
        });
        World.Advance(.5);
        // The source is given after the track was added but before its clip begins at 1, so it
        // must be looked up when the clip starts.
        track.Clips[0].Source = effect;
        Assert.False(effect.ActiveSelf);
        World.Advance(1);
        Assert.True(effect.ActiveSelf);
        World.Advance(1);
        Assert.False(effect.ActiveSelf);
        Assert.True(timeline.IsPlaying);
    }

    [Fact]
    public void ACameraAndAnEffectMayComeBack()
    {
        VirtualCamera hero = new SceneObject("Hero").Add<VirtualCamera>(), boss = new SceneObject("Boss").Add<VirtualCamera>();
        var smoke = new SceneObject("Smoke");
        new SceneObject("Talk").Add<Timeline>(timeline =>
        {
            timeline.Add(new CameraTrack("Cameras")).Shot(0, 1, hero).Shot(1, 2, boss).Shot(2, 3, hero);
            // Both clips show the same smoke and stand in reverse order. At second 1 one ends as
            // the other begins, and the ending one must not switch the smoke off.
            timeline.Add(new ControlTrack("Smoke", new ControlClip(1, 2, smoke), new ControlClip(0, 1, smoke)));
        });
        var seen = new List<(string?, bool)>();
        for (int second = 0; second < 3; second++)
        {
            // Looks at .5, 1.5 and 2.5 s, the middle of each shot.
            World.Advance(second == 0 ? .5 : 1);
            seen.Add((CameraDirector.Pick(0)?.Name, smoke.ActiveSelf));
        }
        Assert.Equal([("Hero", true), ("Boss", true), ("Hero", false)], seen);
    }
}
