namespace Engine;

/// <summary>A white icon of one simple shape. Its colour and outline are set where it is used.</summary>
public sealed class Sign : Sprite
{
    public Sign(string name, string path) : base(name) => Path = path;

    /// <summary>
    /// The shape on a grid of 24 by 24, with y down: M moves, L draws a line, Q and C draw curves, Z closes the shape. Every closed part is
    /// filled.
    /// </summary>
    public string Path { get; }

    /// <summary>Parts that are cut out of the shape, such as the eyes of a skull. Written like <see cref="Path"/>.</summary>
    public string? Holes { get; init; }
}

/// <summary>
/// A rounded rectangle that is part of a <see cref="Piece"/>. <c>Inset</c> is the distance from the edges of the piece. If it is negative,
/// the rectangle extends beyond the piece.
/// </summary>
public readonly record struct Field(Padding Inset, float Radius, Colour Top, Colour Bottom)
{
    public Field(Padding inset, float radius, Colour colour) : this(inset, radius, colour, colour) { }

    /// <summary>Whether the field sinks when its control is pressed, as the control's text and icons do.</summary>
    public bool IsFace { get; init; }

    /// <summary>Largest height in units, measured from the top.</summary>
    public float MostHeight { get; init; } = float.PositiveInfinity;

    /// <summary>Share of the available height that the field fills, from the top.</summary>
    public float HeightShare { get; init; } = 1;

    /// <summary>Whether the field is a soft light, strongest in the middle, instead of a solid colour.</summary>
    public bool IsGlow { get; init; }

    /// <summary>Whether the field is only decoration. The lowest quality leaves it out.</summary>
    public bool IsOrnament { get; init; }

    /// <summary>Units over which the edge fades out. 0 is a sharp edge.</summary>
    public float Softness { get; init; }

    /// <summary>If above 0, the field is a hole, and the colours cover this many units around it on all sides.</summary>
    public float Around { get; init; }
}

/// <summary>A panel, button or card made of rounded fields. It can have any size, because edges and corners aren't stretched.</summary>
public sealed class Piece : Sprite
{
    public Piece(string name, params Field[] fields) : base(name) => Fields = fields;

    public IReadOnlyList<Field> Fields { get; }
}

/// <summary>One of the images in a collage.</summary>
/// <param name="Sprite">The image. Null draws a plain rectangle.</param>
/// <param name="Place">Rectangle relative to the lower left corner of the collage.</param>
/// <param name="Colour">Multiplies the colours of the image. White changes nothing.</param>
/// <param name="Outline">Width of the dark line around a <see cref="Sign"/>.</param>
public readonly record struct Snippet(Sprite? Sprite, Area Place, Colour Colour, float Outline = 0);

/// <summary>
/// Several images that are used as one, such as an object on a coloured field, or a flag. Unlike a <see cref="Piece"/>, a collage keeps its
/// proportions: corners and outlines grow with it.
/// </summary>
/// <param name="size">Size of the collage, in the units that its parts use for their places.</param>
public sealed class Collage(string name, Vector2 size, params Snippet[] parts) : Sprite(name)
{
    public Vector2 Size { get; } = size;

    public IReadOnlyList<Snippet> Parts { get; } = parts;
}

/// <summary>An image within a text, and its colour if the text doesn't set one.</summary>
public readonly record struct InlineSprite(Sprite Sprite, Colour Colour);

/// <summary>The images that texts can contain, by number.</summary>
public static class InlineSprites
{
    static readonly Dictionary<int, InlineSprite> Known = [];

    public static void Set(int number, Sprite sprite, Colour? colour = null) => Known[number] = new(sprite, colour ?? Colour.White);

    public static InlineSprite? Get(int number) => Known.TryGetValue(number, out var sprite) ? sprite : null;
}
