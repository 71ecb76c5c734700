namespace Game;

/// <summary>
/// Sorts items and heroes by rarity, level or power. If this value is equal, a second one decides: the higher one comes first, even if the
/// order is reversed. Each method returns a new list and doesn't change the old one.
/// </summary>
public sealed class Sorter : Component
{
    public static Sorter Instance { get; private set; }

    protected override void Created() => Instance = this;

    public List<Item> SortItems(InventorySortType sortType, List<Item> items) => sortType switch
    {
        InventorySortType.Rarity or InventorySortType.Rarity_Reverse => SortItemsWithRarity(items, IsReversed(sortType)),
        InventorySortType.Level or InventorySortType.Level_Reverse => SortItemsWithLevel(items, IsReversed(sortType)),
        InventorySortType.Power or InventorySortType.Power_Reverse => SortItemsWithPower(items, IsReversed(sortType)),
        _ => null!,
    };

    public List<ItemInfo> SortItems(InventorySortType sortType, List<ItemInfo> items) => sortType switch
    {
        InventorySortType.Rarity or InventorySortType.Rarity_Reverse => SortItemsWithRarity(items, IsReversed(sortType)),
        InventorySortType.Level or InventorySortType.Level_Reverse => SortItemsWithLevel(items, IsReversed(sortType)),
        InventorySortType.Power or InventorySortType.Power_Reverse => SortItemsWithPower(items, IsReversed(sortType)),
        _ => null!,
    };

    public List<Character_Data> SortCharacters(InventorySortType sortType, List<Character_Data> characters) => sortType switch
    {
        InventorySortType.Rarity or InventorySortType.Rarity_Reverse => SortCharactersWithRarity(characters, IsReversed(sortType)),
        InventorySortType.Level or InventorySortType.Level_Reverse => SortCharactersWithLevel(characters, IsReversed(sortType)),
        InventorySortType.Power or InventorySortType.Power_Reverse => SortCharactersWithPower(characters, IsReversed(sortType)),
        _ => null!,
    };

    // ------------------------------------------------------------ one method for each order

    public List<Item> SortItemsWithRarity(List<Item> items, bool commonFirst) => Sort(items, RarityOf, LevelOf, commonFirst);

    public List<Item> SortItemsWithLevel(List<Item> items, bool lowerFirst) => Sort(items, LevelOf, RarityOf, lowerFirst);

    public List<Item> SortItemsWithPower(List<Item> items, bool lowerFirst) => Sort(items, PowerOf, LevelOf, lowerFirst);

    public List<ItemInfo> SortItemsWithRarity(List<ItemInfo> items, bool commonFirst) =>
        Sort(items, info => RarityOf(info.Item), info => LevelOf(info.Item), commonFirst);

    public List<ItemInfo> SortItemsWithLevel(List<ItemInfo> items, bool lowerFirst) =>
        Sort(items, info => LevelOf(info.Item), info => RarityOf(info.Item), lowerFirst);

    public List<ItemInfo> SortItemsWithPower(List<ItemInfo> items, bool lowerFirst) =>
        Sort(items, info => PowerOf(info.Item), info => LevelOf(info.Item), lowerFirst);

    public List<Character_Data> SortCharactersWithRarity(List<Character_Data> characters, bool commonFirst) =>
        Sort(characters, RarityOf, LevelOf, commonFirst);

    public List<Character_Data> SortCharactersWithLevel(List<Character_Data> characters, bool lowerFirst) =>
        Sort(characters, LevelOf, RarityOf, lowerFirst);

    /// <summary>
    /// Sorts heroes by power. Heroes with the same power are sorted by rarity, unlike items, which are then sorted by level.
    /// </summary>
    public List<Character_Data> SortCharactersWithPower(List<Character_Data> characters, bool lowerFirst) =>
        Sort(characters, hero => hero.GetHeroPower(), RarityOf, lowerFirst);

    /// <summary>
    /// Sorts items by their first values. If these are equal, the second values decide.
    /// Both lists contain one value for each item. Reversed means highest first.
    /// </summary>
    public List<M> SortItems<M>(List<M> items, List<double> values1, List<double> values2, bool reverseValue1, bool reverseValue2)
    {
        var sorted = new List<SortItemObject<M>>(items.Count);
        for (int i = 0; i < items.Count; i++)
            sorted.Add(new() { obj = items[i], value1 = values1[i], value2 = values2[i] });
        new QuickSort<M>().Sort(sorted, reverseValue1, reverseValue2);
        return sorted.ConvertAll(item => item.obj);
    }

    List<M> Sort<M>(List<M> items, Converter<M, double> first, Converter<M, double> second, bool lowestFirst) =>
        SortItems(items, items.ConvertAll(first), items.ConvertAll(second), !lowestFirst, true);

    static bool IsReversed(InventorySortType sortType) =>
        sortType is InventorySortType.Rarity_Reverse or InventorySortType.Level_Reverse or InventorySortType.Power_Reverse;

    static double RarityOf(Item item) => (int)item.Get<Rarity>("Rarity");

    static double LevelOf(Item item) => item.Get<int>("Level");

    static double PowerOf(Item item) => MyTools.Instance.CalculateItemPower(item);

    static double RarityOf(Character_Data hero) => (int)hero.characterRarity;

    static double LevelOf(Character_Data hero) => hero.levelData.currentLevel;
}
