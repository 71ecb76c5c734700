namespace Engine;

/// <summary>
/// A finger, or the mouse, which has a position even while no button is pressed. Positions are in window pixels, from the upper left
/// corner.
/// </summary>
public sealed class Finger
{
    /// <summary>
    /// Real seconds after which a click that hasn't been handled yet is dropped, unless it is the last one. Otherwise, clicks that come
    /// faster than frames would have an effect much later.
    /// </summary>
    const double LongestWait = .5;

    /// <summary>
    /// Presses and releases that haven't been handled yet. Each frame handles one of them, so that even the shortest click counts.
    /// </summary>
    readonly Queue<Change> _changes = [];
    Vector2 _next;
    bool _nextDown;

    internal Finger(int id) => Id = id;

    public int Id { get; }

    public Vector2 Position { get; private set; }

    /// <summary>Position one frame ago. If the finger has just come down, the current position.</summary>
    public Vector2 Before { get; private set; }

    /// <summary>Position at which the finger last came down.</summary>
    public Vector2 Start { get; private set; }

    public bool IsDown { get; private set; }

    /// <summary>Real time at which the finger last came down, even if the press was handled later.</summary>
    internal double PressedAt { get; private set; }

    /// <summary>Whether the finger came down in this frame.</summary>
    public bool IsPressed { get; private set; }

    /// <summary>Whether the finger went up in this frame.</summary>
    public bool IsReleased { get; private set; }

    /// <summary>Whether the finger has moved too far for a tap since it came down.</summary>
    public bool IsDragging { get; private set; }

    /// <summary>Whether the finger came down on a button, a list or another part of the interface.</summary>
    public bool BeganOverInterface { get; internal set; }

    internal Touch Touch { get; set; }

    /// <summary>
    /// Whether this press is the second half of a double tap, on something that the first half has created or changed. Such a press
    /// activates nothing.
    /// </summary>
    public bool IsEcho { get; internal set; }

    internal void Feed(Vector2 position, bool held)
    {
        if (held != _nextDown)
            _changes.Enqueue(new(position, Clock.RealTime));
        (_next, _nextDown) = (position, held);
    }

    internal void BeginFrame()
    {
        foreach (var waiting in _changes)
            waiting.Since ??= Clock.RealTime;
        // Drops old clicks, each with its press and its release. The last click is always kept, because the player still wants it.
        while (!IsDown && _changes.Count > 2 && Clock.RealTime - _changes.Peek().Since >= LongestWait)
        {
            _changes.Dequeue();
            _changes.Dequeue();
        }
        bool changes = _changes.TryDequeue(out var change);
        (IsPressed, IsReleased) = (changes && !IsDown, changes && IsDown);
        IsDown ^= changes;
        (Before, Position) = (Position, changes ? change!.Place : _next);
        if (IsPressed)
            (Before, Start, IsDragging, PressedAt) = (Position, Position, false, change!.Time);
        IsDragging |= (IsDown || IsReleased) && Vector2.Distance(Start, Position) >= Pointer.DragThreshold * PhoneFrame.Scale;
    }

    sealed record Change(Vector2 Place, double Time)
    {
        /// <summary>Start of the change's waiting time: the real time of the first frame after the change.</summary>
        public double? Since { get; set; }
    }
}

/// <summary>Selects the fingers that a component reacts to, and measures their pinch gesture.</summary>
public sealed class FingerFilter
{
    readonly List<Finger> _fingers = [];

    /// <summary>If true, leaves out fingers that came down on the interface, because they press a button or scroll a list.</summary>
    public bool IgnoresInterface { get; set; } = true;

    /// <summary>The selected fingers that are down now. All calls return the same list, with new content.</summary>
    public IReadOnlyList<Finger> Fingers => Collect();

    /// <summary>
    /// Factor by which the distance between the fingers has changed in this frame: 1 is unchanged, less than 1 is closer together. With
    /// fewer than two fingers, the mouse wheel is used: each notch counts as 5 %.
    /// </summary>
    public float Pinch
    {
        get
        {
            var fingers = Collect();
            if (fingers.Count < 2)
                return IgnoresInterface && Pointer.IsOverInterface ? 1 : MathF.Max(.5f, 1 + Input.Wheel.Y * .05f);
            Vector2 middle = default, middleBefore = default;
            foreach (var finger in fingers)
            {
                middle += finger.Position / fingers.Count;
                middleBefore += finger.Before / fingers.Count;
            }
            float spread = 0, spreadBefore = 0;
            foreach (var finger in fingers)
            {
                spread += Vector2.Distance(finger.Position, middle);
                spreadBefore += Vector2.Distance(finger.Before, middleBefore);
            }
            return spreadBefore > 1 ? spread / spreadBefore : 1;
        }
    }

    List<Finger> Collect()
    {
        _fingers.Clear();
        for (int i = 0; i < Input.Fingers.Count; i++)
        {
            var finger = Input.Fingers[i];
            if (finger.IsDown && !(IgnoresInterface && finger.BeganOverInterface))
                _fingers.Add(finger);
        }
        return _fingers;
    }
}
