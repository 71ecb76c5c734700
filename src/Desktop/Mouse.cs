using Raylib_cs;

namespace Desktop;

/// <summary>
/// Passes the input of mouse and keyboard to the engine. Also notices a click that begins and ends within one frame, although Raylib only
/// remembers the last state of a button.
/// </summary>
/// <param name="events">
/// Presses and releases as reported by the X server. If null, short clicks are found with Raylib's touch flag, as described at
/// <see cref="Watch"/>.
/// </param>
sealed class Mouse(ButtonEvents? events) : IDisposable
{
    const uint TouchDown = 15;

    bool _isWatching, _isHeld;

    /// <summary>
    /// Sets Raylib's touch flag. Every press or release of the button overwrites the flag, so <see cref="Feed"/> notices a click that is
    /// over within one frame. Must be called right before Raylib polls its events.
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
        // IsMouseButtonDown returns true while the button is down or the touch flag is set. If it returns false, the button is up now, and
        // a press or release has cleared the flag. If the button was also up in the last frame, it was pressed and released in between.
        // IsMouseButtonUp is correct even while the flag is set.
        if (_isWatching && !_isHeld && !Raylib.IsMouseButtonDown(MouseButton.Left))
            Input.Feed(place, held: true);
        (_isWatching, _isHeld) = (false, !Raylib.IsMouseButtonUp(MouseButton.Left));
    }
}
