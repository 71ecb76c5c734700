using Game;
using Game.Tests;
using static System.FormattableString;

namespace Benchmarks;

/// <summary>
/// What each mythic affix brings to those who can wear it, at its best roll: more damage to one enemy and to four that never fall, and how many more
/// a lonely hero fells before he falls himself. The last one also knows what saves lives and what needs kills; five per cent of it are chance.
/// "affix=109,114" and "seeds=2" shorten it.
/// </summary>
sealed class MythicAffixes : Benchmark
{
    const int Dungeon = 39, BurningDungeon = 28;

    /// <summary>Around him at any time. Alone he can't win against them for ever.</summary>
    const int Enemies = 3;

    /// <summary>What a hero who wants the affix has besides. He is compared with one who has only that.</summary>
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
        if (Wish("affix") is { } wished)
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

    /// <param name="enemies">0: as many as he fells.</param>
    static double Measure(CharacterClass kind, int enemies, Setting setting, int affix)
    {
        return enemies > 0 ? Skills.Damage(kind, enemies, setting.Skills, Wear, areHarmless: false)
            : Enumerable.Range(1, Wish("seeds", 8)).Average(seed => Felled(kind, setting, seed, Wear));

        void Wear(Character_Data record)
        {
            foreach (int id in new[] { setting.Ordinary, affix }.Where(static id => id > 0))
                Fight.Wear(record, id);
        }
    }

    /// <summary>For whoever fell, another one comes. Those who stand at the end count by what they have lost.</summary>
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
