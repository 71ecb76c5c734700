namespace Engine;

/// <summary>A soft light in the air that faces the camera. It adds colour and hides nothing. Keep it behind figures, never over a face.</summary>
public sealed class Glow : Renderer
{
    public float Size { get; set; } = 1;

    public Colour Colour { get; set; } = Colour.Hex(0xffb050);

    /// <summary>Units that it stands behind its object, seen from the camera.</summary>
    public float Behind { get; set; }
}

/// <summary>A soft level disc: a patch of mist over the ground, or the shadow of a cloud.</summary>
public sealed class Patch : Renderer
{
    public float Size { get; set; } = 3;

    public Colour Colour { get; set; } = Colour.Hex(0x8fb8c8, .3f);
}

/// <summary>A flat ring on the ground, under a fighter or around an area.</summary>
public sealed class GroundRing : Renderer
{
    public static readonly Colour Hero = Colour.Hex(0x6fe08a), Foe = Colour.Hex(0xe0584a);

    /// <summary>Outer radius in units. The ring doesn't grow with its object.</summary>
    public float Radius { get; set; } = .62f;

    /// <summary>Width of the band as a share of the radius; 1 is a disc.</summary>
    public float Width { get; set; } = .16f;

    public Colour Colour { get; set; } = Hero;
}

public enum TextAnchor { Left, Middle, Right }

/// <summary>Text in the world that faces the camera, such as the numbers that rise from a hit.</summary>
public sealed class TextMesh : Renderer, IHasColour
{
    public string Text { get; set; } = "";

    /// <summary>Height of a line in units of the world.</summary>
    public float Size { get; set; } = .6f;

    public Colour Colour { get; set; } = Colour.White;

    public TextAnchor Anchor { get; set; } = TextAnchor.Middle;

    /// <summary>Drawn over everything that stands in front of it.</summary>
    public bool IsOnTop { get; set; } = true;
}
