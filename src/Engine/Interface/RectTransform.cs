namespace Engine;

/// <summary>
/// The place of an interface object as a rectangle, in canvas units with y up. Two anchors, from 0 to 1, mark a part of the parent. The
/// rectangle covers this part, enlarged by <see cref="SizeDelta"/> and moved by <see cref="AnchoredPosition"/>. Siblings are drawn in their
/// order, the last one on top.
/// </summary>
public sealed class RectTransform : Transform
{
    Vector2 _anchorMin = new(.5f), _anchorMax = new(.5f), _pivot = new(.5f), _anchored, _sizeDelta = new(100);
    Vector2 _size = new(100), _placed, _placedPivot = new(.5f);
    bool _placing;

    internal RectTransform(SceneObject owner) : base(owner) { }

    public Vector2 AnchorMin { get => _anchorMin; set => Set(ref _anchorMin, value); }

    public Vector2 AnchorMax { get => _anchorMax; set => Set(ref _anchorMax, value); }

    /// <summary>
    /// Point around which the rectangle is placed, turned and scaled. (0, 0) is its lower left corner, (1, 1) its upper right corner.
    /// </summary>
    public Vector2 Pivot { get => _pivot; set => Set(ref _pivot, value); }

    public Vector2 AnchoredPosition { get => _anchored; set => Set(ref _anchored, value); }

    /// <summary>
    /// Difference between the size of the rectangle and the size of the part between the anchors. With both anchors at one point, this is
    /// the size of the rectangle.
    /// </summary>
    public Vector2 SizeDelta { get => _sizeDelta; set => Set(ref _sizeDelta, value); }

    /// <summary>Position of the lower left corner, relative to <see cref="AnchorMin"/>.</summary>
    public Vector2 OffsetMin
    {
        get => _anchored - _sizeDelta * _pivot;
        set
        {
            var shift = value - OffsetMin;
            _sizeDelta -= shift;
            _anchored += shift * (Vector2.One - _pivot);
            Place();
        }
    }

    /// <summary>Position of the upper right corner, relative to <see cref="AnchorMax"/>.</summary>
    public Vector2 OffsetMax
    {
        get => _anchored + _sizeDelta * (Vector2.One - _pivot);
        set
        {
            var shift = value - OffsetMax;
            _sizeDelta += shift;
            _anchored += shift * _pivot;
            Place();
        }
    }

    public Vector2 Size => _size;

    public float Width => _size.X;

    public float Height => _size.Y;

    /// <summary>The rectangle relative to its own pivot.</summary>
    public Area Area => new(-_pivot.X * _size.X, -_pivot.Y * _size.Y, _size.X, _size.Y);

    public Vector3 Middle => ToWorld(new(Area.Middle, 0));

    /// <summary>Makes the rectangle follow the edges of its parent, at these distances.</summary>
    public RectTransform Stretch(Padding inside = default)
    {
        (_anchorMin, _anchorMax) = (Vector2.Zero, Vector2.One);
        _sizeDelta = new(-inside.Across, -inside.Down);
        _anchored = new Vector2(inside.Left, inside.Bottom) + _sizeDelta * _pivot;
        Place();
        return this;
    }

    /// <summary>
    /// Gives the rectangle a fixed size, at one of nine places in its parent. <paramref name="x"/> moves it to the right, or to the left if
    /// it is at the right edge of the parent. <paramref name="y"/> moves it down, or up if it is at the lower edge.
    /// </summary>
    public RectTransform Pin(Anchor at, float x, float y, float width, float height)
    {
        _anchorMin = _anchorMax = _pivot = new(at.Across(), 1 - at.Down());
        _anchored = new(at.Across() == 1 ? -x : x, at.Down() == 1 ? y : -y);
        _sizeDelta = new(width, height);
        Place();
        return this;
    }

    /// <summary>Sets the width (axis 0) or the height (axis 1), whatever the anchors are.</summary>
    public void SetSize(int axis, float size)
    {
        float between = (_anchorMax[axis] - _anchorMin[axis]) * ParentSize[axis];
        var delta = _sizeDelta;
        delta[axis] = size - between;
        SizeDelta = delta;
    }

    /// <summary>Sets the size along an axis, and the distance from the parent's left edge (axis 0) or top edge (axis 1).</summary>
    public void SetFromEdge(int axis, float distance, float size)
    {
        float edge = axis == 0 ? 0 : 1;
        (_anchorMin[axis], _anchorMax[axis], _sizeDelta[axis]) = (edge, edge, size);
        _anchored[axis] = axis == 0 ? distance + size * _pivot.X : -distance - size * (1 - _pivot.Y);
        Place();
    }

    /// <summary>Returns whether a point of the world lies on the rectangle.</summary>
    public bool Contains(Vector3 world)
    {
        var seen = ToLocal(world);
        return Area.Contains(new(seen.X, seen.Y));
    }

    Vector2 ParentSize => Parent is RectTransform above ? above._size : default;

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        Place();
    }

    /// <summary>Returns where the pivot would be if the anchored position were 0, relative to the parent's pivot.</summary>
    Vector2 Origin()
    {
        var outer = ParentSize;
        var pivot = Parent is RectTransform above ? above._pivot : default;
        return (_anchorMin + (_anchorMax - _anchorMin) * _pivot - pivot) * outer;
    }

    void Place()
    {
        var size = (_anchorMax - _anchorMin) * ParentSize + _sizeDelta;
        var place = Origin() + _anchored;
        bool resized = size != _size;
        _size = size;
        if (place != _placed || place.X != LocalPosition.X || place.Y != LocalPosition.Y)
        {
            _placed = place;
            _placing = true;
            LocalPosition = new(place, LocalPosition.Z);
            _placing = false;
        }
        if (!resized && _pivot == _placedPivot)
            return;
        _placedPivot = _pivot;
        for (int i = 0; i < ChildCount; i++)
            (GetChild(i) as RectTransform)?.Place();
        if (resized)
            Layout.MarkDirty(this);
    }

    protected override void Moved()
    {
        base.Moved();
        var place = new Vector2(LocalPosition.X, LocalPosition.Y);
        if (_placing || place == _placed)
            return;
        // Other code has set the local position, so the anchored position is adjusted.
        _placed = place;
        _anchored = place - Origin();
    }

    protected override void ParentChanged()
    {
        base.ParentChanged();
        Place();
        Layout.MarkDirty(this);
    }

    protected override void ChildrenChanged() => Layout.MarkDirty(this);
}
