namespace Game;

// Events for heroes, items and currencies.
public static partial class EventManager
{
    /// <summary>Puts the item into the selected slot of the forge.</summary>
    public static void AddItemToCombine(Item item) => Required(OnAddItemToCombine)(item);
    public static AddItemToCombineAction? OnAddItemToCombine;
    public delegate void AddItemToCombineAction(Item item);

    /// <summary>Puts the item into the slot for reforging.</summary>
    public static void AddItemToReforge(Item item) => Required(OnAddItemToReforge)(item);
    public static AddItemToReforgeAction? OnAddItemToReforge;
    public delegate void AddItemToReforgeAction(Item item);

    public static void AddXp(Character_Data characterData, float amount) => Required(OnAddXp)(characterData, amount);
    public static AddXpAction? OnAddXp;
    public delegate void AddXpAction(Character_Data characterData, float amount);

    /// <summary>Returns what the item's enhancement levels above 200 would cost today, in gold.</summary>
    public static double CalculateGoldSpentUpgradingItemAbove200(Item item) => Required(OnCalculateGoldSpentUpgradingItemAbove200)(item);
    public static CalculateGoldSpentUpgradingItemAbove200Action? OnCalculateGoldSpentUpgradingItemAbove200;
    public delegate double CalculateGoldSpentUpgradingItemAbove200Action(Item item);

    /// <summary>Raised when a hero's equipment has changed.</summary>
    public static void CharacterEquippedItemsChanged(Character_Data character, EquipmentSlotType equipmentSlot) =>
        NotifyAll(OnCharacterEquippedItemsChanged, (character, equipmentSlot),
            static (handler, args) => handler(args.character, args.equipmentSlot));
    public static CharacterEquippedItemsChangedAction? OnCharacterEquippedItemsChanged;
    public delegate void CharacterEquippedItemsChangedAction(Character_Data character, EquipmentSlotType equipmentSlot);

    /// <summary>Puts a hero into a party slot and shows him in the camp. Null empties the slot.</summary>
    public static void CharacterInSelectedGroupChanged(Character_Data? characterData, int slotIndex) =>
        Required(OnCharacterInSelectedGroupChanged)(characterData, slotIndex);
    public static CharacterInSelectedGroupChangedAction? OnCharacterInSelectedGroupChanged;
    public delegate void CharacterInSelectedGroupChangedAction(Character_Data? characterData, int slotIndex);

    public static void CurrencyAmountChanged(CurrencyType type) =>
        NotifyAll(OnCurrencyAmountChanged, type, static (handler, type) => handler(type));
    public static CurrencyAmountChangedAction? OnCurrencyAmountChanged;
    public delegate void CurrencyAmountChangedAction(CurrencyType type);

    public static void DecreaseCurrency(CurrencyType type, double amount) => Required(OnDecreaseCurrency)(type, amount);
    public static DecreaseCurrencyAction? OnDecreaseCurrency;
    public delegate void DecreaseCurrencyAction(CurrencyType type, double amount);

    public static double GetCharacterUpgradePrice(Upgrade upgrade, Character_Data characterData) =>
        Required(OnGetCharacterUpgradePrice)(upgrade, characterData);
    public static GetCharacterUpgradePriceAction? OnGetCharacterUpgradePrice;
    public delegate double GetCharacterUpgradePriceAction(Upgrade upgrade, Character_Data characterData);

    public static Currency GetCurrency(CurrencyType type) => Required(OnGetCurrency)(type);
    public static GetCurrencyAction? OnGetCurrency;
    public delegate Currency GetCurrencyAction(CurrencyType type);

    /// <summary>Returns the selected slot of the forge, or -1 if none was selected yet.</summary>
    public static int GetCurrentlySelectedCraftingIndex() => Required(OnGetCurrentlySelectedCraftingIndex)();
    public static GetCurrentlySelectedCraftingIndexAction? OnGetCurrentlySelectedCraftingIndex;
    public delegate int GetCurrentlySelectedCraftingIndexAction();

    /// <summary>Returns the value that the stat would have after one more enhancement.</summary>
    public static int GetItemStatValuesForNextLevelUpgrade(Item item, StatType statType) =>
        Required(OnGetItemStatValuesForNextLevelUpgrade)(item, statType);
    public static GetItemStatValuesForNextLevelUpgradeAction? OnGetItemStatValuesForNextLevelUpgrade;
    public delegate int GetItemStatValuesForNextLevelUpgradeAction(Item item, StatType statType);

    public static RetireUpgrade? GetRetireUpgrade(int id) => Required(OnGetRetireUpgrade)(id);
    public static GetRetireUpgradeAction? OnGetRetireUpgrade;
    public delegate RetireUpgrade? GetRetireUpgradeAction(int id);

    /// <summary>Returns the price of the next level after this one, in Medals. -1 stands for the current level.</summary>
    public static double GetRetireUpgradeCost(int id, int level) => Required(OnGetRetireUpgradeCost)(id, level);
    public static GetRetireUpgradeCostAction? OnGetRetireUpgradeCost;
    public delegate double GetRetireUpgradeCostAction(int id, int level);

    public static RetireUpgrade_SO? GetRetireUpgradeSO(int id) => Required(OnGetRetireUpgradeSO)(id);
    public static GetRetireUpgradeSOAction? OnGetRetireUpgradeSO;
    public delegate RetireUpgrade_SO? GetRetireUpgradeSOAction(int id);

    /// <summary>Returns the upgrade's bonus at this level. -1 stands for the current level.</summary>
    public static double GetRetireUpgradeValue(int id, int level) => Required(OnGetRetireUpgradeValue)(id, level);
    public static GetRetireUpgradeValueAction? OnGetRetireUpgradeValue;
    public delegate double GetRetireUpgradeValueAction(int id, int level);

    public static List<RetireUpgrade> GetRetireUpgrades() => Required(OnGetRetireUpgrades)();
    public static GetRetireUpgradesAction? OnGetRetireUpgrades;
    public delegate List<RetireUpgrade> GetRetireUpgradesAction();

    /// <summary>
    /// Returns the items in the four slots for crafting, with null for an empty slot. While the craft tab is closed, returns null.
    /// </summary>
    public static List<Item?>? GetSelectedItemsForCombine() => OnGetSelectedItemsForCombine?.Invoke();
    public static GetSelectedItemsForCombineAction? OnGetSelectedItemsForCombine;
    public delegate List<Item?>? GetSelectedItemsForCombineAction();

    /// <summary>
    /// Returns what the item's forge levels would cost today, without any discount: Darizavare for mythic items, gold for others.
    /// </summary>
    public static double GetTotalCurrencySpentOnAnItemForCrafting(Item item) => Required(OnGetTotalCurrencySpentOnAnItemForCrafting)(item);
    public static GetTotalCurrencySpentOnAnItemForCraftingAction? OnGetTotalCurrencySpentOnAnItemForCrafting;
    public delegate double GetTotalCurrencySpentOnAnItemForCraftingAction(Item item);

    /// <summary>Returns the price of the next enhancement level, in gold.</summary>
    public static double GetUpgradeItemLevelPrice(Item item) => Required(OnGetUpgradeItemLevelPrice)(item);
    public static GetUpgradeItemLevelPriceAction? OnGetUpgradeItemLevelPrice;
    public delegate double GetUpgradeItemLevelPriceAction(Item item);

    public static void IncreaseCurrency(CurrencyType type, double amount) =>
        NotifyAll(Required(OnIncreaseCurrency), (type, amount), static (handler, args) => handler(args.type, args.amount));
    public static IncreaseCurrencyAction? OnIncreaseCurrency;
    public delegate void IncreaseCurrencyAction(CurrencyType type, double amount);

    public static void IncreaseRetireUpgradeLevel(int id) => Required(OnIncreaseRetireUpgradeLevel)(id);
    public static IncreaseRetireUpgradeLevelAction? OnIncreaseRetireUpgradeLevel;
    public delegate void IncreaseRetireUpgradeLevelAction(int id);

    public static bool IsRetireUpgradeUnlockable(int id) => Required(OnIsRetireUpgradeUnlockable)(id);
    public static IsRetireUpgradeUnlockableAction? OnIsRetireUpgradeUnlockable;
    public delegate bool IsRetireUpgradeUnlockableAction(int id);

    public static bool IsRetireUpgradeUnlocked(int id) => Required(OnIsRetireUpgradeUnlocked)(id);
    public static IsRetireUpgradeUnlockedAction? OnIsRetireUpgradeUnlocked;
    public delegate bool IsRetireUpgradeUnlockedAction(int id);

    public static bool IsRetireUpgradeUpgradable(int id) => Required(OnIsRetireUpgradeUpgradable)(id);
    public static IsRetireUpgradeUpgradableAction? OnIsRetireUpgradeUpgradable;
    public delegate bool IsRetireUpgradeUpgradableAction(int id);

    public static bool IsSkillUnlockable(Character_Data characterData, Skill_Data skillData) =>
        Required(OnIsSkillUnlockable)(characterData, skillData);
    public static IsSkillUnlockableAction? OnIsSkillUnlockable;
    public delegate bool IsSkillUnlockableAction(Character_Data characterData, Skill_Data skillData);

    /// <summary>Raised when the party has appeared in the main scene.</summary>
    public static void MainSceneLoaded() => NotifyAll(Required(OnMainSceneLoaded), static handler => handler());
    public static MainSceneLoadedAction? OnMainSceneLoaded;
    public delegate void MainSceneLoadedAction();

    public static PackCharacterResult OpenPackCharacterRandom(Pack_Character_Random_SO pack) => Required(OnOpenPackCharacterRandom)(pack);
    public static OpenPackCharacterRandomAction? OnOpenPackCharacterRandom;
    public delegate PackCharacterResult OpenPackCharacterRandomAction(Pack_Character_Random_SO pack);

    public static PackItemResult OpenPackItemRandom(Pack_Item_Random_SO pack) => Required(OnOpenPackItemRandom)(pack);
    public static OpenPackItemRandomAction? OnOpenPackItemRandom;
    public delegate PackItemResult OpenPackItemRandomAction(Pack_Item_Random_SO pack);

    /// <summary>Recalculates damage, defence and health from the item's base stats and enhancement level.</summary>
    public static void RecalculateItemStats(Item item) => Required(OnRecalculateItemStats)(item);
    public static RecalculateItemStatsAction? OnRecalculateItemStats;
    public delegate void RecalculateItemStatsAction(Item item);

    public static void ResetSkillTree(Character_Data character) => Required(OnResetSkillTree)(character);
    public static ResetSkillTreeAction? OnResetSkillTree;
    public delegate void ResetSkillTreeAction(Character_Data character);

    /// <summary>Calculates the value of one kind of training from its level.</summary>
    public static void SetCharacterUpgradeValuesAtStart(Upgrade upgrade, Character_Data characterData) =>
        Required(OnSetCharacterUpgradeValueAtStart)(upgrade, characterData);
    public static SetCharacterUpgradeValuesAtStartAction? OnSetCharacterUpgradeValueAtStart;
    public delegate void SetCharacterUpgradeValuesAtStartAction(Upgrade upgrade, Character_Data characterData);

    /// <summary>
    /// Activates a passive skill of a hero. If the skill is for the whole party, the other heroes in <paramref name="charactersToApply"/>
    /// get the bonus, too.
    /// </summary>
    public static void SetPassiveBonuses(Character_Data character, Skill_Data skillData, List<Character_Data?> charactersToApply) =>
        Required(OnSetPassiveBonuses)(character, skillData, charactersToApply);
    public static SetPassiveBonusesAction? OnSetPassiveBonuses;
    public delegate void SetPassiveBonusesAction(Character_Data character, Skill_Data skillData, List<Character_Data?> charactersToApply);

    public static void SetRequiredXpForNextLevelAtStart(Character_Data characterData) =>
        Required(OnSetRequiredXpForNextLevelAtStart)(characterData);
    public static SetRequiredXpForNextLevelAtStartAction? OnSetRequiredXpForNextLevelAtStart;
    public delegate void SetRequiredXpForNextLevelAtStartAction(Character_Data characterData);

    public static void SetUpgradePriceAtTheStart(Upgrade upgrade, Character_Data characterData) =>
        Required(OnSetUpgradePriceAtTheStart)(upgrade, characterData);
    public static SetUpgradePriceAtTheStartAction? OnSetUpgradePriceAtTheStart;
    public delegate void SetUpgradePriceAtTheStartAction(Upgrade upgrade, Character_Data characterData);

    /// <summary>Trains the hero by one level in damage, health and defence.</summary>
    public static void Upgrade(Character_Data characterData) =>
        NotifyAll(Required(OnUpgrade), characterData, static (handler, characterData) => handler(characterData));
    public static UpgradeAction? OnUpgrade;
    public delegate void UpgradeAction(Character_Data characterData);

    /// <summary>Enhances the item by one level.</summary>
    public static void UpgradeItemLevel(Item item) => Required(OnUpgradeItemLevel)(item);
    public static UpgradeItemLevelAction? OnUpgradeItemLevel;
    public delegate void UpgradeItemLevelAction(Item item);

    public static void UpgradeSkill(Character_Data characterData, Skill_Data skillData) =>
        Required(OnUpgradeSkill)(characterData, skillData);
    public static UpgradeSkillAction? OnUpgradeSkill;
    public delegate void UpgradeSkillAction(Character_Data characterData, Skill_Data skillData);
}
