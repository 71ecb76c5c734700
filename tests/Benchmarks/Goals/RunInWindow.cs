using System.Diagnostics;
using Game;
using Game.Tests;

namespace Benchmarks;

/// <summary>
/// Measures whole runs: in the last dungeon of each landscape, with twice the enemies, mimics and a surprise boss, and then in an ordinary
/// dungeon. Goals: entering takes at most 1 s more than the fixed waits; a frame usually takes at most 33 ms and never more than 100 ms; a
/// frame makes less than 1 KB of garbage, and there is no full garbage collection. Needs a screen.
/// </summary>
sealed class RunInWindow : Benchmark
{
    /// <summary>
    /// Seconds that entering a dungeon waits on purpose: before the scene is
    /// loaded, before the loading screen closes, and before the fight begins.
    /// </summary>
    const double FixedWaits = .5 + 1 + .1;

    public override void Run()
    {
        using var game = new Screening();
        var options = DebugOptions.Current;
        options.MobCountMultiplierEnabled = options.GuaranteedMimic = options.GuaranteedSurpriseBoss = options.GodMode = true;
        var dungeons = GlobalVariables.Instance.allDungeons;
        foreach (var dungeon in dungeons.GroupBy(static one => one.biome).Select(static landscape => landscape.Last()))
            Play(game, dungeon, $"{dungeon.biome}, busiest");
        options.MobCountMultiplierEnabled = options.GuaranteedMimic = options.GuaranteedSurpriseBoss = false;
        Play(game, dungeons[dungeons.Count / 2], "an ordinary run");
        Screening.TellMemory();
    }

    static void Play(Screening game, DungeonData_SO dungeon, string what)
    {
        Delver.MatchStrength(dungeon);
        // While a dungeon is loaded, the game's clock has to follow real time, because the fixed waits use this clock.
        game.Pace = () => game.Show(game.Frames[^1].Time / 1000);
        game.Frames.Clear();
        game.Show();
        long tap = Stopwatch.GetTimestamp();
        game.Delver.Enter(dungeon);
        double entering = Stopwatch.GetElapsedTime(tap).TotalSeconds;
        Console.WriteLine($"{what}: {entering:0.00} s from the tap to the fight, {entering - FixedWaits:0.00} more than the fixed waits");
        Fight(game);
        ShowResult(game);
        game.Pace = () => game.Show(.2);
        game.Delver.GoHome();
        game.Show(seconds: 2, each: .2);
    }

    static void Fight(Screening game)
    {
        var (kills, garbage, collections, usual) = game.Fight(every: 12);
        var frames = game.Frames;
        double[] times = [.. frames.Select(static frame => frame.Time).Order()];
        Console.WriteLine($"  {kills} kills in frames of {times[times.Length / 2]:0.0} ms (own work {frames.Average(static frame => frame.Own):0.0}, "
            + $"all {frames.Average(static frame => frame.Work):0}); one in twenty takes {times[times.Length * 19 / 20]:0.0}, "
            + $"the longest {times[^1]:0} (own work {frames.Max(static frame => frame.Own):0})");
        Console.WriteLine($"  garbage: {usual} bytes in the usual drawn frame, {garbage:0} on average with loot and first models; "
            + $"{collections} full collections");
    }

    static void ShowResult(Screening game)
    {
        game.Frames.Clear();
        game.Show(seconds: 8, each: .15);
        Screening.Tap(Hand.PixelOf(Hand.Find("Claim loot")));
        game.Show(seconds: 3, each: .15);
        Console.WriteLine($"  result and loot: the longest frame {game.Frames.Max(static frame => frame.Time):0} ms "
            + $"(own work {game.Frames.Max(static frame => frame.Own):0})");
    }
}
