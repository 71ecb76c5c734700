namespace Engine;

/// <summary>
/// Walks its object along a path on the <see cref="Ground"/>, around everybody else who walks.
/// An <see cref="AgentController"/> on the same object has a say in how fast and which way.
/// </summary>
[OnlyOne]
public sealed class WalkAgent : Component
{
    /// <summary>How far from the ground an object may be put and still stand on it.</summary>
    const float Grasp = 1;

    readonly WalkPath _path = new();
    Vector3 _written;
    int _next, _pathVersion, _groundVersion = -1;
    float _rest;

    /// <summary>Half a body's width. It grows with the object.</summary>
    public float Radius { get; set; } = .45f;

    /// <summary>Metres per second.</summary>
    public float Speed { get; set; } = 3.5f;

    /// <summary>Metres per second, gained in a second. Slowing down takes no time.</summary>
    public float Acceleration { get; set; } = 20;

    /// <summary>Degrees per second.</summary>
    public float TurningSpeed { get; set; } = 720;

    /// <summary>Stands still once the way left is this short.</summary>
    public float StoppingDistance { get; set; }

    /// <summary>Slows down over the last stretch.</summary>
    public bool AutomaticBraking { get; set; } = true;

    /// <summary>Length of that stretch.</summary>
    public float BrakingDistance { get; set; } = 1;

    /// <summary>Whoever has the lower number is yielded to.</summary>
    public int AvoidancePriority { get; set; } = 50;

    /// <summary>The kinds of ground that it may walk on.</summary>
    public int AreaMask { get; set; } = ~0;

    /// <summary>Keeps its path and stands still.</summary>
    public bool IsStopped { get; set; }

    public bool IsOnMesh { get; private set; }

    public bool HasPath => _path.Points.Count > 0;

    /// <summary>The ground has changed: a new path to the same goal comes with the next physics step.</summary>
    public bool PathPending => HasPath && _pathVersion != Ground.Version;

    public IReadOnlyList<Vector3> Corners => _path.Points;

    /// <summary>The corner that it is heading for. Those before lie behind it.</summary>
    public int NextCorner => _next;

    /// <summary>Along the path. Infinite while the path is pending, 0 without one.</summary>
    public float RemainingDistance =>
        !HasPath ? 0 : PathPending ? float.PositiveInfinity : Vector2.Distance(Place, Flat(_path.Points[_next])) + _rest;

    /// <summary>1, or less over the last stretch of the path while braking is on.</summary>
    public float BrakingRatio => AutomaticBraking && HasPath ? Math.Clamp(RemainingDistance / BrakingDistance, .1f, 1) : 1;

    /// <summary>Where it really went in the last physics step, in metres per second.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>Where the crowd sees it. The object may stand elsewhere while something else moves it.</summary>
    public Vector3 SimulatedPosition => IsOnMesh && Ground.Surface is { } ground ? ground.Lift(Place) : Transform.Position;

    /// <summary>Level way along the path, of length 1. Zero when there is nowhere to go.</summary>
    public Vector3 PathDirection { get; private set; }

    /// <summary>Takes a copy. False for a path that leads nowhere; the old one is gone all the same.</summary>
    public bool SetPath(WalkPath path)
    {
        _path.Copy(path);
        _pathVersion = Ground.Version;
        _next = Math.Min(1, _path.Points.Count - 1);
        Measure();
        return HasPath;
    }

    /// <summary>Finds a path and takes it.</summary>
    public bool SetDestination(Vector3 to)
    {
        CalculatePath(to, _path);
        return SetPath(_path);
    }

    /// <summary>The path it would take from where it stands.</summary>
    public bool CalculatePath(Vector3 to, WalkPath path) => Ground.FindPath(SimulatedPosition, to, path, AreaMask);

    public void ResetPath() => _path.Clear();

    public void Stop() => IsStopped = true;

    public void Resume() => IsStopped = false;

    /// <summary>Puts the object on the ground next to that place, at once. The path is gone. False where there is no ground.</summary>
    public bool Warp(Vector3 to)
    {
        if (!Ground.Nearest(to, Grasp, out var found, AreaMask))
            return false;
        ResetPath();
        (Place, IsOnMesh) = (Flat(found), true);
        Velocity = default;
        Put(found);
        return true;
    }

    /// <summary>Below a parent the object may come to stand a hair beside the place, so that is what it is known by.</summary>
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
            body.Reseat();
        Stand();
    }

    protected override void Disabled()
    {
        Crowd.Members.Remove(this);
        ResetPath();
        IsOnMesh = false;
    }

    // ------------------------------------------------------------ driven by the crowd

    internal AgentController? Controller;
    internal Vector2 Place, Start;

    /// <summary>The velocity that it asks for, its direction, and the velocity that came of it.</summary>
    internal Vector2 Wish, Way, Going;

    /// <summary>How far it leans to the right to pass others.</summary>
    internal float Bend;

    /// <summary>Room that it takes right now: less while it is stuck.</summary>
    internal float Girth, Width;

    /// <summary>Seconds without getting on.</summary>
    internal float Stuck;

    /// <summary>Metres of path left, now and one step ago, and how many a step takes off lately.</summary>
    internal float Left, LeftBefore, Pace;
    internal bool IsWalking;

    internal static Vector2 Flat(Vector3 at) => new(at.X, at.Z);

    /// <summary>Before the others are looked at: where it stands and where it wants to go.</summary>
    internal void Prepare(Surface ground, bool looksAgain)
    {
        if (_groundVersion != Ground.Version || Transform.Position != _written)
            Stand();
        Start = Place;
        Width = Radius * MathF.Abs(Transform.Scale.X);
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

    /// <summary>After all have moved.</summary>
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

    /// <summary>Turns the object on its heel, as far as its turning speed allows in this step.</summary>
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
    /// Something else moved the object, or the ground is new: find the place below its feet. While it is carried through the air,
    /// the crowd goes on seeing it where it was.
    /// </summary>
    void Stand()
    {
        bool isNewGround = _groundVersion != Ground.Version;
        _written = Transform.Position;
        _groundVersion = Ground.Version;
        if (Ground.Surface is not { } ground)
            IsOnMesh = false;
        else if (ground.Nearest(_written, Grasp, AreaMask, out var place))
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
        while (_next < _path.Points.Count - 1 && (way.LengthSquared() < .0025f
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

    void Measure()
    {
        _rest = 0;
        for (int i = _next + 1; i < _path.Points.Count; i++)
            _rest += Vector2.Distance(Flat(_path.Points[i - 1]), Flat(_path.Points[i]));
    }
}
