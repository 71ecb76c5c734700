namespace Game;

/// <summary>The picker that all tabs of the forge choose items in.</summary>
public sealed partial class ItemSelectPanel_CraftingMenu : Component;
