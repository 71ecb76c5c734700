namespace Game;

/// <summary>What salvage pays in one currency. It is never rounded.</summary>
public sealed class SalvagePayout(CurrencyType currencyType, double amount = 0)
{
    public CurrencyType currencyType = currencyType;
    public double amount = amount;
}

partial class SalvagePanel
{
    /// <summary>Shares that come back: of the Gold for enhancing, and of the Darizavare for forging.</summary>
    const double EnhancingRefund = .125, ForgingRefund = .3f;

    /// <summary>Gold first, always. Darizavare follows when a mythic item goes.</summary>
    public List<SalvagePayout> payouts = [new(CurrencyType.Gold)];

    public void CalculateMoneyToGive()
    {
        var lost = Unlocked;
        payouts = [new(CurrencyType.Gold, GoldFor([.. lost]))];
        if (lost.FindAll(static item => item.Rarity() == Rarity.Mythic) is [_, ..] mythic)
            payouts.Add(new(CurrencyType.Darizavare, mythic.Sum(DarizavareFor)));
    }

    /// <summary>Whoever sells items asks it too: nothing may cost less than it brings here.</summary>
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

    /// <summary>What its enhancements have cost, without what a mythic item pays on top.</summary>
    public static double CalculateItemUpgradePriceTotal(Item item)
    {
        double total = 0, multiplier = ItemUpgradeManager.PriceMultiplier;
        for (int level = 1, reached = item.Get<int>("Upgrade"); level < reached; level++)
            total += multiplier * ItemUpgradeManager.PlainPriceOfStep(item, level);
        return total;
    }

    /// <summary>One that was hardly forged gives a few; always the same, so that the preview holds.</summary>
    static double DarizavareFor(Item item) => item.ForgeLevel() >= 2
        ? EventManager.GetTotalCurrencySpentOnAnItemForCrafting(item) * ForgingRefund
        : MyTools.Instance.Random(3, 11, unchecked((int)item.Id), createNewRandomAndUseItOnce: true);
}
