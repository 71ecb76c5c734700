namespace Game;

/// <summary>One countdown. Start, stop and ask for it by its name through <see cref="TimerManager"/>.</summary>
public sealed class Timer(string timerName)
{
    const float Tick = .1f;

    public TimerData timerData = new() { timerName = timerName };
    public Action? timerStart;
    public Action<float>? timerUpdate;
    public Action<TimerEndState, string>? timerEnd;

    /// <summary>It is saved, and it goes on while game time stands still.</summary>
    public bool shouldSave;

    /// <summary>The next start goes on from the time that was left.</summary>
    public bool remainingTimeLoaded;
    public Routine? counter;
    public bool isCounting;

    /// <summary>Counts the starts and stops, so that a countdown notices when a listener has ended it.</summary>
    int _run;

    /// <summary>It ran out, and has not been started again.</summary>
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

    /// <summary>Counts from the full length again, without a word to anybody.</summary>
    public void RestartTimer() => timerData.remainingTime = timerData.totalTime;

    /// <summary>Without time there is nothing to count, and nobody hears of it.</summary>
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
        // The first update came inside that call, and whoever heard it may have started the countdown anew.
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
        double roundedOff = 0;
        do
        {
            while (Clock.Scale == 0 && !shouldSave)
                yield return Wait.Real(Tick);
            Tell(timerData.remainingTime);
            if (run != _run)
                yield break;
            double since = Clock.RealTime;
            yield return Wait.Real(Tick);
            if (shouldSave)
                roundedOff = Subtract(Clock.RealTime - since - roundedOff);
            else
                timerData.remainingTime -= Tick;
        }
        while (timerData.remainingTime > 0);
        Tell(0);
        if (run != _run)
            yield break;
        isCounting = false;
        isCompleted = true;
        timerEnd?.Invoke(TimerEndState.Successful, timerData.timerName);
    }

    /// <summary>
    /// Saved countdowns run for days: a tenth of a second is too fine for numbers of that size, and every tick comes a little late.
    /// </summary>
    /// <returns>What the remaining time is too coarse to hold.</returns>
    double Subtract(double seconds)
    {
        double left = timerData.remainingTime - seconds;
        timerData.remainingTime = (float)left;
        return left - timerData.remainingTime;
    }

    /// <summary>A display that fails must not stop a cooldown for good.</summary>
    void Tell(float left)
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
