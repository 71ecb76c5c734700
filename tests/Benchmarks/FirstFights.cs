using Game;
using Game.Tests;
using Tests;

namespace Benchmarks;

/// <summary>
/// Plays the first fight of a new game in many layouts. In every second one, the
/// player helps as much as he can. The party must always lose against the boss.
/// </summary>
sealed class FirstFights : Benchmark
{
    const int Count = 40;

    public override void Run()
    {
        int staged = 0;
        for (int seed = 1; seed <= Count; seed++)
        {
            using var world = World.Start(new() { Seed = seed });
            Simulation.Tell("consent.answer", "accept");
            GameStart.Begin(Shortcut.Content);
            var delver = new Delver(static () => World.Step(1 / 60.0));
            delver.Until(static () => GlobalVariables.Instance.gameState == GameState.InGameScene, "the fight begins");
            Novice.FightUnguided();
            bool playerHelps = seed % 2 == 0;
            var fight = FirstFight.Watch(delver, playerHelps);
            staged += fight.IsAsStaged ? 1 : 0;
            Console.WriteLine($"{seed,2} {(playerHelps ? "helped" : "alone ")} {fight}");
        }
        Console.WriteLine($"{staged} of {Count} went as staged.");
    }
}
