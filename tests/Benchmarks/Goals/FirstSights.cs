using Tests;

namespace Benchmarks;

/// <summary>
/// The longest frame after each tap that leads to a screen for the first time, with its pictures, sounds and music, for a player who owns very
/// much. Goal: 100 ms. "all" lists every tap. Needs a screen.
/// </summary>
sealed class FirstSights : Benchmark
{
    /// <summary>Not a tap: looks on for some seconds.</summary>
    const string Watch = "Watch";

    static readonly string[][] Ways =
    [
        ["Map", Watch, "Overview"],
        ["Map", Watch, "Continue", "Party"],
        ["Store", "Bundle"],
        ["Store", "Open One", Watch],
        ["Quests"],
        ["Ranking"],
        ["Settings Button"],
        .. HeroTour.Ways.Values,
        .. ForgeTour.Ways.Values,
    ];

    public override void Run()
    {
        using var game = new Screening();
        Screening.Hoard();
        Dictionary<string, Screening.Frame> seen = [];
        foreach (var way in Ways.Where(static way => !Ways.Any(other => other.Length > way.Length && other.AsSpan().StartsWith(way))))
        {
            game.GoToCamp();
            for (int step = 0; step < way.Length; step++)
            {
                string name = string.Join(" > ", way[..(step + 1)]);
                if (!Tap(way[step]))
                {
                    Console.WriteLine($"not reached: {name}");
                    Environment.ExitCode = 1;
                    break;
                }
                double seconds = way[step] == Watch ? 4 : .7;
                if (seen.ContainsKey(name))
                {
                    World.Advance(seconds, frame: .1);
                    game.Show();
                    continue;
                }
                game.Frames.Clear();
                game.Show(seconds, each: .1);
                seen[name] = game.Frames.MaxBy(static frame => frame.Time) with { Own = game.Frames.Max(static frame => frame.Own) };
            }
        }
        Console.WriteLine($"longest frames after {seen.Count} first taps; {seen.Values.Count(static frame => frame.Time > 100)} are over 100 ms:");
        int listed = Environment.GetCommandLineArgs().Contains("all") ? seen.Count : 5;
        foreach (var (name, frame) in seen.OrderByDescending(static sight => sight.Value.Time).Take(listed))
            Console.WriteLine($"  {name}: {frame.Time:0} ms (own work {frame.Own:0})");
        Screening.TellMemory();
    }

    static bool Tap(string what)
    {
        if (what == Watch)
            return true;
        if (ForgeTour.Reach(what) is not { } pixel)
            return false;
        Screening.Tap(pixel);
        return true;
    }
}
