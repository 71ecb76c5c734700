using System.Diagnostics;
using Game;
using Game.Tests;

namespace Benchmarks;

/// <summary>
/// Plays fifty whole runs without a window, in all landscapes and some of them invaded. Counts errors and measures how long it takes to
/// enter a dungeon. The environment variable SEED chooses other random numbers.
/// </summary>
sealed class Runs : Benchmark
{
    const int Count = 50;

    public override void Run()
    {
        using var world = World.Start(new() { Seed = int.Parse(Environment.GetEnvironmentVariable("SEED") ?? "1"), IsUnseen = !IsSeen });
        int errors = 0;
        Log.Written += (level, _) => errors += level == LogLevel.Error ? 1 : 0;
        var delver = Delver.Arrive(static () => World.Step(1 / 60.0));
        List<Delver.Outcome> runs = [];
        List<double> work = [];
        long start = Stopwatch.GetTimestamp();
        foreach (var dungeon in Delver.Tour(Count))
        {
            if (runs.Count % 3 == 2 && dungeon.biome != Biome.OfflineEarnings)
                Delver.Invade(dungeon);
            Delver.MatchStrength(dungeon);
            // Every fifth run has a mimic and a surprise boss, because a player rarely meets them.
            DebugOptions.Current.GuaranteedMimic = DebugOptions.Current.GuaranteedSurpriseBoss = runs.Count % 5 == 4;
            long tap = Stopwatch.GetTimestamp();
            delver.Enter(dungeon);
            work.Add(Stopwatch.GetElapsedTime(tap).TotalMilliseconds);
            runs.Add(delver.Fight());
            delver.GoHome();
            Console.WriteLine($"{runs.Count,2} {dungeon.biome,-15} {dungeon.Name,-34} {runs[^1]}");
        }
        work.Sort();
        Console.WriteLine($"{Count} runs in {Stopwatch.GetElapsedTime(start).TotalSeconds:0} s: {runs.Count(static run => run.IsWon)} won, "
            + $"{runs.Sum(static run => run.Kills)} kills, {runs.Sum(static run => run.Chests)} chests, "
            + $"{runs.Sum(static run => run.Vases)} vases, {errors} errors");
        Console.WriteLine($"from camp to camp {Clock.RealTime / Stopwatch.GetElapsedTime(start).TotalSeconds:0} times faster than real time");
        Console.WriteLine($"work from the tap to the fight: {work[Count / 2]:0} ms, the worst {work[^1]:0}");
    }
}
