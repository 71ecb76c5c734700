namespace Game;

partial class CraftingPanel
{
    /// <summary>How often a legendary item can be forged.</summary>
    public const int MostLegendaryForgeLevels = 20;

    /// <summary>How often a mythic item can be forged. A retire upgrade raises this limit.</summary>
    public const int MostMythicForgeLevels = 29;

    /// <summary>Returns the price for the current base: Darizavare if it is mythic, otherwise Gold.</summary>
    public double CalculateCraftPrice()
    {
        var item = Base!;
        double full = item.Rarity() == Rarity.Mythic ? MythicPrice(item, item.ForgeLevel() + 1) : GoldPrice(item);
        return Math.Truncate(full + full / -100 * RetireBonus.Get(RetireBonus.ForgeDiscount));
    }

    /// <summary>Returns what the item's forge levels would cost today, without the discount from the retire upgrade.</summary>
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

    /// <summary>
    /// Returns the price of a forge level in Darizavare. Keep the single precision: double precision would change some prices.
    /// </summary>
    internal static double MythicPrice(Item item, int level) => item.Get<float>("StageMultiplier") * MathF.Pow(1.1f, level);

    static double GoldPrice(Item item) => (10 * GlobalVariables.Instance.GetLastFinishedDungeon().id + 10) * ((int)item.Rarity() + 1);
}
