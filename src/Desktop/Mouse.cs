using Raylib_cs;

namespace Desktop;

/// <summary>
/// Tells the engine what the mouse did. The window library only remembers the button's last state, and would lose a click that is over
/// within a frame, as the tap on a touchpad is. But it keeps a touch flag beside the button's and overwrites both with every press and release:
/// raised before the library listens, the flag shows afterwards that a release has come.
/// </summary>
static class Mouse
{
    const uint TouchDown = 15;

    static bool _isWatching, _wasHeld;

    /// <summary>Before the library listens to the system.</summary>
    public static void Watch()
    {
        Raylib.PlayAutomationEvent(new() { Type = TouchDown });
        _isWatching = true;
    }

    public static void Feed(string typed)
    {
        // "Up" asks the button alone, "down" the flag as well.
        bool isHeld = !Raylib.IsMouseButtonUp(MouseButton.Left), wasReleased = _isWatching && !Raylib.IsMouseButtonDown(MouseButton.Left);
        var place = Raylib.GetMousePosition();
        if (wasReleased && !_wasHeld)
            Input.Feed(place, held: true);
        Input.Feed(place, isHeld, Raylib.GetMouseWheelMoveV(), typed);
        (_isWatching, _wasHeld) = (false, isHeld);
    }
}
