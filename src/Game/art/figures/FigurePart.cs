namespace Game;

/// <summary>
/// A piece of a hero: a part of the body, a part of the armour or a thing in a hand. Pieces aren't drawn separately:
/// the <see cref="MeshCombiner"/> of a parent merges all pieces that are active.
/// </summary>
public sealed class FigurePart : Renderer
{
    /// <summary>Colours that differ between heroes: their names in .model files, and their properties in materials.</summary>
    public static readonly (string paint, string property)[] Surfaces =
    [
        ("cloth", "_Color_Primary"), ("gem", "_Color_Secondary"),
        ("leather", "_Color_Leather_Primary"), ("strap", "_Color_Leather_Secondary"),
        ("steel", "_Color_Metal_Primary"), ("trim", "_Color_Metal_Secondary"), ("dark", "_Color_Metal_Dark"),
        ("hair", "_Color_Hair"), ("skin", "_Color_Skin"), ("stubble", "_Color_Stubble"),
        ("scar", "_Color_Scar"), ("art", "_Color_BodyArt"), ("eyes", "_Color_Eyes"),
    ];

    MeshCombiner? _combiner;
    Shape? _shape;
    Material? _shapeOf;

    public Model Model { get; set; }

    /// <summary>Side of the body that this piece is for. Models of arms and legs are used for both sides.</summary>
    public Side Side { get; set; }

    public bool IsSlender { get; set; }

    /// <summary>
    /// Name of the palette for a held thing, whose colours depend on its rarity. Null for parts of the body and of the armour.
    /// </summary>
    public string? Palette { get; set; }

    /// <summary>
    /// Merges all pieces of the hero again, at the end of the frame. Only needed after the piece got another material. Enabling
    /// or disabling a piece does this automatically.
    /// </summary>
    public void UpdateStatus()
    {
        if (IsRunning)
            _combiner?.Refresh();
    }

    /// <summary>Returns the shape of this piece. It is only rebuilt for another material or level of detail.</summary>
    internal Shape Build(Func<Material?, Dictionary<string, Colour>> paintsOf, bool isFar)
    {
        if (_shape is not null && ReferenceEquals(SharedMaterial, _shapeOf) && _shape.IsFar == isFar)
            return _shape;
        (_shape, _shapeOf) = (new() { IsFar = isFar }, SharedMaterial);
        if (GetInParents<HandSlot>(inactive: true) is { } hand)
            Model.AddTo(_shape, Palette, hand.Joint, hand.PlaceOf(Model));
        else
            Model.AddTo(_shape, paintsOf(SharedMaterial), Side, IsSlender);
        return _shape;
    }

    protected override void Enabled()
    {
        _combiner = GetInParents<MeshCombiner>(inactive: true);
        _combiner?.Add(this);
    }

    protected override void Disabled() => _combiner?.Remove(this);
}
