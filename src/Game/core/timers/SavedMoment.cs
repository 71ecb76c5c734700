namespace Game;

/// <summary>Every rule that counts from a saved moment reads it through this.</summary>
public static class SavedMoment
{
    /// <summary>
    /// A moment that lies ahead was written by a clock that was wrong, and an unset one while nobody knew the time: both count as now.
    /// Whoever keeps the moment keeps the answer, or it would be now for ever.
    /// </summary>
    public static DateTime OrNow(this DateTime saved, DateTime now) => saved == default || saved > now ? now : saved;
}
