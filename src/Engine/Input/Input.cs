namespace Engine;

/// <summary>
/// The state of fingers, mouse and keyboard. The window sets it for every frame, and tests set it themselves. Positions are in window
/// pixels, from the upper left corner.
/// </summary>
public static class Input
{
    static readonly Vector2 UsualScreen = new(720, 1280);
    static readonly List<Finger> Known = [new(0)];
    static Vector2 _nextWheel;
    static string _nextTyped = "";

    /// <summary>Size of the window in pixels.</summary>
    public static Vector2 ScreenSize { get; set; } = UsualScreen;

    /// <summary>All known fingers, even those that are up now. The first one is the mouse.</summary>
    public static IReadOnlyList<Finger> Fingers => Known;

    /// <summary>Position of the mouse.</summary>
    public static Vector2 Pointer => Known[0].Position;

    public static bool PointerHeld => Known[0].IsDown;

    public static bool PointerPressed => Known[0].IsPressed;

    /// <summary>Whether the pointer was pressed in this frame, and the press isn't an echo (see <see cref="Finger.IsEcho"/>).</summary>
    public static bool PointerPressedAnew => Known[0] is { IsPressed: true, IsEcho: false };

    public static bool PointerReleased => Known[0].IsReleased;

    /// <summary>Notches by which the mouse wheel has turned in this frame. Positive y is away from the player.</summary>
    public static Vector2 Wheel { get; private set; }

    /// <summary>Characters typed in this frame; '\b' deletes, '\n' confirms.</summary>
    public static string Typed { get; private set; } = "";

    /// <summary>Sets the input for the next frame. A press that ends before that frame begins still counts.</summary>
    public static void Feed(Vector2 pointer, bool held, Vector2 wheel = default, string typed = "")
    {
        Known[0].Feed(pointer, held);
        _nextWheel += wheel;
        _nextTyped += typed;
    }

    /// <summary>Sets the state of a further finger for the next frame. The ids begin at 1, because 0 is the mouse.</summary>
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
