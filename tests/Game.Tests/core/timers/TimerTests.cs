/*
 * Checks the countdowns of TimerManager: their length at different frame rates, what listeners
 * hear, and what happens to them on a standstill, a change of scene or a load. The tests start
 * countdowns by name, step the simulated time with World and then look at the timer or at the list
 * of what was heard. The third argument of StartTimer marks a saved countdown, which goes on while
 * the game's time scale is 0; the others stand still then.
 */
namespace Game.Tests;

public sealed class TimerTests : IDisposable
{
    readonly CoreGame _game = new();
    readonly TimerManager _timers = new SceneObject("Timers").Add<TimerManager>();
    /// <summary>
    /// Holds the calls of the listener in the order in which they came, so tests can check order as
    /// well as number.
    /// </summary>
    readonly List<string> _heard = [];

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Each read builds a new TimerListener, but its delegates equal those of an earlier one,
    /// because they point to the same methods of the same test.
    /// </summary>
    TimerListener Listener => new()
    {
        timerStart = Start,
        timerUpdate = Update,
        timerEnd = End,
    };

    void Start() => _heard.Add("start");
    /// <summary>
    /// The invariant culture keeps the decimal point the same on computers with other settings.
    /// </summary>
    void Update(float left) => _heard.Add(FormattableString.Invariant($"{left:0.0}"));
    void End(TimerEndState state, string name) => _heard.Add($"{state} {name}");

    [Theory]
    [InlineData(1, .1)]
    [InlineData(1, .03)]
    [InlineData(40, .1)]
    public void ASavedCountdownOfDaysKeepsTimeWhateverTheFramesAre(int days, double frame)
    {
        _timers.StartTimer("Offer", days * 86_400, true);
        World.Advance(600, frame);
        // A float near 3,456,000, the seconds in 40 days, moves in steps of .25. Taking .1 from it
        // at each tick would change nothing, so the long case reveals a countdown that works this
        // way.
        Assert.Equal(days * 86_400 - 600, _timers.GetTimerWithName("Offer")!.timerData.remainingTime, tolerance: .4);
    }

    [Theory]
    [InlineData(1 / 60.0)]
    [InlineData(1 / 30.0)]
    [InlineData(1 / 25.0)]
    [InlineData(1 / 13.0)]
    public void ACooldownTakesAsLongOnASlowComputer(double frame)
    {
        _timers.StartTimer("Skill", 10, false);
        double start = Clock.RealTime;
        // The wait ends on a whole frame, so it may run over by up to 1/13 second, which the
        // tolerance of .1 allows. Waiting two such frames for each tick of .1 would take over 15
        // seconds instead of 10.
        while (_timers.GetTimerWithName("Skill")!.IsCounting())
            World.Step(frame);
        Assert.Equal(10, Clock.RealTime - start, .1);
    }

    [Theory]
    [InlineData(.3f, 4)]
    [InlineData(.5f, 6)]
    [InlineData(1, 10)]
    [InlineData(3, 31)]
    [InlineData(8, 81)]
    [InlineData(10, 100)]
    public void ACountdownTakesItsNumberOfTicks(float seconds, int ticks)
    {
        _timers.ListenTimer("Egg", Listener);
        _timers.StartTimer("Egg", seconds, false);
        // Starting reports the full time at once, before any tick. These two entries explain the
        // counts below: for 4 ticks, three steps make 5 entries, and the last step adds "0.0" and
        // the end, which makes 7.
        Assert.Equal(["start", FormattableString.Invariant($"{seconds:0.0}")], _heard);
        // The number of ticks isn't always ten times the seconds: 1 second takes 10, but 3 seconds
        // take 31. The loop stops one tick early to show that the countdown isn't over too soon.
        for (int tick = 1; tick < ticks; tick++)
            World.Step(.1);
        Assert.Equal(ticks + 1, _heard.Count);
        Assert.False(_timers.GetTimerWithName("Egg")!.IsCompleted);
        World.Step(.1);
        Assert.Equal(["0.0", "Successful Egg"], _heard[^2..]);
        World.Advance(1);
        // Nothing more may be heard once the end was reported.
        Assert.Equal(ticks + 3, _heard.Count);
    }

    [Fact]
    public void WithoutTimeNobodyHearsAnything()
    {
        _timers.ListenTimer("Egg", Listener);
        _timers.StartTimer("Egg", 0, false);
        // Neither zero nor a negative time starts a countdown. An unknown name is ignored on a
        // restart, and shortening a countdown that isn't running doesn't complete it.
        _timers.StartTimer("Egg", -1, false);
        _timers.RestartTimer("Nobody");
        _timers.ReduceRemainingTime("Egg", 5);
        World.Advance(1);
        Assert.Empty(_heard);
        Assert.False(_timers.GetTimerWithName("Egg")!.IsCompleted);
    }

    [Fact]
    public void WhileTheGameStandsStillOnlySavedCountdownsGoOn()
    {
        _timers.StartTimer("Cooldown", 2, false);
        _timers.StartTimer("Short", 2, false);
        _timers.StartTimer("Offer", 2, true);
        World.Advance(1);
        Clock.Scale = 0;
        World.Advance(.5);
        // Takes more than the second that is left. Even so, the countdown must not complete while
        // the game stands still.
        _timers.ReduceRemainingTime("Short", 5);
        World.Advance(2.5);
        Assert.False(_timers.GetTimerWithName("Short")!.IsCompleted);
        Assert.Equal((false, true), (_timers.GetTimerWithName("Cooldown")!.IsCompleted, _timers.GetTimerWithName("Offer")!.IsCompleted));
        Clock.Scale = 1;
        World.Advance(.7);
        // Cooldown had 1 second left when the game stopped. After .7 seconds it still needs .3,
        // and the next .5 complete it.
        Assert.False(_timers.GetTimerWithName("Cooldown")!.IsCompleted);
        World.Advance(.5);
        Assert.True(_timers.GetTimerWithName("Cooldown")!.IsCompleted);
    }

    [Fact]
    public void ARunningCountdownIsShortenedRestartedAndStopped()
    {
        var listener = Listener;
        _timers.ListenTimer("Egg", listener);
        _timers.StartTimer("Egg", 5, false);
        // A second start leaves the remaining time of a running countdown at 5, but its 3 seconds
        // become the length that a restart uses.
        _timers.StartTimer("Egg", 3, false);
        Assert.Equal(5, _timers.GetTimerWithName("Egg")!.timerData.RemainingTime);
        _timers.RestartTimer("Egg");
        Assert.Equal(3, _timers.GetTimerWithName("Egg")!.timerData.RemainingTime);

        World.Advance(1);
        _timers.StopTimer("Egg");
        _heard.Clear();
        World.Advance(5);
        Assert.Empty(_heard);

        _timers.StartTimer("Egg", 3, false);
        Assert.Equal(["start", "3.0"], _heard);
        // This is another object than the one that was registered, so the listener has to be found
        // by its delegates. Removing it a second time must do no harm.
        _timers.StopListenTimer("Egg", Listener);
        _timers.StopListenTimer("Egg", Listener);
        _timers.ReduceRemainingTime("Egg", 10);
        World.Advance(.2);
        // Only "start" and "3.0" remain, although the countdown completes: the removed listener
        // hears neither an update nor the end.
        Assert.Equal(2, _heard.Count);
        Assert.True(_timers.GetTimerWithName("Egg")!.IsCompleted);
    }

    [Fact]
    public void AListenerMayEndTheCountdownAtItsFirstWordOrFail()
    {
        // The first update comes during StartTimer, so the countdown is stopped before that call
        // returns. A stopped countdown reports no end.
        _timers.ListenTimer("Egg", new() { timerUpdate = _ => _timers.StopTimer("Egg"), timerEnd = End });
        _timers.StartTimer("Egg", 1, false);
        World.Advance(2);
        Assert.Empty(_heard);

        // An exception from a listener's update must not keep the countdown from running on and
        // reporting its end.
        _timers.ListenTimer("Toast", new() { timerUpdate = _ => throw new TimeoutException(), timerEnd = End });
        _timers.StartTimer("Toast", 1, false);
        World.Advance(2);
        Assert.Equal(["Successful Toast"], _heard);
    }

    [Fact]
    public void WhatNobodyCanAskForAgainIsForgottenWithTheScene()
    {
        Scenes.Describe("Next", () => { });
        _timers.Object.KeepAcrossScenes();
        _timers.StartTimer("Cooldown", 1, false);
        _timers.StartTimer("Offer", 1, true);
        _timers.ListenTimer("Heard", Listener);
        World.Advance(2);
        _timers.StartTimer("Running", 5, false);
        Scenes.Load("Next");
        World.Step(.1);
        // Offer stays because it is saved, Heard because it has a listener though it never
        // started, and Running because it still counts. Cooldown has none of these reasons and is
        // removed.
        Assert.Equal(["Offer", "Heard", "Running"], _timers.timers.Select(timer => timer.timerData.timerName));
        Assert.Null(_timers.GetTimerWithName("Cooldown"));
    }

    [Fact]
    public void TheEndMayStartTheSameCountdownAgain()
    {
        int ends = 0;
        // Starts the countdown again after the first and second end, but not after the third.
        // Since a start doesn't set back a running countdown, this one must count as finished
        // before its listener is called.
        _timers.ListenTimer("Egg", new() { timerEnd = (_, name) => { if (++ends < 3) _timers.StartTimer(name, 1, false); } });
        _timers.StartTimer("Egg", 1, false);
        World.Advance(5);
        Assert.Equal(3, ends);
    }

    [Theory]
    [InlineData(30, 70)]
    [InlineData(99, 1)]
    [InlineData(100, null)]
    [InlineData(500, null)]
    [InlineData(-3600, 100)]
    public void ASavedCountdownRunsOnWhileTheGameIsClosed(int secondsClosed, int? left)
    {
        _game.State.lastCloseTime = Clock.UtcNow.AddSeconds(-secondsClosed);
        _timers.SetTimersFromLoad(new() { timerName = "Offer", totalTime = 200, remainingTime = 100 });
        // The time since the last close is taken from the 100 seconds left, not from the total of
        // 200: 30 seconds closed leave 70. At 100 or more no timer remains, and a clock set back
        // leaves all 100.
        Assert.Equal(left, (int?)_timers.GetTimerWithName("Offer")?.timerData.remainingTime);
        Assert.Equal(left is null ? 0 : 1, _timers.GetTimersToSave().Count);
    }

    [Fact]
    public void ALoadedCountdownTakesThePlaceOfTheOneThatRuns()
    {
        _timers.ListenTimer("Offer", Listener);
        _timers.StartTimer("Offer", 500, true);
        World.Advance(1);
        // Closing and loading at the same moment takes nothing off the loaded second.
        _game.State.lastCloseTime = Clock.UtcNow;
        _timers.SetTimersFromLoad(new() { timerName = "Offer", totalTime = 200, remainingTime = 1 });
        World.Advance(1.2);
        // The listener was added before the load and must still hear the end. If the old countdown
        // of 500 seconds ran on, its updates could follow this entry.
        Assert.Equal("Successful Offer", _heard[^1]);
        Assert.Single(_timers.timers);
    }
}
