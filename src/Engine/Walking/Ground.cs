namespace Engine;

/// <summary>Where the ground ends. The normal is level and points back onto the ground.</summary>
public readonly record struct GroundEdge(Vector3 Point, Vector3 Normal, float Distance);

/// <summary>
/// The ground that everybody walks on. It is built once from a plan of floors, holes and obstacles, and already keeps a body's width off the walls:
/// a point on it is a place where somebody can stand. Kinds of ground are a mask with one bit per kind.
/// </summary>
public static class Ground
{
    /// <summary>How far off the ground a path may begin or end.</summary>
    const float Grasp = 1.5f;

    static GroundPlan? _plan;
    static float _radius;
    static Surface? _surface;
    static readonly List<Vector2> Corners = [];

    /// <summary>Changes when the ground is built anew or an obstacle is switched: paths made before may lead into it.</summary>
    public static int Version { get; private set; }

    internal static Surface? Surface => _surface ??= _plan is null ? null : new(_plan, _radius);

    /// <summary>Ready when this returns. The radius is how far bodies keep off the walls.</summary>
    public static void Build(GroundPlan plan, float radius = .45f)
    {
        (_plan, _radius) = (plan, radius);
        _surface = new(plan, radius);
        Version++;
    }

    /// <summary>From everything in the loaded scenes.</summary>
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

    /// <summary>False when there is no path at all. A partial one ends as near to the goal as one can get.</summary>
    public static bool FindPath(Vector3 from, Vector3 to, WalkPath path, int kinds = ~0)
    {
        path.Clear();
        path.Goal = to;
        if (Surface is not { } surface || !surface.Nearest(from, Grasp, kinds, out var start) || !surface.Nearest(to, Grasp, kinds, out var end))
            return false;
        path.Status = surface.Path(start, end, kinds, Corners);
        foreach (var corner in Corners)
            path.Points.Add(surface.Lift(corner));
        return true;
    }

    /// <summary>The nearest place to stand on.</summary>
    public static bool Nearest(Vector3 point, float within, out Vector3 found, int kinds = ~0)
    {
        found = point;
        if (Surface is not { } surface || !surface.Nearest(point, within, kinds, out var at))
            return false;
        found = surface.Lift(at);
        return true;
    }

    /// <summary>The nearest end of the ground, seen from a point on it.</summary>
    public static bool NearestEdge(Vector3 point, out GroundEdge edge, int kinds = ~0)
    {
        edge = default;
        return Surface is { } surface && surface.Nearest(point, Grasp, kinds, out var at) && surface.NearestEdge(at, kinds, out edge);
    }

    /// <summary>Walks straight ahead. True when the ground ends on the way, and where; otherwise the edge holds the goal.</summary>
    public static bool Ray(Vector3 from, Vector3 to, out GroundEdge edge, int kinds = ~0)
    {
        edge = new(from, default, 0);
        if (Surface is not { } surface || !surface.Nearest(from, Grasp, kinds, out var start))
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
            // A newcomer: the ground is cut anew when somebody next walks on it.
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
