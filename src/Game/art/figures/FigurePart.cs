namespace Game;

/// <summary>
/// A piece of a hero: of its body, of what it wears, or a thing in its hand. Nobody draws it by itself;
/// the <see cref="MeshCombiner"/> above it merges all pieces that are switched on.
/// </summary>
public sealed class FigurePart : Renderer
{
    /// <summary>Which colour of a material each paint of the .model texts stands for.</summary>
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

    /// <summary>Of models that dress both sides, the one that this piece is.</summary>
    public Side Side { get; set; }

    public bool IsSlender { get; set; }

    /// <summary>For things in a hand, which have the colours of their own rarity.</summary>
    public string? Palette { get; set; }

    /// <summary>
    /// Looks whether the merged figure still shows this piece as it is. Needed after its material was changed;
    /// switching it on or off is noticed.
    /// </summary>
    public void UpdateStatus()
    {
        if (IsRunning)
            _combiner?.Refresh();
    }

    /// <summary>Built again only for another material, so a change of boots costs no more than the boots.</summary>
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
