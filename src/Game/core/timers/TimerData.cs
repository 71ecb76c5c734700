namespace Game;

/// <summary>A countdown as it is saved. Seconds.</summary>
public sealed class TimerData
{
    public string timerName = "";

    /// <summary>The full length: every new start counts down from it.</summary>
    public float totalTime;
    public float remainingTime;

    public string TimerName => timerName;
    public float TotalTime => totalTime;
    public float RemainingTime { get => remainingTime; set => remainingTime = value; }

    public void CreateTimerData(float totalTime) => this.totalTime = totalTime;

    public void CreateTimerDataFromLoad(float remainingTime) => this.remainingTime = remainingTime;
}
