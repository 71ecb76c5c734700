namespace Game;

/// <summary>A lasting bonus for all heroes, bought with the Medals of those that retire.</summary>
public partial class RetireUpgrade_SO : DataAsset
{
    public string upgradeName;

    /// <summary>Rules ask for the value by this number.</summary>
    public int ID;

    // At level 1, and what each further level adds.
    public double baseValue;
    public double valueIncrease;
    public double basePrice;
    public double priceIncrease;

    /// <summary>Opens with the main quest of this place in the line. Otherwise with dungeons won at a world tier.</summary>
    public bool unlockWithChapter;

    /// <summary>Told on the card; the rule asks for dungeons whenever it doesn't ask for a chapter.</summary>
    public bool unlockWithTierDungeonCompletionCount;
    public int unlockChapter;
    public int unlockTierDungeonCompletionCount;
    public int unlockTier;

    public int maxLevel;

    // Every level adds at least 1.
    public bool forceMinIncrease_Value;
    public bool forceMinIncrease_Price;

    public Sprite img;
    public CalculationFormula valueCalculationFormula;
    public CalculationFormula priceCalculationFormula;
}
