using Game;
using Game.Tests;

namespace Benchmarks;

/// <summary>
/// Many busy fights of a player with 2,000 items and 100 heroes, whose game is saved on the way. Goals: under 1 KB of garbage a frame,
/// and no full collection. "fights=" says how many, and "every=1" draws all their frames. Needs a screen.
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
        foreach (var dungeon in Delver.Tour(Wish("fights", 12)))
        {
            Delver.MatchStrength(dungeon);
            game.Pace = () => game.Show(.4);
            game.Delver.Enter(dungeon);
            fights.Add(game.Fight(Wish("every", 12)));
            game.Pace = () => game.Show(1);
            game.Delver.GoHome();
        }
        Console.WriteLine($"{fights.Count} fights of a late player: {fights.Average(static fight => fight.Garbage):0} bytes a frame, "
            + $"the worst fight {fights.Max(static fight => fight.Garbage):0}, the usual drawn frame at most {fights.Max(static fight => fight.Drawn)}; "
            + $"{fights.Sum(static fight => fight.Collections)} full collections");
        Screening.TellMemory();
    }
}
