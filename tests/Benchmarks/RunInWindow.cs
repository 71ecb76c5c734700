using System.Diagnostics;
using Desktop;
using Game;
using Game.Tests;

namespace Benchmarks;

/// <summary>The frames of the busiest runs: the last dungeon of each landscape, with twice the enemies, mimics and a surprise boss. Needs a screen.</summary>
sealed class RunInWindow : Benchmark
{
    public override void Run()
    {
        using var world = World.Start(new() { Seed = 1 });
        using var window = new Window("Run", (720, 1280)) { IsHurried = true };
        List<double> frames = [];
        bool isEntering = false;
        var delver = Delver.Arrive(() =>
        {
            long start = Stopwatch.GetTimestamp();
            // Loading waits by the clock, so there the clock must be the real one.
            Window.Step(isEntering ? frames[^1] / 1000 : 1 / 30.0);
            window.Show();
            frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }, window.OpenStage);
        var options = DebugOptions.Current;
        options.MobCountMultiplierEnabled = options.GuaranteedMimic = options.GuaranteedSurpriseBoss = options.GodMode = true;
        foreach (var dungeon in GlobalVariables.Instance.allDungeons.GroupBy(static one => one.biome).Select(static landscape => landscape.Last()))
        {
            // The player looks at the camp first.
            double looked = Clock.RealTime + 4;
            delver.Until(() => Clock.RealTime > looked, "time passes");
            Delver.MatchStrength(dungeon);
            long tap = Stopwatch.GetTimestamp();
            isEntering = true;
            delver.Enter(dungeon);
            isEntering = false;
            double entering = Stopwatch.GetElapsedTime(tap).TotalSeconds;
            frames.Clear();
            int kills = delver.Fight().Kills;
            frames.Sort();
            Console.WriteLine($"{dungeon.biome}: {entering:0.0} s from the tap to the fight; {kills} kills in {frames.Count} frames of {frames[frames.Count / 2]:0.0} ms; "
                + $"one in twenty takes {frames[frames.Count * 19 / 20]:0.0}, the worst {frames[^1]:0}");
            delver.GoHome();
        }
    }
}
