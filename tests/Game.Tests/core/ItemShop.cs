namespace Game.Tests;

/// <summary>A small game for tests, in which the player can get items of any category, class and rarity.</summary>
sealed class ItemShop : IDisposable
{
    readonly Dictionary<(string, CharacterClass, Rarity), ItemDefinition> _kinds = [];

    public ItemShop(CoreGame? game = null)
    {
        Game = game ?? new();
        Kinds.ForgetContent();
        Kinds.AddCategory("Equipable", 1);
        Kinds.AddCategory("Weapon", ItemCreator.ElementalCategory, "Equipable");
        Kinds.AddCategory("Sword", 2, "Weapon");
        Kinds.AddCategory("Staff", 3, "Weapon");
        Kinds.AddCategory("Cape", 4, "Equipable");
        Kinds.AddCategory("Potion", 5);
        Game.Tables.itemCategoryNamesByEnums =
        [
            new() { itemType = ItemType.Weapon, itemCategoryName = "Weapon" },
            new() { itemType = ItemType.Misc, itemCategoryName = "Cape" },
        ];
    }

    public CoreGame Game { get; }

    public ItemDefinition Kind(string category, CharacterClass characterClass, Rarity rarity)
    {
        if (_kinds.TryGetValue((category, characterClass, rarity), out var kind))
            return kind;
        kind = Kinds.Add($"{rarity} {category} {characterClass}", (uint)(100 + _kinds.Count), category, rarity, characterClass, damage: 5);
        return _kinds[(category, characterClass, rarity)] = kind;
    }

    public Item Own(string category, CharacterClass characterClass, Rarity rarity, string affixes = "")
    {
        var item = new Item(Kind(category, characterClass, rarity));
        item.Set("ItemBonusStats", affixes);
        PlayerInventory.Items.Add(item);
        return item;
    }

    public void Dispose()
    {
        Kinds.ForgetContent();
        Game.Dispose();
    }
}
