namespace Engine;

/// <summary>Rich text in a rectangle.</summary>
public sealed class Label : Graphic, ILayoutElement
{
    readonly RichText _set = new(), _measured = new();
    string _text = "";
    FontFace? _font;
    float _size = 16, _shrinksTo, _lineHeight = 1, _preferredWidth;
    Anchor _alignment = Anchor.MiddleCenter;
    bool _wraps;
    Vector2 _setFor = new(-1);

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

    /// <summary>Height of a line in canvas units.</summary>
    public float Size { get => _size; set => Set(ref _size, value); }

    public Anchor Alignment { get => _alignment; set => Set(ref _alignment, value); }

    /// <summary>Breaks lines at the width of the rectangle.</summary>
    public bool Wraps { get => _wraps; set => Set(ref _wraps, value); }

    /// <summary>A text that is too large becomes smaller, down to this size. 0: it never does.</summary>
    public float ShrinksTo { get => _shrinksTo; set => Set(ref _shrinksTo, value); }

    public float LineHeight { get => _lineHeight; set => Set(ref _lineHeight, value); }

    /// <summary>Dark line around the letters, as a share of the size. Text on pictures needs it, sentences don't.</summary>
    public float Outline { get; set; } = .07f;

    public Colour OutlineColour { get; set; } = Colour.Ink;

    /// <summary>Shows only so many letters, for text that types itself. Negative: all.</summary>
    public int VisibleLetters { get; set; } = -1;

    /// <summary>What a player reads, without tags.</summary>
    public string PlainText => RichText.Strip(_text);

    /// <summary>The text as it stands in the rectangle now.</summary>
    public RichText Lines
    {
        get
        {
            if (_setFor != Rect.Size)
                SetLines();
            return _set;
        }
    }

    /// <summary>Distance from the rectangle's left edge to the text. Lines that may wrap fill the rectangle.</summary>
    public float Left => _wraps ? 0 : (Rect.Width - Lines.Width) * _alignment.Across();

    /// <summary>Distance from the rectangle's top to the first line.</summary>
    public float Top
    {
        get
        {
            float share = _alignment.Down(), top = (Rect.Height - Lines.Height) * share;
            // The eye takes the middle of the capitals for the middle of a line.
            return share == .5f ? top - (Font.Ascent - Font.CapitalHeight / 2 - .5f) * _size : top;
        }
    }

    /// <summary>Room that the text takes when no line is broken.</summary>
    public Vector2 PreferredSize
    {
        get
        {
            _measured.Set(_text, Style(_size, 0));
            return new(_measured.Width, _measured.Height);
        }
    }

    /// <summary>A hair more than measured, so that rounding never breaks a line.</summary>
    public float PreferredWidth => _preferredWidth + .1f;

    public float PreferredHeight { get; private set; }

    public void CalculateLayoutInputHorizontal() => _preferredWidth = PreferredSize.X;

    public void CalculateLayoutInputVertical()
    {
        _measured.Set(_text, Style(_size, _wraps ? Rect.Width : 0));
        PreferredHeight = _measured.Height;
    }

    void SetLines()
    {
        _setFor = Rect.Size;
        float size = _size;
        _set.Set(_text, Style(size, _wraps ? Rect.Width : 0));
        while (_shrinksTo > 0 && size > _shrinksTo && (_set.Width > Rect.Width + .1f || _set.Height > Rect.Height + .1f))
        {
            // Without line breaks the right size is known at once.
            float fit = _wraps ? size * .94f
                : size * MathF.Min(Rect.Width / MathF.Max(1, _set.Width), Rect.Height / MathF.Max(1, _set.Height)) * .995f;
            size = MathF.Max(_shrinksTo, MathF.Min(fit, size - .1f));
            _set.Set(_text, Style(size, _wraps ? Rect.Width : 0));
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
        _setFor = new(-1);
        if (Object is not null)
            Layout.MarkDirty(Rect);
    }
}

/// <summary>Bends the label of its object around a circle.</summary>
public sealed class CircleText : Component
{
    /// <summary>Positive: the middle of the circle lies below the text. Negative: above.</summary>
    public float Radius { get; set; } = 200;

    /// <summary>Asks for the letters to be placed anew.</summary>
    public bool ForceUpdate { get; set; }
}
