namespace Game;

/// <summary>What the forge opens with.</summary>
public enum CraftingPanelOpenState { Normal, Crafting, CraftingWithItem, Salvage, Reforge }
