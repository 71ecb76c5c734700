namespace Game;

/// <summary>How a list of items or heroes is ordered: the best first, or reversed.</summary>
public enum InventorySortType { Rarity, Rarity_Reverse, Level, Level_Reverse, Power, Power_Reverse }
