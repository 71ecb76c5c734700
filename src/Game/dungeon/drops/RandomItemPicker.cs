namespace Game;

/// <summary>Chooses a random item of the current dungeon and adds it to the inventory.</summary>
public sealed class RandomItemPicker
{
    static DungeonData_SO? Dungeon => GlobalVariables.Instance.currentDungeon_SO;

    /// <summary>
    /// Adds a random item to the inventory. Returns null if no drop list has an item
    /// of the chosen class, rarity and type, or if the player has left the dungeon.
    /// </summary>
    public Item? PickRandomItem(DropPercentage_SO dropRates, List<ItemCategoriesToDropInDungeon> categories)
    {
        // There is no current dungeon if the player is already leaving.
        if (Dungeon is not { } dungeon)
            return null;
        var characterClass = (CharacterClass)Dice.Range(1, Enum.GetValues<CharacterClass>().Length);
        var rarity = DecideDropRarity(dropRates);
        var type = categories.Count > 0 ? DecideItemType(categories, rarity) : ItemType.NA;
        var filter = new InventoryFilterClass();
        filter.SetRarityFilter(rarity);
        if (categories.Count > 0)
            filter.SetItemTypeFilter(type);
        // Shields belong to a single class, so they aren't filtered by the chosen class.
        if (type != ItemType.Shield)
            filter.SetClassFilter(characterClass);

        var choice = MyTools.Instance.GetItemsFromItemListWithFilter(dungeon.dropListData.GetDropList() ?? [], filter);
        if (choice.Count == 0)
            choice = MyTools.Instance.GetItemsFromItemListWithFilter(dungeon.dropListData.GetDefaultList(), filter);
        if (choice.Count > 0)
            return new ItemCreator().CreateAndAddItemToInventory(Dice.Pick(choice).id, (float)dungeon.ItemLevelToDrop);
        CustomDebug.LogError($"{dungeon.Name}: no drop list has a {rarity} {type} for a {characterClass}; add one to its first list.");
        return null;
    }

    /// <summary>Chooses a rarity by its percentage. If the percentages add up to less than 100, the last rarity gets the rest.</summary>
    public Rarity DecideDropRarity(DropPercentage_SO dropRates)
    {
        float roll = Dice.Range(0f, 100f), sum = 0;
        foreach (var row in dropRates.dropRateDict)
        {
            if ((sum += row.dropPercentage) > roll)
                return row.rarity;
        }
        return dropRates.dropRateDict[^1].rarity;
    }

    public ItemType DecideItemType(List<ItemCategoriesToDropInDungeon> categories, Rarity rarity)
    {
        var category = categories.Find(row => row.rarity == rarity);
        if (category is null)
            CustomDebug.LogWarning($"Cant find the rarity to drop : {rarity} - dungeon id : {Dungeon?.id}");
        return (category ?? categories[0]).itemTypes is { Count: > 0 } types ? Dice.Pick(types) : ItemType.NA;
    }
}
