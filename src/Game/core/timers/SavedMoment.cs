namespace Game;

/// <summary>Corrects saved times. All code that counts from a saved time must read it through this class.</summary>
public static class SavedMoment
{
    /// <summary>
    /// Returns the saved time, or the current time if the saved one is unset or in the future, for example after a wrong clock. In that
    /// case, save the result: otherwise, the next call returns a later time.
    /// </summary>
    public static DateTime OrNow(this DateTime saved, DateTime now) => saved == default || saved > now ? now : saved;
}
