namespace Game;

/// <summary>A lasting bonus that the player buys with Medals.</summary>
public partial class RetireUpgrade_SO : DataAsset
{
    public string upgradeName;

    /// <summary>Id of the upgrade, one of the constants in <see cref="RetireBonus"/>.</summary>
    public int ID;

    // Numbers from which the formulas below calculate the value and the price of each level.
    public double baseValue;
    public double valueIncrease;
    public double basePrice;
    public double priceIncrease;

    /// <summary>
    /// Whether the upgrade is unlocked when the player reaches the main quest with the number <see cref="unlockChapter"/>. Otherwise, the
    /// player must win a number of dungeons at a world tier.
    /// </summary>
    public bool unlockWithChapter;

    /// <summary>Not used: if <see cref="unlockWithChapter"/> is false, won dungeons always unlock the upgrade.</summary>
    public bool unlockWithTierDungeonCompletionCount;
    public int unlockChapter;
    public int unlockTierDungeonCompletionCount;
    public int unlockTier;

    public int maxLevel;

    // Whether every level raises the value or the price by at least 1. Only used by the formula Exponential.
    public bool forceMinIncrease_Value;
    public bool forceMinIncrease_Price;

    public Sprite img;
    public CalculationFormula valueCalculationFormula;
    public CalculationFormula priceCalculationFormula;
}
