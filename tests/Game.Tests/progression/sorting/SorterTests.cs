/*
 * Tests the order in which the inventory shows items and heroes. Short texts are turned into items
 * by way of Smithy, sorted by a Sorter and turned back into texts, so that a case reads as input
 * and expected output. The sorter takes plain items, items with an amount and heroes, and the same
 * rule must hold for both kinds of item list.
 */
namespace Game.Tests;

public sealed class SorterTests : IDisposable
{
    readonly Smithy _smithy = new();
    readonly Sorter _sorter = new SceneObject("Sorter").Add<Sorter>();

    public void Dispose() => _smithy.Dispose();

    /// <summary>
    /// An item is written as the first letter of its rarity, its level and, after the colon, its
    /// damage. Equal items may change places, but sorting the same list again gives the same result.
    /// </summary>
    [Theory]
    [InlineData(InventorySortType.Rarity, "R10 M3 R12", "M3 R12 R10")]
    [InlineData(InventorySortType.Rarity_Reverse, "R10 M3 R12", "R12 R10 M3")]
    [InlineData(InventorySortType.Level, "C5 E5 C9", "C9 E5 C5")]
    [InlineData(InventorySortType.Level_Reverse, "C5 E5 C9", "E5 C5 C9")]
    [InlineData(InventorySortType.Power, "C5:10 C6:10 C1:30", "C1:30 C6:10 C5:10")]
    [InlineData(InventorySortType.Power_Reverse, "C5:10 C6:10 C1:30", "C6:10 C5:10 C1:30")]
    [InlineData(InventorySortType.Rarity, "R5:1 R5:2 E5:3", "E5:3 R5:2 R5:1")]
    [InlineData(InventorySortType.Rarity, "R5:1 R5:2 R5:3", "R5:1 R5:2 R5:3")]
    [InlineData(InventorySortType.Rarity, "", "")]
    public void ItemsAreOrderedByTheChosenValueAndThenByTheHigher(InventorySortType by, string items, string sorted)
    {
        var names = items.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var list = names.Select(Item).ToList();
        // Finds the text of an item through its position in the list. This works as long as the
        // sorter returns a new list and leaves this one in its order.
        string Show(IEnumerable<Item> some) => string.Join(' ', some.Select(item => names[list.IndexOf(item)]));

        // The reverse types turn round the main value alone; ties still go to the higher one. So
        // R10 M3 R12 becomes R12 R10 M3 by reversed rarity, with level 12 still before level 10.
        Assert.Equal(sorted, Show(_sorter.SortItems(by, list)));
        Assert.Equal(sorted, Show(_sorter.SortItems(by, list.ConvertAll(item => new ItemInfo(item, 1))).Select(info => info.Item)));
        Assert.Equal(items, Show(list));
    }

    [Fact]
    public void HeroesOfEqualPowerAreOrderedByRarity()
    {
        // The power of a hero asks for this upgrade value. These heroes have no stats and get no
        // bonus, so their power is equal and their rarity decides, in both directions.
        EventManager.OnGetRetireUpgradeValue += (_, _) => 0;
        List<Character_Data> heroes = [Hero(Rarity.Rare, 9), Hero(Rarity.Epic, 2), Hero(Rarity.Common, 5)];
        string Sort(InventorySortType by) => string.Join(' ', _sorter.SortCharacters(by, heroes).Select(hero => hero.characterRarity));

        Assert.Equal("Epic Rare Common", Sort(InventorySortType.Power));
        Assert.Equal("Epic Rare Common", Sort(InventorySortType.Power_Reverse));
        // The levels are 2, 5 and 9, so the lowest comes first whatever its rarity.
        Assert.Equal("Epic Common Rare", Sort(InventorySortType.Level_Reverse));
        Assert.Equal("Common Rare Epic", Sort(InventorySortType.Rarity_Reverse));
    }

    /// <summary>
    /// Reads "C6:10" as a Common item of level 6 with 10 damage. Without a colon the damage is 0,
    /// and a letter that begins no rarity throws. Level and damage are set directly, because Smithy
    /// leaves the stats uncalculated.
    /// </summary>
    Item Item(string text)
    {
        string[] parts = text[1..].Split(':');
        var item = _smithy.Forge(Enum.GetValues<Rarity>().First(rarity => rarity.ToString()[0] == text[0]));
        item.Set("Level", int.Parse(parts[0]));
        item.Set("Damage", parts.Length > 1 ? int.Parse(parts[1]) : 0);
        return item;
    }

    static Character_Data Hero(Rarity rarity, int level) => new() { characterRarity = rarity, levelData = { currentLevel = level } };
}
