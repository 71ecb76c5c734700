namespace Engine;

/// <summary>A value from 0 to its most. Locked, it is a progress bar.</summary>
public sealed class Slider : Selectable, IPointerDrag
{
    float _max = 1, _value;

    public Slider() => (Sinks, LooksDim) = (false, false);

    /// <summary>Raised only when the value really changes.</summary>
    public Listeners<float> Changed { get; } = new();

    /// <summary>Its fill follows the value.</summary>
    public Image? Bar { get; set; }

    /// <summary>Stands where the value is.</summary>
    public RectTransform? Handle { get; set; }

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
        get => _max > 0 ? _value / _max : 0;
        set => Value = _max * value;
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
        value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, MathF.Max(0, _max));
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
