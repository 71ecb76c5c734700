namespace Game;

/// <summary>
/// All countdowns, by name. Anybody can start, stop, shorten or listen to one. They tick every tenth of a second of the engine's
/// real time, and stay when scenes change.
/// </summary>
public sealed class TimerManager : Component
{
    /// <summary>In the order of their making.</summary>
    public List<Timer> timers = [];
    readonly Dictionary<string, Timer> _byName = [];
    DateTime _pausedAt;

    public static TimerManager Instance { get; private set; }

    protected override void Created() => Instance = this;

    protected override void Enabled() => Scenes.Loaded += ForgetIdleTimers;

    protected override void Disabled() => Scenes.Loaded -= ForgetIdleTimers;

    /// <summary>A saved countdown runs on while the window is minimised, as it does while the game is closed.</summary>
    protected override void Paused(bool paused)
    {
        if (paused)
        {
            _pausedAt = Clock.UtcNow;
            return;
        }
        float away = SecondsSince(_pausedAt);
        foreach (var timer in timers)
        {
            if (timer is { shouldSave: true, isCounting: true })
                timer.timerData.remainingTime -= away;
        }
    }

    /// <summary>One that is counting already goes on; its new length counts from the next start.</summary>
    public void StartTimer(string timerName, float totalTime, bool shouldSave)
    {
        var timer = GetTimerWithName(timerName) ?? CreateTimer(timerName);
        timer.SetTimer(totalTime, shouldSave);
        StartTimerCounter(timer);
    }

    public void StartTimerCounter(Timer timer)
    {
        if (!timer.IsCounting())
            timer.StartCounter();
    }

    /// <summary>Counts from the full length again. Does nothing for one that isn't counting.</summary>
    public void RestartTimer(string timerName)
    {
        if (GetTimerWithName(timerName) is { isCounting: true } timer)
            timer.RestartTimer();
    }

    /// <summary>Reports no end.</summary>
    public void StopTimer(string timerName) => GetTimerWithName(timerName)?.StopCounter();

    /// <summary>Does nothing for one that isn't counting.</summary>
    public void ReduceRemainingTime(string timerName, float amount)
    {
        if (GetTimerWithName(timerName) is { isCounting: true } timer)
            timer.timerData.remainingTime -= amount;
    }

    /// <summary>Hears of this and of every later countdown of the name, until <see cref="StopListenTimer"/>.</summary>
    public void ListenTimer(string timerName, TimerListener timerListener)
    {
        var timer = GetTimerWithName(timerName) ?? CreateTimer(timerName);
        timer.timerStart += timerListener.timerStart;
        timer.timerUpdate += timerListener.timerUpdate;
        timer.timerEnd += timerListener.timerEnd;
    }

    public void StopListenTimer(string timerName, TimerListener timerListener)
    {
        if (GetTimerWithName(timerName) is not { } timer)
            return;
        timer.timerStart -= timerListener.timerStart;
        timer.timerUpdate -= timerListener.timerUpdate;
        timer.timerEnd -= timerListener.timerEnd;
    }

    /// <summary>Adds one that waits for its first start.</summary>
    public Timer CreateTimer(string timerName)
    {
        var timer = new Timer(timerName);
        timers.Add(timer);
        _byName.TryAdd(timerName, timer);
        return timer;
    }

    public Timer? GetTimerWithName(string timerName) => _byName.GetValueOrDefault(timerName);

    /// <summary>The records themselves, not copies.</summary>
    public List<TimerData> GetTimersToSave() => [.. timers.Where(timer => timer.shouldSave).Select(timer => timer.timerData)];

    /// <summary>
    /// Goes on with a saved countdown, which ran on while the game was closed. One that ran out in the meantime is gone.
    /// What the same countdown had reached before the save was loaded is forgotten.
    /// </summary>
    public void SetTimersFromLoad(TimerData timerData)
    {
        var timer = GetTimerWithName(timerData.timerName);
        timer?.StopCounter();

        float remaining = timerData.remainingTime - SecondsSince(GlobalVariables.Instance.lastCloseTime);
        if (remaining <= 0)
        {
            timer?.SetTimer(0, false);
            return;
        }
        timer ??= CreateTimer(timerData.timerName);
        timer.SetTimerFromLoad(remaining);
        StartTimer(timerData.timerName, timerData.totalTime, true);
    }

    /// <summary>Another save brings its own. Nobody hears of an end.</summary>
    public void ForgetSavedTimers()
    {
        foreach (var timer in timers.FindAll(static timer => timer.shouldSave))
        {
            timer.StopCounter();
            timer.SetTimer(0, false);
        }
    }

    /// <summary>Every fighter names countdowns after itself, so each fight leaves some that nobody will ask for again.</summary>
    void ForgetIdleTimers(Scene scene, LoadMode mode)
    {
        timers.RemoveAll(timer =>
            timer is { isCounting: false, shouldSave: false, timerStart: null, timerUpdate: null, timerEnd: null }
            && _byName.Remove(timer.timerData.timerName));
    }

    static float SecondsSince(DateTime moment) => (float)(Clock.UtcNow - moment.OrNow(Clock.UtcNow)).TotalSeconds;
}
