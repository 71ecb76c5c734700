using Game;
using Game.Tests;

namespace Benchmarks;

/// <summary>
/// Many busy fights of a player with 2,000 items and 100 heroes, whose game is saved on the way. Goals: under 1 KB of garbage a frame,
/// and no full collection. "fights=" says how many. Needs a screen.
/// </summary>
sealed class LateFights : Benchmark
{
    /// <summary>One frame in so many is drawn.</summary>
    const int Every = 200;

    public override void Run()
    {
        using var game = new Screening();
        Screening.Hoard();
        var options = DebugOptions.Current;
        options.MobCountMultiplierEnabled = options.GodMode = true;
        List<(double garbage, int collections)> fights = [];
        foreach (var dungeon in Delver.Tour(Wish("fights", 12)))
        {
            Delver.MatchStrength(dungeon);
            game.Pace = () => game.Show(.4);
            game.Delver.Enter(dungeon);
            fights.Add(Fight(game));
            game.Pace = () => game.Show(1);
            game.Delver.GoHome();
        }
        Console.WriteLine($"{fights.Count} fights of a late player: {fights.Average(static fight => fight.garbage):0} bytes a frame, "
            + $"the worst fight {fights.Max(static fight => fight.garbage):0}; {fights.Sum(static fight => fight.collections)} full collections");
        Screening.TellMemory();
    }

    static (double garbage, int collections) Fight(Screening game)
    {
        long frames = 0, garbage = 0;
        game.Pace = () =>
        {
            if (++frames % Every == 0)
            {
                garbage += game.Show().Garbage;
                return;
            }
            long before = GC.GetAllocatedBytesForCurrentThread();
            World.Step(1 / 60.0);
            garbage += GC.GetAllocatedBytesForCurrentThread() - before;
        };
        int before = GC.CollectionCount(2);
        game.Delver.Fight();
        int collections = GC.CollectionCount(2) - before;
        return ((double)garbage / frames, collections);
    }
}
