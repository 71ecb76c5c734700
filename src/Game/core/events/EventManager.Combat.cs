namespace Game;

// Events about fighters and their stats.
public static partial class EventManager
{
    /// <summary>Shows the health bar of a miniboss or boss.</summary>
    public static void ActivateBossHealthBar(Enemy_Base character) => Required(OnActivateBossHealthBar)(character);
    public static ActivateBossHealthBarAction? OnActivateBossHealthBar;
    public delegate void ActivateBossHealthBarAction(Enemy_Base character);

    /// <summary>
    /// Adds a timed affix's bonus to a hero's stat. If isPercentage is false, the bonus is lost as soon as the stat is calculated again.
    /// </summary>
    public static void AddTimedItemBonusStatToStat(StatType stat, Character_Data character, float bonusAmount, bool isPercentage) =>
        Required(OnAddTimedItemBonusStatToStat)(stat, character, bonusAmount, isPercentage);
    public static AddTimedItemBonusStatToStatAction? OnAddTimedItemBonusStatToStat;
    public delegate void AddTimedItemBonusStatToStatAction(StatType stat, Character_Data character, float bonusAmount, bool isPercentage);

    public static void CalculateCharacterStats(Character_Data character) => Required(OnCalculateCharacterStats)(character);
    public static CalculateCharacterStatsAction? OnCalculateCharacterStats;
    public delegate void CalculateCharacterStatsAction(Character_Data character);

    /// <summary>Unused: this event has no handler, so raising it throws a <see cref="MissingHandlerException"/>.</summary>
    public static void CalculateCharactersStat(StatType stat, Character_Data character) =>
        Required(OnCalculateCharactersStat)(stat, character);
    public static CalculateCharactersStatAction? OnCalculateCharactersStat;
    public delegate void CalculateCharactersStatAction(StatType stat, Character_Data character);

    /// <summary>Raised when an enemy's model has been loaded.</summary>
    public static void EnemySpawned(Enemy_Base enemy) => OnEnemySpawned?.Invoke(enemy);
    public static EnemySpawnedAction? OnEnemySpawned;
    public delegate void EnemySpawnedAction(Enemy_Base enemy);

    /// <summary>Returns the hero's base rating, which depends only on his rarity.</summary>
    public static double GetBaseHeroPower(Character_Data character) => Required(OnGetBaseHeroPower)(character);
    public static GetBaseHeroPowerAction? OnGetBaseHeroPower;
    public delegate double GetBaseHeroPowerAction(Character_Data character);

    /// <summary>
    /// Returns the damage, defence or health that the hero would have with this item in the slot. Null stands for an empty slot. Returns 0
    /// for other stats.
    /// </summary>
    public static double GetCharacterStatForCompare(Character_Data character, Item? item, EquipmentSlotType slotType, StatType statType) =>
        Required(OnGetCharacterStatForCompare)(character, item, slotType, statType);
    public static GetCharacterStatForCompareAction? OnGetCharacterStatForCompare;
    public delegate double GetCharacterStatForCompareAction(
        Character_Data character, Item? item, EquipmentSlotType slotType, StatType statType);

    /// <summary>
    /// Returns the damage, defence or health that the hero would have after one more step of training. Returns 0 for other stats.
    /// </summary>
    public static double GetStatValueAfterUpgrade(Character_Data characterData, StatType statType) =>
        Required(OnGetStatValueAfterUpgrade)(characterData, statType);
    public static GetStatValueAfterUpgradeAction? OnGetStatValueAfterUpgrade;
    public delegate double GetStatValueAfterUpgradeAction(Character_Data characterData, StatType statType);

    /// <summary>Raised when a hero has died. He is already marked as dead.</summary>
    public static void HeroDied(SceneObject hero) => NotifyAll(Required(OnHeroDied), hero, static (handler, hero) => handler(hero));
    public static HeroDiedAction? OnHeroDied;
    public delegate void HeroDiedAction(SceneObject hero);

    /// <summary>
    /// Initialises a hero whom the player gets during the game. If the list of items is null, he keeps what he wears, or gets the starting
    /// items of his class if he wears nothing.
    /// </summary>
    public static void InitCharacterAfterGameStarted(Character_Data character_SO, List<uint>? itemsToWear) =>
        Required(OnInitCharacterAfterGameStarted)(character_SO, itemsToWear);
    public static InitCharacterAfterGameStartedAction? OnInitCharacterAfterGameStarted;
    public delegate void InitCharacterAfterGameStartedAction(Character_Data character_SO, List<uint>? itemsToWear);

    /// <summary>Initialises a hero of another player, so that he can be inspected.</summary>
    public static void InitCharacterForInspection(Character_Data character_SO) => Required(OnInitCharacterForInspection)(character_SO);
    public static InitCharacterForInspectionAction? OnInitCharacterForInspection;
    public delegate void InitCharacterForInspectionAction(Character_Data character_SO);

    /// <summary>
    /// Initialises a hero whom the player may get later, for example from the store. His items aren't added to the inventory. If the list
    /// of items is null, he wears the starting items of his class.
    /// </summary>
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

    /// <summary>Orders the hero to use his ultimate as soon as he can. When he begins, <see cref="UltimateUsed"/> is raised.</summary>
    public static void UseUltimate(Character_Data character, Skill_Data skillData) => OnUseUltimate?.Invoke(character, skillData);
    public static UseUltimateAction? OnUseUltimate;
    public delegate void UseUltimateAction(Character_Data character, Skill_Data skillData);
}
