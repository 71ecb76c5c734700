namespace Game;

/// <summary>The game's tables, from the content. Every look-up takes the first row that fits.</summary>
public partial class GameConstants : DataAsset
{
    internal const string AssetName = "Game Constants";

    /// <summary>How much further a legendary or mythic item can be enhanced for each time it was forged.</summary>
    public const int EnhancementsPerForgeLevel = 5;

    static GameConstants? _instance;

    // ------------------------------------------------------------ heroes

    public Character_Classes_SO characterClasses;
    public List<StatusEffect_Base_SO> statusEffectSOs = [];
    public Character_Names_SO characterNames;

    /// <summary>By rarity.</summary>
    public List<string> textRarityColorCodes = [];
    public List<CharacterClassIconSmall> characterSmallClassIcons = [];
    public List<CharacterRaritLevelBadge> characterRarityLevelBadges = [];

    /// <summary>By rarity.</summary>
    public List<int> rarityCharacterMaxLevels = [];
    public List<CharacterSlotRarityOutlineAndAccent> characterSlotRarityOutlineAndAccents = [];

    /// <summary>The frame of a card without rarity.</summary>
    public CharacterSlotRarityOutlineAndAccent characterSlotRarityOutlineAndAccentsNormal;
    public List<CharacterEquipmentSlots_SO> characterEquipmentSlots = [];

    // ------------------------------------------------------------ items and looks

    /// <summary>Weapons come first with the category of all weapons, then once for each kind of weapon.</summary>
    public List<ItemCategoryNameByEnum> itemCategoryNamesByEnums = [];
    public List<EquipmentSlotTypeItemTypeByCharacterClass> equipmentSlotTypeItemTypeByCharacterClasses = [];

    /// <summary>What a hero shows where it wears nothing.</summary>
    public List<NakedBodyPartSO> nakedBodyPartSO = [];
    public List<ItemMaxLevels> itemMaxLevels = [];
    public List<UltiButtonImageForAttackType> ultiButtonImagesForAttackTypes = [];
    public List<CurrencyImage> currencyImages = [];

    /// <summary>Heroes refer to a look by its place here, from 1.</summary>
    public List<ModularCharacter_SO> modularCharacters = [];
    public List<CombinePercentage> combinePercentages = [];
    public List<RetireUpgrade_SO> retireUpgrades = [];
    public List<UpgradeLevelIncreaseForCharacterLevel> upgradeLevelIncreaseForCharacterLevels = [];
    public List<Biome_SO> biomes = [];
    public List<ItemCategoryImages> itemCategoryImages = [];
    public List<StatIcon> statIcons = [];

    /// <summary>Every affix, ordinary and mythic.</summary>
    public List<ItemStatBonusSO_Base> itemStatBonusSO_Bases = [];

    // ------------------------------------------------------------ enemies and world tiers

    public List<ElementUiProperties> elementUiProperties = [];
    public List<AttackTypeUiImgs> attackTypeUiImgs = [];
    public List<EnemyGroups_SO> enemySpawnGroups = [];
    public AllEnemies_SO allEnemies;
    public DropPercentageList_SO dropPercentageList_SO;
    public List<TierImages> tierImages = [];
    public List<IslandNames> islandNames = [];

    /// <summary>Each picture is named after its country's code.</summary>
    public Sprite[] Flags = [];
    public List<ControlledRandomValues> controlledRandomValues = [];
    public List<TierModifiers> tierModifiers = [];
    public List<MinibossEnemySkillData> minibossEnemySkillDatas = [];

    /// <summary>Read from the content when it is first asked for.</summary>
    public static GameConstants Instance
    {
        get => _instance.OrNull() ?? (_instance = Wake());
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

    /// <summary>What a world tier changes of one thing; 0 where it leaves that alone.</summary>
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

    /// <summary>How far an item can be enhanced. Being forged lets the best ones go further.</summary>
    public int GetItemMaxEnhanceLevel(Item item)
    {
        var rarity = item.Get<Rarity>("Rarity");
        int most = itemMaxLevels.Find(row => row.rarity == rarity).maxLevel;
        return rarity >= Rarity.Legendary ? most + EnhancementsPerForgeLevel * item.Get<int>("ForgeLevelUpgradeLevel") : most;
    }

    public EquipmentSlotType GetItemSlotTypeByItem(Item item) => SlotOf(item.Category, item.Get<CharacterClass>("CharacterClass"));

    public EquipmentSlotType GetItemSlotTypeByItem(ItemDefinition item) => SlotOf(item.category, item.Get<CharacterClass>("CharacterClass"));

    /// <summary>A currency without a row has no picture, and the number 0 within texts. A counting wallet asks in every frame.</summary>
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

    /// <summary>The picture for a country, in any case of letters; the first one for an unknown country.</summary>
    public Sprite GetFlagFromCountryCode(string code) =>
        Array.Find(Flags, flag => flag.Name.Equals(code, StringComparison.OrdinalIgnoreCase)) ?? Flags[0];

    /// <summary>What a hero of this class wears there.</summary>
    internal ItemType TypeIn(EquipmentSlotType slot, CharacterClass characterClass) => equipmentSlotTypeItemTypeByCharacterClasses
        .Find(row => row.slotType == slot && row.characterClassess.Contains(characterClass)).itemType;

    static GameConstants Wake()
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
