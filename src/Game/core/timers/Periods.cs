namespace Game;

/// <summary>Divides each day into periods of equal length, beginning at midnight UTC.</summary>
public static class Periods
{
    /// <summary>Returns the end of the current period, which is midnight at the latest.</summary>
    public static DateTime NextBoundary(DateTime utc, int hours) =>
        DateTime.SpecifyKind(utc.Date, DateTimeKind.Utc).AddHours(Math.Min(24, (utc.Hour / hours + 1) * hours));
}
