namespace Game;

/// <summary>The saved state of a countdown, in seconds.</summary>
public sealed class TimerData
{
    public string timerName = "";

    /// <summary>The full length of the countdown.</summary>
    public float totalTime;
    public float remainingTime;

    public string TimerName => timerName;
    public float TotalTime => totalTime;
    public float RemainingTime { get => remainingTime; set => remainingTime = value; }

    public void CreateTimerData(float totalTime) => this.totalTime = totalTime;

    public void CreateTimerDataFromLoad(float remainingTime) => this.remainingTime = remainingTime;
}
