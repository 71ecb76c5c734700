namespace Game;

/// <summary>The forge with its three tabs.</summary>
public sealed class CraftingMenu : Component
{
    public void Init(CraftingPanelOpenState craftingPanelOpenState, Item? item) { }
}
