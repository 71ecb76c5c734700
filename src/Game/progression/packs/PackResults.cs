namespace Game;

/// <summary>Heroes from one or more packs, and the items that came with them.</summary>
public sealed class PackCharacterResult
{
    public List<Character_Data> characters = [];
    public List<Item> itemsToGiveWithCharacter = [];
}

/// <summary>Items and money from one or more packs.</summary>
public sealed class PackItemResult
{
    public List<Item> selectedItems = [];
    public List<CurrencyDroppedAmount> currencyDroppedAmounts = [];
}
