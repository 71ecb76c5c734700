namespace Engine;

/// <summary>What all items of one sort have in common. Each attribute has a type and a value that an item may override.</summary>
public sealed class ItemDefinition : DataAsset
{
    readonly Dictionary<string, int> _places = [];

    public uint id;
    public ItemCategory category = null!;

    public ItemDefinition() => DefaultItem = Item.DefaultOf(this);

    /// <summary>An item with the definition's own values. It belongs to nobody and has the id 0.</summary>
    public Item DefaultItem { get; }

    /// <summary>Adds an attribute. All are declared before the first item is made; their order stays.</summary>
    public ItemDefinition With<T>(string name, T value)
    {
        _places.Add(name, _places.Count);
        DefaultItem.Declare(new ItemAttribute<T>(name, value));
        return this;
    }

    public bool HasAttribute(string name) => _places.ContainsKey(name);

    /// <summary>The definition's value; the default of the type when it has no such attribute.</summary>
    public T? Get<T>(string name) => DefaultItem.Get<T>(name);

    internal int PlaceOf(string name) => _places.GetValueOrDefault(name, -1);

    protected internal override void Check()
    {
        if (id == 0 || ItemDatabase.Find(id) != this)
            throw new ContentException($"{Name}: the id {id} is 0 or belongs to another item; give it its own.");
        if (category == null)
            throw new ContentException($"{Name}: it has no category; name one.");
    }
}
