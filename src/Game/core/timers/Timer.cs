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
        counter = TimerManager.Instance.StartRoutine(Counter());
    }

    public void StopCounter()
    {
        counter?.Stop();
        isCounting = false;
    }

    IEnumerator<Wait> Counter()
    {
        isCounting = true;
        isCompleted = false;
        while (timerData.remainingTime > 0)
        {
            if (Clock.Scale == 0 && !shouldSave)
            {
                yield return Wait.Real(Tick);
                continue;
            }
            timerUpdate?.Invoke(timerData.remainingTime);
            yield return Wait.Real(Tick);
            timerData.remainingTime -= Tick;
        }
        timerUpdate?.Invoke(0);
        isCounting = false;
        isCompleted = true;
        timerEnd?.Invoke(TimerEndState.Successful, timerData.timerName);
    }
}
