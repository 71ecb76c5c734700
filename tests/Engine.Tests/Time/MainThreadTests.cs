namespace Engine.Tests;

public sealed class MainThreadTests
{
    readonly List<string> _diary = [];

    [Fact]
    public void AnAnswerComesInALaterFrameOnTheMainThreadAtItsTime()
    {
        using var stage = new Stage();
        int home = Environment.CurrentManagedThreadId;
        async Task Ask()
        {
            await MainThread.Delay(3);
            _diary.Add($"{Clock.RealTime:0.00} {Environment.CurrentManagedThreadId == home}");
            long frame = Clock.Frame;
            await Task.Yield();
            _diary.Add($"{Clock.Frame - frame}");
            await MainThread.Delay(0);
            _diary.Add($"{Clock.Frame - frame}");
        }
        var hero = Witness.On("Hero");
        Task? task = null;
        hero.on["frame"] = () => task ??= Ask();
        World.Step(.5);
        World.Advance(2.99, frame: .01);
        Assert.Empty(_diary);
        World.Advance(.05, frame: .01);
        Assert.Equal(["3.50 True", "1", "2"], _diary);
        Assert.True(task!.IsCompletedSuccessfully);
    }

    [Fact]
    public void ACancelledDelayEndsAtOnceAndOnlyOnce()
    {
        using var stage = new Stage();
        using var source = new CancellationTokenSource();
        async Task Load()
        {
            try
            {
                await MainThread.Delay(5, source.Token);
                _diary.Add("WRONG");
            }
            catch (OperationCanceledException)
            {
                _diary.Add("cancelled");
            }
        }
        _ = Load();
        World.Advance(.1);
        source.Cancel();
        Assert.Empty(_diary);
        World.Advance(.1);
        Assert.Equal(["cancelled"], _diary);
        World.Advance(10);
        Assert.Equal(["cancelled"], _diary);
    }

    [Fact]
    public void WorkOfOtherThreadsContinuesHere()
    {
        using var stage = new Stage();
        int home = Environment.CurrentManagedThreadId, worker = 0, after = 0;
        async Task Write()
        {
            worker = await Task.Run(() => Environment.CurrentManagedThreadId);
            after = Environment.CurrentManagedThreadId;
            throw new InvalidOperationException();
        }
        var task = Write();
        var routine = Witness.On("Host").StartRoutine(Await(task));
        Assert.True(SpinWait.SpinUntil(() =>
        {
            World.Step(.01);
            return routine.HasEnded;
        }, TimeSpan.FromSeconds(20)));
        Assert.NotEqual(home, worker);
        Assert.Equal(home, after);
        Assert.True(task.IsFaulted);
    }

    static IEnumerator<Wait> Await(Task task)
    {
        yield return Wait.Until(task);
    }

    [Fact]
    public void DelaysThatEndTogetherKeepTheirOrder()
    {
        using var stage = new Stage();
        async Task Wait(int number)
        {
            await MainThread.Delay(1);
            _diary.Add($"{number}");
        }
        for (int i = 0; i < 6; i++)
            _ = Wait(i);
        World.Advance(1.1);
        Assert.Equal("012345", string.Concat(_diary));
    }
}
