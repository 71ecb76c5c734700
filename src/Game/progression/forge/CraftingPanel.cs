namespace Game;

/// <summary>The tab of the forge that combines items.</summary>
public sealed class CraftingPanel : Component
{
    public void OpenInventory(InventoryFilterClass? inventoryFilter, int itemSlotIndex) { }
}
