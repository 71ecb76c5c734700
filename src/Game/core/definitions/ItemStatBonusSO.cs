namespace Game;

/// <summary>
/// An affix: a bonus that items can have. An item only saves the affix's id and a roll from 0 to 1, which sets the amount.
/// </summary>
public abstract partial class ItemStatBonusSO_Base : DataAsset
{
    /// <summary>The id by which items refer to the affix. New items never get the affix with id 1.</summary>
    public int id;

    /// <summary>Description of the affix. XX stands for the amount, YY for the second amount.</summary>
    public string bonusExplanation;
    public string localizedExplanationKey;

    /// <summary>A note for content authors. The game doesn't use it.</summary>
    public float bonusAmount;

    // The amount lies between these limits, depending on the item's roll.
    public float minBonusAmount;
    public float maxBonusAmount;
    public bool isBonusAmountInt;

    // Only items that match these three values can have the affix. NA and an empty list match all items.
    public CharacterClass characterClass;
    public List<ItemType> itemTypes = [];
    public ElementType elementTypeRequired;

    /// <summary>Whether only the items in <see cref="onlyOnSpecificItemIds"/> can have the affix. For mythic affixes only.</summary>
    public bool onlyApplyToSpecificItems;
    public List<uint> onlyOnSpecificItemIds = [];

    public int Id => id;
    public string LocalizedExplanationKey => localizedExplanationKey;
    public float BonusAmount { get => bonusAmount; set => bonusAmount = value; }
    public float MinBonusAmount => minBonusAmount;
    public float MaxBonusAmount => maxBonusAmount;
    public bool IsBonusAmountInt => isBonusAmountInt;
    public CharacterClass CharacterClass => characterClass;
    public List<ItemType> ItemTypes => itemTypes;
    public ElementType ElementTypeRequired => elementTypeRequired;
    public bool OnlyApplyToSpecificItems => onlyApplyToSpecificItems;
    public List<uint> OnlyOnSpecificItemIds => onlyOnSpecificItemIds;

    /// <summary>Returns the description of one of the item's affixes, with its amount.</summary>
    public virtual string GetExplanationText(ItemBonusStats itemBonusStats, int index) =>
        bonusExplanation.Replace("XX", FirstAmount(itemBonusStats, index));

    /// <summary>Returns the amounts to insert into the localized description.</summary>
    public virtual List<StringVariableReferenceValue> GetLocalizedExplanationReplacers(ItemBonusStats itemBonusStats, int index) =>
        [new("XX", () => FirstAmount(itemBonusStats, index))];

    private protected abstract string FirstAmount(ItemBonusStats stats, int index);

    /// <summary>Returns an amount as text, with up to one decimal, or up to two if it is below 1. 0 gives an empty text.</summary>
    private protected static string Show(float amount, bool asWhole) =>
        Show(amount, asWhole || amount % 1 == 0 ? "#" : amount >= 1 ? "0.#" : "0.##");

    private protected static string Show(float amount, string format) => Writing.Number(amount, format);
}

/// <summary>An ordinary affix with one amount.</summary>
public class ItemStatBonusSO : ItemStatBonusSO_Base
{
    private protected override string FirstAmount(ItemBonusStats stats, int index) => Show(stats.GetStatValueWithIndex(index, 0), isBonusAmountInt);
}

/// <summary>An affix that adds a percentage of gold.</summary>
public class ItemStatBonusSO_GoldPercentageBonus : ItemStatBonusSO_Base
{
    private protected override string FirstAmount(ItemBonusStats stats, int index) => Show(stats.GetStatValueWithIndex(index, 0), "#.#");
}
