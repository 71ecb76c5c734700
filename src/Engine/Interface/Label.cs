namespace Engine;

/// <summary>Shows text in a rectangle. The text may contain the tags of <see cref="RichText"/>.</summary>
public sealed class Label : Graphic, ILayoutElement
{
    readonly RichText _lines = new(), _measured = new();
    string _text = "";
    FontFace? _font;
    float _size = 16, _shrinksTo, _lineHeight = 1, _preferredWidth;
    Anchor _alignment = Anchor.MiddleCenter;
    bool _wraps;
    Vector2 _linesFor = new(-1);

    public Label() => CatchesPointer = false;

    public string Text
    {
        get => _text;
        set
        {
            value ??= "";
            if (value == _text)
                return;
            _text = value;
            Changed();
        }
    }

    public FontFace Font { get => _font ??= Fonts.Bold; set => Set(ref _font, value); }

    /// <summary>Font size in canvas units.</summary>
    public float Size { get => _size; set => Set(ref _size, value); }

    public Anchor Alignment { get => _alignment; set => Set(ref _alignment, value); }

    /// <summary>Whether lines break at the width of the rectangle.</summary>
    public bool Wraps { get => _wraps; set => Set(ref _wraps, value); }

    /// <summary>Smallest size to which the text may shrink if it doesn't fit. With 0, the text never shrinks.</summary>
    public float ShrinksTo { get => _shrinksTo; set => Set(ref _shrinksTo, value); }

    public float LineHeight { get => _lineHeight; set => Set(ref _lineHeight, value); }

    /// <summary>Width of the outline around the letters, as a share of the font size.</summary>
    public float Outline { get; set; } = .07f;

    public Colour OutlineColour { get; set; } = Colour.Ink;

    /// <summary>Number of letters that are shown, for text that appears letter by letter. Negative shows all.</summary>
    public int VisibleLetters { get; set; } = -1;

    /// <summary>The text without tags, as a player reads it.</summary>
    public string PlainText => RichText.Strip(_text);

    /// <summary>The text with its line breaks, for the current size of the rectangle.</summary>
    public RichText Lines
    {
        get
        {
            if (_linesFor != Rect.Size)
                UpdateLines();
            return _lines;
        }
    }

    /// <summary>
    /// Distance from the rectangle's left edge to the text. 0 for text that wraps, because its lines are already aligned within the
    /// rectangle.
    /// </summary>
    public float Left => _wraps ? 0 : (Rect.Width - Lines.Width) * _alignment.Across();

    /// <summary>Distance from the rectangle's top edge to the first line.</summary>
    public float Top
    {
        get
        {
            float share = _alignment.Down(), top = (Rect.Height - Lines.Height) * share;
            // Centres the capital letters instead of the whole line, because this looks right.
            return share == .5f ? top - (Font.Ascent - Font.CapitalHeight / 2 - .5f) * _size : top;
        }
    }

    /// <summary>Size of the text without wrapping.</summary>
    public Vector2 PreferredSize
    {
        get
        {
            _measured.Set(_text, Style(_size, 0));
            return new(_measured.Width, _measured.Height);
        }
    }

    /// <summary>Width of the text without wrapping, and a little more, so that rounding doesn't cause a line break.</summary>
    public float PreferredWidth => _preferredWidth + .1f;

    public float PreferredHeight { get; private set; }

    public void CalculateLayoutInputHorizontal() => _preferredWidth = PreferredSize.X;

    public void CalculateLayoutInputVertical()
    {
        _measured.Set(_text, Style(_size, _wraps ? Rect.Width : 0));
        PreferredHeight = _measured.Height;
    }

    void UpdateLines()
    {
        _linesFor = Rect.Size;
        float size = _size;
        _lines.Set(_text, Style(size, _wraps ? Rect.Width : 0));
        while (_shrinksTo > 0 && size > _shrinksTo && (_lines.Width > Rect.Width + .1f || _lines.Height > Rect.Height + .1f))
        {
            // Without wrapping, the size that fits can be calculated. With wrapping, it is found in small steps.
            float fit = _wraps ? size * .94f
                : size * MathF.Min(Rect.Width / MathF.Max(1, _lines.Width), Rect.Height / MathF.Max(1, _lines.Height)) * .995f;
            size = MathF.Max(_shrinksTo, MathF.Min(fit, size - .1f));
            _lines.Set(_text, Style(size, _wraps ? Rect.Width : 0));
        }
    }

    TextStyle Style(float size, float width) =>
        new(Font, size) { Width = width, Alignment = _alignment, LineHeight = _lineHeight };

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Changed();
    }

    void Changed()
    {
        _linesFor = new(-1);
        if (Object is not null)
            Layout.MarkDirty(Rect);
    }
}

/// <summary>Bends the label on its object around a circle.</summary>
public sealed class CircleText : Component
{
    /// <summary>Radius of the circle. If positive, its centre lies below the text; if negative, above.</summary>
    public float Radius { get; set; } = 200;

    /// <summary>Has no effect, because the letters are placed whenever the text is drawn. Drawing resets this to false.</summary>
    public bool ForceUpdate { get; set; }
}
