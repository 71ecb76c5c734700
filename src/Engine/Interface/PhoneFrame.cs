namespace Engine;

/// <summary>
/// The part of the window that shows the game: all of it in a tall window, a phone-shaped column in the middle of a wide one.
/// It is always 400 units wide, so nothing is ever stretched; a taller window shows more height.
/// </summary>
public static class PhoneFrame
{
    public const float Width = 400;

    /// <summary>No screen has to cope with less height than this.</summary>
    public const float LeastHeight = Width * 16 / 9;

    static Vector2 _window;

    /// <summary>Pixels per unit.</summary>
    public static float Scale { get; private set; } = 1;

    /// <summary>In canvas units.</summary>
    public static Vector2 Size { get; private set; } = new(Width, LeastHeight);

    /// <summary>Where it lies in the window: the upper left corner in pixels, y down.</summary>
    public static Vector2 Corner { get; private set; }

    /// <summary>From window pixels (y down) to canvas units (y up).</summary>
    public static Vector2 ToCanvas(Vector2 pixel)
    {
        var seen = (pixel - Corner) / Scale;
        return new(seen.X, Size.Y - seen.Y);
    }

    /// <summary>From canvas units (y up) to window pixels (y down).</summary>
    public static Vector2 ToPixel(Vector2 point) => Corner + new Vector2(point.X, Size.Y - point.Y) * Scale;

    /// <summary>Follows the window. All screen canvases take the new size.</summary>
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
