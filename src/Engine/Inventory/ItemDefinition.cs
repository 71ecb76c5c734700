namespace Engine;

/// <summary>Describes one type of item: its category, its attributes and their values. A single item can override each value.</summary>
public sealed class ItemDefinition : DataAsset
{
    readonly Dictionary<string, int> _places = [];

    public uint id;
    public ItemCategory category = null!;

    public ItemDefinition() => DefaultItem = Item.DefaultOf(this);

    /// <summary>An item with the definition's own values. It belongs to no inventory and has the id 0.</summary>
    public Item DefaultItem { get; }

    /// <summary>Adds an attribute. This must happen before the first item is created, because items find attributes by position.</summary>
    public ItemDefinition With<T>(string name, T value)
    {
        _places.Add(name, _places.Count);
        DefaultItem.Declare(new ItemAttribute<T>(name, value));
        return this;
    }

    public bool HasAttribute(string name) => _places.ContainsKey(name);

    /// <summary>Returns the definition's value of an attribute, or the default of the type if there is no such attribute.</summary>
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
