namespace Game;

partial class MyTools
{
    public bool DoesItemBonusStatExistsOnItem(Item item, int statId) => ItemBonusStats.Of(item).statids.Contains(statId);

    /// <summary>Returns the item's total bonus from this affix, or -1 if it doesn't have the affix.</summary>
    /// <param name="statIndex">0 for the affix's first amount, 1 for the second one of a mythic affix.</param>
    public float GetItemBonusStatValueFromItem(Item item, int statId, int statIndex)
    {
        var stats = ItemBonusStats.Of(item);
        bool found = false;
        float total = 0;
        for (int i = 0; i < stats.statids.Count; i++)
        {
            if (stats.statids[i] != statId)
                continue;
            found = true;
            total += stats.GetStatValue(i, statIndex);
        }
        return found ? total : -1;
    }

    /// <summary>Whether the item's first mythic affix is timed and has a health requirement.</summary>
    public bool DoesItemBonusStatContainsHealthAndTimeRequirement(Item item)
    {
        foreach (int id in ItemBonusStats.Of(item).statids)
        {
            if (FindMythicAffix(id) is { } affix)
                return affix.isTimed && affix.hasHealthRequirement;
        }
        return false;
    }

    /// <summary>Returns the item's mythic affixes that are timed and have a health requirement.</summary>
    public List<ItemStatBonusMythicSO> GetItemBonusStatsContainHealthAndTimeRequirement(Item item)
    {
        var found = new List<ItemStatBonusMythicSO>();
        foreach (int id in ItemBonusStats.Of(item).statids)
        {
            if (FindMythicAffix(id) is { isTimed: true, hasHealthRequirement: true } affix)
                found.Add(affix);
        }
        return found;
    }

    /// <summary>
    /// Returns the worn item with the highest bonus from this affix. If several items have the same bonus, returns the first one.
    /// </summary>
    public (float value, bool found, Item? item) DoesBonusStatExistOnAnyItemOnCharacter(Character_Data? characterData, int statId)
    {
        (float value, bool found, Item? item) best = (0, false, null);
        if (characterData is null)
            return best;
        foreach (var slot in characterData.equippedItems.slotsAndItems)
        {
            if (slot.item is not { } item || !DoesItemBonusStatExistsOnItem(item, statId))
                continue;
            float value = GetItemBonusStatValueFromItem(item, statId, 0);
            if (!best.found || value > best.value)
                best = (Math.Max(value, best.value), true, item);
        }
        return best;
    }

    static ItemStatBonusMythicSO? FindMythicAffix(int id) => GameConstants.Instance.FindAffix(id) as ItemStatBonusMythicSO;
}
