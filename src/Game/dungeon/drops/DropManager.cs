namespace Game;

/// <summary>Decides all loot of a run, and remembers it for the result.</summary>
public sealed partial class DropManager : Component
{
    /// <summary>The result screen finds it by this name.</summary>
    public const string ObjectName = "DropManager";

    public List<Item> droppedItems = [];
    public List<Character_Data> rescuedHeroes = [];

    /// <summary>One entry for each currency. It counts what fell, collected or not.</summary>
    public List<CurrencyDroppedAmount> currencyDroppedAmounts = [];

    public List<Item> DroppedItems => droppedItems;
    public List<Character_Data> RescuedHeroes => rescuedHeroes;
}
