namespace Engine;

/// <summary>Says how much room an object wants in a layout, or that the layout should ignore it.</summary>
public sealed class LayoutElement : Component, ILayoutElement
{
    public bool IgnoreLayout { get; set => Layout.Set(this, ref field, value); }

    public float MinWidth { get; set => Layout.Set(this, ref field, value); } = -1;
    public float MinHeight { get; set => Layout.Set(this, ref field, value); } = -1;
    public float PreferredWidth { get; set => Layout.Set(this, ref field, value); } = -1;
    public float PreferredHeight { get; set => Layout.Set(this, ref field, value); } = -1;
    public float FlexibleWidth { get; set => Layout.Set(this, ref field, value); } = -1;
    public float FlexibleHeight { get; set => Layout.Set(this, ref field, value); } = -1;

    public int LayoutPriority => 1;
}

/// <summary>Base class of all layouts that place the children of their object.</summary>
public abstract class LayoutGroup : Component, ILayoutElement, ILayoutController
{
    readonly List<RectTransform> _children = [];

    public Padding Padding { get; set => Layout.Set(this, ref field, value); }

    public Anchor ChildAlignment { get; set => Layout.Set(this, ref field, value); }

    protected RectTransform Rect => Object.Rect;

    /// <summary>Active children that take part in the layout, in their order.</summary>
    protected List<RectTransform> LayoutChildren => _children;

    public float MinWidth { get; protected set; } = -1;
    public float PreferredWidth { get; protected set; } = -1;
    public float FlexibleWidth { get; protected set; } = -1;
    public float MinHeight { get; protected set; } = -1;
    public float PreferredHeight { get; protected set; } = -1;
    public float FlexibleHeight { get; protected set; } = -1;

    /// <summary>Collects the children for the layout. Overrides must call the base method first.</summary>
    public virtual void CalculateLayoutInputHorizontal()
    {
        _children.Clear();
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.GetChild(i) is RectTransform rect && rect.Object.ActiveSelf
                && rect.Object.Get<LayoutElement>() is not { IgnoreLayout: true })
                _children.Add(rect);
        }
    }

    public abstract void CalculateLayoutInputVertical();

    public abstract void SetLayoutHorizontal();

    public abstract void SetLayoutVertical();

    /// <summary>Places a child at a distance from the left edge (axis 0) or the top edge (axis 1).</summary>
    protected static void PlaceChild(RectTransform child, int axis, float position, float size) => child.SetFromEdge(axis, position, size);

    /// <summary>Returns the alignment along an axis: 0 at the left or top, .5 in the middle, 1 at the right or bottom.</summary>
    protected float AlignmentOn(int axis) => axis == 0 ? ChildAlignment.Across() : ChildAlignment.Down();

    protected float PaddingOn(int axis) => axis == 0 ? Padding.Across : Padding.Down;

    protected override void Enabled() => Layout.MarkDirty(Rect);

    protected override void Disabled() => Layout.MarkDirty(Rect);
}

/// <summary>
/// Places its children in a row or a column. If there is enough room, each child gets its preferred size, and flexible children share the
/// rest.
/// </summary>
public sealed class LineGroup : LayoutGroup
{
    public bool IsVertical { get; set => Layout.Set(this, ref field, value); }

    public float Spacing { get; set => Layout.Set(this, ref field, value); }

    /// <summary>
    /// If true, children fill the height of the row or the width of the column, except those whose <see cref="LayoutElement"/> sets a
    /// minimum size and no flexible size. If false, children get their preferred size, as far as there is room.
    /// </summary>
    public bool FillsAcross { get; set => Layout.Set(this, ref field, value); } = true;

    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        (MinWidth, PreferredWidth) = Need(0);
    }

    public override void CalculateLayoutInputVertical() => (MinHeight, PreferredHeight) = Need(1);

    public override void SetLayoutHorizontal() => Set(0);

    public override void SetLayoutVertical() => Set(1);

    /// <summary>Returns the minimum size of a child along an axis, or its current size if it has no preference.</summary>
    static float Least(RectTransform child, int axis) => Layout.HasWish(child, axis) ? Layout.Min(child, axis) : child.Size[axis];

    /// <summary>Returns the preferred size of a child along an axis, or its current size if it has no preference.</summary>
    static float Wish(RectTransform child, int axis) => Layout.HasWish(child, axis) ? Layout.Preferred(child, axis) : child.Size[axis];

    static bool HasFixedSize(RectTransform child, int axis) =>
        child.Object.Get<LayoutElement>() is { } told && (axis == 0 ? told.MinWidth : told.MinHeight) > 0 && Layout.Flexible(child, axis) == 0;

    (float min, float preferred) Need(int axis)
    {
        bool along = axis == 1 == IsVertical;
        float min = 0, preferred = 0;
        foreach (var child in LayoutChildren)
        {
            float least = Least(child, axis), wish = Wish(child, axis);
            (min, preferred) = along ? (min + least, preferred + wish) : (MathF.Max(min, least), MathF.Max(preferred, wish));
        }
        float gaps = along ? Spacing * MathF.Max(0, LayoutChildren.Count - 1) : 0;
        return (min + gaps + PaddingOn(axis), preferred + gaps + PaddingOn(axis));
    }

    void Set(int axis)
    {
        float start = axis == 0 ? Padding.Left : Padding.Top, room = Rect.Size[axis] - PaddingOn(axis);
        if (axis == 1 != IsVertical)
        {
            foreach (var child in LayoutChildren)
            {
                float size = FillsAcross && !HasFixedSize(child, axis) ? room : MathF.Min(room, Wish(child, axis));
                PlaceChild(child, axis, start + (room - size) * AlignmentOn(axis), size);
            }
            return;
        }
        float wishes = Spacing * MathF.Max(0, LayoutChildren.Count - 1), least = wishes, flexible = 0;
        foreach (var child in LayoutChildren)
        {
            wishes += Wish(child, axis);
            least += Least(child, axis);
            flexible += Layout.Flexible(child, axis);
        }
        // If there is too little room, all children shrink towards their minimum size.
        float share = wishes > room && wishes > least ? Math.Clamp((room - least) / (wishes - least), 0, 1) : 1;
        float spare = MathF.Max(0, room - wishes);
        float at = start + (flexible > 0 ? 0 : spare * AlignmentOn(axis));
        foreach (var child in LayoutChildren)
        {
            float size = float.Lerp(Least(child, axis), Wish(child, axis), share);
            if (flexible > 0)
                size += spare * Layout.Flexible(child, axis) / flexible;
            PlaceChild(child, axis, at, size);
            at += size + Spacing;
        }
    }
}

/// <summary>Places its children in cells of the same size, row by row.</summary>
public sealed class GridGroup : LayoutGroup
{
    public Vector2 CellSize { get; set => Layout.Set(this, ref field, value); } = new(64);

    public Vector2 Spacing { get; set => Layout.Set(this, ref field, value); } = new(6);

    /// <summary>Number of columns. 0 uses as many as fit.</summary>
    public int Columns { get; set => Layout.Set(this, ref field, value); }

    public override void CalculateLayoutInputHorizontal()
    {
        base.CalculateLayoutInputHorizontal();
        MinWidth = CellSize.X + Padding.Across;
        int columns = Columns > 0 ? Columns : Math.Max(1, LayoutChildren.Count);
        PreferredWidth = columns * (CellSize.X + Spacing.X) - Spacing.X + Padding.Across;
    }

    public override void CalculateLayoutInputVertical()
    {
        int rows = (LayoutChildren.Count + ColumnsNow - 1) / ColumnsNow;
        MinHeight = PreferredHeight = MathF.Max(0, rows * (CellSize.Y + Spacing.Y) - Spacing.Y) + Padding.Down;
    }

    public override void SetLayoutHorizontal()
    {
        int columns = Math.Min(ColumnsNow, Math.Max(1, LayoutChildren.Count));
        float spare = Rect.Width - Padding.Across - (columns * (CellSize.X + Spacing.X) - Spacing.X);
        for (int i = 0; i < LayoutChildren.Count; i++)
            PlaceChild(LayoutChildren[i], 0, Padding.Left + spare * AlignmentOn(0) + i % ColumnsNow * (CellSize.X + Spacing.X), CellSize.X);
    }

    public override void SetLayoutVertical()
    {
        float spare = MathF.Max(0, Rect.Height - PreferredHeight);
        for (int i = 0; i < LayoutChildren.Count; i++)
            PlaceChild(LayoutChildren[i], 1, Padding.Top + spare * AlignmentOn(1) + i / ColumnsNow * (CellSize.Y + Spacing.Y), CellSize.Y);
    }

    int ColumnsNow => Columns > 0 ? Columns : Math.Max(1, (int)((Rect.Width - Padding.Across + Spacing.X + .01f) / (CellSize.X + Spacing.X)));
}

/// <summary>Gives its own rectangle the size that its content prefers.</summary>
public sealed class FitToContent : Component, ILayoutController
{
    public bool Width { get; set => Layout.Set(this, ref field, value); }

    public bool Height { get; set => Layout.Set(this, ref field, value); } = true;

    public void SetLayoutHorizontal()
    {
        if (Width)
            Object.Rect.SetSize(0, Layout.Preferred(Object.Rect, 0));
    }

    public void SetLayoutVertical()
    {
        if (Height)
            Object.Rect.SetSize(1, Layout.Preferred(Object.Rect, 1));
    }

    protected override void Enabled() => Layout.MarkDirty(Object.Rect);
}
