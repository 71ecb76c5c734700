using Game;
using Tests;

namespace Benchmarks;

/// <summary>
/// Runs the debug panel's Test for an hour, from before midnight until after it. The player has only finished the first tutorial, so daily
/// gifts, later tutorials and invasions get in the way. Every fifth run is lost on purpose.
/// </summary>
sealed class AutomatedHour : Benchmark
{
    /// <summary>Seconds without a new run after which the test counts as stuck.</summary>
    const double Patience = 400;

    public override void Run()
    {
        using var world = World.Start(new() { Seed = 1, Utc = new WorldSettings().Utc.Date.AddHours(23.5) });
        int errors = 0, runs = 0, won = 0;
        Log.Written += (level, _) => errors += level == LogLevel.Error ? 1 : 0;
        Simulation.Tell("consent.answer", "accept");
        GameStart.Begin(Shortcut.Content, withTools: true);
        World.Step(1 / 60.0);
        var novice = new Novice();
        novice.Finish(Tutorial.Starting);
        novice.PlayUntil(static () => TutorialScene.IsMainMenuOpen);

        var options = DebugOptions.Current;
        (options.HeroDamageMultiplierEnabled, options.HeroDamageMultiplier) = (true, 100);
        double began = Clock.RealTime;
        EventManager.OnStartDungeonGameplay += () =>
        {
            began = Clock.RealTime;
            if (!(options.GodMode = ++runs % 5 != 0))
                MyTools.Instance.CallLater(2, options.FailDungeon);
        };
        EventManager.OnDungeonCompleted += (isWon, _) => won += isWon ? 1 : 0;
        options.StartAutomatedTest();
        for (double end = Clock.RealTime + 3600; Clock.RealTime < end; World.Step(1 / 30.0))
        {
            if (Clock.RealTime > began + Patience)
                throw new TimeoutException($"Stuck after {runs} runs. Shown: {string.Join(", ", Hand.Texts().Take(60))}");
        }
        Console.WriteLine($"{runs} runs, {won} won, the last in dungeon {GlobalVariables.Instance.lastEnteredDungeonId}; {errors} errors");
    }
}
