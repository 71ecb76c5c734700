namespace Game;

/// <summary>A lasting bonus for all heroes, bought with the Medals of heroes who retire.</summary>
public partial class RetireUpgrade_SO : DataAsset
{
    public string upgradeName;

    /// <summary>The id by which the code asks for the upgrade's value, one of those in <see cref="RetireBonus"/>.</summary>
    public int ID;

    // Start and growth of value and price, as used by the formulas below.
    public double baseValue;
    public double valueIncrease;
    public double basePrice;
    public double priceIncrease;

    /// <summary>
    /// Whether the upgrade opens with a main quest, <see cref="unlockChapter"/>. Otherwise it opens after enough wins at a world tier.
    /// </summary>
    public bool unlockWithChapter;

    /// <summary>Not used: an upgrade that doesn't open with a main quest always asks for won dungeons.</summary>
    public bool unlockWithTierDungeonCompletionCount;
    public int unlockChapter;
    public int unlockTierDungeonCompletionCount;
    public int unlockTier;

    public int maxLevel;

    // Whether every level adds at least 1. Only used by the formula Exponential.
    public bool forceMinIncrease_Value;
    public bool forceMinIncrease_Price;

    public Sprite img;
    public CalculationFormula valueCalculationFormula;
    public CalculationFormula priceCalculationFormula;
}
