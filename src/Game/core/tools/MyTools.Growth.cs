namespace Game;

partial class MyTools
{
    /// <summary>Returns the value that the formula gives for this level.</summary>
    /// <param name="forceMinIncrease">Whether every level adds at least 1. Only used by the formula Exponential.</param>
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
        // The factor must be a float: a double would change prices that players know.
        double grown = Math.Pow((float)increaseValue, level - 1) * baseValue;
        return forceMinIncrease ? Math.Max(grown, level - 1 + baseValue) : grown;
    }

    /// <summary>
    /// Returns the total value of all levels up to the current one. Each level adds <paramref name="scaleFactor"/> times as much as the
    /// level before.
    /// </summary>
    public static double CalculateIncrease_Diminishing(int currentLevel, double baseValue, float scaleFactor)
    {
        if (currentLevel <= 0)
            return 0;
        return scaleFactor == 1 ? currentLevel * baseValue : (1 - Math.Pow(scaleFactor, currentLevel)) / (1.0 - scaleFactor) * baseValue;
    }

    /// <summary>
    /// Returns the Medals that the player gets for retiring a hero. A hero at his highest level gives twice as many as one at level 1.
    /// </summary>
    public double CalculateRetireCurrencyAmountToGive(Character_Data characterData)
    {
        int rarity = (int)characterData.characterRarity;
        float progress = (characterData.levelData.currentLevel - 1f) / (GameConstants.Instance.rarityCharacterMaxLevels[rarity] - 1);
        int medals = (int)MathF.Round((progress + 1) * (30 << rarity));
        return medals + RetireBonus.Get(RetireBonus.Medals) * (medals / 100.0);
    }
}
