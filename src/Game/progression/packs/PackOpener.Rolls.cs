using static System.FormattableString;

namespace Game;

// Rolls what a pack contains, and applies its guarantees.
partial class PackOpener
{
    /// <summary>
    /// Counts one more opened pack of this kind, because every n-th pack of some kinds guarantees a higher rarity.
    /// </summary>
    public void IncreasePackBoughtCount(Pack_Random_SO pack)
    {
        var counts = GlobalVariables.Instance.packBoughtCounts;
        int place = counts.FindIndex(count => count.packId == pack.packId);
        if (place < 0)
        {
            counts.Add(new() { packId = pack.packId, boughtCount = 1 });
            return;
        }
        int bought = counts[place].boughtCount + 1;
        counts[place] = new() { packId = pack.packId, boughtCount = bought };
        CustomDebug.Log($"[Pack Bought Count] Pack {pack.packId} bought count increased to {bought}");
    }

    /// <summary>
    /// Rolls how many heroes or items of each rarity one pack gives. Call <see cref="IncreasePackBoughtCount"/> first, because a guaranteed
    /// rarity can depend on the number of opened packs.
    /// </summary>
    public OrderedDictionary<Rarity, int> DecideRarityDropAmounts(Pack_Random_SO packRandomSO)
    {
        CustomDebug.Log($"[Pack Drop] Processing Pack: {packRandomSO.packId} | Drop Amount: {packRandomSO.dropAmount}");
        var amounts = new OrderedDictionary<Rarity, int>();
        for (int slot = 0; slot < packRandomSO.dropAmount; slot++)
        {
            var rarity = RollRarity(packRandomSO, slot);
            if (slot == packRandomSO.dropAmount - 1)
                rarity = RaiseLastSlot(packRandomSO, slot, rarity);
            amounts[rarity] = amounts.GetValueOrDefault(rarity) + 1;
        }
        CustomDebug.Log($"[Pack Drop] Final Results for {packRandomSO.packId}:\n"
            + string.Concat(amounts.Select(amount => $"  - {amount.Key}: {amount.Value}\n")));
        return amounts;
    }

    /// <summary>
    /// Returns a random item of this rarity. If the pack has none, the nearest lower rarity is used, or else the nearest higher one.
    /// </summary>
    public ItemDefinition GetRandomItemFromRarity(Rarity rarity, DropListData dropData)
    {
        var chosen = dropData.GetDropList() ?? [];
        foreach (var other in Enum.GetValues<Rarity>().OrderBy(other => other > rarity).ThenBy(other => Math.Abs(other - rarity)))
        {
            var filter = new InventoryFilterClass();
            filter.SetRarityFilter(other);
            var fitting = MyTools.Instance.GetItemsFromItemListWithFilter(chosen, filter);
            if (fitting.Count == 0)
                fitting = MyTools.Instance.GetItemsFromItemListWithFilter(dropData.GetDefaultList(), filter);
            if (fitting.Count > 0)
                return Dice.Pick(fitting);
        }
        throw new ContentException("A pack has no items to give; name some in the first of its drop lists.");
    }

    static Rarity RollRarity(Pack_Random_SO pack, int slot)
    {
        float roll = Dice.Range(0f, 100f), sum = 0;
        foreach (var chance in pack.rarityDropChances)
        {
            sum += chance.dropChance;
            if (sum < roll)
                continue;
            CustomDebug.Log(Invariant($"[Pack Drop] Slot {slot}: Rolled {roll:F2}% (Threshold <= {sum:F2}%) -> Selected {chance.rarity}"));
            return chance.rarity;
        }
        CustomDebug.LogError(Invariant($"[Pack Drop] Slot {slot}: Rolled {roll:F2}%, but total drop chances reached {sum:F2}%. ")
            + "Check if sum of drop chances equals 100!");
        return Rarity.Common;
    }

    /// <summary>
    /// Returns the rarity of the pack's last slot: the rolled one, or a higher one that the pack guarantees. If the pack has only one slot,
    /// only the guarantee for every n-th pack counts.
    /// </summary>
    static Rarity RaiseLastSlot(Pack_Random_SO pack, int slot, Rarity rarity)
    {
        if (pack.dropAmount >= 2 && pack.guaranteeRarity && rarity < pack.guaranteedRarity)
        {
            CustomDebug.Log($"[Pack Drop] Slot {slot}: Override triggered by guaranteeRarity! Upgrading {rarity} to {pack.guaranteedRarity}");
            rarity = pack.guaranteedRarity;
        }
        int bought = GlobalVariables.Instance.packBoughtCounts.Find(count => count.packId == pack.packId).boughtCount;
        if (pack.guaranteeHigherRarityAfterXBuys && bought != 0 && pack.buysRequiredForHigherRarity != 0
            && bought % pack.buysRequiredForHigherRarity == 0 && rarity < pack.guaranteedRarityAfterXBuys)
        {
            CustomDebug.Log(
                $"[Pack Drop] Slot {slot}: Override triggered by Pity System! Upgrading {rarity} to {pack.guaranteedRarityAfterXBuys}");
            rarity = pack.guaranteedRarityAfterXBuys;
        }
        return rarity;
    }

    static double GetAmount(Pack_Item_Random_SO pack, CurrencyDroppedAmount currency, int openCount)
    {
        if (currency.currencyType == CurrencyType.Gold && pack.changeGoldAmountDependingOnCurrentProgress)
            return pack.GetGoldAmount() * openCount;
        if (currency.currencyType != CurrencyType.Diamonds || !pack.giveDiamondByChance)
            return currency.amount * openCount;

        double diamonds = 0;
        for (int i = 0; i < openCount; i++)
        {
            float roll = Dice.Range(0f, 100f);
            int luck = pack.diamondChance.FindIndex(chance => chance >= roll);
            diamonds += luck < 0 ? 0 : pack.diamondAmount[luck];
        }
        return diamonds;
    }
}
