namespace Game;

/// <summary>
/// Base class of the mines and the expedition, which also earn while the game is closed. The earnings of that time are paid once the
/// server's time is known.
/// </summary>
public abstract class AwayEarner : Component
{
    /// <summary>Server time up to which the earnings are included in the saved state.</summary>
    private protected DateTime lastCloseTime;

    /// <summary>Whether the time away has been paid. Until then, <see cref="lastCloseTime"/> must not change.</summary>
    private protected bool inited;

    public abstract void Init();

    public abstract void Save();

    protected override void Enabled() => EventManager.OnTimeFetchFromServerComplete += TimeFetched;

    protected override void Disabled() => EventManager.OnTimeFetchFromServerComplete -= TimeFetched;

    protected override void Paused(bool paused)
    {
        if (!paused)
            return;
        Save();
        inited = false;
        StopAllRoutines();
    }

    protected override void Quitting() => Save();

    /// <summary>
    /// Initialises at the end of the frame. By then, <see cref="InvasionManager"/> has started the invasions that are due, which affect the
    /// earnings of the mines.
    /// </summary>
    void TimeFetched() => MyTools.Instance.WaitOneFrameToCallAction(Init);
}
