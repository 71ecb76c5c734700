namespace Game;

/// <summary>Moves a fighter and animates his walk. Can keep him at a distance from a target, and let him walk backwards.</summary>
public sealed class CustomAgentController : AgentController
{
    const float Damping = .1f;

    /// <summary>Seconds of standing still after which the animator needs no more updates.</summary>
    const float AnimationSettleTime = .5f;

    /// <summary>Metres by which a standing fighter may be closer than the contact distance before he steps back.</summary>
    const float TooClose = .15f;

    /// <summary>Speed of stepping back, in metres per second.</summary>
    const float StepBackSpeed = 2;

    float _standsFor;

    // Speeds in metres per second.
    public float walkSpeed { get; set; } = 2;
    public float runSpeed { get; set; } = 5;

    public bool walk { get; set; }

    /// <summary>Whether the fighter walks backwards, without turning round.</summary>
    public bool backpedal { get; set; }

    /// <summary>
    /// The fighter comes no closer to this target than <see cref="contactDistance"/> metres. Null if there is no such limit.
    /// </summary>
    public Transform? attackTarget { get; set; }
    public float contactDistance { get; set; }

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnPlayInGameTimeline, TimelineStarted, listens);
        EventManager.Listen(ref EventManager.OnInGameTimelineFinished, TimelineFinished, listens);
    }

    /// <summary>Removes the marker that lets animation clips stop the fighter's body. It is added again after the cut-scene.</summary>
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
        // Makes the fighter step back if he stands too close.
        if (MoveDirection == default)
            return far < contactDistance - TooClose ? -towards * StepBackSpeed : default;
        float tooFast = Vector3.Dot(velocity, towards) - MathF.Max(far - contactDistance, 0) / Clock.Delta;
        return tooFast > 0 ? velocity - towards * tooFast : velocity;
    }

    protected override void Animate()
    {
        _standsFor = MoveDirection == default ? _standsFor + Clock.Delta : 0;
        if (_standsFor > AnimationSettleTime || !Animator.Exists())
            return;
        var way = LocalMoveDirection;
        float forward = backpedal ? Math.Clamp(way.Z, -1, 1) * BrakingRatio
            : runSpeed == 0 ? 0
            : Animator.ApplyRootMotion ? Math.Clamp(way.Z * Speed / runSpeed, 0, 1) * BrakingRatio
            : Math.Clamp(ForwardSpeed / runSpeed, 0, 1);
        // Uses 0 while the fighter stands, because his direction may then
        // contain a negative zero, for which Atan2 would return half a turn.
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
