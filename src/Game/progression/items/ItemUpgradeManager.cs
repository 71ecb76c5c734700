namespace Game;

/// <summary>
/// Enhances items, one level at a time. Enhancing never changes the base stats: the stats at each level are calculated from them, and can
/// be calculated again at any time.
/// </summary>
public sealed class ItemUpgradeManager : Component
{
    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnUpgradeItemLevel, UpgradeItem, listens);
        EventManager.Listen(ref EventManager.OnGetUpgradeItemLevelPrice, CalculateItemUpgradePrice, listens);
        EventManager.Listen(ref EventManager.OnGetItemStatValuesForNextLevelUpgrade, GetItemStatValuesForNextLevelUpgrade, listens);
        EventManager.Listen(ref EventManager.OnCalculateGoldSpentUpgradingItemAbove200, CalculateGoldSpentUpgradingItemAbove200, listens);
        EventManager.Listen(ref EventManager.OnRecalculateItemStats, RecalculateCurrentStatsFromBase, listens);
    }

    /// <summary>Enhances an item by one level. The caller must take the price and check the highest level.</summary>
    void UpgradeItem(Item item)
    {
        UpgradeStat(item, StatType.Damage);
        UpgradeStat(item, StatType.Health);
        UpgradeStat(item, StatType.Defence);

        int level = item.Get<int>("Upgrade") + 1;
        item.Set("Upgrade", level);
        AnalyticsManager.Instance.ItemUpgrade(level);
        EventManager.ContractRequirementIncreased(ContractKind.EnhancedItem, (int)item.Get<Rarity>("Rarity"), "");
        EventManager.ItemUpgraded(item);
    }

    void UpgradeStat(Item item, StatType stat)
    {
        if (item.Get<int>(stat.ToString()) > 0)
            item.Set(stat.ToString(), GetItemStatValuesForNextLevelUpgrade(item, stat));
    }

    /// <summary>Factor for all prices of enhancing, from the remote config.</summary>
    internal static double PriceMultiplier => RemoteConfigManager.GetRemoteValue("ItemUpgradePriceMultiplier", 1.0);

    double CalculateItemUpgradePrice(Item item) => PriceOfStep(item, item.Get<int>("Upgrade"));

    double CalculateGoldSpentUpgradingItemAbove200(Item item) =>
        Enumerable.Range(ItemEnhancementLevelNerfer.HighestLevel, Math.Max(0, item.Get<int>("Upgrade") - ItemEnhancementLevelNerfer.HighestLevel))
            .Sum(level => PriceOfStep(item, level));

    static double PriceOfStep(Item item, int fromLevel) =>
        PlainPriceOfStep(item, fromLevel, item.Get<Rarity>("Rarity") == Rarity.Mythic ? 5 : 1) * PriceMultiplier;

    /// <summary>Returns the Gold for enhancing the item from this level to the next, without <see cref="PriceMultiplier"/>.</summary>
    /// <param name="surcharge">Factor by which the price is raised for mythic items.</param>
    internal static double PlainPriceOfStep(Item item, int fromLevel, int surcharge = 1)
    {
        double price = item.Get<float>("StageMultiplier") * 10 * ((int)item.Get<Rarity>("Rarity") + 1), growth = fromLevel / 5.0;
        return price * surcharge * (1 + growth * growth);
    }

    /// <summary>Returns what a stat will be at the next level. Stats that enhancing doesn't change are returned as they are.</summary>
    int GetItemStatValuesForNextLevelUpgrade(Item item, StatType statType)
    {
        if (statType is not (StatType.Damage or StatType.Defence or StatType.Health))
            return item.Get<int>(statType.ToString());

        int upgrade = item.Get<int>("Upgrade");
        if (statType == StatType.Damage)
            CustomDebug.Log($"[ItemUpgradeManager] CalculateNextDamageValue -> Upgrade val ={upgrade}");
        return Enhance(item, statType, upgrade);
    }

    /// <summary>
    /// Calculates the stats again from the base stats and the enhancement level, which
    /// starts at 1 for a new item. Stats without a base value don't change.
    /// </summary>
    void RecalculateCurrentStatsFromBase(Item item)
    {
        ItemLevels.Mend(item);
        Recalculate(item, StatType.Damage);
        Recalculate(item, StatType.Defence);
        Recalculate(item, StatType.Health);
    }

    static void Recalculate(Item item, StatType stat)
    {
        if (item.Get<float>("Base" + stat) <= 0)
            return;
        int value = Enhance(item, stat, item.Get<int>("Upgrade") - 1);
        item.Set(stat.ToString(), value);
        CustomDebug.Log($"[ItemUpgradeManager] {stat} recalculated -> {value}");
    }

    /// <summary>
    /// Returns a stat after this number of enhancements. Keep the single precision, so that the stats of the players' items don't change.
    /// </summary>
    static int Enhance(Item item, StatType stat, int times)
    {
        float value = item.Get<float>("Base" + stat);
        var rarity = item.Get<Rarity>("Rarity");
        float root = MathF.Sqrt(item.Get<float>("StageMultiplier") * ((int)rarity + 1));
        int step = Math.Max((int)(stat == StatType.Health ? root * 10 : root), 1);
        for (int i = 1; i <= times; i++)
            value += rarity == Rarity.Mythic ? Math.Max((int)(value / 100 * GetMythicGrowth(i)), 1) : step;
        return (int)value;
    }

    /// <summary>Returns by how many per cent this level raises a stat of a mythic item: 1.35 at first, 0.4 far beyond level 95.</summary>
    static float GetMythicGrowth(int level) => .95f / (MathF.Pow(level / 95f, 10) + 1) + .4f;
}
