namespace Engine;

/// <summary>Something visible on a canvas. It only describes; the window draws it.</summary>
public abstract class Graphic : Component, IHasColour, IFades
{
    /// <summary>Multiplies everything that is drawn.</summary>
    public Colour Colour { get; set; } = Colour.White;

    public float Opacity { get => Colour.A; set => Colour = Colour with { A = value }; }

    /// <summary>The number "_Grey" (0 to 1) takes the colour away.</summary>
    public Material? Material { get; set; }

    /// <summary>Whether the pointer stops here. Text lets it through unless told otherwise.</summary>
    public bool CatchesPointer { get; set; } = true;

    public RectTransform Rect => Object.Rect;

    protected override void Enabled() => Layout.MarkDirty(Rect);

    protected override void Disabled() => Layout.MarkDirty(Rect);
}

public enum ImageForm
{
    /// <summary>Keeps the proportions of its picture, as large as fits.</summary>
    Whole,

    /// <summary>Pulled to the rectangle.</summary>
    Stretched,

    /// <summary>Only a share of it is shown, for bars and cooldowns.</summary>
    Filled,
}

public enum FillWay { LeftToRight, RightToLeft, BottomToTop, TopToBottom, Clockwise }

/// <summary>A sprite in a rectangle. Without a sprite it is a plain field of its colour.</summary>
public sealed class Image : Graphic
{
    float _fill = 1;

    public Sprite? Sprite { get; set; }

    /// <summary>Theme pieces such as panels and plates always keep their corners and edges, whatever the form.</summary>
    public ImageForm Form { get; set; }

    public FillWay FillWay { get; set; }

    /// <summary>Width of the dark line around a sign, in units.</summary>
    public float Outline { get; set; }

    /// <summary>0 to 1.</summary>
    public float Fill { get => _fill; set => _fill = Math.Clamp(value, 0, 1); }
}

/// <summary>Lines through points, seen from the rectangle's pivot.</summary>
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

/// <summary>Light behind something worth looking at: a soft glow and sunbeams that turn slowly.</summary>
public sealed class Rays : Graphic
{
    /// <summary>0: only the glow.</summary>
    public int Count { get; set; } = 18;

    /// <summary>Turns per second.</summary>
    public float Speed { get; set; } = .01f;

    /// <summary>How strong the glow in the middle is, 0 to 1.</summary>
    public float Glow { get; set; } = .5f;

    public Rays() => CatchesPointer = false;
}

/// <summary>A bright band that runs over the image of its object.</summary>
public sealed class ShineEffect : Component
{
    float _time = -1;

    /// <summary>Seconds for one pass.</summary>
    public float Duration { get; set; } = .8f;

    /// <summary>Seconds between two passes. Negative: only one pass.</summary>
    public float Pause { get; set; } = 1.5f;

    public Colour Colour { get; set; } = Colour.White.Cover(.5f);

    public bool PlaysOnEnable { get; set; }

    public bool IsPlaying => _time >= 0;

    /// <summary>Where the band is, 0 to 1; none between two passes.</summary>
    public float? Place => _time >= 0 && _time < Duration ? _time / Duration : null;

    /// <summary>Starts unless it is running.</summary>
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
