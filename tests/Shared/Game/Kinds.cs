namespace Game.Tests;

/// <summary>Creates types of items for tests that don't need the game's real content.</summary>
static class Kinds
{
    static readonly string EmptyFolder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "no content")).FullName;

    /// <summary>Removes all content, even if another test has added it.</summary>
    public static void ForgetContent() => Assets.LoadContent(EmptyFolder);

    public static void AddCategory(string name, uint id, params string[] parents) =>
        Assets.Add(new ItemCategory { Name = name, id = id, parents = [.. parents.Select(Assets.Get<ItemCategory>)] });

    /// <summary>Adds a type of item. Its items have no stats until the game calculates them.</summary>
    public static ItemDefinition Add(
        string name, uint id, string category, Rarity rarity, CharacterClass characterClass,
        float damage = 0, float defence = 0, float health = 0, string affixes = "")
    {
        var kind = new ItemDefinition { Name = name, id = id, category = Assets.Get<ItemCategory>(category) }
            .With("Rarity", rarity)
            .With("CharacterClass", characterClass)
            .With("StageMultiplier", 1f)
            .With("Level", 1)
            .With("BaseDamage", damage)
            .With("BaseDefence", defence)
            .With("BaseHealth", health)
            .With("Damage", 0)
            .With("Defence", 0)
            .With("Health", 0)
            .With("Upgrade", 1)
            .With("ForgeLevelUpgradeLevel", 0)
            .With("ItemBonusStats", affixes)
            .With("ElementType", ElementType.NA)
            .With("ElementalMultiplier", 1f);
        Assets.Add(kind);
        return kind;
    }
}
