namespace Game.Tests;

/// <summary>A game with a few kinds of items, all of which can be had for the asking.</summary>
sealed class ItemShop : IDisposable
{
    readonly Dictionary<(string, CharacterClass, Rarity), ItemDefinition> _kinds = [];

    public ItemShop(CoreGame? game = null)
    {
        Game = game ?? new();
        ForgetContent();
        Category("Equipable", 1);
        Category("Weapon", 1491605235, "Equipable");
        Category("Sword", 2, "Weapon");
        Category("Staff", 3, "Weapon");
        Category("Cape", 4, "Equipable");
        Category("Potion", 5);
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
        kind = new ItemDefinition { Name = $"{rarity} {category} {characterClass}", id = (uint)(100 + _kinds.Count), category = Assets.Get<ItemCategory>(category) }
            .With("Rarity", rarity)
            .With("CharacterClass", characterClass)
            .With("StageMultiplier", 1f)
            .With("BaseDamage", 5f)
            .With("BaseDefence", 0f)
            .With("BaseHealth", 0f)
            .With("Damage", 5)
            .With("Defence", 0)
            .With("Health", 0)
            .With("Upgrade", 1)
            .With("ForgeLevelUpgradeLevel", 0)
            .With("ItemBonusStats", "");
        Assets.Add(kind);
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
        ForgetContent();
        Game.Dispose();
    }

    static void Category(string name, uint id, params string[] parents) =>
        Assets.Add(new ItemCategory { Name = name, id = id, parents = [.. parents.Select(Assets.Get<ItemCategory>)] });

    static void ForgetContent() => Assets.LoadContent(Directory.CreateDirectory(Path.Combine(World.DataFolder, "no content")).FullName);
}
