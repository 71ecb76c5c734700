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
