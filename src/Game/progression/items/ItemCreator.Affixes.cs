namespace Game;

partial class ItemCreator
{
    /// <summary>Chance, in per cent, that a mythic affix gets the best roll.</summary>
    const float PerfectMythicChance = 5;

    /// <summary>
    /// Rolls the affixes of a new item. Affixes that the item's definition names without a value are rolled first, and count towards the
    /// number of affixes.
    /// </summary>
    public void SetBonusStats(Item item)
    {
        var rarity = item.Get<Rarity>("Rarity");
        var rolls = RarityRolls.Of(rarity);
        var stats = ItemBonusStats.CopyOf(item);
        int missing = Dice.Range(rolls.LeastAffixes, rolls.MostAffixes + 1);
        for (int i = 0; i < stats.statids.Count; i++)
        {
            if (stats.statValues[i] != 0 || stats.statids[i] == 0)
                continue;
            stats.statValues[i] = Dice.Range(0f, 1f) / ItemBonusStats.GetDivisor(rarity);
            missing--;
        }
        for (; missing > 0; missing--)
            AddAffix(stats, item);

        if (rarity == Rarity.Mythic && GameConstants.Instance.GetRandomItemBonusStatMythic(item) is { } mythic)
        {
            float roll = Dice.Range(0f, 1f);
            Add(stats, mythic, Dice.Range(0f, 100f) <= PerfectMythicChance ? 1 : roll);
        }
        item.Set("ItemBonusStats", stats.ToJson());
    }

    /// <summary>Returns one new affix for reforging, or no affix if none fits. The item itself doesn't change.</summary>
    public ItemBonusStats CreateNewBonusStat(Item item)
    {
        var stats = new ItemBonusStats();
        AddAffix(stats, item);
        return stats;
    }

    /// <summary>
    /// Replaces an affix of the item by the new one, and returns all affixes of
    /// the item. Call <see cref="EventManager.RecalculateItemStats"/> afterwards.
    /// </summary>
    public ItemBonusStats ApplyNewBonusStatForReroll(Item item, ItemBonusStats newBonusStats, int bonusStatIndex)
    {
        var stats = ItemBonusStats.CopyOf(item);
        if (newBonusStats.statids.Count == 0)
            return stats;
        stats.statids[bonusStatIndex] = newBonusStats.statids[0];
        stats.statValues[bonusStatIndex] = newBonusStats.statValues[0];
        item.Set("ItemBonusStats", stats.ToJson());

        SetStatWithStageMultiplier(item, "BaseDamage");
        SetElementalMultiplierToDamage(item);
        SetBonusStatsToStats(item);
        return stats;
    }

    /// <summary>Adds a random ordinary affix, if any fits the item.</summary>
    static void AddAffix(ItemBonusStats stats, Item item)
    {
        if (GameConstants.Instance.GetRandomItemBonusStat(item) is not { } affix)
            return;
        float roll = Dice.Range(0f, 1f);
        bool isPerfect = MyTools.Instance.ControlledRandom(0, 100, "ItemAffixPerfectChance", 0, false);
        Add(stats, affix, (isPerfect ? 1 : roll) / ItemBonusStats.GetDivisor(item.Get<Rarity>("Rarity")));
    }

    static void Add(ItemBonusStats stats, ItemStatBonusSO_Base affix, float roll)
    {
        stats.statids.Add(affix.id);
        stats.statValues.Add(roll);
    }
}
