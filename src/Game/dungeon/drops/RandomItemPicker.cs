namespace Game;

/// <summary>Chooses an item of the current dungeon and gives it to the player. Make one where you need it: it keeps nothing.</summary>
public sealed class RandomItemPicker
{
    static DungeonData_SO? Dungeon => GlobalVariables.Instance.currentDungeon_SO;

    /// <summary>None when no list has anything of the class, rarity and type that were drawn.</summary>
    public Item? PickRandomItem(DropPercentage_SO dropRates, List<ItemCategoriesToDropInDungeon> categories)
    {
        // The player is on the way home already.
        if (Dungeon is not { } dungeon)
            return null;
        var characterClass = (CharacterClass)Dice.Range(1, Enum.GetValues<CharacterClass>().Length);
        var rarity = DecideDropRarity(dropRates);
        var type = categories.Count > 0 ? DecideItemType(categories, rarity) : ItemType.NA;
        var filter = new InventoryFilterClass();
        filter.SetRarityFilter(rarity);
        if (categories.Count > 0)
            filter.SetItemTypeFilter(type);
        // Only one class has shields.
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

    /// <summary>What the weights leave of 100 goes to the last one.</summary>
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
