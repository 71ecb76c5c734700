namespace Game;

/// <summary>Lets a rectangle that fills the phone's frame go on to the edges of a wide window.</summary>
public sealed class WindowWide : Component
{
    /// <summary>What scrolls in it is at least as wide.</summary>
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
    /// <summary>What is placed at a side here stands at that side of the window. It is for things that lie over the world.</summary>
    public static void AtWindowEdges(this Ui ui, Action build) => ui.Box("Edges", build).Fill().Object.Add<WindowWide>();
}
