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

    /// <summary>Looks whether the merged figure still shows this piece as it is. Needed after its material was changed; switching it on or off is noticed.</summary>
    public void UpdateStatus()
    {
        if (IsRunning)
            _combiner?.Refresh();
    }

    /// <summary>Built again only for another material, so a change of boots costs no more than the boots.</summary>
    internal Shape ShapeIn(Material? material, Func<Material?, Dictionary<string, Colour>> paintsOf, bool isFar)
    {
        if (_shape is not null && ReferenceEquals(material, _shapeOf) && _shape.IsFar == isFar)
            return _shape;
        (_shape, _shapeOf) = (new() { IsFar = isFar }, material);
        if (GetInParents<HandSlot>(inactive: true) is { } hand)
            Model.AddTo(_shape, Palette, hand.Joint, hand.PlaceOf(Model));
        else
            Model.AddTo(_shape, paintsOf(material), Side, IsSlender);
        return _shape;
    }

    protected override void Enabled()
    {
        _combiner = GetInParents<MeshCombiner>(inactive: true);
        _combiner?.Add(this);
    }

    protected override void Disabled() => _combiner?.Remove(this);
}

/// <summary>The inside of a closed hand. What lies below it is held.</summary>
public sealed class HandSlot : Component
{
    /// <summary>Seen from the elbow.</summary>
    public static readonly Vector3 Palm = new(0, -.31f, .02f);

    /// <summary>Blades stand up from a fist and a little outwards.</summary>
    public static readonly Vector3 UsualGrip = new(80, 0, 24);

    /// <summary>The fore arm that the hand belongs to.</summary>
    public Joint Joint { get; set; }

    /// <summary>Where and how a thing is held. The left hand does it the other way round.</summary>
    public Matrix4x4 PlaceOf(Model thing)
    {
        var grip = thing.Note("grip") is [var x, var y, var z, ..] ? new(x, y, z) : UsualGrip;
        var away = thing.Note("away") is [var side, var up, var front] ? new(side, up, front) : Vector3.Zero;
        var place = TurnZ(grip.Z) * TurnX(grip.X) * TurnY(grip.Y) * Move(Palm + away);
        return Joint == Joint.ForeL ? Mirror * place * Mirror : place;
    }
}
