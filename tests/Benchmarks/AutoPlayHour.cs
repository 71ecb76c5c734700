using Game;
using Game.Tests;

namespace Benchmarks;

/// <summary>
/// Runs the debug panel's PlayTest for an hour with all its options, a quarter of an hour in each landscape. Prints the memory in use when
/// each run begins. It grows a little, because the first run in a landscape builds the models, and the inventory keeps all loot.
/// </summary>
sealed class AutoPlayHour : Benchmark
{
    public override void Run()
    {
        using var world = World.Start(new() { Seed = 1 });
        int errors = 0;
        Log.Written += (level, _) => errors += level == LogLevel.Error ? 1 : 0;
        var delver = Delver.Arrive(static () => World.Step(1 / 60.0), withTools: true);
        var options = DebugOptions.Current;
        options.AutoPlay = options.UseUltimateWhileAutoPlaying = options.BreakVases = options.OpenChests = options.TapOnEnemies = true;
        options.RandomizeSkillEveryDungeon = true;
        foreach (var dungeon in Delver.Tour(4))
        {
            Delver.MatchStrength(dungeon);
            delver.Enter(dungeon);
            List<string> megabytes = [];
            for (double end = Clock.Time + 900; Clock.Time < end;)
            {
                int entered = AutoPlayTest.dungeonsEntered;
                delver.Until(() => AutoPlayTest.dungeonsEntered > entered, "the next run begins");
                megabytes.Add($"{GC.GetTotalMemory(forceFullCollection: true) / 1e6:0.0}");
            }
            Console.WriteLine($"{dungeon.biome}, MB after each run: {string.Join(' ', megabytes)}");
        }
        Console.WriteLine($"{AutoPlayTest.Report.Replace("\n", ", ")}; {errors} errors");
    }
}
