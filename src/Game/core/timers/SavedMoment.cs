namespace Game;

/// <summary>Corrects saved times. All code that counts from a saved time must read it through this class.</summary>
public static class SavedMoment
{
    /// <summary>
    /// Returns the saved time, or now if it is unset or in the future: it was then saved without a known time or with a wrong clock. Save
    /// the result, or the next call will return a later "now".
    /// </summary>
    public static DateTime OrNow(this DateTime saved, DateTime now) => saved == default || saved > now ? now : saved;
}
