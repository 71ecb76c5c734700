namespace Game;

/// <summary>Walks a fighter: never into its target, backwards when it gives ground, and with legs that match its pace.</summary>
public sealed class CustomAgentController : AgentController
{
    const float Damping = .1f;

    /// <summary>Seconds of standing after which the legs have nothing more to be told.</summary>
    const float Settled = .5f;

    /// <summary>Metres within the contact distance. Ordinary bodies touch before that.</summary>
    const float TooClose = .15f;

    /// <summary>Metres per second.</summary>
    const float GivingWay = 2;

    float _standsFor;

    // Metres per second.
    public float walkSpeed { get; set; } = 2;
    public float runSpeed { get; set; } = 5;

    public bool walk { get; set; }

    /// <summary>Backs off without turning round.</summary>
    public bool backpedal { get; set; }

    /// <summary>It comes no closer to this one than <see cref="contactDistance"/>.</summary>
    public Transform? attackTarget { get; set; }
    public float contactDistance { get; set; }

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnPlayInGameTimeline, TimelineStarted, listens);
        EventManager.Listen(ref EventManager.OnInGameTimelineFinished, TimelineFinished, listens);
    }

    /// <summary>What a cut-scene lets the model do has no say in where its body goes.</summary>
    void TimelineStarted(int index) => Destroy(RootMotion);

    void TimelineFinished(int index)
    {
        if (!RootMotion.Exists())
            RootMotion = GetInChildren<Animator>()?.Object.Add<RootMotion>();
    }

    protected override Vector3 DesiredVelocity()
    {
        if (MoveDirection != default)
            Speed = walk ? walkSpeed : runSpeed;
        var velocity = base.DesiredVelocity();
        if (!attackTarget.Exists())
            return velocity;
        var between = (attackTarget.Position - Transform.Position) with { Y = 0 };
        float far = between.Length();
        var towards = far > 1e-5f ? between / far : default;
        // Whoever has come to stand below the head of a beast gives way, and so does the beast.
        if (MoveDirection == default)
            return far < contactDistance - TooClose ? -towards * GivingWay : default;
        float tooFast = Vector3.Dot(velocity, towards) - MathF.Max(far - contactDistance, 0) / Clock.Delta;
        return tooFast > 0 ? velocity - towards * tooFast : velocity;
    }

    protected override void Animate()
    {
        _standsFor = MoveDirection == default ? _standsFor + Clock.Delta : 0;
        if (_standsFor > Settled || !Animator.Exists())
            return;
        var way = LocalMoveDirection;
        float forward = backpedal ? Math.Clamp(way.Z, -1, 1) * BrakingRatio
            : runSpeed == 0 ? 0
            : Animator.ApplyRootMotion ? Math.Clamp(way.Z * Speed / runSpeed, 0, 1) * BrakingRatio
            : Math.Clamp(ForwardSpeed / runSpeed, 0, 1);
        // Standing still may be a negative zero, which has an angle of half a turn.
        float turn = backpedal ? Math.Clamp(way.X, -1, 1) : way == default ? 0 : MathF.Atan2(way.X, way.Z);
        Animator.SetFloat("Forward", forward, Damping, Clock.Delta);
        Animator.SetFloat("Turn", turn, Damping, Clock.Delta);
    }

    protected override void Rotate()
    {
        if (!backpedal)
            base.Rotate();
    }
}
