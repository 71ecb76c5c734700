namespace Engine;

/// <summary>Marks a figure whose clips decide when its body moves: it runs in a charge, and stands while it swings or casts.</summary>
public sealed class RootMotion : Component;

/// <summary>
/// Moves and turns a figure along the path of its <see cref="WalkAgent"/>. Derive from it to change one of its four steps.
/// Speed and direction are asked for in every physics step, animation and input once per frame.
/// While the component is switched off, the figure stands.
/// </summary>
[Needs(typeof(WalkAgent))]
public class AgentController : Component
{
    public WalkAgent Agent { get; private set; } = null!;

    /// <summary>The figure's animator: on this object or below, when the controller was created.</summary>
    public Animator? Animator { get; set; }

    /// <summary>Found like the animator. Without one, the body moves whatever the figure does.</summary>
    public RootMotion? RootMotion { get; set; }

    /// <summary>Follows the <see cref="RootMotion"/>, if there is one.</summary>
    public bool UsesRootMotion { get; set; }

    public float Speed
    {
        get => Agent.Speed;
        set => Agent.Speed = value;
    }

    /// <summary>Degrees per second.</summary>
    public float TurningSpeed
    {
        get => Agent.TurningSpeed;
        set => Agent.TurningSpeed = value;
    }

    public float BrakingRatio => Agent.BrakingRatio;

    /// <summary>Where the figure is heading, in the world, of length 1. Zero while it stands.</summary>
    public Vector3 MoveDirection { get; protected set; }

    /// <summary>The same, seen by the figure: x to its right, z ahead.</summary>
    public Vector3 LocalMoveDirection => new(Vector3.Dot(MoveDirection, Transform.Right), 0, Vector3.Dot(MoveDirection, Transform.Forward));

    /// <summary>Metres per second, straight ahead.</summary>
    public float ForwardSpeed => Vector3.Dot(Agent.Velocity, Transform.Forward);

    protected override void Created()
    {
        Agent = Get<WalkAgent>()!;
        Animator = GetInChildren<Animator>(inactive: true);
        RootMotion = GetInChildren<RootMotion>(inactive: true);
        Agent.Controller = this;
    }

    protected override void Destroyed()
    {
        if (ReferenceEquals(Agent?.Controller, this))
            Agent.Controller = null;
    }

    protected override void Frame()
    {
        ReadInput();
        Animate();
    }

    /// <summary>Metres per second along the path, before others are avoided.</summary>
    protected virtual Vector3 DesiredVelocity() => MoveDirection * (Speed * BrakingRatio);

    protected virtual void Animate() { }

    protected virtual void Rotate() => Agent.TurnTowards(MoveDirection);

    protected virtual void ReadInput() { }

    internal Vector3 Steer()
    {
        bool isHeld = UsesRootMotion && RootMotion.Exists() && Animator.OrNull() is { AllowsMove: false };
        MoveDirection = isHeld ? default : Agent.PathDirection;
        try
        {
            return DesiredVelocity();
        }
        catch (Exception error)
        {
            Log.Error(error, this);
            return default;
        }
    }

    internal void Follow()
    {
        if (!IsRunning)
            return;
        // Who walks around somebody looks where he goes.
        var velocity = Agent.Velocity;
        if (MoveDirection != default && velocity.LengthSquared() > .25f)
            MoveDirection = Vector3.Normalize(velocity);
        try
        {
            Rotate();
        }
        catch (Exception error)
        {
            Log.Error(error, this);
        }
    }
}
