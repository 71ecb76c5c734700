using System.Diagnostics;
using Game;
using Game.Tests;

namespace Benchmarks;

/// <summary>
/// Runs from all over the campaign with a fair party and without a window, loading included. Goal: 300 times real time.
/// The first round is not counted: it compiles the game and builds its models.
/// </summary>
sealed class WholeRuns : Benchmark
{
    const int Every = 6;

    /// <summary>Seconds of the game, of the machine, and of work on the game's thread.</summary>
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
