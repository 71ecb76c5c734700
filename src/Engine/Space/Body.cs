using Jitter2.Dynamics;

namespace Engine;

/// <summary>
/// Makes an object move as one thing, with all colliders on and below it. A loose body falls, tumbles and settles;
/// a kinematic one goes only where it is put. Whoever walks (<see cref="WalkAgent"/>) is carried by the crowd and never falls.
/// </summary>
[OnlyOne]
public sealed class Body : Component
{
    /// <summary>Colliders of a loose body hang around their common middle, so that it turns about its centre.</summary>
    internal readonly List<Collider> Parts = [];

    /// <summary>The colliders that are being hung anew.</summary>
    static readonly List<Collider> Below = [];

    internal RigidBody? Rigid;
    Vector3 _middle;
    Vector3? _goal;
    Quaternion? _turn;
    int _written;
    bool _wakes;

    /// <summary>Where the last physics step, or the game, put a loose body.</summary>
    (Vector3 position, Quaternion rotation) _placed;

    // For the window: the last two steps, and what to give back after drawing.
    (Vector3 position, Quaternion rotation) _before, _now, _exact;
    int _shown = -1;

    public bool IsKinematic
    {
        get;
        set
        {
            field = value;
            Reseat();
        }
    }

    public float Mass
    {
        get;
        set
        {
            field = MathF.Max(value, 1e-3f);
            Rigid?.SetMassInertia(field);
        }
    } = 1;

    public bool UsesGravity
    {
        get;
        set
        {
            field = value;
            Rigid?.AffectedByGravity = value;
        }
    } = true;

    /// <summary>
    /// Drawn between its last two physics steps, so that it glides at any frame rate. Only a window draws; places in the game stay exact.
    /// </summary>
    public bool Interpolates { get; set; } = true;

    /// <summary>Metres per second of a loose body. Others have none: they go where they are put.</summary>
    public Vector3 Velocity
    {
        get => Rigid is null ? default : Rigid.Velocity.Ours();
        set
        {
            Rigid?.Velocity = value.Theirs();
            WakeUp();
        }
    }

    /// <summary>Radians per second about each axis.</summary>
    public Vector3 Spin
    {
        get => Rigid is null ? default : Rigid.AngularVelocity.Ours();
        set
        {
            Rigid?.AngularVelocity = value.Theirs();
            WakeUp();
        }
    }

    /// <summary>True for a loose body that has come to rest, and for all that are not loose.</summary>
    public bool IsSleeping => Rigid is null || !Rigid.IsActive && !_wakes;

    public void Sleep()
    {
        _wakes = false;
        Rigid?.SetActivationState(false);
    }

    public void WakeUp()
    {
        // The physics world follows in its next step, and would never take one while all are asleep.
        _wakes = true;
        Rigid?.SetActivationState(true);
    }

    /// <summary>Goes there in this physics step, or in the next one.</summary>
    public void MovePosition(Vector3 to)
    {
        _goal = to;
        Space.WillMove(this);
    }

    public void MoveRotation(Quaternion to)
    {
        _turn = to;
        Space.WillMove(this);
    }

    /// <summary>
    /// Throws a loose body away from the centre, less the further off it is and not at all beyond the radius.
    /// The force acts for one physics step. Lift puts the centre that much lower, so pieces fly up.
    /// </summary>
    public void AddExplosionForce(float force, Vector3 centre, float radius, float lift = 0)
    {
        if (Rigid is null)
            return;
        var middle = Rigid.Position.Ours();
        float far = Vector3.Distance(middle, centre);
        if (far >= radius)
            return;
        var way = middle - centre + new Vector3(0, lift, 0);
        way = way.LengthSquared() < 1e-6f ? Vector3.UnitY : Vector3.Normalize(way);
        var push = way * (force * Clock.StepLength / Mass * (1 - far / radius));
        Velocity += push;
        // The blast catches the near side first, so the top tips away from it.
        Spin += Vector3.Cross(Vector3.UnitY, push) * 2;
    }

    protected override void Enabled()
    {
        _before = _now = (Transform.Position, Transform.Rotation);
        Space.Bodies.Add(this);
        Reseat();
    }

    protected override void Disabled()
    {
        Space.Bodies.Remove(this);
        Reseat();
    }

    /// <summary>Hangs all colliders of this body where they now belong.</summary>
    internal void Reseat()
    {
        if (Object is null || !Object.IsAwake)
            return;
        Object.GetAllInChildren(Below);
        Below.RemoveAll(static part => part.Index < 0);
        foreach (var part in Below)
            Space.Remove(part, leaves: false);
        if (Rigid is not null)
            Space.Physics.Remove(Rigid);
        Rigid = null;
        if (IsRunning && !IsKinematic && !Get<WalkAgent>().Exists())
            BecomeLoose(Below);
        foreach (var part in Below)
            Space.Add(part);
    }

    void BecomeLoose(List<Collider> below)
    {
        var sum = Vector3.Zero;
        int count = 0;
        foreach (var part in below)
        {
            if (part.IsTrigger)
                continue;
            sum += part.Transform.ToWorld(part.Centre);
            count++;
        }
        _middle = count == 0 ? default : Transform.ToLocal(sum / count);
        Rigid = Space.Physics.CreateRigidBody();
        Rigid.Tag = this;
        Rigid.AffectedByGravity = UsesGravity;
        Rigid.DeactivationTime = TimeSpan.FromSeconds(.4);
        Rigid.DeactivationThreshold = (.3f, .2f);
        Rigid.BeginCollide += Space.Touched;
        (_written, _placed) = (-1, default);
        Place();
    }

    /// <summary>Before a step: the game may have put the object elsewhere.</summary>
    internal void Place()
    {
        if (Rigid is null || _written == Transform.Version)
            return;
        _written = Transform.Version;
        var place = (Transform.Position, Transform.Rotation);
        if (place == _placed)
            return;
        _placed = place;
        Rigid.Position = Transform.ToWorld(_middle).Theirs();
        Rigid.Orientation = Transform.Rotation.Theirs();
        WakeUp();
    }

    /// <summary>After a step: the object goes where the piece fell.</summary>
    internal void Carry()
    {
        Transform.Rotation = Rigid!.Orientation.Ours();
        Transform.Position = Rigid.Position.Ours() - Transform.DirectionToWorld(_middle * Transform.Scale);
        (_written, _placed) = (Transform.Version, (Transform.Position, Transform.Rotation));
        _wakes = false;
        // Nothing below stops it any more.
        if (Transform.Position.Y < -100)
            Sleep();
    }

    internal void CarryOutMove()
    {
        if (_turn is { } turn)
            Transform.Rotation = turn;
        if (_goal is { } goal)
            Transform.Position = goal;
        (_turn, _goal) = (null, null);
    }

    // ------------------------------------------------------------ gliding between steps, for the window

    internal void Remember() => (_before, _now) = (_now, (Transform.Position, Transform.Rotation));

    internal void ShowBetween(float part)
    {
        // A leap is no glide.
        if (!Interpolates || _before == _now || Vector3.DistanceSquared(_before.position, _now.position) > 1 || Transform.Position != _now.position)
            return;
        _exact = (Transform.LocalPosition, Transform.LocalRotation);
        Transform.Position = Vector3.Lerp(_before.position, _now.position, part);
        Transform.Rotation = Quaternion.Slerp(_before.rotation, _now.rotation, part);
        _shown = Transform.Version;
    }

    internal void ShowExact()
    {
        // Whoever was moved meanwhile stays where he was put.
        if (_shown == Transform.Version)
            (Transform.LocalPosition, Transform.LocalRotation) = _exact;
        _shown = -1;
    }
}
