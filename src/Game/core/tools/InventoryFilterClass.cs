namespace Game;

/// <summary>Which items a list shows. A fresh one lets everything pass.</summary>
public class InventoryFilterClass;
