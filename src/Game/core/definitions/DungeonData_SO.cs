namespace Game;

/// <summary>
/// A dungeon, with its values from the content and the player's progress. Invasions change some of the values: properties such as
/// <see cref="Enemies"/> return the current ones, fields such as <see cref="enemies"/> those from the content.
/// </summary>
public partial class DungeonData_SO : DataAsset
{
    /// <summary>The dungeon's id in saved games, quests and contracts.</summary>
    public int id;

    /// <summary>The difficulty from the content. <see cref="DungeonDifficulty"/> is the current one.</summary>
    public float dungeonDifficulty;

    /// <summary>Base amount of gold for one drop, from the content. <see cref="GoldDropAmount"/> is the current amount.</summary>
    public double goldDropAmount;

    /// <summary>The level of dropped items, from the content. <see cref="ItemLevelToDrop"/> is the current one.</summary>
    public double itemLevelToDrop;
    public Biome biome;

    /// <summary>The kind of ticket that entering the dungeon costs. With <see cref="TicketType.NA"/>, no ticket is needed.</summary>
    public TicketType ticketType;
    public string locationNameKey;
    public string dungeonNameKey;

    /// <summary>The enemies from the content. <see cref="Enemies"/> are the current ones.</summary>
    public List<Enemy_SO> enemies = [];

    /// <summary>The bosses from the content. <see cref="Bosses"/> are the current ones.</summary>
    public List<Enemy_SO> bosses = [];
    public DropListData dropListData = new();

    /// <summary>The drop chances from the content. <see cref="DropPercentageSO"/> are the current ones.</summary>
    public DropPercentage_SO dropPercentageSO;

    /// <summary>The types of dropped items, from the content. <see cref="ItemCategoriesToDropInDungeons"/> are the current ones.</summary>
    public List<ItemCategoriesToDropInDungeon> itemCategoriesToDropInDungeons = [];

    /// <summary>The dungeons that a victory unlocks.</summary>
    public List<DungeonData_SO> nextDungeons = [];

    /// <summary>Whether the dungeon belongs to the campaign.</summary>
    public bool isCampaignMap;
    public int islandIndex;

    /// <summary>Whether this is the test dungeon for developers, which may have no minions.</summary>
    public bool isForTests;

    // The player's progress in this dungeon. It is saved, and LoadDungeonData restores it.
    [NonSerialized] public DungeonInvasionModeData? invasionModeData;
    public bool isUnlocked;

    /// <summary>
    /// Whether a dungeon that leads to this one is unlocked. Also true for the first dungeon of the campaign and of the expedition.
    /// </summary>
    public bool isBeforeDungeonUnlocked;
    public bool isCompleted;

    /// <summary>Whether the dungeon can have its own layout, number of enemies and difficulty.</summary>
    public bool customDungeon;

    /// <summary>
    /// In a custom dungeon, the percentage of spawn points that get a minion. 1 stands for a random number of minions instead.
    /// </summary>
    public float enemyToSpawnPercentage = 1;
    public DungeonFlow? dungeonFlow;

    /// <summary>
    /// Whether the content sets the number of elites and minibosses, and in a custom dungeon also the strength of the enemies.
    /// <see cref="CustomizeDifficulty"/> is the current value, which is false during invasions.
    /// </summary>
    public bool customizeDifficulty;

    /// <summary>
    /// Factor on the damage and health of all enemies except the boss, in a custom dungeon. Replaces the dungeon's difficulty, unless
    /// <see cref="bossDifficulty"/> is 0.
    /// </summary>
    public float normalMonsterDifficulty;

    /// <summary>
    /// Factor on the damage and health of a custom dungeon's boss. If it is 0, the strength of all enemies depends on the dungeon's
    /// difficulty.
    /// </summary>
    public float bossDifficulty;

    /// <summary>Extra factor on the damage of a custom dungeon's boss, on top of <see cref="bossDifficulty"/>.</summary>
    public float bossFury = 1;
    public int numberOfEliteGroupsToSpawn;
    public int numberOfMiniBossesToSpawn;

    /// <summary>The resistance from the content. <see cref="DungeonResistanceData"/> is the current one.</summary>
    public DungeonResistanceData dungeonResistanceData = new();

    public int Id => id;
    public Biome Biome => biome;
    public TicketType TicketType => ticketType;
    public string LocationNameKey => locationNameKey;
    public string DungeonNameKey => dungeonNameKey;
    public DropListData DropListData => dropListData;
    public List<DungeonData_SO> NextDungeons => nextDungeons;
    public bool IsCampaignMap => isCampaignMap;
    public int IslandIndex => islandIndex;
    public bool IsUnlocked => isUnlocked;
    public bool IsBeforeDungeonUnlocked => isBeforeDungeonUnlocked;
    public bool IsCompleted => isCompleted;
    public bool CustomDungeon => customDungeon;
    public float EnemyToSpawnPercentage => enemyToSpawnPercentage;
    public DungeonFlow? DungeonFlow => dungeonFlow;
    public float NormalMonsterDifficulty => normalMonsterDifficulty;
    public float BossDifficulty => bossDifficulty;
    public int NumberOfEliteGroupsToSpawn => numberOfEliteGroupsToSpawn;
    public int NumberOfMiniBossesToSpawn => numberOfMiniBossesToSpawn;

    /// <summary>The state of the dungeon's invasions, created on first use.</summary>
    public DungeonInvasionModeData InvasionModeData
    {
        get => invasionModeData ??= new(this);
        set => invasionModeData = value;
    }

    // The current values: those of the invasion, or else those from the content.
    public List<Enemy_SO> Enemies => Invasion?.Enemies ?? enemies;
    public List<Enemy_SO> Bosses => Invasion?.Bosses ?? bosses;
    public double ItemLevelToDrop => Invasion?.itemLevelToDrop ?? itemLevelToDrop;
    public double GoldDropAmount => Invasion?.goldDropAmount ?? goldDropAmount;
    public DungeonResistanceData DungeonResistanceData => Invasion?.dungeonResistanceData ?? dungeonResistanceData;
    public bool CustomizeDifficulty => Invasion is null && customizeDifficulty;

    public DropPercentage_SO DropPercentageSO => InvasionOfDrops?.dropSo ?? dropPercentageSO;

    public List<ItemCategoriesToDropInDungeon> ItemCategoriesToDropInDungeons =>
        InvasionOfDrops?.itemCategoriesToDropInDungeons ?? itemCategoriesToDropInDungeons;

    /// <summary>The level of dropped items from the content, even during an invasion.</summary>
    public double GetRealItemLevelToDrop => itemLevelToDrop;

    /// <summary>The invasion whose values currently replace those from the content. Null if there is none.</summary>
    DungeonInvasionModeData? Invasion => invasionModeData is { isInInvasionMode: true } ? invasionModeData : null;

    /// <summary>The invasion whose loot currently replaces the loot from the content, or null.</summary>
    DungeonInvasionModeData? InvasionOfDrops =>
        invasionModeData is { } data && (EventManager.GetInvasionTier() == 1 ? data.IsInvadedInCurrentTier : data.isInInvasionMode) ? data : null;

    /// <summary>Returns the base amount of gold for one drop from the content, even during an invasion.</summary>
    public double GetRealGoldDropAmount() => goldDropAmount;
}
