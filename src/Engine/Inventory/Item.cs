namespace Engine;

/// <summary>A single item, with its own values for the attributes of its definition.</summary>
public sealed class Item
{
    readonly List<ItemAttribute> _attributes;

    /// <summary>Creates an item with the values of its definition. To give it to the player, add it to a collection.</summary>
    /// <param name="id">The id of a saved item, or 0 for a new id.</param>
    public Item(ItemDefinition definition, uint id = 0)
    {
        Definition = definition;
        Id = id != 0 ? id : PlayerInventory.NewId();
        _attributes = definition.DefaultItem._attributes.ConvertAll(attribute => attribute.Copy(owner: this));
    }

    Item(ItemDefinition definition, List<ItemAttribute> attributes) => (Definition, _attributes) = (definition, attributes);

    /// <summary>Number that identifies the item in its collection. 0 for the default item of a definition.</summary>
    public uint Id
    {
        get;
        internal set
        {
            field = value;
            Description = null;
        }
    }

    /// <summary>Cached record for saving the item, set by the code that saves it. Becomes null when the item changes.</summary>
    public object? Description { get; set; }

    public ItemDefinition Definition { get; }

    public string Name => Definition.Name;

    public ItemCategory Category => Definition.category;

    /// <summary>All attributes, in the order in which the definition declares them.</summary>
    public IReadOnlyList<ItemAttribute> Attributes => _attributes;

    public bool HasAttribute(string name) => Definition.HasAttribute(name);

    /// <summary>
    /// Returns the value of an attribute: the item's own value, or else that of the definition. Without such an attribute, returns the
    /// default of the type.
    /// </summary>
    public T? Get<T>(string name) => Find<T>(name) is { } attribute ? attribute.Current : default;

    /// <summary>Sets the item's own value for an attribute. Throws an exception if the definition doesn't have the attribute.</summary>
    public void Set<T>(string name, T value)
    {
        var attribute = Find<T>(name) ?? throw new ArgumentException($"{Name} has no attribute \"{name}\"; declare it in its definition.");
        attribute.Current = value;
    }

    /// <summary>
    /// Returns the parsed value of a text attribute. The result is kept until the text changes. All callers share it, so they must not
    /// change it.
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
