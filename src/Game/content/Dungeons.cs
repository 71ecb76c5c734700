namespace Game;

public struct DungeonRow
{
    /// <summary>Players read it on the map.</summary>
    public string place;

    /// <summary>What happens there: a line of the island's story.</summary>
    public string tale;
    public Biome biome;

    /// <summary>Who lives there. Leaders come from the first one.</summary>
    public List<EnemyRacialType> peoples;
    public Enemy_SO boss;

    /// <summary>Everybody withstands it.</summary>
    public ElementType element;
}

/// <summary>Its name stands in the islandNames of the constants.</summary>
public struct Island
{
    public DropListData loot;

    /// <summary>How likely loot is, from the first dungeons to the last ones.</summary>
    public List<DropPercentage_SO> chances;
    public List<DungeonRow> dungeons;
}

/// <summary>How hard one dungeon is, and how good its items are. Those between two of them follow by themselves.</summary>
public struct Milestone
{
    public int dungeon;
    public float difficulty, itemLevel;
}

/// <summary>What enemies have of their own numbers, whatever the difficulty says.</summary>
public struct FirstStep
{
    public float minions, boss;

    /// <summary>Per cent of a room's places on which a minion stands. 0 leaves it to chance, as in later dungeons.</summary>
    public float crowd;

    /// <summary>How many times harder the boss hits than his share says. 0 is the same as 1.</summary>
    public float fury;
}

/// <summary>Dungeons that are won one after the other.</summary>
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

    /// <summary>Elites stand together in groups.</summary>
    private protected static void AddLeaders(DungeonData_SO dungeon, EnemyRacialType people, int eliteGroups, int minibosses)
    {
        dungeon.customizeDifficulty = true;
        (dungeon.numberOfEliteGroupsToSpawn, dungeon.numberOfMiniBossesToSpawn) = (eliteGroups, minibosses);
        if (eliteGroups > 0)
            dungeon.enemies.AddRange(Find(people, EnemyType.Elite, ElementType.NA));
        if (minibosses > 0)
            dungeon.enemies.AddRange(Find(people, EnemyType.MiniBoss, ElementType.NA));
    }

    /// <summary>The same number must never show twice, and never a smaller one after a bigger one.</summary>
    private protected void CheckOrder(Rules rules)
    {
        foreach (var (before, dungeon) in made.Zip(made.Skip(1)))
        {
            var (shown, last) = (dungeon.GetVisualDifficulty(), before.GetVisualDifficulty());
            rules.Must(shown > last, $"{dungeon.Name} shows difficulty {shown} after {last}; let difficulty grow faster there.")
                .Must(dungeon.itemLevelToDrop >= before.itemLevelToDrop,
                    $"{dungeon.Name} drops weaker items than the dungeon before; raise its item level.");
        }
        foreach (var dungeon in made)
            CheckDungeon(rules, dungeon);
    }

    /// <summary>Two to four types for each rarity, others in every dungeon, so that each of them is somewhere near.</summary>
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
        rules.Must(dungeon.dungeonDifficulty > 0, $"{dungeon.Name} has no difficulty; raise it.")
            .Must(dungeon.enemies.Exists(enemy => enemy.enemyType == EnemyType.Minion),
                $"{dungeon.Name} has no minions; name a people that has some.")
            .Must(dungeon.bosses.TrueForAll(boss => boss is { enemyType: EnemyType.Boss, onlySpawnAsSurpriseBoss: false }),
                $"{dungeon.Name}: {dungeon.bosses[0].Name} is no boss that waits in a room; name another.")
            .Must(others.First(other => other.dungeonNameKey == dungeon.dungeonNameKey) == dungeon,
                $"{dungeon.Name}: \"{dungeon.dungeonNameKey}\" is told of another place, too; tell something new.");
        CheckLoot(rules, dungeon);
    }

    /// <summary>Whatever is rolled, there must be an item for it in the first list, because that one steps in for the others.</summary>
    static void CheckLoot(Rules rules, DungeonData_SO dungeon)
    {
        var loot = dungeon.dropListData;
        rules.Must(loot.HasSoundShares, $"{dungeon.Name}: every drop list needs a percentage above 0, and together they must be 100.")
            .Must(!loot.containsSpecialItems
                    || (loot.dropLists.Count > 1 && loot.GetItemsToDropInListWithRarity(1, Rarity.Legendary).Count > 0),
                $"{dungeon.Name}: the map shows the Legendary items of its second drop list as special ones; put some there.");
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

/// <summary>The campaign: islands of dungeons, from the first lantern to the last door.</summary>
public sealed class Campaign : DungeonTable
{
    const int LeastDungeons = 71;
    const int LeastOnAnIsland = 7;

    /// <summary>Dungeons from one boss whom nobody has met yet to the next.</summary>
    const int LongestWithoutANewBoss = 5;

    /// <summary>From the first dungeon to the last.</summary>
    public List<Milestone> milestones = [];

    /// <summary>How many times the plain gold of its difficulty a dungeon drops.</summary>
    public float gold = 1;

    /// <summary>Per cent of an element's damage that the enemies of its dungeons withstand. 0 lets it grow with the difficulty.</summary>
    public float resistance;

    /// <summary>The first dungeons are for one hero in slippers: they follow these instead of the difficulty, and only the boss leads.</summary>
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
                var (difficulty, itemLevel) = Between(id);
                var dungeon = Create(id, rows[i], difficulty, MathF.Round(itemLevel), gold, loot, chances);
                if (rows[i].element != ElementType.NA && resistance > 0)
                    dungeon.dungeonResistanceData.SetResistance(rows[i].element, resistance);
                (dungeon.isCampaignMap, dungeon.islandIndex) = (true, island);
                // A miniboss in every fifth dungeon and in an island's last; elites in all of the later islands, and a group more in every third.
                // Miniboss and extra group together would hold a player up for days.
                int minibosses = id % 5 == 4 || i == rows.Count - 1 ? 1 : 0, eliteGroups = island / 3 + (id % 3 == 2 && minibosses == 0 ? 1 : 0);
                if (id < firstSteps.Count)
                    MakeGentle(dungeon, firstSteps[id]);
                else
                    AddLeaders(dungeon, rows[i].peoples[0], eliteGroups, minibosses);
            }
        }
        return made;
    }

    /// <summary>From one milestone to the next, difficulty grows by the same share in every dungeon, and item level by the same step.</summary>
    (float difficulty, float itemLevel) Between(int id)
    {
        if (milestones.FindIndex(one => one.dungeon >= id) is var next && (next < 0 || milestones[0].dungeon != 0))
            throw new ContentException($"dungeon {id} doesn't lie between two milestones; let them begin at 0 and end at the last one.");
        var (from, to) = (milestones[Math.Max(next - 1, 0)], milestones[next]);
        float way = next == 0 ? 1 : (float)(id - from.dungeon) / (to.dungeon - from.dungeon);
        return (from.difficulty * MathF.Pow(to.difficulty / from.difficulty, way), float.Lerp(from.itemLevel, to.itemLevel, way));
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
                    $"island {i} needs a landmark for each of its {islands[i].dungeons.Count} dungeons; mend its road in {nameof(Islands)}.cs.");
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
                $"nobody new leads for {next - debut} dungeons after {made[debut].Name}; let somebody new wait there.");
        }
    }
}

public struct ExpeditionStep
{
    public float difficulty;
    public double itemLevel;

    /// <summary>How many times the plain gold of its difficulty it drops. The expedition's pay follows the last step that is won.</summary>
    public float gold;
    public DropPercentage_SO chances;
    public OfflineEarningsRewardType reward;
    public DungeonRow dungeon;
}

/// <summary>The ladder of dungeons that open the expedition's slots and raise its pay.</summary>
public sealed class Expedition : DungeonTable
{
    internal const int FirstId = 500;
    internal const float HardDifficulty = 20_000;
    const int PlacesForHeroes = 3;

    public DropListData loot = new();
    public List<ExpeditionStep> steps = [];

    /// <summary>The dungeons with what they give.</summary>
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
            .Must(made.Count is >= 8 and <= 12, $"it has {made.Count} steps; the screen is made for 8 to 12.")
            .Must(made.TrueForAll(dungeon => dungeon.biome == Biome.OfflineEarnings), "its dungeons must lie in the biome OfflineEarnings.")
            .Must(Ladder.Count(step => step.reward == OfflineEarningsRewardType.CharacterSlot) == PlacesForHeroes
                    && !Ladder.Exists(step => step.reward == OfflineEarningsRewardType.NA),
                $"{PlacesForHeroes} steps must give a CharacterSlot, and all others a GoldRewardIncrease.")
            .Must(made.Count(dungeon => dungeon.dungeonDifficulty > HardDifficulty) is 1 or 2,
                $"one or two steps must be harder than {HardDifficulty}, to look it.");
        CheckOrder(rules);
        rules.End();
    }
}
