namespace Game;

/// <summary>
/// Counts whole seconds of real time for code that runs about once a second. Each wait is a little longer than a second, so a counter that
/// adds 1 each time would fall behind.
/// </summary>
sealed class PassedSeconds
{
    double _taken = Clock.RealTime;

    /// <summary>Returns the whole seconds since the last call. The remaining fraction counts for the next call.</summary>
    public int Take()
    {
        int seconds = (int)(Clock.RealTime - _taken);
        _taken += seconds;
        return seconds;
    }
}
