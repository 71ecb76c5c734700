namespace Engine;

/// <summary>
/// Light, fog and background of a place. Colours of light are linear and may exceed 1; distances are in units. To describe a new place,
/// start from one of the presets and change it using <c>with</c>.
/// </summary>
public sealed record Mood
{
    /// <summary>Direction in which the light of sun or moon travels.</summary>
    public required Vector3 Direction { get; init; }

    /// <summary>Colour of the light of sun or moon.</summary>
    public required Vector3 Sun { get; init; }

    /// <summary>Colour of the fill light that comes from below.</summary>
    public required Vector3 Ground { get; init; }

    /// <summary>Colour of the fill light that comes from above.</summary>
    public required Vector3 Sky { get; init; }

    public Colour FogColour { get; init; } = Colour.Hex(0x080812);

    /// <summary>Distance from the camera at which the fog begins.</summary>
    public float FogFrom { get; init; } = 900;

    /// <summary>Distance from the camera at which models disappear in the fog.</summary>
    public float FogTo { get; init; } = 1000;

    /// <summary>Colour of the mist on the ground. Its alpha is the density.</summary>
    public Colour Mist { get; init; } = Colour.Clear;

    /// <summary>How strongly light from the sky brightens the outlines of figures and things.</summary>
    public float Rim { get; init; } = .9f;

    /// <summary>Factor on the fill light close to the ground. Below 1, it is darker there.</summary>
    public float Foot { get; init; } = .72f;

    /// <summary>Width, in units, of the area that has shadows. In a smaller area, the shadows are sharper.</summary>
    public float ShadowWidth { get; init; } = 26;

    /// <summary>Background for cameras that have none of their own. Null uses the colour of the fog.</summary>
    public Backdrop? Backdrop { get; init; }

    public static readonly Mood Dungeon = new()
    {
        Direction = new(-.45f, -1, -.35f),
        Sun = new(.62f, .62f, .80f),
        Ground = new(.07f, .05f, .12f),
        Sky = new(.15f, .17f, .32f),
        FogFrom = 18,
        FogTo = 44,
        Backdrop = new() { Top = Colour.Hex(0x08070f), Bottom = Colour.Hex(0x08070f) },
    };

    public static readonly Mood Night = new()
    {
        Direction = new(.42f, -.8f, .36f),
        Sun = new(.30f, .42f, .84f),
        Ground = new(.02f, .024f, .075f),
        Sky = new(.045f, .07f, .19f),
        FogColour = Colour.Hex(0x262b6b),
        FogFrom = 22,
        FogTo = 44,
        Rim = .7f,
        Backdrop = new() { Top = Colour.Hex(0x120f3c), Bottom = Colour.Hex(0x3a3f92), Stars = 90, Moon = new(.26f, .13f) },
    };

    public static readonly Mood Day = new()
    {
        Direction = new(.62f, -1, -.30f),
        Sun = new(1.18f, 1.02f, .76f),
        Ground = new(.15f, .17f, .15f),
        Sky = new(.27f, .37f, .52f),
        FogColour = Colour.Hex(0xa8d6db),
        FogFrom = 24,
        FogTo = 70,
        Backdrop = new() { Top = Colour.Hex(0x5fb4e0), Bottom = Colour.Hex(0xd2eee6) },
    };

    /// <summary>A warm main light and violet shadows, for example for portraits.</summary>
    public static readonly Mood Stage = new()
    {
        Direction = new(-.5f, -.9f, -.75f),
        Sun = new(1.12f, 1.0f, .86f),
        Ground = new(.17f, .13f, .27f),
        Sky = new(.34f, .38f, .60f),
        Backdrop = new() { Top = Colour.Hex(0x2a1c58), Bottom = Colour.Hex(0x4b3590), Rays = 22, RayColour = Colour.Hex(0xb070ff, .45f) },
    };
}

/// <summary>What is painted behind a scene: a colour gradient, and optionally stars, a moon and sunbeams.</summary>
public sealed record Backdrop
{
    public Colour Top { get; init; } = Colour.Hex(0x08070f);
    public Colour Bottom { get; init; } = Colour.Hex(0x08070f);

    /// <summary>Number of stars in the upper half of the background.</summary>
    public int Stars { get; init; }

    /// <summary>
    /// Position of the moon, from (0, 0) at the upper left of the view to (1, 1) at the lower right. Null if there is no moon.
    /// </summary>
    public Vector2? Moon { get; init; }

    /// <summary>Radius of the moon, as a share of the view's width or of 9/16 of its height, whichever is smaller.</summary>
    public float MoonSize { get; init; } = .065f;

    /// <summary>Number of sunbeams. They turn slowly around <see cref="RayMiddle"/>.</summary>
    public int Rays { get; init; }

    public Colour RayColour { get; init; } = Colour.Hex(0xffd080, .5f);

    /// <summary>Point where the sunbeams meet, from (0, 0) at the upper left of the view to (1, 1) at the lower right.</summary>
    public Vector2 RayMiddle { get; init; } = new(.5f, .4f);
}
