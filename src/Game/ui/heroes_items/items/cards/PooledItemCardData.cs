namespace Game;

/// <summary>Which items a list shows, and what for.</summary>
public enum InventoryFilter { None, ItemSlot, CharacterOnly, Specific, ForCombine, ForSalvage, ForReforge }

/// <summary>One entry of a list of items.</summary>
public sealed class PooledItemCardData : CellData
{
    public Item item;

    /// <summary>The hero and the slot whose list it is.</summary>
    public Character_Data? characterData;
    public EquipmentSlotType slotType;
    public InventoryFilter inventoryFilter;

    /// <summary>The card shows that it is chosen for salvage.</summary>
    public bool addItemToSalvage;
    public SalvagePanel? salvagePanel;
    public Action<Item>? onClickSalvage;

    /// <summary>False among the items that are chosen for salvage: those cards only show.</summary>
    public bool isActive = true;

    /// <summary>In the lists of a hero.</summary>
    public PooledItemCardData(Item item, Character_Data? characterData, EquipmentSlotType slotType) =>
        (this.item, this.characterData, this.slotType) = (item, characterData, slotType);

    /// <summary>In the picker for salvage.</summary>
    public PooledItemCardData(Item item, InventoryFilter inventoryFilter, SalvagePanel salvagePanel, Action<Item> onClickSalvage)
        : this(item, inventoryFilter) =>
        (this.salvagePanel, this.onClickSalvage, addItemToSalvage) = (salvagePanel, onClickSalvage, salvagePanel.items.Contains(item));

    /// <summary>Among the items that are chosen for salvage.</summary>
    public PooledItemCardData(Item item, SalvagePanel salvagePanel) : this(item, InventoryFilter.ForSalvage) =>
        (this.salvagePanel, isActive) = (salvagePanel, false);

    /// <summary>In the pickers for crafting and reforging.</summary>
    public PooledItemCardData(Item item, InventoryFilter inventoryFilter) => (this.item, this.inventoryFilter) = (item, inventoryFilter);

    public void AddItemToSalvage(bool isAdded) => addItemToSalvage = isAdded;
}
