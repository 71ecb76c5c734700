namespace Engine;

/// <summary>What the player's hands do, as a state that the window fills and a test sets by hand. Points are in window pixels, y down.</summary>
public static class Input
{
    static readonly Vector2 UsualScreen = new(720, 1280);
    static readonly List<Finger> Known = [new(0)];
    static Vector2 _nextWheel;
    static string _nextTyped = "";

    /// <summary>Of the window, in pixels.</summary>
    public static Vector2 ScreenSize { get; set; } = UsualScreen;

    /// <summary>All fingers that were ever on the screen, down or not. The first one is the mouse.</summary>
    public static IReadOnlyList<Finger> Fingers => Known;

    /// <summary>Where the mouse or the first finger is.</summary>
    public static Vector2 Pointer => Known[0].Position;

    public static bool PointerHeld => Known[0].IsDown;

    public static bool PointerPressed => Known[0].IsPressed;

    /// <summary>A press that is more than the second half of a double tap, which must not skip what the first half has started.</summary>
    public static bool PointerPressedAnew => Known[0] is { IsPressed: true, IsEcho: false };

    public static bool PointerReleased => Known[0].IsReleased;

    /// <summary>Notches of the wheel in this frame; away from the player is positive.</summary>
    public static Vector2 Wheel { get; private set; }

    /// <summary>Characters typed in this frame; '\b' deletes, '\n' confirms.</summary>
    public static string Typed { get; private set; } = "";

    /// <summary>What the next frame will see. A press that is over before that frame begins still counts as one.</summary>
    public static void Feed(Vector2 pointer, bool held, Vector2 wheel = default, string typed = "")
    {
        Known[0].Feed(pointer, held);
        _nextWheel += wheel;
        _nextTyped += typed;
    }

    /// <summary>A further finger on the screen, from number 1.</summary>
    public static void FeedFinger(int id, Vector2 position, bool held)
    {
        var finger = Known.Find(known => known.Id == id);
        if (finger is null)
            Known.Add(finger = new(id));
        finger.Feed(position, held);
    }

    internal static void BeginFrame()
    {
        foreach (var finger in Known)
            finger.BeginFrame();
        (Wheel, Typed) = (_nextWheel, _nextTyped);
        (_nextWheel, _nextTyped) = (default, "");
    }

    internal static void Reset()
    {
        Known.Clear();
        Known.Add(new(0));
        ScreenSize = UsualScreen;
        (Wheel, _nextWheel, Typed, _nextTyped) = (default, default, "", "");
    }
}
