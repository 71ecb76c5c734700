namespace Game;

partial class MyTools
{
    /// <summary>Returns the player's equipment that passes the filter. The oldest items come first.</summary>
    public List<Item> GetItemsFromInventoryWithFilter(InventoryFilterClass? filter = null)
    {
        var found = new List<Item>();
        if (Assets.Find<ItemCategory>("Equipable") is not { } equipable)
            return found;
        foreach (var stack in PlayerInventory.Items.Stacks)
        {
            if (equipable.Contains(stack.Item.Category) && Passes(stack.Item, filter))
                found.Add(stack.Item);
        }
        return found;
    }

    public List<ItemDefinition> GetItemsFromItemListWithFilter(List<ItemDefinition> allItems, InventoryFilterClass? filter = null) =>
        allItems.FindAll(item => Passes(item, filter));

    /// <summary>Returns all items in the game that pass the filter, whether the player has them or not.</summary>
    public List<ItemDefinition> GetItemsFromAllItemsWithFilter(InventoryFilterClass? filter = null) =>
        [.. ItemDatabase.Definitions.Where(item => Passes(item, filter))];

    public List<ItemDefinition> GetAllItemsFromAllItems() => [.. ItemDatabase.Definitions];

    /// <summary>Returns the highest rarity among the player's equipment. Mythic items are ignored.</summary>
    public Rarity GetHighestRarityAvailableInInventory()
    {
        var highest = Rarity.Common;
        foreach (var item in GetItemsFromInventoryWithFilter())
        {
            var rarity = item.Get<Rarity>("Rarity");
            if (rarity > highest && rarity < Rarity.Mythic)
                highest = rarity;
        }
        return highest;
    }

    public Item AddItemToInventory(ItemDefinition definition)
    {
        var item = new Item(definition);
        PlayerInventory.Items.Add(item);
        EventManager.ContractRequirementIncreased(ContractKind.NewItem, (int)definition.Get<Rarity>("Rarity"), "");
        return item;
    }

    public void RemoveItemFromInventory(Item item) => PlayerInventory.Items.Remove(item);

    /// <summary>Returns the item's rating, by which items are compared. Fractions are cut off.</summary>
    public double CalculateItemPower(Item item) =>
        item.Get<int>("Damage") + item.Get<int>("Health") / 5 + item.Get<int>("Defence") / 3;

    /// <summary>Moves the items that the hero wears to the front. The item in the given slot comes first of all.</summary>
    /// <returns>The same list that was passed.</returns>
    public List<Item> MoveEquippedItemToFirstPlace(
        List<Item> items, Character_Data characterData, InventorySortType sortType, EquipmentSlotType slotType)
    {
        var worn = new List<Item>();
        foreach (var slot in characterData.equippedItems.slotsAndItems)
        {
            if (slot.item is { } item && items.Remove(item))
                worn.Add(item);
        }
        items.InsertRange(0, Sorter.Instance.SortItems(sortType, worn));
        if (slotType != EquipmentSlotType.NA && characterData.equippedItems.GetItemBySlot(slotType) is { } first && items.Remove(first))
            items.Insert(0, first);
        return items;
    }

    /// <summary>Moves the items that the hero wears to the front.</summary>
    /// <returns>The same list that was passed.</returns>
    public List<ItemInfo> MoveEquippedItemToFirstPlace(List<ItemInfo> itemInfos, Character_Data characterData, InventorySortType sortType)
    {
        var worn = new List<ItemInfo>();
        foreach (var slot in characterData.equippedItems.slotsAndItems)
        {
            int place = itemInfos.FindIndex(info => info.Item == slot.item);
            if (place < 0)
                continue;
            worn.Add(itemInfos[place]);
            itemInfos.RemoveAt(place);
        }
        itemInfos.InsertRange(0, Sorter.Instance.SortItems(sortType, worn));
        return itemInfos;
    }

    /// <summary>
    /// Returns the type of the items in a category. Kinds of weapons are recognised by their parent, the category of all weapons.
    /// </summary>
    public ItemType GetItemType(ItemCategory category)
    {
        var names = GameConstants.Instance.itemCategoryNamesByEnums;
        // No lambdas here, because they allocate, and a drop can call this for many items.
        var own = default(ItemType);
        for (int i = names.Count - 1; i >= 0; i--)
        {
            if (names[i].itemCategoryName == category.Name)
                own = names[i].itemType;
            if (names[i].itemType != ItemType.Weapon)
                continue;
            foreach (var parent in category.parents)
            {
                if (parent.Name == names[i].itemCategoryName)
                    return ItemType.Weapon;
            }
        }
        return own;
    }

    public EquipmentSlotType GetOffhandSlotTypeOfCharacterClass(CharacterClass characterClass) => GearRules.OtherHandOf(characterClass);

    /// <summary>Returns the badge that counts new items for this slot.</summary>
    public InGameNotificationType GetInGameNotificationTypeFromClassAndSlotType(CharacterClass characterClass, EquipmentSlotType slotType)
    {
        if (characterClass == CharacterClass.NA)
            return InGameNotificationType.NA;
        string? slot = (slotType, characterClass) switch
        {
            (EquipmentSlotType.Misc, _) => null,
            (EquipmentSlotType.Offhand, CharacterClass.Warrior) => "Shield",
            (EquipmentSlotType.Offhand, CharacterClass.Rogue) or (EquipmentSlotType.OffhandWeapon, _) => "Weapon",
            _ => slotType.ToString(),
        };
        if (slot is null)
            return InGameNotificationType.Cape;
        return Enum.TryParse($"{characterClass}_{slot}", out InGameNotificationType badge) ? badge : InGameNotificationType.NA;
    }

    bool Passes(Item item, InventoryFilterClass? filter) =>
        filter is null
        || (PassesKind(item.Definition, item.Get<CharacterClass>("CharacterClass"), item.Get<Rarity>("Rarity"), filter)
            && (!filter.useEquippedItemsFilter || filter.showEquippedItems || !IsWorn(item))
            && (!filter.useBonusStatAffixFilter || filter.showItemsWithoutAffixes || ItemBonusStats.Of(item).statids.Count > 0));

    bool Passes(ItemDefinition item, InventoryFilterClass? filter) =>
        filter is null || PassesKind(item, item.Get<CharacterClass>("CharacterClass"), item.Get<Rarity>("Rarity"), filter);

    bool PassesKind(ItemDefinition item, CharacterClass characterClass, Rarity rarity, InventoryFilterClass filter) =>
        (!filter.useClassFilter || FitsClass(characterClass, filter.characterClass))
        && (!filter.useRarityFilter || filter.rarity.Contains(rarity))
        && (!filter.useTypeFilter || filter.itemType.Contains(GetItemType(item.category)));

    // If the caller has emptied the list after the filter was set, no items pass, not even items for all classes.
    static bool FitsClass(CharacterClass characterClass, List<CharacterClass> wanted) =>
        wanted.Count > 0 && (characterClass == CharacterClass.NA || wanted.Contains(characterClass));

    static bool IsWorn(Item item)
    {
        foreach (var hero in GlobalVariables.Instance.allCharacters)
        {
            foreach (var slot in hero.equippedItems.slotsAndItems)
            {
                if (slot.item == item)
                    return true;
            }
        }
        return false;
    }
}
