namespace Game;

/// <summary>Chooses the list that loot is picked from.</summary>
public class DropListData
{
    public List<ItemDropList_SO> dropLists = [];

    /// <summary>All lists count together.</summary>
    public bool mergeLists;

    /// <summary>How often each list is chosen, in per cent; 100 in all.</summary>
    public List<int> dropListUsagePercentages = [];

    /// <summary>The map marks the dungeon; the loot itself doesn't change.</summary>
    public bool containsSpecialItems;

    public bool ContainsSpecialItems => containsSpecialItems;

    /// <summary>Each list has a share, and together they are 100. Otherwise a draw may find none.</summary>
    internal bool HasSoundShares => dropLists.Count <= 1 || mergeLists
        || (dropLists.Count == dropListUsagePercentages.Count && dropListUsagePercentages.Sum() == 100
            && dropListUsagePercentages.TrueForAll(percentage => percentage > 0));

    /// <summary>
    /// What may drop this time. None without any list, or when the percentages fall short of 100 and the draw lies beyond them:
    /// then take <see cref="GetDefaultList"/>.
    /// </summary>
    public List<ItemDefinition>? GetDropList()
    {
        if (dropLists.Count <= 1)
            return dropLists.FirstOrDefault()?.items;
        if (mergeLists)
            return [.. dropLists.SelectMany(list => list.items)];

        int draw = Dice.Range(0, 100), sum = 0;
        int chosen = dropListUsagePercentages.FindIndex(percentage => (sum += percentage) >= draw);
        return chosen < 0 ? null : dropLists[chosen].items;
    }

    /// <summary>The first list; empty when there is none, and nothing drops.</summary>
    public List<ItemDefinition> GetDefaultList() => dropLists.FirstOrDefault()?.items ?? [];

    public List<ItemDefinition> GetItemsToDropInListWithRarity(int listIndex, Rarity rarity) =>
        dropLists[listIndex].items.FindAll(item => item.Get<Rarity>("Rarity") == rarity);
}

/// <summary>Items of this rarity drop only as one of these types.</summary>
public class ItemCategoriesToDropInDungeon
{
    public Rarity rarity;
    public List<ItemType> itemTypes = [];
}
