namespace Engine;

/// <summary>Lets the player choose a value from 0 to <see cref="Max"/>. A disabled slider serves as a progress bar.</summary>
public sealed class Slider : Selectable, IPointerDrag
{
    float _max = 1, _value;

    public Slider() => (Sinks, LooksDim) = (false, false);

    /// <summary>Raised with the new value, but only if it has really changed.</summary>
    public Listeners<float> Changed { get; } = new();

    /// <summary>Image whose fill shows the value.</summary>
    public Image? Bar { get; set; }

    /// <summary>Handle that is placed at the value.</summary>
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

    /// <summary>The value as a share of <see cref="Max"/>, from 0 to 1.</summary>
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

    /// <summary>Returns false for a disabled slider, so that the finger can drag the list around it.</summary>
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
