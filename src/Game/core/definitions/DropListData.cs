namespace Game;

/// <summary>Lists of items that can drop, and how often each list is used.</summary>
public class DropListData
{
    public List<ItemDropList_SO> dropLists = [];

    /// <summary>Whether items are chosen from all lists together. Otherwise, one of the lists is chosen first.</summary>
    public bool mergeLists;

    /// <summary>Chance of each list to be chosen, in per cent. All chances must add up to 100.</summary>
    public List<int> dropListUsagePercentages = [];

    /// <summary>
    /// If true, the map also shows each Legendary item of the second drop list on a card of its own. This doesn't change what drops.
    /// </summary>
    public bool containsSpecialItems;

    public bool ContainsSpecialItems => containsSpecialItems;

    /// <summary>
    /// Whether the chances are valid: one above 0 for each list, and 100 in total. Also true if there is no choice between lists.
    /// </summary>
    internal bool HasSoundShares => dropLists.Count <= 1 || mergeLists
        || (dropLists.Count == dropListUsagePercentages.Count && dropListUsagePercentages.Sum() == 100
            && dropListUsagePercentages.TrueForAll(percentage => percentage > 0));

    /// <summary>
    /// Returns the items of a randomly chosen list, or of all lists if they are merged. Returns null if no list was chosen: then use
    /// <see cref="GetDefaultList"/>.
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

    /// <summary>Returns the items of the first list, or an empty list if there are no lists.</summary>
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
