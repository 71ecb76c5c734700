namespace Game;

/// <summary>
/// A dungeon, with its values from the content and the player's progress. Once its island is completed, invasions replace its enemies, loot
/// and difficulty. So nine of the fields below only hold the value from the content. The property of the same name returns the current one,
/// and game rules must use it.
/// </summary>
public partial class DungeonData_SO : DataAsset
{
    /// <summary>The dungeon's id in saved games, quests and contracts.</summary>
    public int id;

    /// <summary>The difficulty from the content. <see cref="DungeonDifficulty"/> is the current one.</summary>
    public float dungeonDifficulty;

    /// <summary>Gold of one drop, from the content. <see cref="GoldDropAmount"/> is the current amount.</summary>
    public double goldDropAmount;

    /// <summary>The level of dropped items, from the content. <see cref="ItemLevelToDrop"/> is the current one.</summary>
    public double itemLevelToDrop;
    public Biome biome;

    /// <summary>The kind of ticket that entering costs. <see cref="TicketType.NA"/> is free.</summary>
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

    /// <summary>Whether the dungeon belongs to the campaign. Only checks of the content use it.</summary>
    public bool isCampaignMap;
    public int islandIndex;

    /// <summary>
    /// Whether this is the dungeon for developers. They choose its only enemy, so missing minions are not reported as an error.
    /// </summary>
    public bool isForTests;

    // The player's progress here. It is saved, and LoadDungeonData restores it.
    [NonSerialized] public DungeonInvasionModeData? invasionModeData;
    public bool isUnlocked;

    /// <summary>Whether a dungeon that leads to this one is unlocked. The map then shows a marker here.</summary>
    public bool isBeforeDungeonUnlocked;
    public bool isCompleted;

    /// <summary>Whether the dungeon has a layout and tuning of its own, set by the fields below.</summary>
    public bool customDungeon;

    /// <summary>Per cent of the spawn points that get an enemy. 1 leaves the number to chance.</summary>
    public float enemyToSpawnPercentage = 1;
    public DungeonFlow? dungeonFlow;

    /// <summary>
    /// Whether the five fields below are used, as set in the content. <see cref="CustomizeDifficulty"/> is the current answer.
    /// </summary>
    public bool customizeDifficulty;

    // Factors for the damage and health of enemies in a custom dungeon, used instead of its difficulty. If bossDifficulty is 0, neither is
    // used.
    public float normalMonsterDifficulty;
    public float bossDifficulty;

    /// <summary>Another factor for the damage of a custom dungeon's boss.</summary>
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

    /// <summary>The invasion, if its values replace the dungeon's own now; otherwise null.</summary>
    DungeonInvasionModeData? Invasion => invasionModeData is { isInInvasionMode: true } ? invasionModeData : null;

    /// <summary>
    /// The invasion, if it replaces the loot now; otherwise null. At the first world tier it only does so while the dungeon is invaded.
    /// </summary>
    DungeonInvasionModeData? InvasionOfDrops =>
        invasionModeData is { } data && (EventManager.GetInvasionTier() == 1 ? data.IsInvadedInCurrentTier : data.isInInvasionMode) ? data : null;

    /// <summary>Returns the gold of one drop from the content, even during an invasion.</summary>
    public double GetRealGoldDropAmount() => goldDropAmount;
}
