namespace Game;

// Migrates items from saves of older versions, and calculates the stats of all items. This runs at every load.
partial class InventorySaverCustom
{
    /// <summary>
    /// Key of a flag that is 1 if affixes are saved as rolls from 0 to 1. Very old saves lack this flag: their affixes are saved as
    /// amounts.
    /// </summary>
    const string AffixesAreRolls = "IsAffixValuesChangedForUpdate";

    /// <summary>How far a roll may exceed its limit, because saved rolls are rounded.</summary>
    const float Tolerance = .001f;

    static void BringUpToDate(List<Item> items)
    {
        // Amounts must become rolls before the stats are calculated from the rolls. The next save stores both the new rolls and the flag.
        // If there are no saved heroes, the flag is missing because the preference store was lost, not because the items are old.
        if (items.Count > 0 && Preferences.GetInt(AffixesAreRolls) == 0 && Preferences.Has(CharacterSaveDatas.Key))
            items.ForEach(TurnAmountsIntoRolls);
        else
            Preferences.Set(AffixesAreRolls, 1);

        double refund = 0;
        foreach (var item in items)
        {
            ItemLevels.Mend(item);
            LimitRolls(item);
            refund += LimitMythicForgeLevel(item);
            LimitLegendaryForgeLevel(item);
            new ItemCreator().SetStats(item);
            EventManager.RecalculateItemStats(item);
        }
        if (refund > 0)
            EventManager.IncreaseCurrency(CurrencyType.Darizavare, refund);
    }

    static void TurnAmountsIntoRolls(Item item) => ChangeRolls(item, (amount, affix) =>
    {
        if (affix is null)
            return amount;
        float range = affix.maxBonusAmount - affix.minBonusAmount;
        float roll = range == 0 ? 0 : (amount - affix.minBonusAmount) / range;
        CustomDebug.Log("recalculated : " + roll);
        return roll;
    });

    static void LimitRolls(Item item)
    {
        float limit = 1 / ItemBonusStats.GetDivisor(item.Get<Rarity>("Rarity"));
        ChangeRolls(item, (roll, affix) =>
        {
            float most = affix is ItemStatBonusMythicSO ? 1 : limit;
            return roll > most + Tolerance ? most : roll >= 0 ? roll : 0;
        });
    }

    static void ChangeRolls(Item item, Func<float, ItemStatBonusSO_Base?, float> change)
    {
        if (!item.HasAttribute("ItemBonusStats"))
            return;
        var stats = ItemBonusStats.CopyOf(item);
        bool isChanged = false;
        for (int i = 0; i < Math.Min(stats.statids.Count, stats.statValues.Count); i++)
        {
            float roll = change(stats.statValues[i], GameConstants.Instance.FindAffix(stats.statids[i]));
            isChanged |= roll != stats.statValues[i];
            stats.statValues[i] = roll;
        }
        if (isChanged)
            item.Set("ItemBonusStats", stats.ToJson());
    }

    /// <summary>
    /// Lowers a mythic item's forge level to the current limit. Returns the price of the lost levels in Darizavare, without any discount.
    /// </summary>
    static double LimitMythicForgeLevel(Item item)
    {
        if (item.Get<Rarity>("Rarity") != Rarity.Mythic)
            return 0;
        double upgrade = RetireBonus.Get(RetireBonus.MythicForgeLevels);
        int level = item.Get<int>("ForgeLevelUpgradeLevel");
        if (upgrade + CraftingPanel.MostMythicForgeLevels >= level)
            return 0;
        int most = (int)upgrade + CraftingPanel.MostMythicForgeLevels;
        double refund = 0;
        for (int lost = most + 1; lost <= level; lost++)
            refund += CraftingPanel.MythicPrice(item, lost);
        item.Set("ForgeLevelUpgradeLevel", most);
        return refund;
    }

    static void LimitLegendaryForgeLevel(Item item)
    {
        if (item.Get<Rarity>("Rarity") != Rarity.Legendary || item.Get<int>("ForgeLevelUpgradeLevel") <= CraftingPanel.MostLegendaryForgeLevels)
            return;
        item.Set("ForgeLevelUpgradeLevel", CraftingPanel.MostLegendaryForgeLevels);
        item.Set("Upgrade", Math.Min(item.Get<int>("Upgrade"), GameConstants.Instance.GetItemMaxEnhanceLevel(item)));
    }
}
