using Game;
using Game.Tests;

namespace Benchmarks;

/// <summary>
/// Runs the debug panel's NavMeshTest: generates 200 layouts for each landscape, and checks that the party can walk to the boss. The first
/// failure ends the test of that landscape.
/// </summary>
sealed class Paths : Benchmark
{
    const int Layouts = 200;

    public override void Run()
    {
        using var world = World.Start(new() { Seed = 1 });
        var delver = Delver.Arrive(static () => World.Step(1 / 20.0), withTools: true);
        DebugOptions.Current.AutoNavMeshPathTesting = true;
        foreach (var dungeon in Delver.Tour(4))
        {
            EventManager.StartDungeon(dungeon);
            delver.Until(() => GlobalVariables.Instance.currentDungeon_SO == dungeon, "the scene is loaded");
            NavmeshPathTester.ResetCounters();
            delver.Until(static () => NavmeshPathTester.testCount == Layouts || NavmeshPathTester.failCount > 0, "all layouts are tested");
            Console.WriteLine($"{dungeon.biome}: {NavmeshPathTester.Report.Replace("\n", ", ")}");
        }
    }
}
