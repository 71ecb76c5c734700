namespace Game;

partial class CraftingPanel
{
    /// <summary>How often an item can be forged. A retire upgrade adds to those of mythic ones.</summary>
    public const int MostLegendaryForgeLevels = 20, MostMythicForgeLevels = 29;

    /// <summary>For the base: Darizavare when it is mythic, else Gold.</summary>
    public double CalculateCraftPrice()
    {
        var item = Base!;
        double full = item.Rarity() == Rarity.Mythic ? MythicPrice(item, item.ForgeLevel() + 1) : GoldPrice(item);
        return Math.Truncate(full + full / -100 * RetireBonus.Get(RetireBonus.ForgeDiscount));
    }

    /// <summary>What its forge levels would cost today, without the discount.</summary>
    public double TotalCurrencySpentOnAnItemForCrafting(Item item)
    {
        int levels = Math.Max(item.ForgeLevel(), 0);
        return item.Rarity() == Rarity.Mythic
            ? Enumerable.Range(1, levels).Sum(level => Math.Truncate(MythicPrice(item, level)))
            : levels * GoldPrice(item);
    }

    public bool IsLegendaryMaxed(Item item) => item.ForgeLevel() >= MostLegendaryForgeLevels;

    bool IsMaxed(Item item) => item.Rarity() switch
    {
        Rarity.Mythic => item.ForgeLevel() >= MostMythicForgeLevels + RetireBonus.Get(RetireBonus.MythicForgeLevels),
        Rarity.Legendary => IsLegendaryMaxed(item),
        _ => false,
    };

    /// <summary>In single precision, on which the last digit of a price depends.</summary>
    internal static double MythicPrice(Item item, int level) => item.Get<float>("StageMultiplier") * MathF.Pow(1.1f, level);

    static double GoldPrice(Item item) => (10 * GlobalVariables.Instance.GetLastFinishedDungeon().id + 10) * ((int)item.Rarity() + 1);
}
