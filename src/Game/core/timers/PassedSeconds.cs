namespace Game;

/// <summary>Counts whole real seconds for somebody who looks about every second: each wait ends a little late, and that adds up.</summary>
sealed class PassedSeconds
{
    double _taken = Clock.RealTime;

    /// <summary>Those since the last look. What is left of the running one counts next time.</summary>
    public int Take()
    {
        int seconds = (int)(Clock.RealTime - _taken);
        _taken += seconds;
        return seconds;
    }
}
