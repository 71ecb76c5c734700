using People = Game.EnemyGroups_SO.EnemiesAndWeightsStruct;

namespace Game;

// Chooses the dungeon's enemies and its resistance from the saved seed. Roll, Draw and Pick take their numbers from one random series:
// don't add or remove a call, and don't change a range, not even from 100.01 to 100. Otherwise dungeons in saved games would change.
partial class DungeonInvasionModeData
{
    /// <summary>Chances, in per cent, and numbers that depend on the tier.</summary>
    /// <param name="Resistance">Chance that the dungeon gets a resistance.</param>
    /// <param name="ResistanceAmount">Amount of the resistance, in per cent.</param>
    /// <param name="Elites">Chance that the dungeon has elites.</param>
    /// <param name="LeastElites">Smallest number of races that are drawn for the elites. A race can be drawn more than once.</param>
    /// <param name="MostElites">Largest number of races that are drawn for the elites.</param>
    /// <param name="MiniBoss">Chance that the dungeon has a miniboss.</param>
    readonly record struct Odds(int Resistance, int ResistanceAmount, int Elites, int LeastElites, int MostElites, int MiniBoss);

    static Odds OddsOfTier => Tier switch
    {
        1 => new(Resistance: 30, ResistanceAmount: 20, Elites: 30, LeastElites: 1, MostElites: 1, MiniBoss: 10),
        2 => new(Resistance: 50, ResistanceAmount: 30, Elites: 70, LeastElites: 1, MostElites: 2, MiniBoss: 50),
        3 => new(Resistance: 70, ResistanceAmount: 40, Elites: 100, LeastElites: 2, MostElites: 3, MiniBoss: 80),
        _ => default,
    };

    static List<Enemy_SO> AllEnemies => GameConstants.Instance.allEnemies.enemies;

    public void SetDungeon()
    {
        MyTools.Instance.CreateRandomWithSeed(seed);
        DecideResistance(dungeon);
        DecideEnemies(dungeon);
        MyTools.Instance.RemoveRandomWithSeed(seed);
    }

    /// <summary>
    /// Gives the dungeon a random resistance, with a chance that depends on the tier. Otherwise the previous resistance stays.
    /// </summary>
    void DecideResistance(DungeonData_SO dungeon)
    {
        if (OddsOfTier.Resistance >= Roll(100.01f))
            SetResistance(Pick(Shuffled(Enum.GetValues<ElementType>().Where(static element => element != ElementType.NA))), dungeon);
    }

    static void SetResistance(ElementType resType, DungeonData_SO dungeon) =>
        dungeon.InvasionModeData.dungeonResistanceData.SetResistance(resType, OddsOfTier.ResistanceAmount);

    void DecideEnemies(DungeonData_SO dungeon)
    {
        var group = DecideEnemyGroup(dungeon);
        var peoples = group.enemiesAndWeights.FindAll(people => people.appearChance is 0 or 100 || people.appearChance >= Roll(100.03f));
        if (peoples.Count == 0)
            throw new ContentException($"{group.Name} has no enemies here; its first race must always appear.");
        List<Enemy_SO> roster =
            [.. SelectMinions(peoples, dungeon), .. SelectEliteEnemies(peoples, group), .. SelectMiniBossEnemies(peoples, group)];
        if (roster.Count == 0)
            roster.Add(AllEnemies.First(static enemy => enemy.enemyType == EnemyType.Minion));
        var boss = SelecBoss(peoples, group);

        // Refills the lists instead of replacing them, because callers may already hold the empty ones.
        enemies.Clear();
        enemies.AddRange(roster);
        bosses.Clear();
        bosses.AddRange(boss);
    }

    /// <summary>
    /// Picks a random group of enemies for the dungeon's biome. The race that leads the group is picked first, so that a race with many
    /// groups isn't more likely than others.
    /// </summary>
    EnemyGroups_SO DecideEnemyGroup(DungeonData_SO dung)
    {
        var byLeader = GameConstants.Instance.enemySpawnGroups.Where(group => group.biomes.Contains(dung.biome))
            .GroupBy(static group => group.enemiesAndWeights[0].enemyRacialType).ToList();
        return byLeader.Count > 0
            ? Pick(Pick(byLeader).ToList())
            : throw new ContentException($"{dung.biome} has no group of enemies; add one to enemies/groups.json.");
    }

    List<Enemy_SO> SelectMinions(List<People> peoples, DungeonData_SO dungeon)
    {
        int kinds = Draw(3, peoples.Count + 3);
        float weights = peoples.Aggregate(0f, static (sum, people) => sum + people.weight);
        var resistance = dungeon.DungeonResistanceData;
        List<Enemy_SO> minions = [];
        foreach (var people in peoples)
        {
            // Don't simplify this. The rounding of these steps decides whether a race gets one more kind of enemy.
            float share = people.weight / weights * 100 / 100 * kinds;
            var candidates = Shuffled(Find(people.enemyRacialType, EnemyType.Minion).Where(Fits));
            for (int picked = 0; picked < share && candidates.Count > 0; picked++)
            {
                minions.Add(Pick(candidates));
                candidates.Remove(minions[^1]);
            }
        }
        return minions;

        bool Fits(Enemy_SO minion) => !resistance.hasDungeonGeneralResistance || !minion.shouldOnlySpawnWhenDungeonElementIsMatching
            || minion.elementType == resistance.dungeonResistanceElementType;
    }

    List<Enemy_SO> SelectEliteEnemies(List<People> peoples, EnemyGroups_SO enemygroup)
    {
        var odds = OddsOfTier;
        if (odds.Elites < Draw(0, 100))
            return [];
        List<EnemyRacialType> races = [];
        for (int left = Draw(odds.LeastElites, odds.MostElites + 1); left > 0; left--)
            races.Add(Pick(peoples).enemyRacialType);
        return PickLeaders(enemygroup.overrideElite ? [enemygroup.overrideEliteRacialType] : races, EnemyType.Elite);
    }

    List<Enemy_SO> SelectMiniBossEnemies(List<People> peoples, EnemyGroups_SO enemygroup)
    {
        if (OddsOfTier.MiniBoss < Roll(100.02f))
            return [];
        var race = Pick(peoples).enemyRacialType;
        return PickLeaders([enemygroup.overrideMiniboss ? enemygroup.overrideMinibossRacialType : race], EnemyType.MiniBoss);
    }

    List<Enemy_SO> SelecBoss(List<People> peoples, EnemyGroups_SO enemyGroup)
    {
        var race = enemyGroup.overrideBoss ? enemyGroup.overrideBossRacialType : peoples[0].enemyRacialType;
        var all = AllEnemies.FindAll(static enemy => enemy is { IsBoss: true, onlySpawnAsSurpriseBoss: false });
        var own = Shuffled(all.Where(boss => boss.enemyRacialType == race));
        return [Pick(own.Count > 0 ? own : all)];
    }

    /// <summary>
    /// Picks one enemy of this rank from each race. Races without such enemies are skipped, and an enemy that was picked twice is only
    /// returned once.
    /// </summary>
    List<Enemy_SO> PickLeaders(List<EnemyRacialType> races, EnemyType rank) =>
        [.. races.Select(race => Shuffled(Find(race, rank))).Where(static candidates => candidates.Count > 0).Select(Pick).Distinct()];

    static IEnumerable<Enemy_SO> Find(EnemyRacialType race, EnemyType rank) =>
        AllEnemies.Where(enemy => enemy.enemyRacialType == race && enemy.enemyType == rank);

    float Roll(float most) => MyTools.Instance.Random(0, most, seed, false);

    int Draw(int least, int limit) => MyTools.Instance.Random(least, limit, seed, false);

    T Pick<T>(List<T> from) => from[Draw(0, from.Count)];

    /// <summary>Returns a shuffled copy of the list. Doesn't take any number from the dungeon's random series.</summary>
    List<T> Shuffled<T>(IEnumerable<T> things)
    {
        var list = things.ToList();
        MyTools.Instance.ShuffleListWithSeed(list, seed);
        return list;
    }
}
