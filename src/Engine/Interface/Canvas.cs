namespace Engine;

public enum CanvasMode
{
    /// <summary>The canvas fills the <see cref="PhoneFrame"/>, in front of the world.</summary>
    Overlay,

    /// <summary>The canvas stands in the world like any other object, and uses the units of the world.</summary>
    World,
}

/// <summary>
/// A part of the interface, which can contain other canvases. Disabling a canvas hides its children, which then can't be touched. The
/// children still stay active, and their routines continue.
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

    /// <summary>
    /// Canvases with a higher number are drawn later and touched first. Ignored on a nested canvas without <see cref="OverrideSorting"/>.
    /// </summary>
    public int SortingOrder { get; set; }

    /// <summary>If true, a nested canvas is sorted like a root canvas, and the masks of its parents don't apply to it.</summary>
    public bool OverrideSorting { get; set; }

    /// <summary>If false, the pointer ignores the graphics of this canvas. Nested canvases have their own setting.</summary>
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

    /// <summary>Returns where a point on this canvas appears in the window, in pixels with y down.</summary>
    public Vector2 ToPixel(Vector3 world) =>
        Root._mode == CanvasMode.World ? SeenAt(world) ?? new(-1e5f) : PhoneFrame.ToPixel(new(world.X, world.Y));

    /// <summary>
    /// Returns where a point of the world appears in the window. Null if the point is behind the camera or there is no camera.
    /// </summary>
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

/// <summary>Sets the opacity of its object and all children, and whether they react to the pointer.</summary>
public sealed class CanvasGroup : Component, IFades
{
    public float Opacity { get; set; } = 1;

    /// <summary>If false, the controls in this group can't be used, and usually look dim.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>If false, the pointer ignores the whole group and reaches what lies behind.</summary>
    public bool BlocksPointer { get; set; } = true;
}

/// <summary>Hides the parts of its object's children that lie outside of its rectangle. These parts can't be touched either.</summary>
public sealed class RectMask : Component
{
    /// <summary>
    /// Units by which children, such as badges and shadows, may stick out of the rectangle: x to the left and right, y up and down.
    /// </summary>
    public Vector2 Overhang { get; set; }
}
