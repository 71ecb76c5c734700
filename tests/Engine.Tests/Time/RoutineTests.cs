namespace Engine.Tests;

public sealed class RoutineTests
{
    readonly List<string> _diary = [];

    IEnumerator<Wait> Note(string before, Wait wait, string after)
    {
        _diary.Add(before);
        yield return wait;
        _diary.Add(after);
    }

    string Diary => string.Join(", ", _diary);

    [Fact]
    public void TheFirstStretchRunsInsideTheCall()
    {
        using var stage = new Stage();
        Witness.On("Host").StartRoutine(Note("begun", Wait.NextFrame, "ended"));
        Assert.Equal("begun", Diary);
    }

    /// <summary>
    /// For each wait, the number of frames until it ends: at normal speed, at half speed, and while game time stands still. A frame takes
    /// 0.02 seconds. 0 means that the wait doesn't end.
    /// </summary>
    public static TheoryData<string, Wait, int, int, int> Waits => new()
    {
        { "next frame", Wait.NextFrame, 1, 1, 1 },
        { "game seconds", Wait.Seconds(.1f), 5, 10, 0 },
        { "no seconds", Wait.Seconds(0), 1, 1, 1 },
        { "real seconds", Wait.Real(.1f), 5, 5, 5 },
        { "physics", Wait.PhysicsStep, 1, 1, 0 },
    };

    [Theory]
    [MemberData(nameof(Waits))]
    public void WaitsEndWhenTheyShould(string what, Wait wait, int frames, int slowed, int halted)
    {
        Assert.Equal((what, frames, slowed, halted), (what, Count(wait, 1), Count(wait, .5f), Count(wait, 0)));
    }

    static int Count(Wait wait, float speed)
    {
        using var stage = new Stage();
        Clock.Scale = speed;
        var host = Witness.On("Host");
        Routine? routine = null;
        host.on["frame"] = () => routine ??= host.StartRoutine(Once(wait));
        World.Step(.02);
        Assert.False(routine!.HasEnded);
        for (int frame = 1; frame < 50; frame++)
        {
            World.Step(.02);
            if (routine.HasEnded)
                return frame;
        }
        return 0;
    }

    static IEnumerator<Wait> Once(Wait wait)
    {
        yield return wait;
    }

    [Fact]
    public void ARoutineThatStopsAllFinishesItsStretchAndMayStartAnother()
    {
        using var stage = new Stage();
        var island = Witness.On("Island");
        IEnumerator<Wait> Check()
        {
            yield return Wait.NextFrame;
            island.StopAllRoutines();
            island.StartRoutine(Note("timer", Wait.NextFrame, "timer ended"));
            _diary.Add("stretch finished");
            yield return Wait.NextFrame;
            _diary.Add("went on");
        }
        var check = island.StartRoutine(Check());
        island.StartRoutine(Note("other", Wait.NextFrame, "other ended"));
        World.Advance(1);
        Assert.Equal("other, timer, stretch finished, timer ended", Diary);
        Assert.True(check.HasEnded);
    }

    [Fact]
    public void TheHandleOfAnEndedRoutineDoesNothing()
    {
        using var stage = new Stage();
        var host = Witness.On("Host");
        var first = host.StartRoutine(Note("first", Wait.NextFrame, "first ended"));
        World.Advance(.1);
        host.StartRoutine(Note("second", Wait.NextFrame, "second ended"));
        host.StopRoutine(first);
        host.StopRoutine(null);
        World.Advance(.1);
        Assert.Equal("first, first ended, second, second ended", Diary);
    }

    [Fact]
    public void RoutinesEndWithTheirObjectAndOutliveTheComponentsSwitch()
    {
        using var stage = new Stage();
        var host = Witness.On("Host");
        host.StartRoutine(Note("switched", Wait.Seconds(1), "component off"));
        host.IsEnabled = false;
        World.Advance(2);
        host.StartRoutine(Note("again", Wait.Seconds(1), "WRONG"));
        host.Object.SetActive(false);
        Assert.True(host.StartRoutine(Note("WRONG", Wait.NextFrame, "WRONG")).HasEnded);
        Assert.Single(stage.Errors);
        host.Object.SetActive(true);
        World.Advance(2);
        host.StartRoutine(Note("last", Wait.Seconds(1), "WRONG"));
        EngineObject.Destroy(host);
        World.Advance(2);
        Assert.Equal("switched, component off, again, last", Diary);
    }

    [Fact]
    public void ACallForLaterOutlivesStopAllButNotItsObject()
    {
        using var stage = new Stage();
        var host = Witness.On("Host");
        host.CallLater(1, () => _diary.Add("called"));
        host.StopAllRoutines();
        World.Advance(.95);
        Assert.Empty(_diary);
        World.Advance(.1);
        host.CallLater(1, () => _diary.Add("WRONG"));
        host.Object.SetActive(false);
        World.Advance(2);
        Assert.Equal("called", Diary);
    }

    [Fact]
    public void AnInnerRoutineHandsOverInTheSameFrame()
    {
        using var stage = new Stage();
        var host = Witness.On("Host");
        long ended = 0, wentOn = 0;
        IEnumerator<Wait> Inner()
        {
            yield return Wait.Seconds(.5f);
            ended = Clock.Frame;
            throw new InvalidOperationException("an inner failure still ends it");
        }
        IEnumerator<Wait> Outer()
        {
            yield return Wait.NextFrame;
            yield return Wait.Until(host.StartRoutine(Inner()));
            wentOn = Clock.Frame;
        }
        host.StartRoutine(Outer());
        World.Advance(1);
        Assert.NotEqual(0, ended);
        Assert.Equal(ended, wentOn);
        Assert.Single(stage.Errors);
    }

    [Fact]
    public void UntilAsksEveryFrameAndAFailingQuestionEndsTheRoutine()
    {
        using var stage = new Stage();
        var host = Witness.On("Host");
        bool open = false;
        host.StartRoutine(Note("waiting", Wait.Until(() => open), "open"));
        var broken = host.StartRoutine(Note("asking", Wait.Until(() => throw new InvalidOperationException()), "WRONG"));
        World.Advance(1);
        open = true;
        World.Advance(.1);
        Assert.Equal("waiting, asking, open", Diary);
        Assert.True(broken.HasEnded);
        Assert.Single(stage.Errors);
    }

    [Fact]
    public void ThreeHundredBusyObjectsMakeNoGarbage()
    {
        using var stage = new Stage();
        static IEnumerator<Wait> Work()
        {
            while (true)
            {
                yield return Wait.Seconds(.05f);
                yield return Wait.NextFrame;
                yield return Wait.EndOfFrame;
                yield return Wait.PhysicsStep;
            }
        }
        for (int i = 0; i < 300; i++)
            new SceneObject("Busy").Add<Idle>().StartRoutine(Work());
        World.Advance(2);
        long before = GC.GetAllocatedBytesForCurrentThread();
        World.Advance(2);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    sealed class Idle : Component
    {
        protected override void Frame() => Transform.LocalPosition += Vector3.UnitX * Clock.Delta;
    }
}
