namespace Game;

/// <summary>Lists of items that can drop, and how often each list is used.</summary>
public class DropListData
{
    public List<ItemDropList_SO> dropLists = [];

    /// <summary>Whether all lists are used as one.</summary>
    public bool mergeLists;

    /// <summary>How often each list is used, in per cent. The numbers must add up to 100.</summary>
    public List<int> dropListUsagePercentages = [];

    /// <summary>Whether the map marks the dungeon's Legendary items as special. The items that drop don't change.</summary>
    public bool containsSpecialItems;

    public bool ContainsSpecialItems => containsSpecialItems;

    /// <summary>Whether every list has a percentage and all percentages add up to 100. Otherwise a draw may choose no list.</summary>
    internal bool HasSoundShares => dropLists.Count <= 1 || mergeLists
        || (dropLists.Count == dropListUsagePercentages.Count && dropListUsagePercentages.Sum() == 100
            && dropListUsagePercentages.TrueForAll(percentage => percentage > 0));

    /// <summary>
    /// Draws a list and returns its items. Returns null if there is no list, or if the percentages add up to less than 100 and the draw
    /// chose none: use <see cref="GetDefaultList"/> then.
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

    /// <summary>Returns the first list, or an empty one if there are no lists.</summary>
    public List<ItemDefinition> GetDefaultList() => dropLists.FirstOrDefault()?.items ?? [];

    public List<ItemDefinition> GetItemsToDropInListWithRarity(int listIndex, Rarity rarity) =>
        dropLists[listIndex].items.FindAll(item => item.Get<Rarity>("Rarity") == rarity);
}

/// <summary>The types of items that a dungeon can drop at one rarity.</summary>
public class ItemCategoriesToDropInDungeon
{
    public Rarity rarity;
    public List<ItemType> itemTypes = [];
}
