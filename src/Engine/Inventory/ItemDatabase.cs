namespace Engine;

/// <summary>Finds item definitions and categories by id. To find them by name, use <see cref="Assets"/>.</summary>
public static class ItemDatabase
{
    static readonly Dictionary<uint, ItemDefinition> ById = [];
    static int _version;

    /// <summary>All item definitions, in the order in which they were added.</summary>
    public static IReadOnlyList<ItemDefinition> Definitions => Assets.All<ItemDefinition>();

    public static ItemDefinition? Find(uint id)
    {
        if (_version != Assets.Version)
        {
            _version = Assets.Version;
            ById.Clear();
            foreach (var definition in Definitions)
                ById.TryAdd(definition.id, definition);
        }
        return ById.GetValueOrDefault(id);
    }

    public static ItemCategory? FindCategory(uint id)
    {
        foreach (var category in Assets.All<ItemCategory>())
        {
            if (category.id == id)
                return category;
        }
        return null;
    }
}
