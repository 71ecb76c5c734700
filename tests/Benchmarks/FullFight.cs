using Game;
using Game.Tests;

namespace Benchmarks;

/// <summary>
/// Measures a frame of a fight between three heroes and twenty different enemies, in a real dungeon with its HUD. Nobody can die.
/// </summary>
sealed class FullFight : Benchmark
{
    const int Enemies = 20;

    public static readonly Arena Mythic = new()
    {
        Gear = Rarity.Mythic,
        Affixes = [MythicAffix.RisingStorm, MythicAffix.HeavyTread, MythicAffix.MarchingSong, MythicAffix.Thorns,
            MythicAffix.Hardened, MythicAffix.Drumbeat],
    };

    public override void Run()
    {
        Fight("3 heroes", new());
        Fight("3 heroes in mythic gear", Mythic);
    }

    /// <summary>Leads a party from the camp to a boss, and adds other enemies until there are twenty.</summary>
    public static Referee Against20(Arena party)
    {
        var referee = (party with { Dungeon = 20, Rooms = 0, Enemies = ["Jasper the Toll King"] }).Enter();
        referee.Boss.enemySO.canEnrage = false;
        referee.Watch(until: () => referee.BossSeconds > 0);
        var kinds = Assets.All<Enemy_SO>().Where(static kind => kind.enemyType == EnemyType.Minion).ToList();
        for (int i = 0; Scenes.FindAll<Enemy_Base>().Count(static enemy => !enemy.isDead) < Enemies; i++)
            EventManager.SpawnSurpriseEnemy(kinds[i * 7 % kinds.Count], referee.Boss.Transform.Position, Quaternion.Identity, false, null);
        Scenes.FindAll<Character_InGame>().ForEach(static fighter => fighter.SetTestMode(invulnerable: true));
        return referee;
    }

    static void Fight(string who, Arena party)
    {
        using var world = World.Start(new() { Seed = 7, IsUnseen = !IsSeen });
        Arena.StartGame();
        var referee = Against20(party);
        referee.Watch(seconds: 60);

        double taken = Measure.Each($"A frame with {who} and {Enemies} enemies", () =>
        {
            World.Step(Arena.Frame);
            referee.Look();
        }, times: 30_000);
        Console.WriteLine($"  {Arena.Frame / taken:0} times faster than real time");
    }
}
