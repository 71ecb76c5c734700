namespace Engine;

public enum TouchPhase { Began, Moved, Ended }

public record struct Touch(int Id, Vector2 Position, TouchPhase Phase);

/// <summary>What the player's hands do, as a state that the window fills and a test sets by hand. Points are in window pixels, y down.</summary>
public static class Input
{
    static readonly List<Touch> Fresh = [];
    static bool _held, _heldBefore;

    public static Vector2 ScreenSize { get; set; } = new(720, 1280);

    /// <summary>Where the mouse or the first finger is.</summary>
    public static Vector2 Pointer { get; private set; }

    public static bool PointerHeld => _held;

    public static bool PointerPressed { get; private set; }

    public static bool PointerReleased { get; private set; }

    /// <summary>Notches of the wheel in this frame; away from the player is positive.</summary>
    public static Vector2 Wheel { get; private set; }

    /// <summary>Characters typed in this frame; '\b' deletes, '\n' confirms.</summary>
    public static string Typed { get; private set; } = "";

    /// <summary>Touches of this frame. The mouse is a finger with the number 0.</summary>
    public static IReadOnlyList<Touch> Touches => Fresh;

    static Vector2 _nextWheel, _nextPointer;
    static string _nextTyped = "";
    static bool _nextHeld;

    /// <summary>What the next frame will see.</summary>
    public static void Feed(Vector2 pointer, bool held, Vector2 wheel = default, string typed = "")
    {
        (_nextPointer, _nextHeld) = (pointer, held);
        _nextWheel += wheel;
        _nextTyped += typed;
    }

    internal static void BeginFrame()
    {
        _heldBefore = _held;
        bool moved = Pointer != _nextPointer;
        (_held, Pointer, Wheel, Typed) = (_nextHeld, _nextPointer, _nextWheel, _nextTyped);
        (_nextWheel, _nextTyped) = (default, "");
        PointerPressed = _held && !_heldBefore;
        PointerReleased = !_held && _heldBefore;
        Fresh.Clear();
        if (PointerPressed)
            Fresh.Add(new(0, Pointer, TouchPhase.Began));
        else if (PointerReleased)
            Fresh.Add(new(0, Pointer, TouchPhase.Ended));
        else if (_held && moved)
            Fresh.Add(new(0, Pointer, TouchPhase.Moved));
    }

    internal static void Reset()
    {
        Fresh.Clear();
        (_held, _heldBefore, _nextHeld, PointerPressed, PointerReleased) = (false, false, false, false, false);
        (Pointer, _nextPointer, Wheel, _nextWheel, Typed, _nextTyped) = (default, default, default, default, "", "");
    }
}
