namespace Game;

public enum TimerEndState { Successful, Interrupted }

/// <summary>Whoever wants to hear of a countdown fills what it needs. The same subscriptions end the listening.</summary>
public sealed class TimerListener
{
    public Action? timerStart;

    /// <summary>Gets the seconds left, at every tick.</summary>
    public Action<float>? timerUpdate;

    /// <summary>Gets the name of the countdown. A countdown that is stopped reports no end.</summary>
    public Action<TimerEndState, string>? timerEnd;
}
