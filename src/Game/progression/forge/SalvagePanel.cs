namespace Game;

/// <summary>The forge's tab that turns items into currency.</summary>
public sealed partial class SalvagePanel : Component
{
    /// <summary>What is chosen.</summary>
    public List<Item> items = [];

    public void RemoveItem(Item item) => items.Remove(item);
}
