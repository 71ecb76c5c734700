namespace Engine;

public enum ScrollEnds
{
    /// <summary>The content can be pulled beyond its end and springs back.</summary>
    Elastic,

    /// <summary>The content stops at its end.</summary>
    Clamped,

    /// <summary>The content can be moved anywhere.</summary>
    Unrestricted,
}

/// <summary>
/// Shows a part of larger content, which the player moves with a finger or the mouse wheel. With <see cref="Inertia"/>, the content glides
/// on after a push.
/// </summary>
public sealed class ScrollView : Component, IPointerDrag, IPointerWheel, ILayoutElement
{
    /// <summary>Share of the speed that is left after a second of gliding.</summary>
    const float Friction = .06f;

    const float WheelStep = 90, WheelSpeed = 14, SpringSeconds = .09f;

    bool _dragging;
    Vector2 _contentAtDrag, _pointerAtDrag, _speed, _wheelLeft, _before;

    public RectTransform Content { get; set; } = null!;

    public RectTransform Viewport { get; set; } = null!;

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    public ScrollEnds Ends { get; set; }

    public bool Inertia { get; set; } = true;

    /// <summary>Speed of the content in units per second. Setting this also ends a movement by the mouse wheel.</summary>
    public Vector2 Velocity { get => _speed; set => (_speed, _wheelLeft) = (value, default); }

    public bool IsDragged => _dragging;

    /// <summary>Raised with the new <see cref="NormalizedPosition"/>.</summary>
    public Listeners<Vector2> Changed { get; } = new();

    /// <summary>
    /// Scroll position: x is 0 at the left and 1 at the right, y is 0 at the bottom and 1 at the top. Below 0 or above 1 while the content
    /// is pulled beyond its end.
    /// </summary>
    public Vector2 NormalizedPosition
    {
        get => new(Normalized(0), Normalized(1));
        set
        {
            if (Horizontal)
                SetNormalized(0, value.X);
            if (Vertical)
                SetNormalized(1, value.Y);
        }
    }

    public void SetNormalized(int axis, float share)
    {
        Layout.ForceUpdate();
        var (view, content) = (ViewArea, ContentArea);
        float hidden = content.Size[axis] - view.Size[axis];
        float start = axis == 0 ? content.X : content.Y, wanted = (axis == 0 ? view.X : view.Y) - share * hidden;
        var place = Content.AnchoredPosition;
        place[axis] += wanted - start;
        Content.AnchoredPosition = place;
    }

    /// <summary>Stops the gliding content when a finger comes down on it, even on a button.</summary>
    public void Touched(PointerEvent pointer) => Velocity = default;

    public bool Follows(Vector2 way) => MathF.Abs(way.X) > MathF.Abs(way.Y) ? Horizontal : Vertical;

    public void DragBegan(PointerEvent pointer)
    {
        _dragging = true;
        _contentAtDrag = Content.AnchoredPosition;
        _pointerAtDrag = Local(pointer.Position);
    }

    public void Dragged(PointerEvent pointer)
    {
        if (!_dragging)
            return;
        var place = _contentAtDrag + AlongScrollAxes(Local(pointer.Position) - _pointerAtDrag);
        var over = Overshoot(place - Content.AnchoredPosition);
        if (Ends == ScrollEnds.Elastic)
            place += new Vector2(over.X - Rubber(over.X, ViewArea.Width), over.Y - Rubber(over.Y, ViewArea.Height));
        else
            place += over;
        Content.AnchoredPosition = place;
    }

    public void DragEnded(PointerEvent pointer) => _dragging = false;

    public void WheelTurned(PointerEvent pointer)
    {
        var wheel = pointer.Wheel;
        // A normal mouse wheel also moves content that only scrolls sideways.
        if (Horizontal && !Vertical && wheel.X == 0)
            wheel = new(-wheel.Y, 0);
        var step = AlongScrollAxes(new(-wheel.X, -wheel.Y)) * WheelStep;
        if ((step + Overshoot(step)).LengthSquared() < 1 && Pointer.HandlerAbove<IPointerWheel>(Object) is { } above)
        {
            // If this view can't scroll further, it passes the event on, for example to a scroll view around it.
            Pointer.Send<IPointerWheel>(above, handler => handler.WheelTurned(pointer));
            return;
        }
        _speed = default;
        _wheelLeft += step;
    }

    protected override void Disabled() => (_dragging, Velocity) = (false, default);

    protected override void LateFrame()
    {
        if (!Content.Exists() || !Viewport.Exists())
            return;
        float time = Clock.RealDelta;
        if (time <= 0)
            return;
        if (_dragging)
        {
            var speed = (Content.AnchoredPosition - _before) / time;
            _speed = Inertia ? Vector2.Lerp(_speed, speed, MathF.Min(1, time * 14)) : default;
        }
        else
        {
            Glide(time);
        }
        if (Content.AnchoredPosition != _before)
        {
            _before = Content.AnchoredPosition;
            Changed.Raise(NormalizedPosition, this);
        }
    }

    void Glide(float time)
    {
        var place = Content.AnchoredPosition;
        if (_wheelLeft != default)
        {
            var step = _wheelLeft * MathF.Min(1, time * WheelSpeed);
            _wheelLeft = _wheelLeft.LengthSquared() < .25f ? default : _wheelLeft - step;
            place += step;
            place += Overshoot(place - Content.AnchoredPosition);
        }
        for (int axis = 0; axis < 2; axis++)
        {
            float over = Ends == ScrollEnds.Unrestricted ? 0 : Overshoot(place - Content.AnchoredPosition)[axis], speed = _speed[axis];
            if (over != 0 && (Ends == ScrollEnds.Clamped || MathF.Abs(over) < .3f))
            {
                place[axis] += over;
                speed = 0;
            }
            else if (over != 0)
            {
                // Moves back to the end like a spring, but without swinging.
                place[axis] += over * (1 - MathF.Exp(-time / SpringSeconds)) + speed * time * .3f;
                speed *= MathF.Exp(-time / SpringSeconds * 1.5f);
            }
            else if (speed != 0)
            {
                speed *= MathF.Pow(Friction, time);
                speed = MathF.Abs(speed) < 4 ? 0 : speed;
                place[axis] += speed * time;
            }
            _speed[axis] = speed;
        }
        Content.AnchoredPosition = place;
    }

    // Along an axis that doesn't scroll, the view prefers the size of its content. Otherwise, it has no preference.
    float ILayoutElement.PreferredWidth => Horizontal || !Content.Exists() ? -1 : Layout.Preferred(Content, 0);
    float ILayoutElement.PreferredHeight => Vertical || !Content.Exists() ? -1 : Layout.Preferred(Content, 1);

    Vector2 AlongScrollAxes(Vector2 way) => new(Horizontal ? way.X : 0, Vertical ? way.Y : 0);

    Vector2 Local(Vector2 pixel)
    {
        var seen = Viewport.ToLocal(new(PhoneFrame.ToCanvas(pixel), 0));
        return new(seen.X, seen.Y);
    }

    Area ViewArea => Viewport.Area;

    /// <summary>The rectangle of the content, relative to the viewport's pivot.</summary>
    Area ContentArea
    {
        get
        {
            var corner = Viewport.ToLocal(Content.ToWorld(new(Content.Area.X, Content.Area.Y, 0)));
            var (size, scale) = (Content.Size, Content.LocalScale);
            return new(corner.X, corner.Y, size.X * scale.X, size.Y * scale.Y);
        }
    }

    float Normalized(int axis)
    {
        if (!Content.Exists() || !Viewport.Exists())
            return 0;
        var (view, content) = (ViewArea, ContentArea);
        float hidden = content.Size[axis] - view.Size[axis], gone = axis == 0 ? view.X - content.X : view.Y - content.Y;
        // If all of the content fits into the view, the position is either 0 or 1.
        return hidden > .01f ? gone / hidden : gone > 0 ? 1 : axis == 1 ? 1 : 0;
    }

    /// <summary>
    /// Returns the distance by which the content must be moved back after a movement, so that there is no gap at its end.
    /// </summary>
    Vector2 Overshoot(Vector2 moved)
    {
        if (Ends == ScrollEnds.Unrestricted)
            return default;
        var (view, content) = (ViewArea, ContentArea);
        float left = content.X + moved.X, right = content.Right + moved.X, low = content.Y + moved.Y, top = content.Top + moved.Y;
        float x = left > view.X ? view.X - left : right < view.Right ? MathF.Min(view.Right - right, view.X - left) : 0;
        float y = top < view.Top ? view.Top - top : low > view.Y ? MathF.Max(view.Y - low, view.Top - top) : 0;
        return new(Horizontal ? x : 0, Vertical ? y : 0);
    }

    /// <summary>
    /// Returns how far the content moves when it is pulled beyond its end. The further it is pulled, the less it follows.
    /// </summary>
    static float Rubber(float over, float size) =>
        size <= 0 ? 0 : (1 - 1 / (MathF.Abs(over) * .55f / size + 1)) * size * MathF.Sign(over);
}
