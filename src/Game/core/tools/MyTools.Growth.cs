namespace Game;

partial class MyTools
{
    /// <summary>What a value has grown to at this level.</summary>
    /// <param name="forceMinIncrease">Every level adds at least 1. Exponential growth only.</param>
    public double CalculateIncreaseUsingFormula(
        CalculationFormula calculationFormula, double baseValue, double increaseValue, int level, bool forceMinIncrease)
    {
        switch (calculationFormula)
        {
            case CalculationFormula.Addition:
                return CalculateIncrease_Addition(baseValue, increaseValue, level);
            case CalculationFormula.Multiplication:
                return CalculateIncrease_Multiplication(baseValue, increaseValue, level);
            case CalculationFormula.Multiplicative_Multiplication:
                return CalculateIncrease_Multiplicative_Multiplication(baseValue, increaseValue, level);
            case CalculationFormula.Percentage:
                return CalculateIncrease_Percentage(baseValue, increaseValue, level);
            case CalculationFormula.Multiplicative_Percentage:
                return CalculateIncrease_Multiplicative_Percentage(baseValue, increaseValue, level);
            case CalculationFormula.Exponential:
                return CalculateIncrease_Exponential(baseValue, increaseValue, level, forceMinIncrease);
            case CalculationFormula.Diminishing:
                return CalculateIncrease_Diminishing(level, baseValue, (float)increaseValue);
            default:
                CustomDebug.LogError("Wrong Forumula Selected");
                return 0;
        }
    }

    public static double CalculateIncrease_Addition(double baseValue, double increaseValue, int level) => baseValue + level * increaseValue;

    public static double CalculateIncrease_Multiplication(double baseValue, double increaseValue, int level) =>
        baseValue + baseValue * increaseValue * level;

    public static double CalculateIncrease_Multiplicative_Multiplication(double baseValue, double increaseValue, int level) =>
        baseValue * Math.Pow(increaseValue, level);

    public static double CalculateIncrease_Percentage(double baseValue, double increaseValue, int level) =>
        baseValue + level * increaseValue / 100;

    public static double CalculateIncrease_Multiplicative_Percentage(double baseValue, double increaseValue, int level) =>
        baseValue * Math.Pow(increaseValue / 100 + 1, level);

    public static double CalculateIncrease_Exponential(double baseValue, double increaseValue, int level, bool forceMinIncrease)
    {
        // The factor has 32 bits: prices that players know depend on it.
        double grown = Math.Pow((float)increaseValue, level - 1) * baseValue;
        return forceMinIncrease ? Math.Max(grown, level - 1 + baseValue) : grown;
    }

    /// <summary>Each level adds <paramref name="scaleFactor"/> times what the one before it added.</summary>
    public static double CalculateIncrease_Diminishing(int currentLevel, double baseValue, float scaleFactor)
    {
        if (currentLevel <= 0)
            return 0;
        return scaleFactor == 1 ? currentLevel * baseValue : (1 - Math.Pow(scaleFactor, currentLevel)) / (1.0 - scaleFactor) * baseValue;
    }

    /// <summary>Medals for retiring the hero: twice as many at its highest level as at the first.</summary>
    public double CalculateRetireCurrencyAmountToGive(Character_Data characterData)
    {
        int rarity = (int)characterData.characterRarity;
        float progress = (characterData.levelData.currentLevel - 1f) / (GameConstants.Instance.rarityCharacterMaxLevels[rarity] - 1);
        int medals = (int)MathF.Round((progress + 1) * (30 << rarity));
        return medals + RetireBonus.Get(RetireBonus.Medals) * (medals / 100.0);
    }
}
