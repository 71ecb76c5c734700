namespace Game;

/// <summary>The part of a countdown that can be saved. All times are in seconds.</summary>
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
