namespace Engine;

/// <summary>Tells a layout how much room an object needs. Negative numbers mean that it has no preference.</summary>
public interface ILayoutElement
{
    void CalculateLayoutInputHorizontal() { }
    void CalculateLayoutInputVertical() { }
    float MinWidth => -1;
    float PreferredWidth => -1;
    float FlexibleWidth => -1;
    float MinHeight => -1;
    float PreferredHeight => -1;
    float FlexibleHeight => -1;

    /// <summary>If several components on an object give a size, only those with the highest priority count.</summary>
    int LayoutPriority => 0;
}

/// <summary>Sets the size and place of its own rectangle or of its children.</summary>
interface ILayoutController
{
    void SetLayoutHorizontal();
    void SetLayoutVertical();
}

/// <summary>
/// Sets the sizes and places of all rectangles that are part of a layout: first the widths, then the heights. At the end of each frame,
/// this updates the layouts that have changed.
/// </summary>
public static class Layout
{
    const int MostRounds = 8;

    static readonly HashSet<RectTransform> Dirty = [];
    static readonly List<RectTransform> Round = [];
    static bool _placing;

    public static void MarkDirty(RectTransform rect)
    {
        if (!_placing)
            Dirty.Add(rect);
    }

    /// <summary>Sets a property that affects the layout. If its value changes, requests a new layout.</summary>
    internal static void Set<T>(Component owner, ref T kept, T value)
    {
        if (EqualityComparer<T>.Default.Equals(kept, value))
            return;
        kept = value;
        if (owner.Object is not null)
            MarkDirty(owner.Object.Rect);
    }

    /// <summary>Updates all changed layouts now instead of at the end of the frame, so that the new sizes and places can be read.</summary>
    public static void ForceUpdate()
    {
        for (int i = 0; i < MostRounds && Dirty.Count > 0; i++)
        {
            Round.Clear();
            foreach (var rect in Dirty)
            {
                if (FirstActive(rect) is { } changed && TopOf(changed) is var top && !Round.Contains(top))
                    Round.Add(top);
            }
            Dirty.Clear();
            foreach (var top in Round)
                Arrange(top);
        }
    }

    /// <summary>Updates the whole layout that contains this rectangle now, even if nothing has changed.</summary>
    public static void Rebuild(RectTransform rect) => Arrange(TopOf(rect));

    public static float Min(RectTransform rect, int axis) => MathF.Max(0, Ask(rect, axis == 0 ? static e => e.MinWidth : static e => e.MinHeight));

    public static float Preferred(RectTransform rect, int axis) =>
        MathF.Max(Min(rect, axis), Ask(rect, axis == 0 ? static e => e.PreferredWidth : static e => e.PreferredHeight));

    public static float Flexible(RectTransform rect, int axis) =>
        MathF.Max(0, Ask(rect, axis == 0 ? static e => e.FlexibleWidth : static e => e.FlexibleHeight));

    /// <summary>Returns whether any component on the object gives a size along this axis, even 0.</summary>
    internal static bool HasWish(RectTransform rect, int axis) =>
        Ask(rect, axis == 0 ? static e => MathF.Max(e.PreferredWidth, MathF.Max(e.MinWidth, e.FlexibleWidth))
            : static e => MathF.Max(e.PreferredHeight, MathF.Max(e.MinHeight, e.FlexibleHeight))) >= 0;

    internal static void DropEnded()
    {
        Round.Clear();
        Dirty.RemoveWhere(static rect => rect.IsDestroyed);
    }

    internal static void Run()
    {
        PhoneFrame.Fit();
        ForceUpdate();
    }

    internal static void Reset()
    {
        Dirty.Clear();
        Pointer.Reset();
        Canvas.Forget();
        MarkerLayer.Forget();
        PhoneFrame.Fit();
    }

    /// <summary>Returns the largest size that the components with the highest priority ask for, or -1 if none has a preference.</summary>
    static float Ask(RectTransform rect, Func<ILayoutElement, float> need)
    {
        float most = -1;
        int priority = int.MinValue;
        foreach (var component in rect.Object.Components)
        {
            if (component is not ILayoutElement element || !component.IsEnabled || component.IsDestroyed
                || need(element) is not (>= 0 and var amount))
                continue;
            if (element.LayoutPriority > priority)
                (most, priority) = (amount, element.LayoutPriority);
            else if (element.LayoutPriority == priority)
                most = MathF.Max(most, amount);
        }
        return most;
    }

    /// <summary>
    /// Returns the rectangle itself if it is active, or else its nearest active parent, whose layout has to change instead.
    /// </summary>
    static RectTransform? FirstActive(RectTransform rect)
    {
        var at = rect;
        while (at is { IsDestroyed: false } && !at.Object.ActiveInHierarchy)
            at = at.Parent as RectTransform;
        return at is { IsDestroyed: false } ? at : null;
    }

    /// <summary>Returns the outermost parent that has a layout, or the rectangle itself if there is none.</summary>
    static RectTransform TopOf(RectTransform rect)
    {
        var top = rect;
        for (var at = rect.Parent as RectTransform; at is not null; at = at.Parent as RectTransform)
        {
            if (HasController(at))
                top = at;
        }
        return top;
    }

    static bool HasController(RectTransform rect)
    {
        foreach (var component in rect.Object.Components)
        {
            if (component is ILayoutController && component.IsEnabled && !component.IsDestroyed)
                return true;
        }
        return false;
    }

    static void Arrange(RectTransform top)
    {
        bool before = _placing;
        _placing = true;
        try
        {
            Measure(top, static element => element.CalculateLayoutInputHorizontal());
            Apply(top, static controller => controller.SetLayoutHorizontal());
            Measure(top, static element => element.CalculateLayoutInputVertical());
            Apply(top, static controller => controller.SetLayoutVertical());
        }
        finally
        {
            _placing = before;
        }
    }

    static void Measure(RectTransform rect, Action<ILayoutElement> measure)
    {
        for (int i = 0; i < rect.ChildCount; i++)
        {
            if (rect.GetChild(i) is RectTransform child && child.Object.ActiveSelf)
                Measure(child, measure);
        }
        Each(rect, measure);
    }

    static void Apply(RectTransform rect, Action<ILayoutController> apply)
    {
        // Sets the size of a rectangle before this size is divided among the children.
        Each<FitToContent>(rect, apply);
        Each<LayoutGroup>(rect, apply);
        for (int i = 0; i < rect.ChildCount; i++)
        {
            if (rect.GetChild(i) is RectTransform child && child.Object.ActiveSelf)
                Apply(child, apply);
        }
    }

    static void Each<T>(RectTransform rect, Action<T> call) where T : class
    {
        var components = rect.Object.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not T wanted || !components[i].IsEnabled || components[i].IsDestroyed)
                continue;
            try
            {
                call(wanted);
            }
            catch (Exception error)
            {
                Log.Error(error, components[i]);
            }
        }
    }
}
