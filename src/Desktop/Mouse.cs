using Raylib_cs;

namespace Desktop;

/// <summary>
/// Tells the engine what the mouse did. The window library only remembers the button's last state, and would lose a click that is over
/// within a frame, as the tap on a touchpad is. But it keeps a touch flag beside the button's and overwrites both with every press and release:
/// raised before the library listens, the flag shows afterwards that a release has come. That finds one click in a frame.
/// </summary>
/// <param name="events">Where the system tells of each press and release, they count instead.</param>
sealed class Mouse(ButtonEvents? events) : IDisposable
{
    const uint TouchDown = 15;

    bool _isWatching, _isHeld;

    /// <summary>Before the library listens to the system.</summary>
    public void Watch()
    {
        Raylib.PlayAutomationEvent(new() { Type = TouchDown });
        _isWatching = true;
    }

    public void Feed(string typed)
    {
        var place = Raylib.GetMousePosition();
        if (events is null)
            FeedByFlag(place);
        else
            while (events.TryTake(out var change))
                Input.Feed(change.place, _isHeld = change.isDown);
        Input.Feed(place, _isHeld, Raylib.GetMouseWheelMoveV(), typed);
    }

    public void Dispose() => events?.Dispose();

    void FeedByFlag(Vector2 place)
    {
        // "Up" asks the button alone, "down" the flag as well.
        if (_isWatching && !_isHeld && !Raylib.IsMouseButtonDown(MouseButton.Left))
            Input.Feed(place, held: true);
        (_isWatching, _isHeld) = (false, !Raylib.IsMouseButtonUp(MouseButton.Left));
    }
}
