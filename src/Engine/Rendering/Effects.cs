namespace Engine;

/// <summary>A soft light in the air that faces the camera. It brightens what is behind it and hides nothing.</summary>
public sealed class Glow : Renderer
{
    public float Size { get; set; } = 1;

    public Colour Colour { get; set; } = Colour.Hex(0xffb050);

    /// <summary>Units by which the light is drawn behind its object, as seen from the camera.</summary>
    public float Behind { get; set; }
}

/// <summary>A soft horizontal disc: a patch of mist over the ground, or the shadow of a cloud.</summary>
public sealed class Patch : Renderer
{
    public float Size { get; set; } = 3;

    public Colour Colour { get; set; } = Colour.Hex(0x8fb8c8, .3f);
}

public enum TextAnchor { Left, Middle, Right }

/// <summary>Text in the world that faces the camera, such as the numbers that rise from a hit.</summary>
public sealed class TextMesh : Renderer, IHasColour
{
    public string Text { get; set; } = "";

    /// <summary>Height of a line in units, if the object isn't scaled.</summary>
    public float Size { get; set; } = .6f;

    public Colour Colour { get; set; } = Colour.White;

    public TextAnchor Anchor { get; set; } = TextAnchor.Middle;

    /// <summary>Whether the text is drawn over everything that stands in front of it.</summary>
    public bool IsOnTop { get; set; } = true;
}
