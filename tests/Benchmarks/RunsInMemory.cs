using System.Runtime.CompilerServices;
using Game;
using Game.Tests;

namespace Benchmarks;

/// <summary>What stays in memory when one dungeon is played again and again. The models of its enemies and things are built once, and kept.</summary>
sealed class RunsInMemory : Benchmark
{
    public override void Run()
    {
        using var world = World.Start(new() { Seed = 1 });
        var delver = Delver.Arrive(static () => World.Step(1 / 60.0));
        var dungeon = GlobalVariables.Instance.allDungeons[0];
        for (int run = 1; run <= 60; run++)
        {
            delver.Play(dungeon);
            if (run is 1 or 10 or 30 or 60)
                Report(run);
        }
    }

    /// <summary>Apart from the loop, whose hidden variables would keep the counted camp alive until the next count.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static void Report(int run) => Console.WriteLine($"after {run}: {GC.GetTotalMemory(forceFullCollection: true) / 1e6:0.0} MB, "
        + $"{Scenes.Everything().Count()} objects, {PlayerInventory.Items.Stacks.Count} items");
}
