using System.Diagnostics;
using Game;
using Game.Tests;

namespace Benchmarks;

/// <summary>
/// Plays every sixth dungeon of the campaign without a window, and compares game time with real time,
/// loading included. Goal: 300 times faster than real time. All dungeons are played twice, and only the
/// second round counts, because the first one compiles the game and builds its models.
/// </summary>
sealed class WholeRuns : Benchmark
{
    const int Every = 6;

    /// <summary>Returns three times in seconds: the game's clock, real time, and the processor time of the game's thread.</summary>
    static Vector3 Now(Stopwatch watch) => new((float)Clock.RealTime, (float)watch.Elapsed.TotalSeconds, (float)Screening.ThreadTime() / 1000);

    public override void Run()
    {
        using var world = World.Start(new() { Seed = 1, IsUnseen = !IsSeen });
        Arena.StartGame();
        var (delver, watch) = (new Delver(static () => World.Step(Arena.Frame)), Stopwatch.StartNew());
        Vector3 tap = default, toDecision = default, toCamp = default;
        EventManager.OnStartDungeon += _ => tap = Now(watch);
        for (int round = 0; round < 2; round++)
        {
            (toDecision, toCamp) = (default, default);
            for (int id = Every; id < GlobalVariables.Instance.allDungeons.Count; id += Every)
            {
                new Arena { Dungeon = id }.Enter();
                delver.Fight();
                toDecision += Now(watch) - tap;
                delver.GoHome();
                toCamp += Now(watch) - tap;
            }
        }
        foreach (var (end, time) in ((string, Vector3)[])[("the decision", toDecision), ("the camp", toCamp)])
            Console.WriteLine($"from the tap to {end}: {time.X / time.Y:0} times real time ({time.X / time.Z:0} by own work), over {time.X:0} s");
    }
}
