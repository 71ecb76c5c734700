using Game;
using Tests;

namespace Benchmarks;

/// <summary>
/// Plays all three tutorials many times, each time in a new game with
/// other random numbers. The player only does what the tutorials ask for.
/// </summary>
sealed class Tutorials : Benchmark
{
    const int Count = 30;

    public override void Run()
    {
        int whole = 0;
        for (int seed = 1; seed <= Count; seed++)
        {
            using var world = World.Start(new() { Seed = seed });
            Simulation.Tell("consent.answer", "accept");
            GameStart.Begin(Shortcut.Content);
            World.Step(1 / 60.0);
            DebugOptions.Current.HeroDamageMultiplierEnabled = DebugOptions.Current.EnemyDamageMultiplierEnabled = false;
            int lost = 0;
            EventManager.OnDungeonCompleted += Count;

            var novice = new Novice();
            novice.Finish(Tutorial.Starting);
            string first = $"the first in {TimeSpan.FromSeconds(Clock.RealTime):m\\:ss} with {lost - 1} runs lost";
            novice.FinishLaterTutorials();

            int[] missed = [.. Assets.All<Tutorial_SO>().Select(static step => step.tutorialId).Except(novice.Seen)];
            whole += missed is [] ? 1 : 0;
            Console.WriteLine($"{seed,2} {first}{(missed is [] ? "" : "; passed over: " + string.Join(' ', missed))}");
            EventManager.OnDungeonCompleted -= Count;

            void Count(bool isWon, int dungeon) => lost += isWon ? 0 : 1;
        }
        Console.WriteLine($"All {Count} came through; {whole} saw every step.");
    }
}
