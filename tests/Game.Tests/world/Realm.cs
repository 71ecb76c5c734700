using Tests;
using Folk = Game.EnemyRacialType;

namespace Game.Tests;

/// <summary>
/// A small world for tests, with the managers of invasions, mines and the expedition. The test sets the server's clock. Dungeon i has
/// difficulty 10(i+1), gold 100(i+1) and item level i+1, and leads to the next dungeon.
/// </summary>
sealed class Realm : IDisposable
{
    public static readonly DateTime Noon = new(2026, 3, 1, 12, 0, 0, DateTimeKind.Utc);

    SceneObject? _managers;

    /// <param name="islands">Number of dungeons on each island.</param>
    public Realm(params int[] islands)
    {
        AddDungeons(islands.Length > 0 ? islands : [8, 2]);
        AddEnemies();
        AddLoot();
        Listen();
    }

    public Smithy Smithy { get; } = new();

    public GlobalVariables State => Smithy.Game.State;

    public GameConstants Tables => Smithy.Tables;

    public List<DungeonData_SO> Dungeons => State.allDungeons;

    public List<OfflineEarningsDungeonData> Ladder { get; } = [];

    public InvasionManager Invasions { get; private set; } = null!;

    public IslandsMineManager Mines { get; private set; } = null!;

    public OfflineEarningsManager Expedition { get; private set; } = null!;

    public int Tier { set => Invasions.invasionGeneralData.tier = value; }

    public int Tutorial { get; set; } = Game.Tutorial.None;

    public bool HasMainQuest { get; set; }

    public double MineUpgrade { get; set; }

    public double EventBonus { get; set; }

    /// <summary>Events that the managers have raised, written as text.</summary>
    public List<string> Heard { get; } = [];

    public Dictionary<CurrencyType, double> Paid { get; } = [];

    public IEnumerable<int> Invaded => Dungeons.Where(dungeon => dungeon.InvasionModeData.isInvaded).Select(dungeon => dungeon.id);

    public DungeonInvasionModeData this[int id] => Dungeons[id].InvasionModeData;

    /// <summary>Replaces the managers by new ones, which only know what was saved. The server's time is still unknown then.</summary>
    public Realm Start(int minutesBetweenInvasions = 60)
    {
        if (_managers is not null)
        {
            World.Pause(true);
            EngineObject.Destroy(_managers);
            World.Step(0);
            World.Pause(false);
        }
        _managers = new("Managers");
        _managers.Add<ServerTimeManager>();
        Invasions = _managers.Add<InvasionManager>(made =>
            (made.islandUnlockDungeons, made.invasionTimeInMinutes) = (IslandUnlockDungeon.LastOfEachIsland(), minutesBetweenInvasions));
        Mines = _managers.Add<IslandsMineManager>();
        Expedition = _managers.Add<OfflineEarningsManager>(made => made.dungeons = Ladder);
        Heard.Clear();
        Expedition.Init();
        Invasions.Init();
        return this;
    }

    /// <summary>Lets the server answer with this time.</summary>
    public Realm Fetch(double hoursAfterNoon = 0)
    {
        ServerTimeManager.Instance.TimeFetchComplete(Noon.AddTicks((long)Math.Round(hoursAfterNoon * 3600) * TimeSpan.TicksPerSecond));
        World.Step(0);
        return this;
    }

    /// <summary>Lets this many seconds pass, in steps that keep the server's clock exact.</summary>
    public static void Play(int seconds) => World.Advance(seconds, frame: 1);

    /// <summary>
    /// Wins all dungeons up to this tier and opens their islands, without any invasion. Must be followed by <see cref="Start"/>.
    /// </summary>
    public Realm Conquer(int tier = 1, DateTime? lastAttempt = null)
    {
        foreach (var dungeon in Dungeons)
        {
            dungeon.isCompleted = dungeon.InvasionModeData.isInInvasionMode = true;
            dungeon.InvasionModeData.lastCompletedTier = dungeon.InvasionModeData.highestCompletedTier = tier;
        }
        Preferences.Set(InvasionManager.Key, Json.General.Write(new InvasionGeneralSaveData
        {
            islandDatas = Tables.islandNames.ConvertAll(row => new InvasionIslandData { islandIndex = row.islandIndex, isInInvasionMode = true }),
            lastInvasionTime = lastAttempt ?? Noon,
            tier = tier,
        }));
        return this;
    }

    public void Invade(params int[] ids) => Array.ForEach(ids, id => this[id].Invade());

    /// <summary>Wins dungeons. Raises the same events as the end of a run.</summary>
    public void Win(params IEnumerable<int> ids)
    {
        foreach (int id in ids)
        {
            _ = this[id];
            Shortcut.Win(Dungeons[id]);
        }
    }

    public Character_Data Hero(double power, Rarity rarity = Rarity.Common)
    {
        var hero = new Character_Data { characterId = State.allCharacters.Count + 10, characterRarity = rarity };
        (hero.stats, hero.equippedItems) = ([new(StatType.Damage, power)], new());
        State.allCharacters.Add(hero);
        return hero;
    }

    public void Dispose() => Smithy.Dispose();

    void AddDungeons(int[] islands)
    {
        Tables.islandNames = [.. islands.Select((_, index) => new IslandNames { islandIndex = index })];
        Smithy.Game.Campaign([.. Enumerable.Range(1, islands.Sum()).Select(place => place * 10f)]);
        foreach (var (dungeon, island) in Dungeons.Zip(islands.SelectMany((count, index) => Enumerable.Repeat(index, count))))
        {
            (dungeon.goldDropAmount, dungeon.itemLevelToDrop) = (100 * (dungeon.id + 1), dungeon.id + 1);
            (dungeon.islandIndex, dungeon.biome) = (island, Biome.Cemetery);
            dungeon.nextDungeons = [.. Dungeons.Skip(dungeon.id + 1).Take(1)];
        }
    }

    void AddEnemies()
    {
        Tables.allEnemies = new() { enemies = [.. new[] { Folk.Skeleton, Folk.Zombie, Folk.Goblin, Folk.Troll }.SelectMany(People)] };
        Tables.enemySpawnGroups =
        [
            Group((Folk.Skeleton, 60, 100), (Folk.Zombie, 40, 50)),
            Group((Folk.Goblin, 3, 0), (Folk.Skeleton, 1, 100)),
            Group((Folk.Skeleton, 1, 0), (Folk.Troll, 1, 70)),
        ];
        (Tables.enemySpawnGroups[1].overrideElite, Tables.enemySpawnGroups[1].overrideEliteRacialType) = (true, Folk.Troll);

        static IEnumerable<Enemy_SO> People(Folk race) => "m1 m2 m3 fiery e1 e2 mb b1 b2".Split(' ').Select(name => new Enemy_SO
        {
            Name = $"{race} {name}",
            enemyRacialType = race,
            enemyType = name switch { "mb" => EnemyType.MiniBoss, ['e', _] => EnemyType.Elite, ['b', _] => EnemyType.Boss, _ => EnemyType.Minion },
            shouldOnlySpawnWhenDungeonElementIsMatching = name == "fiery",
            elementType = name == "fiery" ? ElementType.Fire : ElementType.NA,
        });

        static EnemyGroups_SO Group(params (Folk race, float weight, float chance)[] peoples) => new()
        {
            biomes = [Biome.Cemetery],
            enemiesAndWeights = [.. peoples.Select(one =>
                new EnemyGroups_SO.EnemiesAndWeightsStruct { enemyRacialType = one.race, weight = one.weight, appearChance = one.chance })],
        };
    }

    void AddLoot()
    {
        Tables.dropPercentageList_SO = new() { invasionModeTier1 = Five(1), invasionModeTier2 = Five(2), invasionModeTier3 = Five(3) };
        Tables.tierModifiers =
            [new() { tier = 2, tierModifiers = [new() { id = 1, modifier = 50 }] }, new() { tier = 3, tierModifiers = [] }];

        static List<DropPercentage_SO> Five(int tier) => [.. Enumerable.Range(1, 5).Select(place => new DropPercentage_SO
        {
            Name = $"{tier}.{place}",
            dropRateDict = [.. Enum.GetValues<Rarity>().Take(4).Select(rarity => new RarityAndPercentage { rarity = rarity })],
        })];
    }

    void Listen()
    {
        EventManager.OnLoad += key => Preferences.GetText(key);
        EventManager.OnOpenNetworkStatusPanelForTimeFetch += _ => { };
        EventManager.OnGetCurrentTutorialId += () => Tutorial;
        EventManager.OnGetMainQuest += () => HasMainQuest ? new(new(), new()) : null;
        EventManager.OnGetRetireUpgradeValue += (id, _) => id == 11 ? MineUpgrade : 0;
        EventManager.OnGetCommunityEventRewardBonusAmount += id => id == 7 ? EventBonus : 0;
        EventManager.OnIncreaseCurrency += (type, amount) => Paid[type] = Paid.GetValueOrDefault(type) + amount;
        EventManager.OnSaveGame += type => Heard.Add(type.ToString());
        EventManager.OnInvasionStarted += _ => Heard.Add($"invasion at {Invasions.invasionGeneralData.lastInvasionTime:HHmm}");
        EventManager.OnInvasionTierChanged += tier => Heard.Add($"tier {tier}");
        EventManager.OnAddPopupToShowList += (id, _) => Heard.Add($"popup {id}");
        EventManager.OnAddNotification += (type, _, _) => Heard.Add($"badge {type}");
        EventManager.OnRemoveNotification += (type, _, _) => Heard.Add($"no badge {type}");
        EventManager.OnExpeditionCompleted += () => Heard.Add("full");
    }
}
