namespace Engine;

/// <summary>A value between two ends. Locked, it is a progress bar.</summary>
public sealed class Slider : Selectable, IPointerDrag
{
    float _min, _max = 1, _value;

    public Slider() => (Sinks, LooksDim) = (false, false);

    /// <summary>Raised only when the value really changes.</summary>
    public Listeners<float> Changed { get; } = new();

    /// <summary>Its fill follows the value.</summary>
    public Image? Bar { get; set; }

    /// <summary>Stands where the value is.</summary>
    public RectTransform? Handle { get; set; }

    public bool WholeNumbers { get; set; }

    public float Min
    {
        get => _min;
        set
        {
            _min = value;
            Value = _value;
            Show();
        }
    }

    public float Max
    {
        get => _max;
        set
        {
            _max = value;
            Value = _value;
            Show();
        }
    }

    public float Value { get => _value; set => Set(value, silently: false); }

    /// <summary>0 at the least, 1 at the most.</summary>
    public float Share
    {
        get => _max > _min ? (_value - _min) / (_max - _min) : 0;
        set => Value = float.Lerp(_min, _max, value);
    }

    public void SetSilently(float value) => Set(value, silently: true);

    public override void PointerDown(PointerEvent pointer)
    {
        base.PointerDown(pointer);
        Follow(pointer);
    }

    /// <summary>A locked one leaves the finger to the list that it lies on.</summary>
    public bool Follows(Vector2 way) => CanBeUsed;

    public void DragBegan(PointerEvent pointer) { }

    public void Dragged(PointerEvent pointer) => Follow(pointer);

    public void DragEnded(PointerEvent pointer) { }

    protected override void Created() => Show();

    void Follow(PointerEvent pointer)
    {
        if (!CanBeUsed)
            return;
        var rect = Object.Rect;
        float at = rect.ToLocal(new(PhoneFrame.ToCanvas(pointer.Position), 0)).X - rect.Area.X;
        Share = rect.Width > 0 ? Math.Clamp(at / rect.Width, 0, 1) : 0;
    }

    void Set(float value, bool silently)
    {
        value = float.IsNaN(value) ? _min : Math.Clamp(WholeNumbers ? MathF.Round(value) : value, _min, MathF.Max(_min, _max));
        if (value == _value)
            return;
        _value = value;
        Show();
        if (!silently)
            Changed.Raise(value, this);
    }

    void Show()
    {
        if (Bar.Exists())
            Bar.Fill = Share;
        if (Handle.Exists())
            (Handle.AnchorMin, Handle.AnchorMax) = (new(Share, Handle.AnchorMin.Y), new(Share, Handle.AnchorMax.Y));
    }
}
