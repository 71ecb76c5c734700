namespace Engine;

/// <summary>A point where the ground ends. The normal is horizontal and points back onto the ground.</summary>
public readonly record struct GroundEdge(Vector3 Point, Vector3 Normal, float Distance);

/// <summary>
/// The ground on which all figures walk. It is built from a plan of floors, holes and obstacles. A strip beside every wall is left out, as
/// wide as the radius of a body, so a figure can stand at every point of the ground. Kinds of ground are given as a bit mask.
/// </summary>
public static class Ground
{
    /// <summary>Largest distance in metres at which a point still counts as near the ground.</summary>
    const float SearchRadius = 1.5f;

    static GroundPlan? _plan;
    static float _radius;
    static Surface? _surface;
    static readonly List<Vector2> Corners = [];

    /// <summary>
    /// Number that changes when the ground is rebuilt or an obstacle is switched on or off. Older paths may then lead into an obstacle.
    /// </summary>
    public static int Version { get; private set; }

    internal static Surface? Surface => _surface ??= _plan is null ? null : new(_plan, _radius);

    /// <summary>Builds the ground at once. Bodies keep a distance of <c>radius</c> from the walls.</summary>
    public static void Build(GroundPlan plan, float radius = .45f)
    {
        (_plan, _radius) = (plan, radius);
        _surface = new(plan, radius);
        Version++;
    }

    /// <summary>Builds the ground from the floors, holes and obstacles in the loaded scenes.</summary>
    public static void Build(float radius = .45f)
    {
        var plan = new GroundPlan();
        foreach (var root in Scenes.Kept.RootObjects.Concat(Scenes.Current.RootObjects))
            plan.Include(root);
        Build(plan, radius);
    }

    public static void Clear()
    {
        (_plan, _surface) = (null, null);
        Version++;
    }

    /// <summary>
    /// Finds a path. Returns false if its start or its goal isn't near the ground. If the goal can't be
    /// reached, the path ends as near to it as possible.
    /// </summary>
    public static bool FindPath(Vector3 from, Vector3 to, WalkPath path, int kinds = ~0)
    {
        path.Clear();
        path.Goal = to;
        if (Surface is not { } surface
            || !surface.Nearest(from, SearchRadius, kinds, out var start) || !surface.Nearest(to, SearchRadius, kinds, out var end))
            return false;
        path.Status = surface.Path(start, end, kinds, Corners);
        foreach (var corner in Corners)
            path.Points.Add(surface.Lift(corner));
        return true;
    }

    /// <summary>
    /// Finds the nearest point where a figure can stand. Returns false if it is further away than <c>within</c>, in metres.
    /// </summary>
    public static bool Nearest(Vector3 point, float within, out Vector3 found, int kinds = ~0)
    {
        found = point;
        if (Surface is not { } surface || !surface.Nearest(point, within, kinds, out var at))
            return false;
        found = surface.Lift(at);
        return true;
    }

    /// <summary>Finds the nearest point where the ground ends.</summary>
    public static bool NearestEdge(Vector3 point, out GroundEdge edge, int kinds = ~0)
    {
        edge = default;
        return Surface is { } surface
            && surface.Nearest(point, SearchRadius, kinds, out var at) && surface.NearestEdge(at, kinds, out edge);
    }

    /// <summary>
    /// Follows a straight line over the ground. Returns true if the ground ends on the way, or if the start isn't near the ground. The edge
    /// is then the point where the line ended; otherwise it is the goal.
    /// </summary>
    public static bool Ray(Vector3 from, Vector3 to, out GroundEdge edge, int kinds = ~0)
    {
        edge = new(from, default, 0);
        if (Surface is not { } surface || !surface.Nearest(from, SearchRadius, kinds, out var start))
            return true;
        bool arrives = surface.Walk(start, new(to.X, to.Z), kinds, out var end, out var normal);
        edge = new(surface.Lift(end), new(normal.X, 0, normal.Y), Vector2.Distance(start, end));
        return !arrives;
    }

    internal static void Switched(WalkObstacle obstacle)
    {
        if (_plan is null)
            return;
        if (!_plan.Obstacles.Contains(obstacle))
        {
            // For a new obstacle, the ground is built again when it is next used.
            _plan.Obstacles.Add(obstacle);
            _surface = null;
        }
        _surface?.Reopen();
        Version++;
    }

    internal static void Reset()
    {
        Clear();
        Version = 0;
    }
}
