namespace Game;

/// <summary>Tab that the forge opens with. All values except Salvage and Reforge open the craft tab.</summary>
public enum CraftingPanelOpenState { Normal, Crafting, CraftingWithItem, Salvage, Reforge }
