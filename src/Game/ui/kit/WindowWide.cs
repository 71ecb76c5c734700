namespace Game;

/// <summary>Makes a rectangle as wide as the window. The rectangle's anchors must be at the sides of the phone frame.</summary>
public sealed class WindowWide : Component
{
    /// <summary>Scrolled content that must also be at least as wide as the window. Null if nothing scrolls.</summary>
    public LayoutElement? content;

    protected override void Enabled() => Frame();

    protected override void Frame()
    {
        float width = MathF.Max(PhoneFrame.Width, Input.ScreenSize.X / PhoneFrame.Scale) / Transform.LocalScale.X;
        Object.Rect.SizeDelta = Object.Rect.SizeDelta with { X = width - PhoneFrame.Width };
        content?.MinWidth = width;
    }
}

static class WindowEdges
{
    /// <summary>
    /// Creates a container that is as wide as the window, for elements at the window's edges. Use this only in front of the 3D world:
    /// other screens stay inside the phone frame.
    /// </summary>
    public static void AtWindowEdges(this Ui ui, Action build) => ui.Box("Edges", build).Fill().Object.Add<WindowWide>();
}
