namespace Game;

/// <summary>The one way in which the forge uses an item up.</summary>
static class Scrap
{
    /// <summary>Takes it off its wearer, out of the inventory, and drops its badge.</summary>
    public static void UseUp(Item item)
    {
        while (item.Wearer() is { } hero)
            hero.Fill(hero.SlotHolding(item), null);
        MyTools.Instance.RemoveItemFromInventory(item);
        EventManager.RemoveNotification(InGameNotificationType.NA, 0, item.Id);
    }
}
