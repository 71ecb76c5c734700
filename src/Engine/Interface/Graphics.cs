namespace Engine;

/// <summary>Base class of everything visible on a canvas. A graphic only describes what it looks like; the window draws it.</summary>
public abstract class Graphic : Component, IHasColour, IFades
{
    /// <summary>
    /// Images are multiplied by this colour, so white changes nothing. Letters have this colour unless a tag sets another one.
    /// </summary>
    public Colour Colour { get; set; } = Colour.White;

    public float Opacity { get => Colour.A; set => Colour = Colour with { A = value }; }

    /// <summary>Optional settings for drawing, such as "_Grey": from 0 (full colour) to 1 (greyscale).</summary>
    public Material? Material { get; set; }

    /// <summary>Whether the pointer stops here instead of reaching what lies behind. By default, text lets the pointer through.</summary>
    public bool CatchesPointer { get; set; } = true;

    public RectTransform Rect => Object.Rect;

    protected override void Enabled() => Layout.MarkDirty(Rect);

    protected override void Disabled() => Layout.MarkDirty(Rect);
}

public enum ImageForm
{
    /// <summary>The image keeps its proportions and is as large as fits.</summary>
    Whole,

    /// <summary>
    /// The image is stretched to the rectangle. A <see cref="Sign"/>, a <see cref="Collage"/> or a portrait still keeps its proportions.
    /// </summary>
    Stretched,

    /// <summary>Only the share <see cref="Image.Fill"/> of the image is shown, for example for bars and cooldowns.</summary>
    Filled,
}

public enum FillWay { LeftToRight, RightToLeft, BottomToTop, TopToBottom, Clockwise }

/// <summary>Shows a sprite in a rectangle. Without a sprite, the rectangle is filled with the colour.</summary>
public sealed class Image : Graphic
{
    float _fill = 1;

    public Sprite? Sprite { get; set; }

    /// <summary>
    /// How the sprite fits into the rectangle. A <see cref="Piece"/>, such as a panel, adapts to any rectangle, so
    /// <see cref="ImageForm.Whole"/> and <see cref="ImageForm.Stretched"/> look the same.
    /// </summary>
    public ImageForm Form { get; set; }

    public FillWay FillWay { get; set; }

    /// <summary>Width of the dark line around a <see cref="Sign"/>, in units. Ignored for other sprites.</summary>
    public float Outline { get; set; }

    /// <summary>Share of the image that is shown, from 0 to 1, if the form is <see cref="ImageForm.Filled"/>.</summary>
    public float Fill { get => _fill; set => _fill = Math.Clamp(value, 0, 1); }
}

/// <summary>A line through several points, which are relative to the rectangle's pivot.</summary>
public sealed class Polyline : Graphic
{
    public List<Vector2> Points { get; } = [];

    public float Thickness { get; set; } = 3;

    public bool IsClosed { get; set; }

    public Polyline() => CatchesPointer = false;

    public void Set(params ReadOnlySpan<Vector2> points)
    {
        Points.Clear();
        Points.AddRange(points);
    }
}

/// <summary>Light behind something special: a soft glow, and sunbeams that turn slowly.</summary>
public sealed class Rays : Graphic
{
    /// <summary>Number of sunbeams. 0 leaves only the glow.</summary>
    public int Count { get; set; } = 18;

    /// <summary>Full turns of the sunbeams per second.</summary>
    public float Speed { get; set; } = .01f;

    /// <summary>Strength of the glow in the middle, from 0 to 1.</summary>
    public float Glow { get; set; } = .5f;

    public Rays() => CatchesPointer = false;
}

/// <summary>Moves a bright band across the image on its object.</summary>
public sealed class ShineEffect : Component
{
    float _time = -1;

    /// <summary>Seconds in which the band crosses the image.</summary>
    public float Duration { get; set; } = .8f;

    /// <summary>Seconds between two passes of the band. If negative, there is only one pass.</summary>
    public float Pause { get; set; } = 1.5f;

    public Colour Colour { get; set; } = Colour.White.Cover(.5f);

    public bool PlaysOnEnable { get; set; }

    public bool IsPlaying => _time >= 0;

    /// <summary>Position of the band, from 0 to 1. Null while there is no band.</summary>
    public float? Place => _time >= 0 && _time < Duration ? _time / Duration : null;

    /// <summary>Starts the effect. Does nothing if it is already running.</summary>
    public void Play() => _time = MathF.Max(_time, 0);

    public void Stop() => _time = -1;

    public void Restart() => _time = 0;

    protected override void Enabled()
    {
        if (PlaysOnEnable)
            Play();
    }

    protected override void Frame()
    {
        if (_time < 0)
            return;
        _time += Clock.RealDelta;
        if (_time < Duration + MathF.Max(0, Pause))
            return;
        _time = Pause < 0 ? -1 : 0;
    }
}
