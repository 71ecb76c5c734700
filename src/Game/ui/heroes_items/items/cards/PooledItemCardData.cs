namespace Game;

/// <summary>Which items a list shows, and for what purpose.</summary>
public enum InventoryFilter { None, ItemSlot, CharacterOnly, Specific, ForCombine, ForSalvage, ForReforge }

/// <summary>The data of one card or row in a list of items.</summary>
public sealed class PooledItemCardData : CellData
{
    public Item item;

    /// <summary>The hero for whom the list is shown.</summary>
    public Character_Data? characterData;

    /// <summary>The slot for which the list is shown.</summary>
    public EquipmentSlotType slotType;
    public InventoryFilter inventoryFilter;

    /// <summary>Whether the card is marked as chosen for salvaging.</summary>
    public bool addItemToSalvage;
    public SalvagePanel? salvagePanel;
    public Action<Item>? onClickSalvage;

    /// <summary>False in the list of items that are already chosen for salvaging. A tap on a card in that list does nothing.</summary>
    public bool isActive = true;

    /// <summary>Creates an entry for a list that is shown for a hero.</summary>
    public PooledItemCardData(Item item, Character_Data? characterData, EquipmentSlotType slotType) =>
        (this.item, this.characterData, this.slotType) = (item, characterData, slotType);

    /// <summary>Creates an entry for the list in which the player chooses items to salvage.</summary>
    public PooledItemCardData(Item item, InventoryFilter inventoryFilter, SalvagePanel salvagePanel, Action<Item> onClickSalvage)
        : this(item, inventoryFilter) =>
        (this.salvagePanel, this.onClickSalvage, addItemToSalvage) = (salvagePanel, onClickSalvage, salvagePanel.items.Contains(item));

    /// <summary>Creates an entry for the list of items that are already chosen for salvaging.</summary>
    public PooledItemCardData(Item item, SalvagePanel salvagePanel) : this(item, InventoryFilter.ForSalvage) =>
        (this.salvagePanel, isActive) = (salvagePanel, false);

    /// <summary>Creates an entry for a list in which the player chooses items to craft with or to reforge.</summary>
    public PooledItemCardData(Item item, InventoryFilter inventoryFilter) => (this.item, this.inventoryFilter) = (item, inventoryFilter);

    public void AddItemToSalvage(bool isAdded) => addItemToSalvage = isAdded;
}
