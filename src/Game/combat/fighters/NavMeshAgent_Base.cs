namespace Game;

/// <summary>A fighter's way of walking: to a target until it is in reach, or for a short while to a point.</summary>
public abstract partial class NavMeshAgent_Base : Character_Base
{
    const float RepositionStoppingDistance = .3f, PlanEvery = .2f;
    protected const float DefaultRepositionTimeout = 2;

    // Whoever gets no further than this in that time, so near its goal, stands behind others and waits a moment.
    const float StuckCheckTime = .75f, StuckMinMove = .5f, BlockedWaitTime = .5f, BlockedCheckRange = 4;

    public WalkAgent agent;
    public Animator? animator;
    public bool isMoving;

    /// <summary>Where it last set out for.</summary>
    public Transform? targetTransform;

    /// <summary>Its reach, from middle to middle.</summary>
    public float stoppingDistance;

    public bool isRepositioning;
    public bool isWaitingBlocked;

    float repositionTimer, repositionTimeout;
    bool autoBrakingBeforeReposition;
    int defaultAvoidancePriority = 50;
    double blockedWaitEnd, nextDestinationUpdateTime;
    float progressTimer;
    Vector3 progressStartPos;
    readonly WalkPath path = new();
    NavMeshAgent_Base? targetWalker;

    public WalkAgent Agent { get => agent; set => agent = value; }

    public float AttackDistance => stoppingDistance;

    /// <inheritdoc cref="CharacterLimbs.Overhang"/>
    public float Overhang { get; private set; }

    protected float ReachToTarget => stoppingDistance + Overhang + (targetWalker?.Overhang ?? 0);

    /// <summary>Moves the body along the agent's path. None until the model is there.</summary>
    public CustomAgentController? Mover { get; private set; }

    protected override void Created()
    {
        agent = Get<WalkAgent>()!;
        defaultAvoidancePriority = agent.AvoidancePriority;
    }

    public override void Init()
    {
        Mover = Object.Add<CustomAgentController>();
        Mover.UsesRootMotion = Mover.RootMotion.Exists();
        Overhang = GetInChildren<CharacterLimbs>()?.Overhang ?? 0;
        SetStoppingDistance(ReachToTarget);
        StartRoutine(DestinationChecker());
    }

    public void SetStoppingDistance(float distance) => agent.StoppingDistance = distance;

    // ------------------------------------------------------------ to a target

    /// <summary>Plans five times a second at most; calls in between are ignored.</summary>
    public virtual void MoveToPosition(Transform target)
    {
        if (!agent.IsOnMesh || isRepositioning || (isMoving && isWaitingBlocked))
            return;
        if (Clock.Time < nextDestinationUpdateTime && !IsAtPassPoint)
            return;
        nextDestinationUpdateTime = Clock.Time + PlanEvery;
        if (!ReferenceEquals(target, targetTransform))
            (targetTransform, targetWalker) = (target, target.Object.Get<NavMeshAgent_Base>());

        bool hasPath = agent.CalculatePath(targetWalker.OrNull()?.agent.SimulatedPosition ?? target.Position, path);
        isFollowingDoorRoute = hasPath && this is PlayableCharacter_Base && FindPassPoint();
        if (isFollowingDoorRoute)
            agent.CalculatePath(passPoint, path);
        SetStoppingDistance(isFollowingDoorRoute ? RepositionStoppingDistance : ReachToTarget);
        agent.AutomaticBraking = !isFollowingDoorRoute;
        agent.SetPath(path);
        if (!isMoving)
            StartedMoving();
    }

    /// <summary>Stops looking after the walk. The agent keeps its path: a leap follows it.</summary>
    public void Stop() => isMoving = false;

    public virtual void StartedMoving()
    {
        agent.AvoidancePriority = defaultAvoidancePriority;
        WalkOn();
        isMoving = animator.Exists();
    }

    public virtual void ReachedDestination() => Halt();

    protected void Halt()
    {
        agent.ResetPath();
        animator.OrNull()?.SetBool("Moving", false);
        isMoving = false;
    }

    IEnumerator<Wait> DestinationChecker()
    {
        while (true)
        {
            bool wasMoving = isMoving;
            yield return Wait.NextFrame;
            if (!wasMoving || !isMoving || !agent.IsOnMesh)
                continue;
            if (isRepositioning)
                CheckReposition();
            else if (!WaitsBehindOthers() && !GetsStuck())
                CheckArrival();
        }
    }

    bool WaitsBehindOthers()
    {
        if (!isWaitingBlocked)
            return false;
        if (IsTargetInReach)
        {
            isWaitingBlocked = false;
            ReachedDestination();
            if (isMoving)
                WalkOn();
            return true;
        }
        if (Clock.Time < blockedWaitEnd)
            return true;
        WalkOn();
        return false;
    }

    bool GetsStuck()
    {
        progressTimer += Clock.Delta;
        if (progressTimer < StuckCheckTime)
            return false;
        float beyondReach = agent.RemainingDistance - agent.StoppingDistance;
        isWaitingBlocked = !isFollowingDoorRoute && agent.HasPath && beyondReach is > 0 and <= BlockedCheckRange
            && Vector3.Distance(Transform.Position, progressStartPos) < StuckMinMove;
        (progressTimer, progressStartPos) = (0, Transform.Position);
        if (!isWaitingBlocked)
            return false;
        blockedWaitEnd = Clock.Time + BlockedWaitTime;
        agent.ResetPath();
        animator.OrNull()?.SetBool("Moving", false);
        return true;
    }

    void CheckArrival()
    {
        // The path is up to a fifth of a second old. Two who run at each other would collide if they went by it alone.
        const float MostAhead = 1.5f;
        float beyondReach = agent.RemainingDistance - agent.StoppingDistance;
        if (!isFollowingDoorRoute && agent.HasPath && (beyondReach <= 0 || (beyondReach <= MostAhead && IsTargetInReach)))
            ReachedDestination();
        else if (targetTransform.Exists())
            MoveToPosition(targetTransform);
        else
            Halt();
    }

    bool IsTargetInReach => targetTransform.Exists() && DistanceTo(targetTransform) <= agent.StoppingDistance;

    /// <summary>As the crow flies.</summary>
    public float DistanceTo(Transform other) => Vector3.Distance(Transform.Position, other.Position);

    void WalkOn()
    {
        (isWaitingBlocked, progressTimer, progressStartPos) = (false, 0, Transform.Position);
        animator.OrNull()?.SetBool("Moving", true);
    }

    // ------------------------------------------------------------ to a point

    /// <summary>False when no path leads all the way there; nothing has changed then.</summary>
    /// <param name="backpedal">Without turning round.</param>
    /// <param name="timeout">Seconds after which it stays where it has got to.</param>
    public bool MoveToPoint(Vector3 point, bool backpedal, float timeout)
    {
        if (!agent.IsOnMesh || !agent.CalculatePath(point, path) || path.Status != PathStatus.Complete)
            return false;
        SetStoppingDistance(RepositionStoppingDistance);
        autoBrakingBeforeReposition = agent.AutomaticBraking;
        if (backpedal)
        {
            Mover?.backpedal = true;
            agent.AutomaticBraking = false;
        }
        agent.SetPath(path);
        (repositionTimer, repositionTimeout, isRepositioning) = (0, timeout, true);
        if (!isMoving || isWaitingBlocked)
            StartedMoving();
        return true;
    }

    public void EndReposition()
    {
        isRepositioning = false;
        SetStoppingDistance(ReachToTarget);
        Mover?.backpedal = false;
        agent.AutomaticBraking = autoBrakingBeforeReposition;
        RepositionEnded();
    }

    public void FinishReposition()
    {
        EndReposition();
        RepositionFinished();
        ReachedDestination();
    }

    /// <summary>Here is near enough.</summary>
    public void CompleteReposition()
    {
        if (isRepositioning)
            FinishReposition();
    }

    public void CancelReposition()
    {
        if (!isRepositioning)
            return;
        EndReposition();
        Halt();
    }

    /// <summary>However it ended.</summary>
    public virtual void RepositionEnded() { }

    /// <summary>It wasn't cancelled.</summary>
    public virtual void RepositionFinished() { }

    void CheckReposition()
    {
        repositionTimer += Clock.Delta;
        if (repositionTimer >= repositionTimeout || agent.RemainingDistance <= RepositionStoppingDistance)
            FinishReposition();
    }
}
