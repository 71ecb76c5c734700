namespace Desktop;

/// <summary>Turns the machine's time into the game's, and tells the game of minimised windows and of a machine that slept.</summary>
sealed class Heartbeat
{
    /// <summary>Seconds between two frames that mean sleep rather than a slow machine.</summary>
    const double Sleep = 5;

    /// <summary>What a frame gets after a pause: the time away is no playing time.</summary>
    const double Ordinary = 1 / 60.0;

    DateTime? _last;

    /// <summary>Seconds for the next step, or none while the game is paused.</summary>
    public double? Next(DateTime utc, bool isMinimised)
    {
        if (isMinimised)
        {
            World.Pause(true);
            return null;
        }
        double since = _last is { } last && !World.IsPaused ? (utc - last).TotalSeconds : Ordinary;
        _last = utc;
        if (since > Sleep)
        {
            World.Pause(true);
            since = Ordinary;
        }
        // A clock that was set back must not turn the game back.
        since = Math.Max(0, since);
        Clock.SetDevice(utc.AddSeconds(-since));
        World.Pause(false);
        return since;
    }
}
