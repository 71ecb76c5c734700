using Raylib_cs;

namespace Desktop;

/// <summary>
/// Passes the input of mouse and keyboard to the engine. Raylib only remembers the last state of a mouse button, so a click that is over
/// within one frame, such as a tap on a touchpad, would be lost. But each press or release also overwrites Raylib's touch flag. So this
/// class sets the flag before Raylib polls its events. If the flag is cleared afterwards, the button was released, so there was a click.
/// This finds at most one click per frame.
/// </summary>
/// <param name="events">Presses and releases as reported by the X server. If not null, they are used instead of the touch flag.</param>
sealed class Mouse(ButtonEvents? events) : IDisposable
{
    const uint TouchDown = 15;

    bool _isWatching, _isHeld;

    /// <summary>
    /// Sets Raylib's touch flag, which every press or release overwrites. <see cref="Feed"/> uses this to find clicks that are over within
    /// one frame. Must be called right before Raylib polls its events.
    /// </summary>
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
        // IsMouseButtonDown also looks at the touch flag, IsMouseButtonUp only at the button.
        if (_isWatching && !_isHeld && !Raylib.IsMouseButtonDown(MouseButton.Left))
            Input.Feed(place, held: true);
        (_isWatching, _isHeld) = (false, !Raylib.IsMouseButtonUp(MouseButton.Left));
    }
}
