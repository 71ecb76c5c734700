namespace Game;

/// <summary>
/// A dungeon: what was written for it, and how far the player has come in it. Once its island is completed, enemies, loot and
/// difficulty come from the invasion instead. So nine of its fields only say what was written, and rules ask the property of the same name,
/// which says what holds now.
/// </summary>
public partial class DungeonData_SO : DataAsset
{
    /// <summary>Saves, quests and contracts refer to it.</summary>
    public int id;

    /// <summary>As written; <see cref="DungeonDifficulty"/> holds now.</summary>
    public float dungeonDifficulty;

    /// <summary>Gold of one drop, as written; <see cref="GoldDropAmount"/> holds now.</summary>
    public double goldDropAmount;

    /// <summary>As written; <see cref="ItemLevelToDrop"/> holds now.</summary>
    public double itemLevelToDrop;
    public Biome biome;

    /// <summary>What entering costs; <see cref="TicketType.NA"/> is free.</summary>
    public TicketType ticketType;
    public string locationNameKey;
    public string dungeonNameKey;

    /// <summary>As written; <see cref="Enemies"/> are there now.</summary>
    public List<Enemy_SO> enemies = [];

    /// <summary>As written; <see cref="Bosses"/> are there now.</summary>
    public List<Enemy_SO> bosses = [];
    public DropListData dropListData = new();

    /// <summary>As written; <see cref="DropPercentageSO"/> holds now.</summary>
    public DropPercentage_SO dropPercentageSO;

    /// <summary>As written; <see cref="ItemCategoriesToDropInDungeons"/> hold now.</summary>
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

    /// <summary>The five values below count, as written; <see cref="CustomizeDifficulty"/> holds now.</summary>
    public bool customizeDifficulty;

    // Multipliers of damage and health in a custom dungeon, and how many strong enemies it has. 0 for the boss switches them off.
    public float normalMonsterDifficulty;
    public float bossDifficulty;

    /// <summary>Multiplies only the damage of a custom dungeon's boss.</summary>
    public float bossFury = 1;
    public int numberOfEliteGroupsToSpawn;
    public int numberOfMiniBossesToSpawn;

    /// <summary>As written; <see cref="DungeonResistanceData"/> holds now.</summary>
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

    // What holds now: the invasion's value, or else the one that was written.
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
