namespace Game;

public enum TimerEndState { Successful, Interrupted }

/// <summary>
/// Handlers for the events of a countdown; those that aren't needed stay null. To unsubscribe, pass the same handlers to
/// <see cref="TimerManager.StopListenTimer"/>.
/// </summary>
public sealed class TimerListener
{
    public Action? timerStart;

    /// <summary>Called at every tick with the seconds that are left.</summary>
    public Action<float>? timerUpdate;

    /// <summary>Called with the countdown's name when it has run out, but not when it is stopped.</summary>
    public Action<TimerEndState, string>? timerEnd;
}
