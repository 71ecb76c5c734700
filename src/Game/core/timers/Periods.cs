namespace Game;

/// <summary>Days cut into equal parts, from midnight UTC on.</summary>
public static class Periods
{
    /// <summary>The next full hour that is a multiple of these hours, or else the next midnight.</summary>
    public static DateTime NextBoundary(DateTime utc, int hours) =>
        DateTime.SpecifyKind(utc.Date, DateTimeKind.Utc).AddHours(Math.Min(24, (utc.Hour / hours + 1) * hours));
}
