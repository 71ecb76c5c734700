namespace Game;

/// <summary>Heroes from one or more packs, and the items that came with them, in the order in which they were rolled.</summary>
public sealed class PackCharacterResult
{
    public List<Character_Data> characters = [];
    public List<Item> itemsToGiveWithCharacter = [];
}

/// <summary>Items and money from one or more packs, in the order in which they were rolled.</summary>
public sealed class PackItemResult
{
    public List<Item> selectedItems = [];
    public List<CurrencyDroppedAmount> currencyDroppedAmounts = [];
}
