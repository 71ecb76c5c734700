namespace Engine;

/// <summary>
/// Moves its object along a path on the <see cref="Ground"/> and avoids other walkers. An
/// <see cref="AgentController"/> on the same object can change speed and direction.
/// </summary>
[OnlyOne]
public sealed class WalkAgent : Component
{
    /// <summary>Largest distance in metres between the ground and an object that still stands on it.</summary>
    const float GroundDistance = 1;

    /// <summary>
    /// Distance in metres at which a walker counts as having reached a corner of the path. With a larger one, he could turn too early and
    /// walk against the wall.
    /// </summary>
    const float CornerReached = .02f;

    readonly WalkPath _path = new();
    Vector3 _written;
    int _next, _pathVersion, _groundVersion = -1;
    float _rest;

    /// <summary>Half the width of the body, in metres. It scales with the object.</summary>
    public float Radius { get; set; } = .45f;

    /// <summary>Metres per second.</summary>
    public float Speed { get; set; } = 3.5f;

    /// <summary>Metres per second by which the speed can increase in a second. Slowing down takes no time.</summary>
    public float Acceleration { get; set; } = 20;

    /// <summary>Degrees per second.</summary>
    public float TurningSpeed { get; set; } = 720;

    /// <summary>Metres left on the path at which the walker stops.</summary>
    public float StoppingDistance { get; set; }

    /// <summary>Whether the walker slows down over the last part of the path.</summary>
    public bool AutomaticBraking { get; set; } = true;

    /// <summary>Length in metres of the last part of the path, where the walker slows down.</summary>
    public float BrakingDistance { get; set; } = 1;

    /// <summary>Walkers give way to others with a lower number.</summary>
    public int AvoidancePriority { get; set; } = 50;

    /// <summary>The kinds of ground that the walker may use, as a bit mask.</summary>
    public int AreaMask { get; set; } = ~0;

    /// <summary>If true, the walker stands still but keeps the path.</summary>
    public bool IsStopped { get; set; }

    public bool IsOnMesh { get; private set; }

    public bool HasPath => _path.Points.Count > 0;

    /// <summary>Whether the ground has changed since the path was set. If so, the walker looks for a new path before he walks on.</summary>
    public bool PathPending => HasPath && _pathVersion != Ground.Version;

    public IReadOnlyList<Vector3> Corners => _path.Points;

    /// <summary>Index of the corner towards which the walker is heading.</summary>
    public int NextCorner => _next;

    /// <summary>Metres left on the path. Infinite while <see cref="PathPending"/> is true, 0 without a path.</summary>
    public float RemainingDistance =>
        !HasPath ? 0 : PathPending ? float.PositiveInfinity : Vector2.Distance(Place, Flat(_path.Points[_next])) + _rest;

    /// <summary>Factor on the speed: below 1 on the last part of the path if <see cref="AutomaticBraking"/> is on, otherwise 1.</summary>
    public float BrakingRatio => AutomaticBraking && HasPath ? Math.Clamp(RemainingDistance / BrakingDistance, .1f, 1) : 1;

    /// <summary>Velocity at which the walker really moved in the last physics step, in metres per second.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>Position that other walkers avoid. The object may be elsewhere while something else moves it.</summary>
    public Vector3 SimulatedPosition => IsOnMesh && Ground.Surface is { } ground ? ground.Lift(Place) : Transform.Position;

    /// <summary>Horizontal direction along the path, with a length of 1. Zero if the walker should stand still.</summary>
    public Vector3 PathDirection { get; private set; }

    /// <summary>
    /// Copies a path and follows it. If the previous path is a shorter way to the new goal, the walker stays on that one. Returns false if
    /// the new path is empty.
    /// </summary>
    public bool SetPath(WalkPath path)
    {
        if (IsDetour(path))
        {
            _path.Extend(path);
            Measure();
            return true;
        }
        _path.Copy(path);
        return Begin();
    }

    /// <summary>Finds a path to this point and follows it. Returns false if no path was found.</summary>
    public bool SetDestination(Vector3 to)
    {
        CalculatePath(to, _path);
        return Begin();
    }

    /// <summary>Finds a path from the current position without following it.</summary>
    public bool CalculatePath(Vector3 to, WalkPath path) => Ground.FindPath(SimulatedPosition, to, path, AreaMask);

    public void ResetPath() => _path.Clear();

    public void Stop() => IsStopped = true;

    public void Resume() => IsStopped = false;

    /// <summary>
    /// Puts the object on the ground nearest to this point, and drops its path. Returns false if there is no ground within a metre.
    /// </summary>
    public bool Warp(Vector3 to)
    {
        if (!Ground.Nearest(to, GroundDistance, out var found, AreaMask))
            return false;
        ResetPath();
        (Place, IsOnMesh) = (Flat(found), true);
        Velocity = default;
        Put(found);
        return true;
    }

    /// <summary>
    /// Moves the object and remembers the position that it really has afterwards. With a parent, rounding can make a slight difference.
    /// </summary>
    void Put(Vector3 place)
    {
        Transform.Position = place;
        _written = Transform.Position;
    }

    protected override void Enabled()
    {
        _groundVersion = -1;
        Velocity = default;
        Crowd.Members.Add(this);
        if (Get<Body>() is { } body)
            body.Reattach();
        Stand();
    }

    protected override void Disabled()
    {
        Crowd.Members.Remove(this);
        ResetPath();
        IsOnMesh = false;
    }

    // ------------------------------------------------------------ used by the Crowd class

    internal AgentController? Controller;
    internal Vector2 Place, Start;

    /// <summary>The wanted velocity, before others are avoided.</summary>
    internal Vector2 Wish;

    /// <summary>Direction of <see cref="Wish"/>, with a length of 1. Zero while the walker stands.</summary>
    internal Vector2 Way;

    /// <summary>The velocity after others are avoided.</summary>
    internal Vector2 Going;

    /// <summary>How strongly the walker turns to the right to pass others. Below 0 is to the left.</summary>
    internal float Bend;

    /// <summary>Radius in metres at the moment. It shrinks while the walker is stuck.</summary>
    internal float CurrentRadius;

    /// <summary>Normal radius in metres, including the scale of the object.</summary>
    internal float FullRadius;

    /// <summary>How long the walker has been stuck, in seconds, up to 1.5. Falls half as fast while he isn't stuck.</summary>
    internal float Stuck;

    /// <summary>Metres left on the path.</summary>
    internal float Left;

    /// <summary>Metres that were left on the path one physics step ago.</summary>
    internal float LeftBefore;

    /// <summary>Metres by which the remaining path has recently become shorter per physics step, on average.</summary>
    internal float Pace;

    internal bool IsWalking;

    internal static Vector2 Flat(Vector3 at) => new(at.X, at.Z);

    /// <summary>Updates the position and the wanted velocity, before walkers avoid each other.</summary>
    internal void Prepare(Surface ground, bool looksAgain)
    {
        if (_groundVersion != Ground.Version || Transform.Position != _written)
            Stand();
        Start = Place;
        FullRadius = Radius * MathF.Abs(Transform.Scale.X);
        Wish = PathDirectionOn(ground, looksAgain);
        PathDirection = new(Wish.X, 0, Wish.Y);
        if (Controller is not null)
            Wish = Controller.IsRunning ? Flat(Controller.Steer()) : default;
        else
            Wish *= Speed * BrakingRatio;
        float speed = Wish.Length();
        IsWalking = IsOnMesh && speed > 1e-3f;
        Way = IsWalking ? Wish / speed : default;
    }

    /// <summary>Moves the object to the walker's new <see cref="Place"/> and turns it.</summary>
    internal void Finish(Surface ground)
    {
        if (!IsOnMesh)
            return;
        var moved = (Place - Start) / Clock.StepLength;
        Velocity = new(moved.X, 0, moved.Y);
        if (Place != Start)
            Put(ground.Lift(Place));
        if (Controller is not null)
            Controller.Follow();
        else if (IsWalking)
            TurnTowards(Velocity);
    }

    /// <summary>Turns the object around its vertical axis towards a direction, as far as the turning speed allows.</summary>
    public void TurnTowards(Vector3 way)
    {
        if (way.X * way.X + way.Z * way.Z < 1e-4f)
            return;
        var turn = Transform.Rotation;
        float facing = MathF.Atan2(2 * (turn.W * turn.Y + turn.X * turn.Z), 1 - 2 * (turn.X * turn.X + turn.Y * turn.Y));
        float left = MathF.IEEERemainder(MathF.Atan2(way.X, way.Z) - facing, MathF.Tau);
        if (MathF.Abs(left) < 1e-3f)
            return;
        float most = Radians(TurningSpeed) * Clock.Delta;
        float half = (facing + Math.Clamp(left, -most, most)) / 2;
        Transform.Rotation = new(0, MathF.Sin(half), 0, MathF.Cos(half));
    }

    /// <summary>
    /// Sets <see cref="Place"/> to the point on the ground nearest to the object. While the object is in the air, the last place is kept.
    /// </summary>
    void Stand()
    {
        bool isNewGround = _groundVersion != Ground.Version;
        _written = Transform.Position;
        _groundVersion = Ground.Version;
        if (Ground.Surface is not { } ground)
            IsOnMesh = false;
        else if (ground.Nearest(_written, GroundDistance, AreaMask, out var place))
            (Place, IsOnMesh) = (place, true);
        else if (isNewGround)
            IsOnMesh &= ground.Find(Place, AreaMask) >= 0;
    }

    Vector2 PathDirectionOn(Surface ground, bool looksAgain)
    {
        if (!IsOnMesh || !HasPath)
            return default;
        if (PathPending || looksAgain && !ground.Walk(Place, Flat(_path.Points[_next]), AreaMask, out _, out _))
            SetDestination(_path.Goal);
        if (!HasPath || IsStopped)
            return default;
        var way = Flat(_path.Points[_next]) - Place;
        while (_next < _path.Points.Count - 1 && (way.LengthSquared() < CornerReached * CornerReached
            || way.LengthSquared() < 1 && ground.Walk(Place, Flat(_path.Points[_next + 1]), AreaMask, out _, out _)))
        {
            _next++;
            Measure();
            way = Flat(_path.Points[_next]) - Place;
        }
        float far = way.Length();
        (LeftBefore, Left) = (Left, far + _rest);
        return Left <= MathF.Max(StoppingDistance, .01f) ? default : way / far;
    }

    bool Begin()
    {
        _pathVersion = Ground.Version;
        _next = Math.Min(1, _path.Points.Count - 1);
        Measure();
        return HasPath;
    }

    /// <summary>
    /// Whether it is shorter to stay on the current path and go straight on from its end. The search doesn't always find the shortest way,
    /// so a walker who took every new path could turn back again and again.
    /// </summary>
    bool IsDetour(WalkPath path)
    {
        if (!HasPath || PathPending || path.Points.Count == 0 || Ground.Surface is not { } ground)
            return false;
        var (end, goal) = (Flat(_path.Points[^1]), Flat(path.Points[^1]));
        return RemainingDistance + Vector2.Distance(end, goal) < path.Length
            && ground.Walk(Place, Flat(_path.Points[_next]), AreaMask, out _, out _)
            && ground.Walk(end, goal, AreaMask, out _, out _, throughDoors: false);
    }

    void Measure()
    {
        _rest = 0;
        for (int i = _next + 1; i < _path.Points.Count; i++)
            _rest += Vector2.Distance(Flat(_path.Points[i - 1]), Flat(_path.Points[i]));
    }
}
