namespace Engine;

/// <summary>The player's items, in named collections. A collection is created when it is first requested.</summary>
public static class PlayerInventory
{
    static readonly Dictionary<string, ItemCollection> Collections = [];

    /// <summary>Number that increases whenever any item is added, removed or changed, even an item that the player doesn't own.</summary>
    public static long Changes { get; internal set; }

    /// <summary>The collection "Inventory", which contains the player's items.</summary>
    public static ItemCollection Items { get; } = Collection("Inventory");

    public static ItemCollection Collection(string name)
    {
        if (!Collections.TryGetValue(name, out var collection))
            Collections[name] = collection = new(name);
        return collection;
    }

    public static void Clear()
    {
        foreach (var collection in Collections.Values)
            collection.Clear();
    }

    internal static uint NewId()
    {
        while (true)
        {
            uint id = (uint)Dice.Range(1, int.MaxValue);
            if (Collections.Values.All(collection => collection.Find(id) is null))
                return id;
        }
    }
}
