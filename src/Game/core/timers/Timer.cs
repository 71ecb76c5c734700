namespace Game;

/// <summary>A countdown. Use <see cref="TimerManager"/> to start, stop or find it by name.</summary>
public sealed class Timer(string timerName)
{
    const float Tick = .1f;

    public TimerData timerData = new() { timerName = timerName };
    public Action? timerStart;
    public Action<float>? timerUpdate;
    public Action<TimerEndState, string>? timerEnd;

    /// <summary>Whether the countdown is saved. If so, it also continues while game time is stopped.</summary>
    public bool shouldSave;

    /// <summary>Whether the next start continues with the remaining time instead of the full length.</summary>
    public bool remainingTimeLoaded;
    public Routine? counter;
    public bool isCounting;

    /// <summary>
    /// Number of starts and stops so far. If it changes during an event, the event's handler has stopped or restarted the countdown.
    /// </summary>
    int _run;

    /// <summary>Whether the countdown has run out and was not started again.</summary>
    public bool isCompleted;

    public Timer(string timerName, float totalTime, bool shouldSave) : this(timerName) => SetTimer(totalTime, shouldSave);

    public Action? TimerStart { get => timerStart; set => timerStart = value; }
    public Action<float>? TimerUpdate { get => timerUpdate; set => timerUpdate = value; }
    public Action<TimerEndState, string>? TimerEnd { get => timerEnd; set => timerEnd = value; }
    public TimerData TimerData { get => timerData; set => timerData = value; }
    public bool ShouldSave { get => shouldSave; set => shouldSave = value; }
    public bool IsCompleted { get => isCompleted; set => isCompleted = value; }

    public bool IsCounting() => isCounting;

    public void SetTimer(float totalTime, bool shouldSave)
    {
        timerData.CreateTimerData(totalTime);
        this.shouldSave = shouldSave;
    }

    public void SetTimerFromLoad(float remainingTime)
    {
        timerData.CreateTimerDataFromLoad(remainingTime);
        remainingTimeLoaded = shouldSave = true;
    }

    /// <summary>Sets the remaining time back to the full length. No event is raised.</summary>
    public void RestartTimer() => timerData.remainingTime = timerData.totalTime;

    /// <summary>
    /// Starts the countdown from its full length, or from the remaining time if that was loaded from a save. If this time is 0 or less, the
    /// countdown doesn't start, and no event is raised.
    /// </summary>
    public void StartCounter()
    {
        if (isCounting)
        {
            CustomDebug.LogError("BU TIMER ZATEN CALISIYOR!!!!!!");
            return;
        }
        if (!remainingTimeLoaded)
            RestartTimer();
        remainingTimeLoaded = false;
        if (timerData.remainingTime <= 0)
            return;
        timerStart?.Invoke();
        int run = ++_run;
        var routine = TimerManager.Instance.StartRoutine(Counter(run));
        // The call above may have raised the first update, whose handler may have restarted the countdown.
        if (run == _run)
            counter = routine;
    }

    public void StopCounter()
    {
        _run++;
        counter?.Stop();
        isCounting = false;
    }

    IEnumerator<Wait> Counter(int run)
    {
        isCounting = true;
        isCompleted = false;
        double roundedOff = 0, due = Clock.RealTime;
        do
        {
            while (Clock.Scale == 0 && !shouldSave)
            {
                yield return Wait.Real(Tick);
                due = Clock.RealTime;
            }
            RaiseUpdate(timerData.remainingTime);
            if (run != _run)
                yield break;
            double since = Clock.RealTime;
            // A wait ends a little late, with the next frame. So the following wait is shorter by that delay, but not below 0.
            due = Math.Max(due, since - Tick) + Tick;
            yield return Wait.Real((float)(due - since));
            if (shouldSave)
                roundedOff = Subtract(Clock.RealTime - since - roundedOff);
            else
                timerData.remainingTime -= Tick;
        }
        while (timerData.remainingTime > 0);
        RaiseUpdate(0);
        if (run != _run)
            yield break;
        isCounting = false;
        isCompleted = true;
        timerEnd?.Invoke(TimerEndState.Successful, timerData.timerName);
    }

    /// <summary>
    /// Subtracts from the remaining time of a saved countdown. A countdown can last for days, and such a large float can't hold tenths of a
    /// second exactly.
    /// </summary>
    /// <returns>The rounding error, which the next tick corrects.</returns>
    double Subtract(double seconds)
    {
        double left = timerData.remainingTime - seconds;
        timerData.remainingTime = (float)left;
        return left - timerData.remainingTime;
    }

    /// <summary>Raises the update event. If a handler fails, the countdown continues.</summary>
    void RaiseUpdate(float left)
    {
        try
        {
            timerUpdate?.Invoke(left);
        }
        catch (Exception error)
        {
            Log.Error(error, TimerManager.Instance);
        }
    }
}
