using System.Diagnostics;
using Desktop;
using Game;
using Game.Tests;

namespace Benchmarks;

/// <summary>
/// Measures the frames while a ranking of 600 players is scrolled to its end and its three pages are loaded on the way. Needs a screen.
/// </summary>
sealed class RankingInWindow : Benchmark
{
    const int Players = 600;

    /// <summary>Scrolling speed in canvas units per frame: a fast flick that never slows down.</summary>
    const float Speed = 70;

    public override void Run()
    {
        using var world = World.Start(new() { Seed = 1 });
        using var window = new Window("Ranking", (720, 1280)) { IsHurried = true };
        Simulation.Tell("leaderboard.players", $"{Players}");
        List<double> frames = [], steps = [];
        var delver = Delver.Arrive(Frame, window.OpenStage);
        double looked = Clock.RealTime + 4;
        delver.Until(() => Clock.RealTime > looked, "time passes");

        var ranking = Scenes.Find<LeaderboardPanel>(inactive: true)!;
        var list = ranking.ScrollRectController;
        frames.Clear();
        ranking.Open();
        delver.Until(() => list.Cells.Count > 0, "the first page comes");
        Console.WriteLine($"the first page comes after {frames.Count} frames, {frames.Sum() / 1000:0.0} s");

        frames.Clear();
        steps.Clear();
        int waits = 0;
        for (; !list.Cells.Any(static cell => cell.Index == Players - 1) && frames.Count < 2 * Players; Frame())
        {
            if (list.View.NormalizedPosition.Y > 0)
                list.View.Content.AnchoredPosition += new System.Numerics.Vector2(0, Speed);
            else
                waits++;
        }
        Console.WriteLine($"{list.Data.Count} rows in {frames.Count} frames, {waits} of them at the end of the list, waiting for a page");
        Console.WriteLine($"a frame: {Spread(frames)}; without drawing: {Spread(steps)}");

        static string Spread(List<double> times)
        {
            times.Sort();
            return $"{times[times.Count / 2]:0.0} ms, one in twenty {times[times.Count * 19 / 20]:0.0}, the worst {times[^1]:0}";
        }

        void Frame()
        {
            long start = Stopwatch.GetTimestamp();
            Window.Step(1 / 60.0);
            steps.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            window.Show();
            frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
    }
}
