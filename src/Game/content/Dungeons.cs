using static System.FormattableString;

namespace Game;

public struct DungeonRow
{
    /// <summary>Name of the place, shown on the map.</summary>
    public string place;

    /// <summary>What happens in the dungeon: one line of the island's story, shown as the dungeon's title.</summary>
    public string tale;
    public Biome biome;

    /// <summary>The enemy races whose minions live in the dungeon. Elites and minibosses belong to the first race.</summary>
    public List<EnemyRacialType> peoples;
    public Enemy_SO boss;

    /// <summary>The element that all enemies of the dungeon resist; NA for none.</summary>
    public ElementType element;
}

/// <summary>An island with its dungeons. Its name stands in <see cref="GameConstants.islandNames"/>.</summary>
public struct Island
{
    public DropListData loot;

    /// <summary>
    /// The drop tables of the island's dungeons, spread evenly: the first table is for the first dungeons, the last table for the last
    /// ones.
    /// </summary>
    public List<DropPercentage_SO> chances;
    public List<DungeonRow> dungeons;
}

/// <summary>Difficulty and item level of one dungeon. The dungeons between two milestones are interpolated.</summary>
public struct Milestone
{
    public int dungeon;
    public float difficulty, itemLevel;
}

/// <summary>
/// Strength of the enemies in one of the first dungeons. <c>minions</c> and <c>boss</c> are factors for their basic damage and health,
/// in place of the dungeon's difficulty.
/// </summary>
public struct FirstStep
{
    public float minions, boss;

    /// <summary>Per cent of a room's spawn points that get a minion. 0 leaves the number to chance, as in later dungeons.</summary>
    public float crowd;

    /// <summary>Extra factor on the boss's damage, on top of <see cref="boss"/>. 0 counts as 1.</summary>
    public float fury;
}

/// <summary>Makes a series of dungeons. Winning one unlocks the next.</summary>
public abstract class DungeonTable : AssetTable
{
    protected readonly List<DungeonData_SO> made = [];

    protected override int Turn => 2;

    private protected DungeonData_SO Create(
        int id, DungeonRow row, float difficulty, double itemLevel, float gold, DropListData loot, DropPercentage_SO chances)
    {
        var dungeon = new DungeonData_SO
        {
            Name = row.place,
            id = id,
            locationNameKey = row.place,
            dungeonNameKey = row.tale,
            biome = row.biome,
            dungeonDifficulty = difficulty,
            itemLevelToDrop = itemLevel,
            goldDropAmount = MathF.Round(DungeonData_SO.GetGoldOfDrop(difficulty) * gold),
            dropListData = loot,
            dropPercentageSO = chances,
            itemCategoriesToDropInDungeons = chances.dropRateDict.ConvertAll(row => ChooseTypes(id, row.rarity)),
            bosses = [row.boss],
        };
        if (row.element != ElementType.NA)
            dungeon.dungeonResistanceData = new() { hasDungeonGeneralResistance = true, dungeonResistanceElementType = row.element };
        foreach (var people in row.peoples)
            dungeon.enemies.AddRange(Find(people, EnemyType.Minion, row.element));
        made.LastOrDefault()?.nextDungeons.Add(dungeon);
        made.Add(dungeon);
        return dungeon;
    }

    /// <summary>Adds elites and minibosses of one enemy race to a dungeon. Elites come in groups.</summary>
    private protected static void AddLeaders(DungeonData_SO dungeon, EnemyRacialType people, int eliteGroups, int minibosses)
    {
        dungeon.customizeDifficulty = true;
        (dungeon.numberOfEliteGroupsToSpawn, dungeon.numberOfMiniBossesToSpawn) = (eliteGroups, minibosses);
        if (eliteGroups > 0)
            dungeon.enemies.AddRange(Find(people, EnemyType.Elite, ElementType.NA));
        if (minibosses > 0)
            dungeon.enemies.AddRange(Find(people, EnemyType.MiniBoss, ElementType.NA));
    }

    /// <summary>Checks every dungeon, and that each shows a higher difficulty than the one before and drops no weaker items.</summary>
    private protected void CheckOrder(Rules rules)
    {
        foreach (var (before, dungeon) in made.Zip(made.Skip(1)))
        {
            rules.Must(dungeon.GetVisualDifficulty() > before.GetVisualDifficulty(),
                    $"{Describe(dungeon)} needs a higher recommended power than {Describe(before)}; change a difficulty.")
                .Must(dungeon.itemLevelToDrop >= before.itemLevelToDrop,
                    $"{dungeon.Name} drops weaker items than the dungeon before; raise its item level.");
        }
        foreach (var dungeon in made)
            CheckDungeon(rules, dungeon);

        static string Describe(DungeonData_SO dungeon) =>
            Invariant($"{dungeon.Name} (dungeon {dungeon.id}, difficulty {dungeon.dungeonDifficulty:0.##})");
    }

    /// <summary>Returns the two to four types of items that drop at this rarity. They depend on the dungeon's id.</summary>
    static ItemCategoriesToDropInDungeon ChooseTypes(int id, Rarity rarity) => new()
    {
        rarity = rarity,
        itemTypes = [.. Enumerable.Range(0, 2 + (id + (int)rarity) % 3).Select(step => (ItemType)(1 + (id * 2 + (int)rarity * 3 + step * 3) % 7))],
    };

    static IEnumerable<Enemy_SO> Find(EnemyRacialType people, EnemyType rank, ElementType element) => Assets.All<Enemy_SO>().Where(enemy =>
        enemy.enemyRacialType == people && enemy.enemyType == rank && !enemy.onlySpawnAsSurpriseBoss
        && (!enemy.shouldOnlySpawnWhenDungeonElementIsMatching || enemy.elementType == element));

    static void CheckDungeon(Rules rules, DungeonData_SO dungeon)
    {
        var others = Assets.All<DungeonData_SO>();
        rules.Must(dungeon.dungeonDifficulty > 0, $"{dungeon.Name} needs a difficulty above 0.")
            .Must(dungeon.enemies.Exists(enemy => enemy.enemyType == EnemyType.Minion),
                $"{dungeon.Name} has no minions; add a race that has some.")
            .Must(dungeon.bosses.TrueForAll(boss => boss is { enemyType: EnemyType.Boss, onlySpawnAsSurpriseBoss: false }),
                $"{dungeon.Name}: {dungeon.bosses[0].Name} is no boss, or one who only appears as a surprise; choose another.")
            .Must(others.First(other => other.dungeonNameKey == dungeon.dungeonNameKey) == dungeon,
                $"{dungeon.Name}: another dungeon has the text \"{dungeon.dungeonNameKey}\", too; write a new one.");
        CheckLoot(rules, dungeon);
    }

    /// <summary>
    /// Checks the drop lists. The first one is the fallback for the others, so it needs an item for each class in all types and rarities
    /// that can drop.
    /// </summary>
    static void CheckLoot(Rules rules, DungeonData_SO dungeon)
    {
        var loot = dungeon.dropListData;
        rules.Must(loot.HasSoundShares,
                $"{dungeon.Name}: dropListUsagePercentages needs a number above 0 for each drop list, and they must add up to 100.")
            .Must(!loot.containsSpecialItems
                    || (loot.dropLists.Count > 1 && loot.GetItemsToDropInListWithRarity(1, Rarity.Legendary).Count > 0),
                $"{dungeon.Name}: because of containsSpecialItems, the map shows the Legendary items of the second drop list; add some there.");
        foreach (var category in dungeon.itemCategoriesToDropInDungeons)
        {
            foreach (var type in category.itemTypes)
            {
                rules.Must(GearRules.Classes.All(hero => loot.GetDefaultList().Exists(item => GearRules.Fits(item, type, hero, category.rarity))),
                    $"{dungeon.Name}: its first drop list has no {category.rarity} {type} for one of the classes; add some.");
            }
        }
    }
}

/// <summary>Makes the campaign: all islands with their dungeons, in the order in which players win them.</summary>
public sealed class Campaign : DungeonTable
{
    const int LeastDungeons = 71;
    const int LeastOnAnIsland = 7;

    /// <summary>Greatest number of dungeons from one new boss to the next.</summary>
    const int LongestWithoutANewBoss = 5;

    /// <summary>
    /// Difficulties and item levels of some dungeons, in campaign order. The first and the last dungeon must be among them.
    /// </summary>
    public List<Milestone> milestones = [];

    /// <summary>Factor for the gold that dungeons drop. With 1, the gold depends only on the difficulty.</summary>
    public float gold = 1;

    /// <summary>
    /// Resistance of the enemies to their dungeon's element, in per cent. If 0, the resistance grows with the difficulty.
    /// </summary>
    public float resistance;

    /// <summary>Strength of the enemies in the first dungeons, one entry for each of these dungeons.</summary>
    public List<FirstStep> firstSteps = [];
    public List<Island> islands = [];

    protected override IEnumerable<DataAsset> Make()
    {
        for (int island = 0; island < islands.Count; island++)
        {
            var (rows, loot, allChances) = (islands[island].dungeons, islands[island].loot, islands[island].chances);
            for (int i = 0; i < rows.Count; i++)
            {
                int id = made.Count;
                var chances = allChances[i * allChances.Count / rows.Count];
                var (difficulty, itemLevel) = Interpolate(id);
                var dungeon = Create(id, rows[i], difficulty, MathF.Round(itemLevel), gold, loot, chances);
                if (rows[i].element != ElementType.NA && resistance > 0)
                    dungeon.dungeonResistanceData.SetResistance(rows[i].element, resistance);
                (dungeon.isCampaignMap, dungeon.islandIndex) = (true, island);
                // After the dungeons in firstSteps, every fifth dungeon and the last one of an island have a miniboss. Every third dungeon
                // has an extra group of elites, unless it has a miniboss.
                int minibosses = id % 5 == 4 || i == rows.Count - 1 ? 1 : 0, eliteGroups = island / 3 + (id % 3 == 2 && minibosses == 0 ? 1 : 0);
                if (id < firstSteps.Count)
                    MakeGentle(dungeon, firstSteps[id]);
                else
                    AddLeaders(dungeon, rows[i].peoples[0], eliteGroups, minibosses);
            }
        }
        return made;
    }

    /// <summary>
    /// Interpolates between two milestones. Difficulty grows by the same factor with every dungeon, item level by the same amount.
    /// </summary>
    (float difficulty, float itemLevel) Interpolate(int id)
    {
        if (milestones.FindIndex(one => one.dungeon >= id) is var next && (next < 0 || milestones[0].dungeon != 0))
            throw new ContentException($"dungeon {id} has no difficulty, because milestones needs a row for dungeon 0 and one for the last dungeon.");
        var (from, to) = (milestones[Math.Max(next - 1, 0)], milestones[next]);
        float progress = next == 0 ? 1 : (float)(id - from.dungeon) / (to.dungeon - from.dungeon);
        return (from.difficulty * MathF.Pow(to.difficulty / from.difficulty, progress), float.Lerp(from.itemLevel, to.itemLevel, progress));
    }

    static void MakeGentle(DungeonData_SO dungeon, FirstStep step)
    {
        dungeon.customDungeon = dungeon.customizeDifficulty = true;
        (dungeon.normalMonsterDifficulty, dungeon.bossDifficulty) = (step.minions, step.boss);
        if (step.crowd > 0)
            dungeon.enemyToSpawnPercentage = step.crowd;
        if (step.fury > 0)
            dungeon.bossFury = step.fury;
    }

    protected override void Check()
    {
        var state = Assets.Get<GlobalVariables>(GlobalVariables.AssetName);
        var rules = new Rules(this)
            .Must(made.Count is >= LeastDungeons and < Expedition.FirstId,
                $"it has {made.Count} dungeons; there must be {LeastDungeons} to {Expedition.FirstId - 1}.")
            .Must(state.allDungeons.SequenceEqual(made), "allDungeons of the Global Variables must be the \"Campaign\".")
            .Must(state.dungeonSoListForContinueWhereYouLeftOff.SequenceEqual(made),
                "dungeonSoListForContinueWhereYouLeftOff of the Global Variables must be the \"Campaign\".");
        rules.Must(Assets.Get<GameConstants>(GameConstants.AssetName).islandNames.Count == islands.Count,
            "islandNames of the Game Constants must have a row for each island.");
        rules.OneForEach("stats of the Global Variables", state.stats, stat => stat.statEnum, Enum.GetValues<StatType>())
            .OneForEach("skillDatas of the Global Variables", state.skillDatas, tree => tree.characterClass, GearRules.Classes)
            .Must(state.firstGameStartDungeon.Exists() && !made.Contains(state.firstGameStartDungeon),
                "the Global Variables need a firstGameStartDungeon that is not part of the campaign.");
        for (int i = 0; i < islands.Count; i++)
        {
            rules.Must(islands[i].dungeons.Count >= LeastOnAnIsland, $"island {i} has fewer than {LeastOnAnIsland} dungeons; invasions need them.")
                .Must(islands[i].dungeons.Count == Islands.All.ElementAtOrDefault(i)?.Road.Length,
                    $"island {i} needs a landmark for each of its {islands[i].dungeons.Count} dungeons; change its Road in {nameof(Islands)}.cs.");
        }
        foreach (var (_, landmark) in Islands.Stops)
            rules.Must(Model.Find(landmark.Model) is not null, $"the landmark {landmark.Model} has no model; add it to models/props/sites.model.");
        CheckOrder(rules);
        CheckNewBosses(rules);
        rules.End();
    }

    void CheckNewBosses(Rules rules)
    {
        var debuts = made.DistinctBy(static dungeon => dungeon.bosses[0]).Select(static dungeon => dungeon.id).Append(made.Count).ToList();
        foreach (var (debut, next) in debuts.Zip(debuts.Skip(1)))
        {
            rules.Must(next - debut <= LongestWithoutANewBoss,
                $"the next new boss comes {next - debut} dungeons after {made[debut].Name}; add one within {LongestWithoutANewBoss} dungeons.");
        }
    }
}

public struct ExpeditionStep
{
    public float difficulty;
    public double itemLevel;

    /// <summary>Factor for the gold that the dungeon drops.</summary>
    public float gold;
    public DropPercentage_SO chances;
    public OfflineEarningsRewardType reward;
    public DungeonRow dungeon;
}

/// <summary>
/// Makes the expedition's dungeons, in the order in which players win them. Each opens a slot for a hero or raises the expedition's pay.
/// </summary>
public sealed class Expedition : DungeonTable
{
    internal const int FirstId = 500;
    internal const float HardDifficulty = 20_000;
    const int PlacesForHeroes = 3;

    public DropListData loot = new();
    public List<ExpeditionStep> steps = [];

    /// <summary>The expedition's dungeons in order, each with the reward for winning it.</summary>
    internal List<OfflineEarningsDungeonData> Ladder { get; } = [];

    protected override IEnumerable<DataAsset> Make()
    {
        foreach (var step in steps)
        {
            var dungeon = Create(FirstId + made.Count, step.dungeon, step.difficulty, step.itemLevel, step.gold, loot, step.chances);
            dungeon.ticketType = TicketType.OfflineEarnings;
            Ladder.Add(new() { dungeonSO = dungeon, reward = step.reward });
        }
        return made;
    }

    protected override void Check()
    {
        var rules = new Rules(this)
            .Must(made.Count is >= 8 and <= 12, $"it has {made.Count} steps; the screen has room for 8 to 12.")
            .Must(made.TrueForAll(dungeon => dungeon.biome == Biome.OfflineEarnings), "the landscape of its dungeons must be OfflineEarnings.")
            .Must(Ladder.Count(step => step.reward == OfflineEarningsRewardType.CharacterSlot) == PlacesForHeroes
                    && !Ladder.Exists(step => step.reward == OfflineEarningsRewardType.NA),
                $"{PlacesForHeroes} steps must give a CharacterSlot, and all others a GoldRewardIncrease.")
            .Must(made.Count(dungeon => dungeon.dungeonDifficulty > HardDifficulty) is 1 or 2,
                $"one or two steps need a difficulty above {HardDifficulty}.");
        CheckOrder(rules);
        rules.End();
    }
}
