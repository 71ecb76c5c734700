namespace Game;

/// <summary>The game's tables, read from the content.</summary>
public partial class GameConstants : DataAsset
{
    internal const string AssetName = "Game Constants";

    /// <summary>How many enhancement levels each forge level adds to the maximum of a legendary or mythic item.</summary>
    public const int EnhancementsPerForgeLevel = 5;

    static GameConstants? _instance;

    // ------------------------------------------------------------ heroes

    public Character_Classes_SO characterClasses;
    public List<StatusEffect_Base_SO> statusEffectSOs = [];
    public Character_Names_SO characterNames;

    /// <summary>Text colours in the order of the rarities, as hex codes without the #.</summary>
    public List<string> textRarityColorCodes = [];
    public List<CharacterClassIconSmall> characterSmallClassIcons = [];
    public List<CharacterRaritLevelBadge> characterRarityLevelBadges = [];

    /// <summary>The highest levels that heroes can reach, one for each rarity.</summary>
    public List<int> rarityCharacterMaxLevels = [];
    public List<CharacterSlotRarityOutlineAndAccent> characterSlotRarityOutlineAndAccents = [];

    /// <summary>The frames for slots and cards that have no rarity.</summary>
    public CharacterSlotRarityOutlineAndAccent characterSlotRarityOutlineAndAccentsNormal;
    public List<CharacterEquipmentSlots_SO> characterEquipmentSlots = [];

    // ------------------------------------------------------------ items and looks

    /// <summary>
    /// Item types with the names of their categories. Weapons have several rows: the first is the category of all weapons, the others are
    /// kinds of weapons.
    /// </summary>
    public List<ItemCategoryNameByEnum> itemCategoryNamesByEnums = [];
    public List<EquipmentSlotTypeItemTypeByCharacterClass> equipmentSlotTypeItemTypeByCharacterClasses = [];

    /// <summary>The body parts that show where a hero wears nothing.</summary>
    public List<NakedBodyPartSO> nakedBodyPartSO = [];
    public List<ItemMaxLevels> itemMaxLevels = [];
    public List<UltiButtonImageForAttackType> ultiButtonImagesForAttackTypes = [];
    public List<CurrencyImage> currencyImages = [];

    /// <summary>All looks of heroes, in the order of their ids, which start at 1.</summary>
    public List<ModularCharacter_SO> modularCharacters = [];
    public List<CombinePercentage> combinePercentages = [];
    public List<RetireUpgrade_SO> retireUpgrades = [];
    public List<UpgradeLevelIncreaseForCharacterLevel> upgradeLevelIncreaseForCharacterLevels = [];
    public List<Biome_SO> biomes = [];
    public List<ItemCategoryImages> itemCategoryImages = [];
    public List<StatIcon> statIcons = [];

    /// <summary>All affixes, ordinary and mythic.</summary>
    public List<ItemStatBonusSO_Base> itemStatBonusSO_Bases = [];

    // ------------------------------------------------------------ enemies and world tiers

    public List<ElementUiProperties> elementUiProperties = [];
    public List<AttackTypeUiImgs> attackTypeUiImgs = [];
    public List<EnemyGroups_SO> enemySpawnGroups = [];
    public AllEnemies_SO allEnemies;
    public DropPercentageList_SO dropPercentageList_SO;
    public List<TierImages> tierImages = [];
    public List<IslandNames> islandNames = [];

    /// <summary>Images of flags, each named after its country's code.</summary>
    public Sprite[] Flags = [];
    public List<ControlledRandomValues> controlledRandomValues = [];
    public List<TierModifiers> tierModifiers = [];
    public List<MinibossEnemySkillData> minibossEnemySkillDatas = [];

    /// <summary>The game's tables. They are read from the content on first use.</summary>
    public static GameConstants Instance
    {
        get => _instance.OrNull() ?? (_instance = LoadTables());
        internal set => _instance = value;
    }

    public Character_Class_Data_SO? GetCharacterDataSO(CharacterClass characterClass) =>
        characterClasses.classDatas.Find(data => data.characterClass == characterClass);

    public StatusEffect_Base_SO? GetStatusEffectSO(StatusEffect statusEffect)
    {
        foreach (var definition in statusEffectSOs)
        {
            if (definition.statusEffect == statusEffect)
                return definition;
        }
        CustomDebug.LogError("Cant find status effect : " + statusEffect);
        return null;
    }

    /// <summary>
    /// Returns the value of a world tier's modifier, or 0 if the tier doesn't have it. <see cref="TierModifier.id"/> explains the ids.
    /// </summary>
    public float GetTierModifier(int tier, int id)
    {
        foreach (var row in tierModifiers)
        {
            foreach (var change in row.tierModifiers)
            {
                if (row.tier == tier && change.id == id)
                    return change.modifier;
            }
        }
        return 0;
    }

    /// <summary>Returns the highest level to which an item can be enhanced. Forge levels raise it for legendary and mythic items.</summary>
    public int GetItemMaxEnhanceLevel(Item item)
    {
        var rarity = item.Get<Rarity>("Rarity");
        int most = itemMaxLevels.Find(row => row.rarity == rarity).maxLevel;
        return rarity >= Rarity.Legendary ? most + EnhancementsPerForgeLevel * item.Get<int>("ForgeLevelUpgradeLevel") : most;
    }

    public EquipmentSlotType GetItemSlotTypeByItem(Item item) => SlotOf(item.Category, item.Get<CharacterClass>("CharacterClass"));

    public EquipmentSlotType GetItemSlotTypeByItem(ItemDefinition item) => SlotOf(item.category, item.Get<CharacterClass>("CharacterClass"));

    /// <summary>
    /// Returns the icons of a currency, or an empty row if there are none. Allocates nothing, because this can be called in every frame.
    /// </summary>
    public CurrencyImage GetCurrencyImage(CurrencyType currency)
    {
        foreach (var row in currencyImages)
        {
            if (row.currencyType == currency)
                return row;
        }
        return default;
    }

    public Biome_SO? Landscape(Biome biome) => biomes.Find(row => row.biomeType == biome);

    public TierImages ImagesOfTier(int tier) => tierImages.Find(row => row.tier == tier);

    public ElementUiProperties LookOf(ElementType? element) => elementUiProperties.Find(row => row.elementType == element);

    public Sprite IconOf(CharacterClass characterClass) =>
        characterSmallClassIcons.Find(row => row.characterClass == characterClass).characterSmallClassIcon;

    public Sprite IconOf(ItemType type) => itemCategoryImages.Find(row => row.itemType == type).sprite;

    /// <summary>Returns the flag of a country, ignoring the code's case. An unknown country gets the first flag.</summary>
    public Sprite GetFlagFromCountryCode(string code) =>
        Array.Find(Flags, flag => flag.Name.Equals(code, StringComparison.OrdinalIgnoreCase)) ?? Flags[0];

    /// <summary>Returns the type of item that heroes of this class wear in the slot.</summary>
    internal ItemType TypeIn(EquipmentSlotType slot, CharacterClass characterClass) => equipmentSlotTypeItemTypeByCharacterClasses
        .Find(row => row.slotType == slot && row.characterClassess.Contains(characterClass)).itemType;

    static GameConstants LoadTables()
    {
        CustomDebug.Log("Game constants awake");
        return Assets.Get<GameConstants>(AssetName);
    }

    EquipmentSlotType SlotOf(ItemCategory category, CharacterClass characterClass)
    {
        var type = itemCategoryNamesByEnums.Find(row => row.itemCategoryName == category.Name).itemType;
        return equipmentSlotTypeItemTypeByCharacterClasses
            .Find(row => row.itemType == type && row.characterClassess.Contains(characterClass)).slotType;
    }
}
