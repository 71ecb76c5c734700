namespace Game;

/// <summary>
/// A dungeon: what was written for it, and how far the player has come in it. Once its island is completed, enemies, loot and
/// difficulty come from the invasion instead; the properties here always answer with what holds now.
/// </summary>
public partial class DungeonData_SO : DataAsset
{
    /// <summary>Saves, quests and contracts refer to it.</summary>
    public int id;
    public float dungeonDifficulty;

    /// <summary>Gold of one drop.</summary>
    public double goldDropAmount;
    public double itemLevelToDrop;
    public Biome biome;

    /// <summary>What entering costs; <see cref="TicketType.NA"/> is free.</summary>
    public TicketType ticketType;
    public string locationNameKey;
    public string dungeonNameKey;

    public List<Enemy_SO> enemies = [];
    public List<Enemy_SO> bosses = [];
    public DropListData dropListData = new();
    public DropPercentage_SO dropPercentageSO;
    public List<ItemCategoriesToDropInDungeon> itemCategoriesToDropInDungeons = [];

    /// <summary>The dungeons that a victory unlocks.</summary>
    public List<DungeonData_SO> nextDungeons = [];

    /// <summary>For whoever writes dungeons; no rule reads it.</summary>
    public bool isCampaignMap;
    public int islandIndex;

    /// <summary>Developers choose its one enemy, so it may well have no minions.</summary>
    public bool isForTests;

    // How far the player is. Saved, and told anew by LoadDungeonData.
    [NonSerialized] public DungeonInvasionModeData? invasionModeData;
    public bool isUnlocked;

    /// <summary>A dungeon that leads here is unlocked: the map shows this one as the next.</summary>
    public bool isBeforeDungeonUnlocked;
    public bool isCompleted;

    /// <summary>Built after <see cref="dungeonFlow"/> and tuned by the values below.</summary>
    public bool customDungeon;

    /// <summary>Per cent of the places for enemies that are taken; 1 leaves it to chance.</summary>
    public float enemyToSpawnPercentage = 1;
    public DungeonFlow? dungeonFlow;

    // Multipliers of damage and health in a custom dungeon, and how many strong enemies it has. 0 for the boss switches them off.
    public bool customizeDifficulty;
    public float normalMonsterDifficulty;
    public float bossDifficulty;
    public int numberOfEliteGroupsToSpawn;
    public int numberOfMiniBossesToSpawn;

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

    /// <summary>Made when it is first asked for.</summary>
    public DungeonInvasionModeData InvasionModeData
    {
        get => invasionModeData ??= new(this);
        set => invasionModeData = value;
    }

    public List<Enemy_SO> Enemies => Invasion?.Enemies ?? enemies;
    public List<Enemy_SO> Bosses => Invasion?.Bosses ?? bosses;
    public double ItemLevelToDrop => Invasion?.itemLevelToDrop ?? itemLevelToDrop;
    public double GoldDropAmount => Invasion?.goldDropAmount ?? goldDropAmount;
    public DungeonResistanceData DungeonResistanceData => Invasion?.dungeonResistanceData ?? dungeonResistanceData;
    public bool CustomizeDifficulty => Invasion is null && customizeDifficulty;

    public DropPercentage_SO DropPercentageSO => InvasionOfDrops?.dropSo ?? dropPercentageSO;

    public List<ItemCategoriesToDropInDungeon> ItemCategoriesToDropInDungeons =>
        InvasionOfDrops?.itemCategoriesToDropInDungeons ?? itemCategoriesToDropInDungeons;

    /// <summary>As written, whatever the invasion says.</summary>
    public double GetRealItemLevelToDrop => itemLevelToDrop;

    /// <summary>The invasion's values, while they replace those of this dungeon.</summary>
    DungeonInvasionModeData? Invasion => invasionModeData is { isInInvasionMode: true } ? invasionModeData : null;

    /// <summary>At the first world tier, only a dungeon that is invaded right now drops other things.</summary>
    DungeonInvasionModeData? InvasionOfDrops =>
        invasionModeData is { } data && (EventManager.GetInvasionTier() == 1 ? data.IsInvadedInCurrentTier : data.isInInvasionMode) ? data : null;

    /// <summary>As written, whatever the invasion says.</summary>
    public double GetRealGoldDropAmount() => goldDropAmount;
}
