namespace Game;

// Events about fighters and their stats.
public static partial class EventManager
{
    /// <summary>Shows the health bar of a miniboss or boss. Raised when he starts to fight the party.</summary>
    public static void ActivateBossHealthBar(Enemy_Base character) => Required(OnActivateBossHealthBar)(character);
    public static ActivateBossHealthBarAction? OnActivateBossHealthBar;
    public delegate void ActivateBossHealthBarAction(Enemy_Base character);

    /// <summary>Raises a hero's stat for a timed affix, until <see cref="RemoveTimedItemBonusStatFromStat"/> is raised.</summary>
    public static void AddTimedItemBonusStatToStat(StatType stat, Character_Data character, float bonusAmount, bool isPercentage) =>
        Required(OnAddTimedItemBonusStatToStat)(stat, character, bonusAmount, isPercentage);
    public static AddTimedItemBonusStatToStatAction? OnAddTimedItemBonusStatToStat;
    public delegate void AddTimedItemBonusStatToStatAction(StatType stat, Character_Data character, float bonusAmount, bool isPercentage);

    public static void CalculateCharacterStats(Character_Data character) => Required(OnCalculateCharacterStats)(character);
    public static CalculateCharacterStatsAction? OnCalculateCharacterStats;
    public delegate void CalculateCharacterStatsAction(Character_Data character);

    /// <summary>Recalculates a single stat.</summary>
    public static void CalculateCharactersStat(StatType stat, Character_Data character) =>
        Required(OnCalculateCharactersStat)(stat, character);
    public static CalculateCharactersStatAction? OnCalculateCharactersStat;
    public delegate void CalculateCharactersStatAction(StatType stat, Character_Data character);

    /// <summary>Raised when an enemy's model has been loaded and the enemy can move.</summary>
    public static void EnemySpawned(Enemy_Base enemy) => OnEnemySpawned?.Invoke(enemy);
    public static EnemySpawnedAction? OnEnemySpawned;
    public delegate void EnemySpawnedAction(Enemy_Base enemy);

    /// <summary>Returns the hero's base rating, which depends only on his rarity.</summary>
    public static double GetBaseHeroPower(Character_Data character) => Required(OnGetBaseHeroPower)(character);
    public static GetBaseHeroPowerAction? OnGetBaseHeroPower;
    public delegate double GetBaseHeroPowerAction(Character_Data character);

    /// <summary>Returns the value that the stat would have with this item in the slot. Null stands for an empty slot.</summary>
    public static double GetCharacterStatForCompare(Character_Data character, Item? item, EquipmentSlotType slotType, StatType statType) =>
        Required(OnGetCharacterStatForCompare)(character, item, slotType, statType);
    public static GetCharacterStatForCompareAction? OnGetCharacterStatForCompare;
    public delegate double GetCharacterStatForCompareAction(
        Character_Data character, Item? item, EquipmentSlotType slotType, StatType statType);

    /// <summary>Returns the value that the stat would have after one more step of training.</summary>
    public static double GetStatValueAfterUpgrade(Character_Data characterData, StatType statType) =>
        Required(OnGetStatValueAfterUpgrade)(characterData, statType);
    public static GetStatValueAfterUpgradeAction? OnGetStatValueAfterUpgrade;
    public delegate double GetStatValueAfterUpgradeAction(Character_Data characterData, StatType statType);

    /// <summary>Raised when a hero has died. He is already marked as dead.</summary>
    public static void HeroDied(SceneObject hero) => NotifyAll(Required(OnHeroDied), hero, static (handler, hero) => handler(hero));
    public static HeroDiedAction? OnHeroDied;
    public delegate void HeroDiedAction(SceneObject hero);

    /// <summary>
    /// Initialises a hero who was won during play. If the list of items is null, he keeps his equipment, or gets the starting items of his
    /// class.
    /// </summary>
    public static void InitCharacterAfterGameStarted(Character_Data character_SO, List<uint>? itemsToWear) =>
        Required(OnInitCharacterAfterGameStarted)(character_SO, itemsToWear);
    public static InitCharacterAfterGameStartedAction? OnInitCharacterAfterGameStarted;
    public delegate void InitCharacterAfterGameStartedAction(Character_Data character_SO, List<uint>? itemsToWear);

    /// <summary>Initialises a hero of another player, so that he can be inspected.</summary>
    public static void InitCharacterForInspection(Character_Data character_SO) => Required(OnInitCharacterForInspection)(character_SO);
    public static InitCharacterForInspectionAction? OnInitCharacterForInspection;
    public delegate void InitCharacterForInspectionAction(Character_Data character_SO);

    /// <summary>Initialises a hero who is for sale. If the list of items is null, he wears the starting items of his class.</summary>
    public static void InitCharacterForPurchase(Character_Data character_SO, List<uint>? itemsToWear) =>
        Required(OnInitCharacterForPurchase)(character_SO, itemsToWear);
    public static InitCharacterForPurchaseAction? OnInitCharacterForPurchase;
    public delegate void InitCharacterForPurchaseAction(Character_Data character_SO, List<uint>? itemsToWear);

    public static void RemoveTimedItemBonusStatFromStat(StatType stat, Character_Data character, float bonusAmount, bool isPercentage) =>
        Required(OnRemoveTimedItemBonusStatFromStat)(stat, character, bonusAmount, isPercentage);
    public static RemoveTimedItemBonusStatFromStatAction? OnRemoveTimedItemBonusStatFromStat;
    public delegate void RemoveTimedItemBonusStatFromStatAction(
        StatType stat, Character_Data character, float bonusAmount, bool isPercentage);

    /// <summary>Raised when a hero's ultimate is fully charged.</summary>
    public static void UltimateReady(Character_Data characterData) => OnUltimateReady?.Invoke(characterData);
    public static UltimateReadyAction? OnUltimateReady;
    public delegate void UltimateReadyAction(Character_Data characterData);

    /// <summary>Orders the hero to use his ultimate. When he has used it, <see cref="UltimateUsed"/> is raised.</summary>
    public static void UseUltimate(Character_Data character, Skill_Data skillData) => OnUseUltimate?.Invoke(character, skillData);
    public static UseUltimateAction? OnUseUltimate;
    public delegate void UseUltimateAction(Character_Data character, Skill_Data skillData);
}
