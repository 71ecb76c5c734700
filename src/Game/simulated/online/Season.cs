using System.Globalization;

namespace Game;

/// <summary>
/// One version of a simulated leaderboard. It lasts from one Monday to the next in UTC, or five minutes on the test leaderboard.
/// </summary>
public readonly record struct Season(DateTime Start, TimeSpan Length)
{
    static readonly TimeSpan Week = TimeSpan.FromDays(7), Short = TimeSpan.FromMinutes(5);

    public string Id => Start.ToString(Length == Week ? "yyyy-MM-dd" : "yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    public DateTime End => Start + Length;

    /// <summary>Returns the version at a given time. Weeks are counted from the first day of the year 1, which was a Monday.</summary>
    public static Season At(string leaderboard, DateTime utc)
    {
        var length = leaderboard == LeaderboardManager.TestLeaderboard ? Short : Week;
        return new(new(utc.Ticks - utc.Ticks % length.Ticks, DateTimeKind.Utc), length);
    }

    /// <summary>Returns the versions before this one, the latest first.</summary>
    public IEnumerable<Season> Before(int count)
    {
        for (int back = 1; back <= count; back++)
            yield return this with { Start = Start - back * Length };
    }

    /// <summary>
    /// Returns how much of the version's time has passed, from 0 to 1. For a week, the result only changes every quarter of an hour, so
    /// that the scores rarely change while several pages are read.
    /// </summary>
    public double ShareAt(DateTime utc)
    {
        int steps = Length == Week ? 672 : 10;
        return Math.Clamp(Math.Floor((utc - Start) / Length * steps) / steps, 0, 1);
    }
}
