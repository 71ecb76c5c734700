namespace Game;

/// <summary>Removes items that the forge uses up.</summary>
static class Scrap
{
    /// <summary>Unequips an item, and removes it and its badge from the inventory.</summary>
    public static void UseUp(Item item)
    {
        while (item.Wearer() is { } hero)
            hero.Fill(hero.SlotHolding(item), null);
        MyTools.Instance.RemoveItemFromInventory(item);
        EventManager.RemoveNotification(InGameNotificationType.NA, 0, item.Id);
    }
}
