namespace Game;

/// <summary>What came out of hero packs, in the order of drawing.</summary>
public sealed class PackCharacterResult
{
    public List<Character_Data> characters = [];
    public List<Item> itemsToGiveWithCharacter = [];
}

/// <summary>What came out of item packs, in the order of drawing.</summary>
public sealed class PackItemResult
{
    public List<Item> selectedItems = [];
    public List<CurrencyDroppedAmount> currencyDroppedAmounts = [];
}
