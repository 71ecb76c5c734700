namespace Engine;

/// <summary>One finger of the player. The mouse is one too; it also has a place while it is up. Points are in window pixels, y down.</summary>
public sealed class Finger
{
    /// <summary>Real seconds. Clicks that come faster than frames would otherwise press whatever lies there long afterwards.</summary>
    const double LongestWait = .5;

    /// <summary>Where it came down and went up, by turns. Each frame sees one of them, so no click is too short.</summary>
    readonly Queue<Change> _changes = [];
    Vector2 _next;
    bool _nextDown;

    internal Finger(int id) => Id = id;

    public int Id { get; }

    public Vector2 Position { get; private set; }

    /// <summary>Where it was one frame ago; where it came down, if it just did.</summary>
    public Vector2 Before { get; private set; }

    /// <summary>Where it came down the last time.</summary>
    public Vector2 Start { get; private set; }

    public bool IsDown { get; private set; }

    /// <summary>Real time at which it came down the last time. A frame that took long may hear of it late.</summary>
    internal double PressedAt { get; private set; }

    /// <summary>It came down in this frame.</summary>
    public bool IsPressed { get; private set; }

    /// <summary>It went up in this frame.</summary>
    public bool IsReleased { get; private set; }

    /// <summary>Since it came down it went further than a finger trembles, so this is no tap.</summary>
    public bool IsDragging { get; private set; }

    /// <summary>It came down on a button, a list or another part of the interface.</summary>
    public bool BeganOverInterface { get; internal set; }

    internal Touch Touch { get; set; }

    /// <summary>It came down as the second half of a double tap, on something that the first half has brought there. It presses nothing.</summary>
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
        // Presses go with their release. The last one is what the player wants now: it counts on the slowest machine, too.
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
        /// <summary>Real time of the first frame that could have heard of it. The long one in which it was made doesn't count.</summary>
        public double? Since { get; set; }
    }
}

/// <summary>The fingers that somebody listens to.</summary>
public sealed class FingerFilter
{
    readonly List<Finger> _fingers = [];

    /// <summary>Leaves out those that came down on the interface: they mean a button or a list, not the world behind it.</summary>
    public bool IgnoresInterface { get; set; } = true;

    /// <summary>Those that are down now. The list holds until somebody asks again.</summary>
    public IReadOnlyList<Finger> Fingers => Collect();

    /// <summary>How far the fingers have spread in this frame: 1 is no pinch, less is closer together. A notch of the wheel counts as 5 %.</summary>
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
