/*
 * Checks items, their definitions and categories, and the player's inventory. The constructor
 * registers a sword with one attribute of each kind: enum, integer, fraction, truth value and
 * text. Its category is Blade, below Weapon, below Equipable. Tests make items from this
 * definition and change them. Inventory and assets are static and outlive a test, so Dispose
 * empties both; otherwise items of one test would turn up in the next.
 */
namespace Engine.Tests;

public sealed class InventoryTests : IDisposable
{
    enum Rarity { Common, Rare }

    readonly ItemCategory _equipable = new() { Name = "Equipable", id = 1 };
    readonly ItemDefinition _sword;

    public InventoryTests()
    {
        var weapon = new ItemCategory { Name = "Weapon", id = 2, parents = [_equipable] };
        _sword = new ItemDefinition { Name = "Sword", id = 7, category = new() { Name = "Blade", id = 3, parents = [weapon] } }
            .With("Rarity", Rarity.Rare)
            .With("Damage", 5)
            .With("Stage", 1f)
            .With("Locked", false)
            .With("Affixes", "");
        // Makes the sword known to ItemDatabase.Find by its id 7.
        Assets.Add(_sword);
    }

    public void Dispose()
    {
        PlayerInventory.Clear();
        Assets.ForgetContent();
    }

    [Fact]
    public void AnItemOverridesItsDefinition()
    {
        var item = new Item(ItemDatabase.Find(7)!);
        item.Set("Damage", 9);
        // The change stays with this item: neither the definition nor another item made from it
        // sees the 9.
        Assert.Equal((9, 5, 5), (item.Get<int>("Damage"), _sword.Get<int>("Damage"), new Item(_sword).Get<int>("Damage")));
        // A missing attribute reads as the default of its type. Only HasAttribute tells it from a
        // stored 0.
        Assert.Equal((Rarity.Rare, 0, false), (item.Get<Rarity>("Rarity"), item.Get<int>("Health"), item.HasAttribute("Health")));
        Assert.Equal(["Rarity", "Damage", "Stage", "Locked", "Affixes"], item.Attributes.Select(attribute => attribute.Name));
        Assert.Equal(["Damage"], item.Attributes.Where(attribute => attribute.IsChanged).Select(attribute => attribute.Name));
        Assert.Null(ItemDatabase.Find(8));
    }

    /// <summary>
    /// An expected null means that the value is refused. Numbers are converted if they fit the
    /// attribute's type: 12.0 becomes 12, but 12.5, a number too large or a numeral in a text does
    /// not. A null is accepted only for text and becomes empty.
    /// </summary>
    [Theory]
    [InlineData("Rarity", 0L, Rarity.Common)]
    [InlineData("Rarity", 5L, null)]
    [InlineData("Damage", 12L, 12)]
    [InlineData("Damage", 12.0, 12)]
    [InlineData("Damage", 12.5, null)]
    [InlineData("Damage", 5_000_000_000L, null)]
    [InlineData("Damage", "12", null)]
    [InlineData("Stage", 1.1, 1.1f)]
    [InlineData("Stage", 2L, 2f)]
    [InlineData("Stage", double.NaN, null)]
    [InlineData("Stage", 1e300, null)]
    [InlineData("Locked", true, true)]
    [InlineData("Locked", 1L, null)]
    [InlineData("Affixes", "x", "x")]
    [InlineData("Affixes", null, "")]
    [InlineData("Damage", null, null)]
    public void ASavedValueIsTakenWhereItFits(string name, object? saved, object? expected)
    {
        var attribute = new Item(_sword).Attributes.Single(attribute => attribute.Name == name);
        object? before = attribute.Value;
        Assert.Equal(expected is not null, attribute.TrySet(saved));
        // After a refusal, the attribute must still have its earlier value.
        Assert.Equal(expected ?? before, attribute.Value);
    }

    [Fact]
    public void TheInventoryKeepsOrderAndUniqueIds()
    {
        // Two items ask for id 50. The one added first keeps it, and the other must end up with an
        // id of its own.
        var (first, second, impostor) = (new Item(_sword, 50), new Item(_sword), new Item(_sword, 50));
        PlayerInventory.Items.Add(first);
        PlayerInventory.Items.Add(second);
        PlayerInventory.Items.Add(first);
        PlayerInventory.Items.Add(impostor);
        Assert.Equal([new(first, 1), new(second, 1), new(impostor, 1)], PlayerInventory.Collection("Inventory").Stacks);
        // The 0 is put into the set and then subtracted, so the count is 3 only if the ids differ
        // and none of them is 0.
        Assert.Equal(3, new HashSet<uint> { first.Id, second.Id, impostor.Id, 0 }.Count - 1);
        Assert.Same(first, PlayerInventory.Items.Find(50));
        PlayerInventory.Items.Remove(first);
        // Removing an item that is no longer there changes nothing.
        PlayerInventory.Items.Remove(first);
        Assert.Equal([second, impostor], PlayerInventory.Items.Stacks.Select(stack => stack.Item));
    }

    [Fact]
    public void ACategoryContainsEverythingBelowIt()
    {
        // Blade reaches Equipable only through Weapon, so the search has to follow parents over
        // several levels.
        Assert.True(_equipable.Contains(_sword.category));
        Assert.True(_equipable.Contains(_equipable));
        Assert.False(_sword.category.Contains(_equipable));
    }

    [Fact]
    public void ReadingInAFightMakesNoGarbageAndParsesOnce()
    {
        var item = new Item(_sword);
        item.Set("Affixes", "1,2,3");
        // The first reading may allocate, since it splits the text. It must happen before the
        // measurement, and the later ones must reuse its result.
        int sum = Read(item);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++)
            sum += Read(item);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // Each of the 1001 readings gives 5 for damage, 1 for Rare and 3 for the affixes.
        Assert.Equal(1001 * (5 + 1 + 3), sum);
        // A new text must replace the parsed result, or the length would still be 3.
        item.Set("Affixes", "1");
        Assert.Equal(5 + 1 + 1, Read(item));

        static int Read(Item item) => item.Get<int>("Damage") + (int)item.Get<Rarity>("Rarity") + item.Parse("Affixes", Split)!.Length;
        static string[] Split(string text) => text.Split(',');
    }
}
