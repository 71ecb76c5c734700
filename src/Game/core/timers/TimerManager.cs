namespace Game;

/// <summary>
/// Manages all countdowns by name. Any component can start, stop or shorten a countdown, or subscribe to its events. Countdowns tick every
/// tenth of a second of real time, and continue when the scene changes. While game time is stopped, only saved countdowns continue.
/// </summary>
public sealed class TimerManager : Component
{
    /// <summary>All countdowns, in the order in which they were created.</summary>
    public List<Timer> timers = [];
    readonly Dictionary<string, Timer> _byName = [];
    DateTime _pausedAt;

    public static TimerManager Instance { get; private set; }

    protected override void Created() => Instance = this;

    protected override void Enabled() => Scenes.Loaded += ForgetIdleTimers;

    protected override void Disabled() => Scenes.Loaded -= ForgetIdleTimers;

    /// <summary>Lets saved countdowns continue during a pause, as they do while the game is closed.</summary>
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

    /// <summary>Starts a countdown. If it is already running, it continues, and the new length only applies to its next start.</summary>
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

    /// <summary>Starts a running countdown again from its full length. Does nothing if it isn't running.</summary>
    public void RestartTimer(string timerName)
    {
        if (GetTimerWithName(timerName) is { isCounting: true } timer)
            timer.RestartTimer();
    }

    /// <summary>Stops a countdown. Its end event isn't raised.</summary>
    public void StopTimer(string timerName) => GetTimerWithName(timerName)?.StopCounter();

    /// <summary>Shortens a running countdown. Does nothing if it isn't running.</summary>
    public void ReduceRemainingTime(string timerName, float amount)
    {
        if (GetTimerWithName(timerName) is { isCounting: true } timer)
            timer.timerData.remainingTime -= amount;
    }

    /// <summary>
    /// Adds handlers to the countdown with this name. They stay for all later starts, until <see cref="StopListenTimer"/> removes them.
    /// </summary>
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

    /// <summary>Adds a countdown that isn't running yet.</summary>
    public Timer CreateTimer(string timerName)
    {
        var timer = new Timer(timerName);
        timers.Add(timer);
        _byName.TryAdd(timerName, timer);
        return timer;
    }

    public Timer? GetTimerWithName(string timerName) => _byName.GetValueOrDefault(timerName);

    /// <summary>Returns the data of all countdowns that must be saved. These are the originals, not copies.</summary>
    public List<TimerData> GetTimersToSave() => [.. timers.Where(timer => timer.shouldSave).Select(timer => timer.timerData)];

    /// <summary>
    /// Continues a saved countdown, minus the time for which the game was closed. If no time is left, the countdown isn't started. Replaces
    /// a running countdown with the same name.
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

    /// <summary>Stops all saved countdowns without raising their end events, because another save is about to be loaded.</summary>
    public void ForgetSavedTimers()
    {
        foreach (var timer in timers.FindAll(static timer => timer.shouldSave))
        {
            timer.StopCounter();
            timer.SetTimer(0, false);
        }
    }

    /// <summary>
    /// Removes countdowns that are no longer used. Each fight leaves some behind, because the countdowns of fighters have new names in
    /// every fight.
    /// </summary>
    void ForgetIdleTimers(Scene scene, LoadMode mode)
    {
        timers.RemoveAll(timer =>
            timer is { isCounting: false, shouldSave: false, timerStart: null, timerUpdate: null, timerEnd: null }
            && _byName.Remove(timer.timerData.timerName));
    }

    static float SecondsSince(DateTime moment) => (float)(Clock.UtcNow - moment.OrNow(Clock.UtcNow)).TotalSeconds;
}
