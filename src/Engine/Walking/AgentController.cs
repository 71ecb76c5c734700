namespace Engine;

/// <summary>Marks a figure whose animation clips can stop it from walking.</summary>
public sealed class RootMotion : Component;

/// <summary>
/// Moves and turns a figure along the path of its <see cref="WalkAgent"/>. Subclasses can override <see cref="DesiredVelocity"/> and
/// <see cref="Rotate"/>, which are called in physics steps, and <see cref="ReadInput"/> and <see cref="Animate"/>, which are called
/// once per frame. While this component is disabled, the figure stands still.
/// </summary>
[Needs(typeof(WalkAgent))]
public class AgentController : Component
{
    public WalkAgent Agent { get; private set; } = null!;

    /// <summary>The figure's animator. Found on this object or below when the controller is created.</summary>
    public Animator? Animator { get; set; }

    /// <summary>Marker that lets clips stop the body. Found on this object or below when the controller is created.</summary>
    public RootMotion? RootMotion { get; set; }

    /// <summary>Whether clips may stop the body, if there is a <see cref="RootMotion"/>.</summary>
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

    /// <summary>Direction in the world in which the figure walks along its path, with a length of 1. Zero while it doesn't.</summary>
    public Vector3 MoveDirection { get; protected set; }

    /// <summary>Direction of movement relative to the figure: x to its right, z ahead.</summary>
    public Vector3 LocalMoveDirection => new(Vector3.Dot(MoveDirection, Transform.Right), 0, Vector3.Dot(MoveDirection, Transform.Forward));

    /// <summary>Speed straight ahead, in metres per second.</summary>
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

    /// <summary>Returns the wanted velocity along the path, in metres per second, before other walkers are avoided.</summary>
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
        // A figure that walks around others looks in the direction in which it really moves.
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
