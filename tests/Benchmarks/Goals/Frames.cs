using Game;
using Game.Tests;
using Tests;

namespace Benchmarks;

/// <summary>
/// Measures a frame of the longest list, of the map, and of a fight against twenty enemies. Goals: at
/// most 33 ms, and at the lowest quality at most 60 % of the usual time. The quality changes every 20
/// frames, so that both qualities are measured in the same situations. Needs a screen.
/// </summary>
sealed class Frames : Benchmark
{
    const int Turns = 6, FramesOfATurn = 20;

    public override void Run()
    {
        using var game = new Screening();
        Screening.Hoard();

        game.GoToCamp();
        HeroTour.Walk([.. HeroTour.Ways["Stash"], "All items"]);
        var list = Scenes.Find<PooledList>()!.View.Content;
        Measure(game, "2,000 items, scrolling", () => list.AnchoredPosition += new Vector2(0, 12));

        game.GoToCamp();
        EventManager.OpenMap(dungeonId: 28, type: 0);
        World.Advance(seconds: 2);
        var eye = Scenes.Find<MapCameraConstraints>()!;
        eye.MoveUpOrDown(-99);
        Measure(game, "the map from above, moving", () => eye.Transform.Position += At(0, 0, -.03f));
        HeroTour.Walk("Overview");
        Measure(game, "all islands");

        game.GoToCamp();
        Delver.HireVeterans();
        var options = DebugOptions.Current;
        options.MobCountMultiplierEnabled = options.GodMode = true;
        game.Delver.Enter(GlobalVariables.Instance.allDungeons.Last(static dungeon => dungeon.biome == Biome.Deep_Dungeons));
        CallEnemies(20);
        Measure(game, "a fight against 20", Delver.FireUltimates);
        Screening.TellMemory();
    }

    /// <summary>Adds enemies of different kinds around the party. From then on, no fighter can die.</summary>
    static void CallEnemies(int count)
    {
        var kinds = Assets.All<Enemy_SO>().Where(static kind => kind.enemyType == EnemyType.Minion).ToList();
        var hero = CharacterInstantiator.LivingHeroes()[0];
        while (!hero.shouldAttack)
            World.Step(1 / 60.0);
        for (int i = 0; i < count; i++)
            EventManager.SpawnSurpriseEnemy(kinds[i * 7 % kinds.Count], hero.Transform.Position, Quaternion.Identity, false, null);
        for (int tenths = 0; tenths < 60; tenths++)
        {
            Scenes.FindAll<Character_InGame>().ForEach(static fighter => fighter.SetTestMode(invulnerable: true));
            World.Advance(seconds: .1);
        }
    }

    static void Measure(Screening game, string what, Action? move = null)
    {
        game.Show(seconds: 2, each: .1);
        var settings = Scenes.Find<GameSettingsManager>()!;
        List<Screening.Frame>[] frames = [[], []];
        for (int turn = 0; turn < 2 * Turns; turn++)
        {
            int level = 1 - turn % 2;
            settings.ChangeQuality(level);
            // The first frame after a change of the quality doesn't count, because it creates new render targets.
            for (int i = -1; i < FramesOfATurn; i++)
            {
                move?.Invoke();
                if (game.Show(1 / 30.0) is var frame && i >= 0)
                    frames[level].Add(frame);
            }
        }
        settings.ChangeQuality(1);
        var (usual, lowest) = (Median(frames[1]), Median(frames[0]));
        Console.WriteLine($"{what}: {usual.Time:0.0} ms a frame (own work {usual.Own:0.0}, all {usual.Work:0}); "
            + $"lowest quality {lowest.Time:0.0} (own {lowest.Own:0.0}, all {lowest.Work:0}), {lowest.Time / usual.Time * 100:0} %");
    }

    static Screening.Frame Median(List<Screening.Frame> frames)
    {
        double Of(Func<Screening.Frame, double> value) => frames.Select(value).Order().ElementAt(frames.Count / 2);
        return new(Of(static frame => frame.Time), Of(static frame => frame.Own), Of(static frame => frame.Work), 0);
    }
}
