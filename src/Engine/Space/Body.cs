using Jitter2.Dynamics;

namespace Engine;

/// <summary>
/// Makes an object move as one thing, with all colliders on and below it. A dynamic body is moved by the physics: it falls, tumbles and
/// comes to rest. A kinematic body only moves when code moves it. An object with a <see cref="WalkAgent"/> walks on the ground and never
/// falls.
/// </summary>
[OnlyOne]
public sealed class Body : Component
{
    /// <summary>Solid colliders of a dynamic body, attached around their common middle, so that the body rotates around it.</summary>
    internal readonly List<Collider> Parts = [];

    /// <summary>Colliders that are being attached again. The list is reused.</summary>
    static readonly List<Collider> Below = [];

    internal RigidBody? Rigid;
    Vector3 _middle;
    Vector3? _goal;
    Quaternion? _turn;
    int _written;
    bool _wakes;

    /// <summary>Position and rotation that the last physics step, or the game, gave to a dynamic body.</summary>
    (Vector3 position, Quaternion rotation) _placed;

    /// <summary>Position and rotation before the last physics step. Bodies are drawn between this place and <see cref="_now"/>.</summary>
    (Vector3 position, Quaternion rotation) _before;

    /// <summary>Position and rotation after the last physics step.</summary>
    (Vector3 position, Quaternion rotation) _now;

    /// <summary>
    /// The body's exact local position and rotation, saved while the body is drawn between two physics steps. Restored after drawing,
    /// unless the game has moved the body meanwhile.
    /// </summary>
    (Vector3 position, Quaternion rotation) _exact;

    int _shown = -1;

    public bool IsKinematic
    {
        get;
        set
        {
            field = value;
            Reattach();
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
    /// Whether the body is drawn between its places after the last two physics steps, so that it moves smoothly at any frame rate.
    /// <c>LateFrame</c> and the cameras also find it there; <c>Frame</c> and the physics find it at its exact place.
    /// </summary>
    public bool Interpolates { get; set; } = true;

    /// <summary>Velocity of a dynamic body, in metres per second. Always 0 for other bodies.</summary>
    public Vector3 Velocity
    {
        get => Rigid is null ? default : Rigid.Velocity.Ours();
        set
        {
            Rigid?.Velocity = value.Theirs();
            WakeUp();
        }
    }

    /// <summary>Speed at which a dynamic body rotates around each axis, in radians per second. Always 0 for other bodies.</summary>
    public Vector3 Spin
    {
        get => Rigid is null ? default : Rigid.AngularVelocity.Ours();
        set
        {
            Rigid?.AngularVelocity = value.Theirs();
            WakeUp();
        }
    }

    /// <summary>Whether a dynamic body has come to rest. Always true for other bodies.</summary>
    public bool IsSleeping => Rigid is null || !Rigid.IsActive && !_wakes;

    public void Sleep()
    {
        _wakes = false;
        Rigid?.SetActivationState(false);
    }

    public void WakeUp()
    {
        // Without this flag, a body could never wake: the physics world wakes it in its next step, but is only run if a body is awake.
        _wakes = true;
        Rigid?.SetActivationState(true);
    }

    /// <summary>Moves the body to this position when the physics is next updated.</summary>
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
    /// Pushes a dynamic body away from the centre, once. The push gets weaker with distance and is 0 at the radius. <c>lift</c> tilts it
    /// upwards, as if the centre were that many units lower.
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
        // Tips the top of the body away from the explosion.
        Spin += Vector3.Cross(Vector3.UnitY, push) * 2;
    }

    protected override void Enabled()
    {
        _before = _now = (Transform.Position, Transform.Rotation);
        Space.Bodies.Add(this);
        Reattach();
    }

    protected override void Disabled()
    {
        Space.Bodies.Remove(this);
        Reattach();
    }

    /// <summary>Attaches all colliders of this body again, after a change such as that of <see cref="IsKinematic"/>.</summary>
    internal void Reattach()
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

    /// <summary>If the game has moved the object, moves its dynamic body to the same place.</summary>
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

    /// <summary>Called after a physics step. Moves the object to the new place of its dynamic body.</summary>
    internal void Carry()
    {
        Transform.Rotation = Rigid!.Orientation.Ours();
        Transform.Position = Rigid.Position.Ours() - Transform.DirectionToWorld(_middle * Transform.Scale);
        (_written, _placed) = (Transform.Version, (Transform.Position, Transform.Rotation));
        _wakes = false;
        // Stops a body that has fallen out of the world. Otherwise, it would fall for ever.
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

    // ------------------------------------------------------------ smooth drawing between physics steps

    internal void Remember() => (_before, _now) = (_now, (Transform.Position, Transform.Rotation));

    internal void ShowBetween(float part)
    {
        // A body that has jumped more than a metre is shown at its new place at once.
        if (!Interpolates || _before == _now || Vector3.DistanceSquared(_before.position, _now.position) > 1 || Transform.Position != _now.position)
            return;
        _exact = (Transform.LocalPosition, Transform.LocalRotation);
        Transform.Position = Vector3.Lerp(_before.position, _now.position, part);
        Transform.Rotation = Quaternion.Slerp(_before.rotation, _now.rotation, part);
        _shown = Transform.Version;
    }

    internal void ShowExact()
    {
        // If the game has moved the body since it was drawn, the new place is kept.
        if (_shown == Transform.Version)
            (Transform.LocalPosition, Transform.LocalRotation) = _exact;
        _shown = -1;
    }
}
