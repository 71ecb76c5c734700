namespace Game;

/// <summary>A bonus that an item can carry. The item keeps only its id and a roll from 0 to 1.</summary>
public abstract partial class ItemStatBonusSO_Base : DataAsset
{
    /// <summary>Items refer to it. Number 1 is never rolled.</summary>
    public int id;

    /// <summary>With XX in place of the amount, and YY for a second one.</summary>
    public string bonusExplanation;
    public string localizedExplanationKey;

    /// <summary>For whoever writes affixes; no rule reads it.</summary>
    public float bonusAmount;

    // At a roll of 0 and of 1.
    public float minBonusAmount;
    public float maxBonusAmount;
    public bool isBonusAmountInt;

    // Which items can have it: NA, and an empty list, stand for any.
    public CharacterClass characterClass;
    public List<ItemType> itemTypes = [];
    public ElementType elementTypeRequired;

    /// <summary>Only items of these definitions can have it. Mythic affixes only.</summary>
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

    /// <summary>What the affix at this place of the item gives, in plain words.</summary>
    public virtual string GetExplanationText(ItemBonusStats itemBonusStats, int index) =>
        bonusExplanation.Replace("XX", FirstAmount(itemBonusStats, index));

    /// <summary>The amounts for the localized explanation.</summary>
    public virtual List<StringVariableReferenceValue> GetLocalizedExplanationReplacers(ItemBonusStats itemBonusStats, int index) =>
        [new("XX", () => FirstAmount(itemBonusStats, index))];

    private protected abstract string FirstAmount(ItemBonusStats stats, int index);

    /// <summary>Whole numbers stay whole, and small ones show one digit more. An amount of 0 shows nothing.</summary>
    private protected static string Show(float amount, bool asWhole) =>
        Show(amount, asWhole || amount % 1 == 0 ? "#" : amount >= 1 ? "0.#" : "0.##");

    private protected static string Show(float amount, string format) => Writing.Number(amount, format);
}

/// <summary>An ordinary affix with one amount.</summary>
public class ItemStatBonusSO : ItemStatBonusSO_Base
{
    private protected override string FirstAmount(ItemBonusStats stats, int index) => Show(stats.GetStatValueWithIndex(index, 0), isBonusAmountInt);
}

/// <summary>An affix whose amount is more gold, in per cent.</summary>
public class ItemStatBonusSO_GoldPercentageBonus : ItemStatBonusSO_Base
{
    private protected override string FirstAmount(ItemBonusStats stats, int index) => Show(stats.GetStatValueWithIndex(index, 0), "#.#");
}
