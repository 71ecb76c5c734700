namespace Game;

/// <summary>Order of a list of items or heroes: the best first, or the worst first if reversed.</summary>
public enum InventorySortType { Rarity, Rarity_Reverse, Level, Level_Reverse, Power, Power_Reverse }
