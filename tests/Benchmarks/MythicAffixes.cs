using Game;
using Game.Tests;
using static System.FormattableString;

namespace Benchmarks;

/// <summary>
/// Prints what each mythic affix with its best roll is worth to every class that can wear it: how much more damage the hero deals to one
/// enemy and to four, and how many more enemies he kills on his own before he dies. Only the last number includes affixes that save lives
/// or need kills, and about five per cent of it are chance. "affix=109,114" and "seeds=2" shorten the benchmark.
/// </summary>
sealed class MythicAffixes : Benchmark
{
    const int Dungeon = 39, BurningDungeon = 28;

    /// <summary>Number of enemies that attack the hero at the same time. He can't survive so many for ever.</summary>
    const int Enemies = 3;

    /// <summary>
    /// The dungeon, the ordinary affix and the skills with which a mythic affix is useful.
    /// The hero without the mythic affix has them too, so that the comparison is fair.
    /// </summary>
    readonly record struct Setting(int Dungeon, int Ordinary = 0, string[]? Skills = null);

    static readonly Dictionary<int, Setting> Settings = new()
    {
        [MythicAffix.SpikedRim] = new(Dungeon, Affix.BlockChance),
        [MythicAffix.Matador] = new(Dungeon, Affix.DodgeChance),
        [MythicAffix.SlipAway] = new(Dungeon, Affix.DodgeChance),
        [MythicAffix.Weatherproof] = new(BurningDungeon, Affix.FireResistance),
        [MythicAffix.FireWithin] = new(Dungeon, Affix.FireResistance),
        [MythicAffix.GatheringThunder] = new(Dungeon, Skills: ["Chain Spark", "Ball Lightning", "Mending Light", "Falling Stars"]),
    };

    readonly Dictionary<(CharacterClass, int, Setting), double> _plain = [];

    public override void Run()
    {
        List<ItemStatBonusMythicSO> all;
        using (new Fight())
            all = [.. Assets.All<ItemStatBonusMythicSO>().OrderBy(static affix => affix.id)];
        if (Option("affix") is { } wished)
            all.RemoveAll(affix => !wished.Split(',').Contains($"{affix.id}"));
        CharacterClass[] kinds = [.. FairParty.Favourites.Keys];
        Console.WriteLine($"{"1 / 4 enemies, felled",-26}{string.Concat(kinds.Select(static kind => $"{kind,-22}"))}");
        foreach (var affix in all)
            Console.WriteLine($"{affix.Name,-26}{string.Concat(kinds.Select(kind => $"{(CanWear(affix, kind) ? Row(affix.id, kind) : ""),-22}"))}");
    }

    static bool CanWear(ItemStatBonusMythicSO affix, CharacterClass kind) =>
        (affix.characterClass == CharacterClass.NA || affix.characterClass == kind)
        && (affix.itemTypes is not [ItemType.Shield] || kind == CharacterClass.Warrior);

    string Row(int affix, CharacterClass kind)
    {
        var setting = Settings.GetValueOrDefault(affix, new(Dungeon));
        return Invariant($"{More(1):0%} / {More(4):0%}, {More(0):+0%;-0%}");

        double More(int enemies)
        {
            if (!_plain.TryGetValue((kind, enemies, setting), out double plain))
                _plain[(kind, enemies, setting)] = plain = Measure(kind, enemies, setting, 0);
            return Measure(kind, enemies, setting, affix) / plain - 1;
        }
    }

    /// <param name="enemies">
    /// Number of enemies in the fight in which the hero's damage is measured. 0 counts how many enemies the hero can kill instead.
    /// </param>
    static double Measure(CharacterClass kind, int enemies, Setting setting, int affix)
    {
        return enemies > 0 ? Skills.Damage(kind, enemies, setting.Skills, Wear, areHarmless: false)
            : Enumerable.Range(1, Option("seeds", 8)).Average(seed => Felled(kind, setting, seed, Wear));

        void Wear(Character_Data record)
        {
            foreach (int id in new[] { setting.Ordinary, affix }.Where(static id => id > 0))
                Fight.Wear(record, id);
        }
    }

    /// <summary>
    /// Returns how many enemies a hero kills on his own before he dies, or within five minutes. Each dead enemy is replaced at once. Those
    /// that are alive at the end count by the share of health that they have lost.
    /// </summary>
    static double Felled(CharacterClass kind, Setting setting, int seed, Action<Character_Data> wear)
    {
        using var fight = new Fight(seed);
        new SceneObject("Smith").Add<ItemUpgradeManager>();
        EventManager.OnGetCurrentTutorialStep += static () => null;
        var dungeon = GlobalVariables.Instance.currentDungeon_SO = GlobalVariables.Instance.allDungeons[setting.Dungeon];
        var record = FairParty.Recruit(kind, dungeon, setting.Skills);
        wear(record);
        var hero = fight.Hero(record, health: null);
        var minions = dungeon.enemies.FindAll(static enemy => enemy.enemyType == EnemyType.Minion);
        List<Enemy_Base> standing = [];
        int come = 0;
        for (double end = Clock.Time + 300; (!hero.isDead || hero.isRessing) && Clock.Time < end; World.Step(Fight.Frame))
        {
            standing.RemoveAll(static enemy => enemy == null || enemy.isDead);
            for (; standing.Count < Enemies; come++)
            {
                float angle = come * MathF.Tau / Enemies;
                standing.Add(fight.Enemy(minions[come % minions.Count], hero.Transform.Position + At(2 * MathF.Sin(angle), 0, 2 * MathF.Cos(angle))));
                fight.Begin(hero, standing[^1]);
            }
            Skills.TryUltimate(hero);
        }
        return come - standing.Sum(static enemy => enemy.currentHealth / enemy.maxHealth);
    }
}
