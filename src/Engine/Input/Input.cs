namespace Engine;

public enum TouchPhase { Began, Moved, Ended }

public record struct Touch(int Id, Vector2 Position, TouchPhase Phase);

/// <summary>What the player's hands do, as a state that the window fills and a test sets by hand. Points are in window pixels, y down.</summary>
public static class Input
{
    /// <summary>The mouse is a finger like any other, the first one.</summary>
    const int Mouse = 0;

    static readonly Vector2 UsualScreen = new(720, 1280);
    static readonly List<Touch> Fresh = [];
    static readonly List<Finger> Fingers = [new(Mouse)];
    static Vector2 _nextWheel;
    static string _nextTyped = "";

    /// <summary>Of the window, in pixels.</summary>
    public static Vector2 ScreenSize { get; set; } = UsualScreen;

    /// <summary>Where the mouse or the first finger is.</summary>
    public static Vector2 Pointer => Fingers[Mouse].Position;

    public static bool PointerHeld => Fingers[Mouse].IsDown;

    public static bool PointerPressed { get; private set; }

    public static bool PointerReleased { get; private set; }

    /// <summary>Notches of the wheel in this frame; away from the player is positive.</summary>
    public static Vector2 Wheel { get; private set; }

    /// <summary>Characters typed in this frame; '\b' deletes, '\n' confirms.</summary>
    public static string Typed { get; private set; } = "";

    /// <summary>What fingers did in this frame; one that rests is not listed. The mouse is a finger with the number 0.</summary>
    public static IReadOnlyList<Touch> Touches => Fresh;

    /// <summary>Fingers on the screen, a held mouse button included.</summary>
    public static int FingerCount
    {
        get
        {
            int count = 0;
            foreach (var finger in Fingers)
                count += finger.IsDown ? 1 : 0;
            return count;
        }
    }

    /// <summary>What the next frame will see. A press that is over before that frame begins still counts as one.</summary>
    public static void Feed(Vector2 pointer, bool held, Vector2 wheel = default, string typed = "")
    {
        FeedFinger(Mouse, pointer, held);
        _nextWheel += wheel;
        _nextTyped += typed;
    }

    /// <summary>A further finger on the screen, from number 1.</summary>
    public static void FeedFinger(int id, Vector2 position, bool held)
    {
        var finger = Fingers.Find(known => known.Id == id);
        if (finger is null)
            Fingers.Add(finger = new(id));
        finger.NextPosition = position;
        finger.WasPressed |= held;
        finger.NextDown = held;
    }

    internal static void BeginFrame()
    {
        Fresh.Clear();
        foreach (var finger in Fingers)
            finger.BeginFrame();
        PointerPressed = PointerReleased = false;
        foreach (var touch in Fresh)
        {
            PointerPressed |= touch is { Id: Mouse, Phase: TouchPhase.Began };
            PointerReleased |= touch is { Id: Mouse, Phase: TouchPhase.Ended };
        }
        (Wheel, Typed) = (_nextWheel, _nextTyped);
        (_nextWheel, _nextTyped) = (default, "");
    }

    internal static void Reset()
    {
        Fresh.Clear();
        Fingers.Clear();
        Fingers.Add(new(Mouse));
        (PointerPressed, PointerReleased, ScreenSize) = (false, false, UsualScreen);
        (Wheel, _nextWheel, Typed, _nextTyped) = (default, default, "", "");
    }

    sealed class Finger(int id)
    {
        public int Id => id;
        public Vector2 Position, NextPosition;
        public bool IsDown, NextDown, WasPressed;

        public void BeginFrame()
        {
            bool wasDown = IsDown, moved = Position != NextPosition;
            IsDown = NextDown || WasPressed && !wasDown;
            Position = NextPosition;
            WasPressed = false;
            if (IsDown != wasDown)
                Fresh.Add(new(id, Position, IsDown ? TouchPhase.Began : TouchPhase.Ended));
            else if (IsDown && moved)
                Fresh.Add(new(id, Position, TouchPhase.Moved));
        }
    }
}
