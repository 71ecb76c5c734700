using System.Globalization;

namespace Game;

/// <summary>One version of a simulated leaderboard: a week from Monday on, UTC. Those of the test leaderboard last five minutes.</summary>
public readonly record struct Season(DateTime Start, TimeSpan Length)
{
    static readonly TimeSpan Week = TimeSpan.FromDays(7), Short = TimeSpan.FromMinutes(5);

    public string Id => Start.ToString(Length == Week ? "yyyy-MM-dd" : "yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    public DateTime End => Start + Length;

    /// <summary>The year 1 began on a Monday.</summary>
    public static Season At(string leaderboard, DateTime utc)
    {
        var length = leaderboard == LeaderboardManager.TestLeaderboard ? Short : Week;
        return new(new(utc.Ticks - utc.Ticks % length.Ticks, DateTimeKind.Utc), length);
    }

    /// <summary>The latest first.</summary>
    public IEnumerable<Season> Before(int count)
    {
        for (int back = 1; back <= count; back++)
            yield return this with { Start = Start - back * Length };
    }

    /// <summary>From 0 to 1, in steps of a quarter of an hour for a week: pages that are read one after the other must fit together.</summary>
    public double ShareAt(DateTime utc)
    {
        int steps = Length == Week ? 672 : 10;
        return Math.Clamp(Math.Floor((utc - Start) / Length * steps) / steps, 0, 1);
    }
}
