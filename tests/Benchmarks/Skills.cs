using Game;
using Game.Tests;
using static System.FormattableString;

namespace Benchmarks;

/// <summary>
/// Prints what each skill is worth: the damage of a hero who knows only this skill, against one enemy and against four that can't die. The
/// unit is one plain hit per second, and the row "nothing" shows a hero without skills. Skills that help others or save lives only cost
/// time here; <see cref="Builds"/> shows what they are worth. "class=Rogue" and "level=20" shorten the benchmark.
/// </summary>
sealed class Skills : Benchmark
{
    const int Dungeon = 39;
    const double Seconds = 60;

    /// <summary>Number of fights with different random numbers, whose results are averaged. The hero has other equipment in each.</summary>
    const int Seeds = 3;

    /// <summary>Positions of the enemies around the hero, who stands at the origin. A single enemy stands in front of him.</summary>
    static readonly Vector3[] Places = [At(0, 0, 1.6f), At(-1.5f, 0, .6f), At(1.5f, 0, .6f), At(0, 0, -1.5f)];

    public override void Run()
    {
        int[] levels = Option("level") is { } only ? [int.Parse(only)] : [1, 10, 20];
        foreach (var kind in FairParty.Favourites.Keys.Where(static kind => Option("class") is not { } wished || wished == $"{kind}"))
        {
            Console.WriteLine($"{kind + ", 1 / 4 enemies",-26}{string.Concat(levels.Select(static level => $"{"level " + level,-15}"))}");
            Console.WriteLine($"{"  nothing",-26}{Row(kind, "", 0)}");
            string[] names;
            using (new Fight())
                names = [.. Fight.Record(kind).skillDatas.Select(static skill => skill.skillName)];
            foreach (string name in names)
                Console.WriteLine($"{"  " + name,-26}{string.Concat(levels.Select(level => Row(kind, name, level)))}");
        }
    }

    static string Row(CharacterClass kind, string skill, int level) =>
        Invariant($"{Measure(kind, skill, level, enemies: 1):0.00} / {Measure(kind, skill, level, enemies: 4):0.00}    ");

    static double Measure(CharacterClass kind, string name, int level, int enemies) => Damage(kind, enemies, [], record =>
    {
        if (record.skillDatas.Find(skill => skill.skillName == name) is not { } known)
            return;
        known.skillLevel = level;
        if (known.skillType == SkillType.Passive)
            EventManager.SetPassiveBonuses(record, known, [record]);
        else
            record.selectedSkills[known.isUltimate ? ^1 : 0] = known;
    });

    /// <summary>Returns the damage that a hero of this class deals. The unit is one plain hit per second.</summary>
    /// <param name="skills">Names of the skills that the hero knows. Null: the favourites of the simulated player.</param>
    public static double Damage(CharacterClass kind, int enemies, string[]? skills, Action<Character_Data> prepare, bool areHarmless = true) =>
        Enumerable.Range(1, Seeds).Average(seed =>
        {
            using var fight = new Fight(seed);
            new SceneObject("Smith").Add<ItemUpgradeManager>();
            EventManager.OnGetCurrentTutorialStep += static () => null;
            var record = FairParty.Recruit(kind, GlobalVariables.Instance.allDungeons[Dungeon], skills);
            prepare(record);
            var hero = fight.Hero(record, health: null);
            hero.SetTestMode(invulnerable: true);
            foreach (var place in Places.Take(enemies))
                fight.Enemy(place, damage: areHarmless ? 0 : hero.maxHealth / 50).SetTestMode(invulnerable: true);
            var dealt = InGameStats.Instance!.DamageDealtDict;
            dealt[record] = 0;
            if (areHarmless)
                fight.Begin(hero);
            else
                fight.Begin();
            for (double end = Clock.Time + Seconds; Clock.Time < end; World.Step(Fight.Frame))
                TryUltimate(hero);
            return dealt[record] / (hero.damage * Seconds);
        });

    public static void TryUltimate(PlayableCharacter_Base hero)
    {
        if (hero.shouldAttack && hero.attackControler.GetUltimateFillPercentage() >= 1)
            EventManager.UseUltimate(hero.characterData!, hero.attackControler.ultimate!);
    }
}
