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

/// <summary>The frames of slots and cards for one rarity.</summary>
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

/// <summary>The slot in which heroes of these classes wear items of this type.</summary>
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

    /// <summary>Number that stands for the currency's icon in the sprite tags of texts.</summary>
    public int currencyTextSpriteNumber;
}

/// <summary>Chances that a combined item has the rarity of its ingredients or the next one, in per cent.</summary>
public struct CombinePercentage
{
    public Rarity baseItemRarity, nextItemRarity;
    public float baseItemPercentage, nextItemPercentage;
}

/// <summary>How many levels of training each hero level allows, for heroes of one rarity.</summary>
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

/// <summary>Name, colour and icons of an element.</summary>
public struct ElementUiProperties
{
    public ElementType elementType;
    public string elementName;
    public string colorCode;
    public Sprite elementBgImg, elementIcon24px;

    /// <summary>Icon above the health bar of enemies that resist the element.</summary>
    public Material resIconInGameMaterial;

    /// <summary>Number that stands for the element's icon in the sprite tags of texts.</summary>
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

/// <summary>A chance that grows with every failure. It is a class so that remote values can change it in place.</summary>
public class ControlledRandomValues
{
    public string randomName;

    /// <summary>How much each failure adds to the chance, in per cent.</summary>
    public float increaseValue;

    /// <summary>Chance of the first try, in per cent.</summary>
    public float successPercentage;
}

public struct TierModifier
{
    /// <summary>
    /// What the modifier changes: 1 raises the gold and the chance of items, 3 lowers the heroes' armour and resistances.
    /// </summary>
    public int id;

    /// <summary>Strength of the change, in per cent.</summary>
    public float modifier;
    public string description;
}

/// <summary>All modifiers of one world tier.</summary>
public struct TierModifiers
{
    public int tier;
    public List<TierModifier> tierModifiers;
}

/// <summary>An extra attack that minibosses can have, and its element.</summary>
public struct MinibossEnemySkillData
{
    public ElementType elementType;
    public Attack_Base_SO attackSO;
}
