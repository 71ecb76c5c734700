namespace Game;

public struct CharacterClassIconSmall
{
    public CharacterClass characterClass;
    public Sprite characterSmallClassIcon;
}

public struct CharacterRaritLevelBadge
{
    public Rarity rarity;
    public Sprite characterRarityLevelBadge;
}

/// <summary>The frames of slots and cards.</summary>
public struct CharacterSlotRarityOutlineAndAccent
{
    public Rarity rarity;
    public Sprite outline, background, accent;
    public Sprite cardOutline, cardBG, accentItemCardBig, backgroundItemCardBig, cardAccent;
}

public struct ItemCategoryNameByEnum
{
    public ItemType itemType;
    public string itemCategoryName;
}

/// <summary>Where heroes of these classes wear this type of item.</summary>
public struct EquipmentSlotTypeItemTypeByCharacterClass
{
    public List<CharacterClass> characterClassess;
    public ItemType itemType;
    public EquipmentSlotType slotType;
}

public struct NakedBodyPartSO
{
    public EquipmentSlotType equipmentSlotType;
    public ModularArmor modularArmor;
}

public struct ItemMaxLevels
{
    public Rarity rarity;
    public int maxLevel;
}

public struct UltiButtonImageForAttackType
{
    public UltiButtinUiColorEnum uiColor;
    public Sprite fg, bg;
}

public struct CurrencyImage
{
    public CurrencyType currencyType;
    public Sprite currencyImage, smallIconImage;

    /// <summary>Its picture within a text.</summary>
    public int currencyTextSpriteNumber;
}

/// <summary>Odds of combining items of one rarity into the next, in per cent.</summary>
public struct CombinePercentage
{
    public Rarity baseItemRarity, nextItemRarity;
    public float baseItemPercentage, nextItemPercentage;
}

/// <summary>Levels of training that each level of a hero allows.</summary>
public struct UpgradeLevelIncreaseForCharacterLevel
{
    public Rarity rarity;
    public int levelIncrease;
}

public struct ItemCategoryImages
{
    public ItemType itemType;
    public Sprite sprite;
}

public struct StatIcon
{
    public StatType statType;
    public Sprite statIcon;
}

/// <summary>How an element looks and what it is called.</summary>
public struct ElementUiProperties
{
    public ElementType elementType;
    public string elementName;
    public string colorCode;
    public Sprite elementBgImg, elementIcon24px;

    /// <summary>The mark over enemies that withstand it.</summary>
    public Material resIconInGameMaterial;

    /// <summary>Its picture within a text.</summary>
    public int spriteId;

    public readonly ElementType ElementType => elementType;
    public readonly string ElementName => elementName;
    public readonly string ColorCode => colorCode;
    public readonly Sprite ElementBgImg => elementBgImg;
    public readonly Sprite ElementIcon24px => elementIcon24px;
    public readonly Material ResIconInGameMaterial => resIconInGameMaterial;
    public readonly int SpriteId => spriteId;
}

public struct AttackTypeUiImgs
{
    public EnemyAttackType attackType;
    public Sprite attackTypeImg;
}

public struct TierImages
{
    public int tier;
    public Sprite tierIcon, tierBanner, tierMapBg, tierMapIndicator, tierSmallIndicator;
}

public struct IslandNames
{
    public int islandIndex;
    public string islandName, islandDescription;
}

/// <summary>A chance that grows with every failure. Shared, because remote values may change it.</summary>
public class ControlledRandomValues
{
    public string randomName;

    // Per cent: what each failure adds, and what it begins with.
    public float increaseValue;
    public float successPercentage;
}

public struct TierModifier
{
    /// <summary>1 is gold, in per cent.</summary>
    public int id;
    public float modifier;
    public string description;
}

/// <summary>What a world tier changes.</summary>
public struct TierModifiers
{
    public int tier;
    public List<TierModifier> tierModifiers;
}

/// <summary>The extra attack of a miniboss of this element.</summary>
public struct MinibossEnemySkillData
{
    public ElementType elementType;
    public Attack_Base_SO attackSO;
}
