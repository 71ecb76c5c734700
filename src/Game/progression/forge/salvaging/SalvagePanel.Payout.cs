namespace Game;

/// <summary>Amount of one currency that the player gets for salvaged items, not rounded.</summary>
public sealed class SalvagePayout(CurrencyType currencyType, double amount = 0)
{
    public CurrencyType currencyType = currencyType;
    public double amount = amount;
}

partial class SalvagePanel
{
    /// <summary>Share of <see cref="CalculateItemUpgradePriceTotal"/> that is paid back when an item is salvaged.</summary>
    const double EnhancingRefund = .125;

    /// <summary>
    /// When a mythic item with at least two forge levels is salvaged, this share of the Darizavare for these levels is paid back.
    /// </summary>
    const double ForgingRefund = .3f;

    /// <summary>
    /// What the player gets for the selected items that aren't locked: first Gold, then Darizavare if one of these items is mythic.
    /// </summary>
    public List<SalvagePayout> payouts = [new(CurrencyType.Gold)];

    public void CalculateMoneyToGive()
    {
        var lost = Unlocked;
        payouts = [new(CurrencyType.Gold, GoldFor([.. lost]))];
        if (lost.FindAll(static item => item.Rarity() == Rarity.Mythic) is [_, ..] mythic)
            payouts.Add(new(CurrencyType.Darizavare, mythic.Sum(DarizavareFor)));
    }

    /// <summary>
    /// Returns the Gold that these items give when they are salvaged. The store charges more than this for an item, so that players can't
    /// earn Gold by buying and salvaging.
    /// </summary>
    public static double GoldFor(params ReadOnlySpan<Item> items)
    {
        double gold = 0;
        foreach (var item in items)
        {
            double worth = (item.Get<int>("Level") + 1.0) * ((int)item.Rarity() + 1);
            gold += worth * worth;
            gold += EnhancingRefund * CalculateItemUpgradePriceTotal(item);
        }
        float multiplier = (float)RemoteConfigManager.GetRemoteValue("SalvageGoldMultiplier", 1.0);
        return float.IsFinite(multiplier) ? gold * multiplier : gold;
    }

    /// <summary>Returns what the item's enhancements would cost today, in Gold. The higher price for mythic items is ignored.</summary>
    public static double CalculateItemUpgradePriceTotal(Item item)
    {
        double total = 0, multiplier = ItemUpgradeManager.PriceMultiplier;
        for (int level = 1, reached = item.Get<int>("Upgrade"); level < reached; level++)
            total += multiplier * ItemUpgradeManager.PlainPriceOfStep(item, level);
        return total;
    }

    /// <summary>
    /// Returns the Darizavare that a mythic item gives when it is salvaged. Below two forge levels, it is
    /// a small random amount. The item's id is the seed, so that repeated calls return the same amount.
    /// </summary>
    static double DarizavareFor(Item item) => item.ForgeLevel() >= 2
        ? EventManager.GetTotalCurrencySpentOnAnItemForCrafting(item) * ForgingRefund
        : MyTools.Instance.Random(3, 11, unchecked((int)item.Id), createNewRandomAndUseItOnce: true);
}
