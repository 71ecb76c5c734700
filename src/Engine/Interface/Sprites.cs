namespace Engine;

/// <summary>A sign of one shape that still reads at 12 units. It is white: whoever shows it gives it a colour and an outline.</summary>
public sealed class Sign : Sprite
{
    public Sign(string name, string path) : base(name) => Path = path;

    /// <summary>On a grid of 24 by 24, y down: M move, L line, Q and C curves, Z close. Every closed part is filled.</summary>
    public string Path { get; }

    /// <summary>Cut out of it: the eyes of a skull, the hole of a cog.</summary>
    public string? Holes { get; init; }
}

/// <summary>
/// One rounded field of a piece. Its edges lie inside the rectangle by the inset (negative: outside).
/// </summary>
public readonly record struct Field(Padding Inset, float Radius, Colour Top, Colour Bottom)
{
    public Field(Padding inset, float radius, Colour colour) : this(inset, radius, colour, colour) { }

    /// <summary>Sinks when the thing is pressed, with everything that lies on it.</summary>
    public bool IsFace { get; init; }

    /// <summary>Not higher than this, or than the share of the height below.</summary>
    public float MostHeight { get; init; } = float.PositiveInfinity;

    public float HeightShare { get; init; } = 1;

    /// <summary>Shines softly from its middle instead of covering.</summary>
    public bool IsGlow { get; init; }

    /// <summary>Tells the player nothing, so the lowest quality does without it.</summary>
    public bool IsOrnament { get; init; }

    /// <summary>Darkens softly around its edge over this many units.</summary>
    public float Softness { get; init; }

    /// <summary>Covers so many units on all sides of the field instead of the field itself, which is a hole then.</summary>
    public float Around { get; init; }
}

/// <summary>A panel, plate or card: rounded fields on top of each other. It fits any size, edges and corners stay as they are.</summary>
public sealed class Piece : Sprite
{
    public Piece(string name, params Field[] fields) : base(name) => Fields = fields;

    public IReadOnlyList<Field> Fields { get; }
}

/// <summary>One of the pictures that make a collage.</summary>
/// <param name="Sprite">None is a plain field.</param>
/// <param name="Place">Seen from the lower left corner of the collage.</param>
/// <param name="Colour">Multiplies everything that is drawn.</param>
/// <param name="Outline">Width of the dark line around a sign.</param>
public readonly record struct Snippet(Sprite? Sprite, Area Place, Colour Colour, float Outline = 0);

/// <summary>
/// Several pictures as one, such as a thing on a coloured field, or a flag. Unlike a <see cref="Piece"/> it keeps its proportions:
/// corners and outlines grow with it.
/// </summary>
/// <param name="size">The units in which the places of its parts are told.</param>
public sealed class Collage(string name, Vector2 size, params Snippet[] parts) : Sprite(name)
{
    public Vector2 Size { get; } = size;

    public IReadOnlyList<Snippet> Parts { get; } = parts;
}

/// <summary>A picture within a text, and its colour unless the text names one.</summary>
public readonly record struct InlineSprite(Sprite Sprite, Colour Colour);

/// <summary>The pictures that texts name by number.</summary>
public static class InlineSprites
{
    static readonly Dictionary<int, InlineSprite> Known = [];

    public static void Set(int number, Sprite sprite, Colour? colour = null) => Known[number] = new(sprite, colour ?? Colour.White);

    public static InlineSprite? Get(int number) => Known.TryGetValue(number, out var sprite) ? sprite : null;
}
