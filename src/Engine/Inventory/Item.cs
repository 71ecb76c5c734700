namespace Engine;

/// <summary>One item that somebody owns or could own. Reading an attribute makes no garbage.</summary>
public sealed class Item
{
    readonly List<ItemAttribute> _attributes;

    /// <summary>A new item with the definition's values. It belongs to nobody until a collection takes it.</summary>
    /// <param name="id">The id of a saved item; 0 gives a new one.</param>
    public Item(ItemDefinition definition, uint id = 0)
    {
        Definition = definition;
        Id = id != 0 ? id : PlayerInventory.NewId();
        _attributes = definition.DefaultItem._attributes.ConvertAll(attribute => attribute.Copy(owner: this));
    }

    Item(ItemDefinition definition, List<ItemAttribute> attributes) => (Definition, _attributes) = (definition, attributes);

    /// <summary>Unique in the inventory and never 0.</summary>
    public uint Id
    {
        get;
        internal set
        {
            field = value;
            Description = null;
        }
    }

    /// <summary>Whoever saves the item may keep its record here. It is forgotten as soon as the item changes.</summary>
    public object? Description { get; set; }

    public ItemDefinition Definition { get; }

    public string Name => Definition.Name;

    public ItemCategory Category => Definition.category;

    /// <summary>In the order of the definition.</summary>
    public IReadOnlyList<ItemAttribute> Attributes => _attributes;

    public bool HasAttribute(string name) => Definition.HasAttribute(name);

    /// <summary>The item's own value, else the definition's; the default of the type when it has no such attribute.</summary>
    public T? Get<T>(string name) => Find<T>(name) is { } attribute ? attribute.Current : default;

    /// <summary>Overrides the definition's value.</summary>
    public void Set<T>(string name, T value)
    {
        var attribute = Find<T>(name) ?? throw new ArgumentException($"{Name} has no attribute \"{name}\"; declare it in its definition.");
        attribute.Current = value;
    }

    /// <summary>
    /// What a text attribute means, parsed once for each text. All callers share the answer: they must not change it.
    /// </summary>
    public T? Parse<T>(string name, Func<string, T> parse) where T : class => Find<string>(name)?.Parse(parse);

    public override string ToString() => $"{Name} ({Id})";

    internal static Item DefaultOf(ItemDefinition definition) => new(definition, []);

    internal void Declare(ItemAttribute attribute) => _attributes.Add(attribute);

    ItemAttribute<T>? Find<T>(string name)
    {
        int place = Definition.PlaceOf(name);
        if (place < 0)
            return null;
        return _attributes[place] as ItemAttribute<T>
            ?? throw new InvalidCastException($"{Name}: \"{name}\" is a {_attributes[place].Type.Name}, not a {typeof(T).Name}.");
    }
}
