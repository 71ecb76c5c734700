namespace Engine;

public enum CanvasMode
{
    /// <summary>Fills the phone frame, in front of the world.</summary>
    Overlay,

    /// <summary>Stands in the world like any other thing; a unit is a unit of the world.</summary>
    World,
}

/// <summary>
/// What is drawn and touched as a whole. Canvases may be nested. One that is switched off hides everything below it
/// and takes no input there, while all objects stay active and their routines go on.
/// </summary>
public sealed class Canvas : Component
{
    static readonly List<Canvas> Running = [];
    CanvasMode _mode;

    public CanvasMode Mode
    {
        get => _mode;
        set
        {
            _mode = value;
            Fit();
        }
    }

    /// <summary>Higher ones are drawn later and touched first. On a nested canvas it counts together with <see cref="OverrideSorting"/>.</summary>
    public int SortingOrder { get; set; }

    /// <summary>Takes a nested canvas out of its place and out of all masks, and sorts it like one of its own.</summary>
    public bool OverrideSorting { get; set; }

    /// <summary>Whether the pointer finds what lies on this canvas. It doesn't speak for nested canvases.</summary>
    public bool CatchesPointer { get; set; } = true;

    public bool IsRoot => Transform.Parent?.Object.GetInParents<Canvas>(inactive: true) is null;

    public Canvas Root
    {
        get
        {
            var root = this;
            while (root.Transform.Parent?.Object.GetInParents<Canvas>(inactive: true) is { } above)
                root = above;
            return root;
        }
    }

    /// <summary>Where a point on this canvas appears in the window, in pixels with y down.</summary>
    public Vector2 ToPixel(Vector3 world) =>
        Root._mode == CanvasMode.World ? SeenAt(world) ?? new(-1e5f) : PhoneFrame.ToPixel(new(world.X, world.Y));

    /// <summary>Where a point of the world appears in the window; none behind the camera.</summary>
    internal static Vector2? SeenAt(Vector3 world)
    {
        if (Camera.Main is not { } eye || eye.WorldToScreen(world) is not { Z: > 0 } point)
            return null;
        return new(point.X, point.Y);
    }

    internal static IReadOnlyList<Canvas> All => Running;

    internal static void FitAll()
    {
        foreach (var canvas in Running)
            canvas.Fit();
    }

    internal static void Forget() => Running.Clear();

    protected override void Created() => Fit();

    protected override void Enabled()
    {
        Running.Add(this);
        Fit();
        Layout.MarkDirty(Object.Rect);
    }

    protected override void Disabled() => Running.Remove(this);

    void Fit()
    {
        if (Object is null || _mode == CanvasMode.World || !IsRoot)
            return;
        var rect = Object.Rect;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Zero, Vector2.Zero, new(.5f));
        rect.SizeDelta = PhoneFrame.Size;
        rect.AnchoredPosition = PhoneFrame.Size / 2;
    }
}

/// <summary>Fades and locks everything below it.</summary>
public sealed class CanvasGroup : Component, IFades
{
    public float Opacity { get; set; } = 1;

    /// <summary>Off: buttons below look dim and do nothing.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Off: the pointer passes through to what lies behind.</summary>
    public bool BlocksPointer { get; set; } = true;
}

/// <summary>Hides and locks whatever of its children leaves its rectangle.</summary>
public sealed class RectMask : Component
{
    /// <summary>So many units to the sides, and up and down, may still stick out: badges and shadows.</summary>
    public Vector2 Overhang { get; set; }
}
