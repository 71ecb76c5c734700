using Game;
using Game.Tests;

namespace Benchmarks;

/// <summary>
/// Measures the garbage of many busy fights, saving included, for a player with 2,000 items and 100
/// heroes. Goals: less than 1 KB per frame, and no full garbage collection. "fights=3" sets the number
/// of fights, and "every=1" draws every frame instead of every twelfth. Needs a screen.
/// </summary>
sealed class LateFights : Benchmark
{
    public override void Run()
    {
        using var game = new Screening();
        Screening.Hoard();
        var options = DebugOptions.Current;
        options.MobCountMultiplierEnabled = options.GodMode = true;
        List<Screening.Fought> fights = [];
        foreach (var dungeon in Delver.Tour(Option("fights", 12)))
        {
            Delver.MatchStrength(dungeon);
            game.Pace = () => game.Show(.4);
            game.Delver.Enter(dungeon);
            fights.Add(game.Fight(Option("every", 12)));
            game.Pace = () => game.Show(1);
            game.Delver.GoHome();
        }
        Console.WriteLine($"{fights.Count} fights of a late player: {fights.Average(static fight => fight.Garbage):0} bytes a frame, "
            + $"the worst fight {fights.Max(static fight => fight.Garbage):0}, the usual drawn frame at most {fights.Max(static fight => fight.Drawn)}; "
            + $"{fights.Sum(static fight => fight.Collections)} full collections");
        Screening.TellMemory();
    }
}
