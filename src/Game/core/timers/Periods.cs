namespace Game;

/// <summary>Divides each day into periods, beginning at midnight UTC.</summary>
public static class Periods
{
    /// <summary>
    /// Returns the end of the current period. Each period lasts this many hours, but the last one of a day ends at midnight.
    /// </summary>
    public static DateTime NextBoundary(DateTime utc, int hours) =>
        DateTime.SpecifyKind(utc.Date, DateTimeKind.Utc).AddHours(Math.Min(24, (utc.Hour / hours + 1) * hours));
}
