namespace Desktop;

/// <summary>
/// Calculates how long each frame lasts in the game. Pauses the game while the window is minimised, and for a moment after the machine has
/// slept.
/// </summary>
sealed class Heartbeat
{
    /// <summary>
    /// Longest time between two frames, in seconds, that counts as a slow frame. If it was longer, the machine is assumed to have slept.
    /// </summary>
    const double Sleep = 5;

    /// <summary>
    /// Length of the very first frame, and of the first frame after a pause, in seconds. The pause itself doesn't count as playing time.
    /// </summary>
    const double Ordinary = 1 / 60.0;

    DateTime? _last;

    /// <summary>Returns the seconds that the next frame lasts in the game, or null while the window is minimised.</summary>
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
        // If the clock of the machine was set back, the frame lasts 0 seconds.
        since = Math.Max(0, since);
        Clock.SetDevice(utc.AddSeconds(-since));
        World.Pause(false);
        return since;
    }
}
