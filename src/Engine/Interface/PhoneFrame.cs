namespace Engine;

/// <summary>
/// The part of the window that shows the interface: all of a tall window, or a column in the shape of a phone in the middle of a wide one.
/// The width is always 400 units. The height depends on the shape of the window.
/// </summary>
public static class PhoneFrame
{
    public const float Width = 400;

    /// <summary>Smallest height of the frame in units. Every screen must fit into it.</summary>
    public const float LeastHeight = Width * 16 / 9;

    static Vector2 _window;

    /// <summary>Pixels per unit.</summary>
    public static float Scale { get; private set; } = 1;

    /// <summary>Size in canvas units.</summary>
    public static Vector2 Size { get; private set; } = new(Width, LeastHeight);

    /// <summary>Upper left corner in the window, in pixels with y down.</summary>
    public static Vector2 Corner { get; private set; }

    /// <summary>Converts window pixels (y down) to canvas units (y up).</summary>
    public static Vector2 ToCanvas(Vector2 pixel)
    {
        var seen = (pixel - Corner) / Scale;
        return new(seen.X, Size.Y - seen.Y);
    }

    /// <summary>Converts canvas units (y up) to window pixels (y down).</summary>
    public static Vector2 ToPixel(Vector2 point) => Corner + new Vector2(point.X, Size.Y - point.Y) * Scale;

    /// <summary>Adapts the frame to the size of the window, and resizes the canvases that fill the frame.</summary>
    internal static void Fit()
    {
        if (_window == Input.ScreenSize || Input.ScreenSize.X < 1 || Input.ScreenSize.Y < 1)
            return;
        _window = Input.ScreenSize;
        Scale = MathF.Min(_window.X / Width, _window.Y / LeastHeight);
        Size = new(Width, _window.Y / Scale);
        Corner = new((_window.X - Width * Scale) / 2, 0);
        Canvas.FitAll();
    }
}
