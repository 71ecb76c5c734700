namespace Game;

/// <summary>Earns by the server's clock, also while the game is closed. Each fetch of that clock begins with paying the time away.</summary>
public abstract class AwayEarner : Component
{
    /// <summary>Up to here the saved record holds everything, by the server's clock.</summary>
    private protected DateTime lastCloseTime;

    /// <summary>The time away is paid, and the time since is being counted. Only then may the close time move.</summary>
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

    /// <summary>After the invasions of the time away, which block slots.</summary>
    void TimeFetched() => MyTools.Instance.WaitOneFrameToCallAction(Init);
}
