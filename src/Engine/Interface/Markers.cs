namespace Engine;

/// <summary>An object in the world that gets a marker on the canvas.</summary>
public sealed class MarkerTarget : Component
{
    internal static readonly List<MarkerTarget> Running = [];

    /// <summary>Template for the marker, which the <see cref="MarkerLayer"/> builds once for this target.</summary>
    public Template Marker { get; set; } = null!;

    /// <summary>Whether an icon at the edge of the screen points to the target while it is out of view.</summary>
    public bool ShowsOffScreen { get; set; } = true;

    /// <summary>Offset in the world from the target to the point that is marked.</summary>
    public Vector3 Offset { get; set; }

    protected override void Enabled() => Running.Add(this);

    protected override void Disabled() => Running.Remove(this);
}

/// <summary>
/// A marker with two parts: one is shown on the target, the other at the edge of the screen while the target is out of view.
/// </summary>
public sealed class Marker : Component
{
    public SceneObject? OnScreen { get; set; }

    public SceneObject? OffScreen { get; set; }

    public RectTransform? Pointer { get; set; }

    public MarkerTarget Target { get; internal set; } = null!;
}

/// <summary>Creates and places the markers of all targets in the world.</summary>
public sealed class MarkerLayer : Component
{
    readonly Dictionary<MarkerTarget, Marker> _markers = [];
    readonly List<MarkerTarget> _gone = [];
    readonly List<Marker> _atEdge = [];

    /// <summary>If false, all markers of the game are hidden.</summary>
    public static bool AreShown { get; set; } = true;

    /// <summary>Raised when a marker was created, so that the game can fill it.</summary>
    public static event Action<Marker>? MarkerCreated;

    /// <summary>Distance between the edges of the screen and the icons for targets that are out of view, in canvas units.</summary>
    public Padding Margin { get; set; } = new(34);

    /// <summary>Distance to which icons at the edge are pushed apart, in canvas units. With 0, they may cover each other.</summary>
    public float Spacing { get; set; }

    Area Inside => new(Object.Rect.Area.X + Margin.Left, Object.Rect.Area.Y + Margin.Bottom,
        Object.Rect.Width - Margin.Across, Object.Rect.Height - Margin.Down);

    internal static void Forget()
    {
        (AreShown, MarkerCreated) = (true, null);
        MarkerTarget.Running.Clear();
    }

    protected override void LateFrame()
    {
        foreach (var (target, marker) in _markers)
        {
            if (!target.IsRunning || !AreShown)
                marker.Object.SetActive(false);
            if (target.IsDestroyed)
                _gone.Add(target);
        }
        foreach (var target in _gone)
        {
            Destroy(_markers[target].Object);
            _markers.Remove(target);
        }
        _gone.Clear();
        _atEdge.Clear();
        for (int i = 0; AreShown && i < MarkerTarget.Running.Count; i++)
            Follow(MarkerTarget.Running[i]);
        if (Spacing > 0)
            Spread();
    }

    void Follow(MarkerTarget target)
    {
        if (!_markers.TryGetValue(target, out var marker))
        {
            marker = Instantiate<Marker>(target.Marker, Transform);
            marker.Target = target;
            _markers[target] = marker;
            MarkerCreated?.Invoke(marker);
        }
        var rect = Object.Rect;
        var pixel = Canvas.SeenAt(target.Transform.Position + target.Offset);
        var seen = pixel is { } place ? rect.ToLocal(new(PhoneFrame.ToCanvas(place), 0)) : new(0, -1e4f, 0);
        var point = new Vector2(seen.X, seen.Y);
        var inside = Inside;
        bool isSeen = pixel is not null && rect.Area.Contains(point);
        marker.OnScreen.OrNull()?.SetActive(isSeen);
        marker.OffScreen.OrNull()?.SetActive(!isSeen);
        if (isSeen)
        {
            marker.Object.SetActive(true);
            marker.Transform.LocalPosition = new(point, 0);
            return;
        }
        var way = point - inside.Middle;
        var half = inside.Size / 2;
        float share = MathF.Min(half.X / MathF.Max(.01f, MathF.Abs(way.X)), half.Y / MathF.Max(.01f, MathF.Abs(way.Y)));
        marker.Transform.LocalPosition = new(inside.Middle + way * MathF.Min(1, share), 0);
        if (marker.Pointer.Exists())
            marker.Pointer.LocalRotation = Euler(0, 0, Degrees(MathF.Atan2(way.Y, way.X)) - 90);
        bool points = target.ShowsOffScreen && !IsInACrowd(marker);
        marker.Object.SetActive(points);
        if (points)
            _atEdge.Add(marker);
    }

    /// <summary>
    /// Returns whether several icons of the same kind are already near this one at the edge. Then this one stays hidden, because there
    /// isn't enough room for all.
    /// </summary>
    bool IsInACrowd(Marker marker)
    {
        const int Few = 4;
        int near = 0;
        foreach (var other in _atEdge)
        {
            if (other.Target.Marker == marker.Target.Marker
                && Vector3.Distance(other.Transform.LocalPosition, marker.Transform.LocalPosition) < Few * Spacing)
                near++;
        }
        return near >= Few;
    }

    /// <summary>
    /// Pushes icons apart along the edge if they are too close. This takes several rounds, because each push can bring other icons closer
    /// together.
    /// </summary>
    void Spread()
    {
        const int Rounds = 12;
        var inside = Inside;
        for (int round = 0; round < Rounds; round++)
        {
            for (int first = 0; first < _atEdge.Count; first++)
            {
                for (int second = first + 1; second < _atEdge.Count; second++)
                    PushApart(_atEdge[first].Transform, _atEdge[second].Transform, inside);
            }
        }
    }

    void PushApart(Transform one, Transform other, Area inside)
    {
        Vector2 from = one.LocalPosition.AsVector2(), to = other.LocalPosition.AsVector2(), half = inside.Size / 2;
        float distance = Vector2.Distance(from, to);
        if (distance >= Spacing)
            return;
        // Two icons at the same place are pushed sideways, as seen from the middle of the screen.
        var way = Vector2.Normalize(distance > .01f ? to - from : new(from.Y - inside.Middle.Y, inside.Middle.X - from.X));
        var push = way * (Spacing - distance) / 2;
        one.LocalPosition = new(OnEdge(from - push), 0);
        other.LocalPosition = new(OnEdge(to + push), 0);

        Vector2 OnEdge(Vector2 point)
        {
            var away = point - inside.Middle;
            return inside.Middle + away / MathF.Max(MathF.Abs(away.X) / half.X, MathF.Abs(away.Y) / half.Y);
        }
    }
}
