namespace Game;

// What a fighter does in a frame: it chases its target, or stands before it and attacks.
partial class Character_InGame
{
    /// <summary>Those who walk give way to those who fight.</summary>
    const int AttackingAvoidancePriority = 30;

    /// <summary>Seconds that a target may be out of reach before it is chased.</summary>
    const float OutOfRangeChaseDelay = .3f;

    /// <summary>Degrees per second.</summary>
    const float AttackTurnSpeed = 1200;

    const float Abyss = -20;

    /// <summary>It stands at its target and attacks.</summary>
    public bool shouldAttack;
    public bool lookAtTarget = true;
    public float currentDistanceBetweenSelectedAttackTarget;
    public Action? usingSkillListener, usingBasicAttackListener, usingUltimateListener, attackEndListener;

    Quaternion attackLookRotation;
    bool turnToAttackTarget;
    float outOfRangeTimer;

    public bool ShouldAttack => shouldAttack;
    public bool LookAtTarget { get => lookAtTarget; set => lookAtTarget = value; }

    /// <summary>In the middle of an attack or a skill.</summary>
    protected bool IsBusy => attackControler is { isAttacking: true } or { usingSkill: true };

    protected override void Frame()
    {
        turnToAttackTarget = false;
        FadeFlash(Clock.Delta);
        if (isDead)
            return;
        if (Transform.Position.Y < Abyss)
            Fall();
        if (isDead || isStunned || !startPlaying)
            return;
        LetGoOfDeadTarget();
        if (Vector3.DistanceSquared(agent.SimulatedPosition, Transform.Position) > 1)
            agent.Warp(Transform.Position);
        if (shouldAttack && currentAttackingTarget is { } target)
        {
            KeepInReach(target);
            Face(target);
        }
        else
        {
            Approach();
        }
    }

    protected override void PhysicsStep()
    {
        if (turnToAttackTarget && Transform.Rotation != attackLookRotation)
            Get<Body>()?.MoveRotation(RotateTowards(Transform.Rotation, attackLookRotation, AttackTurnSpeed * Clock.StepLength));
    }

    void Fall()
    {
        TakeDamage(new() { damage = maxHealth });
        Get<Body>()?.IsKinematic = true;
    }

    public void StartMoving(Transform target)
    {
        if (startPlaying && !isStunned)
            MoveToPosition(target);
    }

    void Approach()
    {
        // A charge ends before its victim, not within him.
        KeepDistanceFrom(attackControler is { usingSkill: true, currentAttackSO: Attack_Particle_Charge_SO } ? currentAttackingTarget : null);
        if (currentAttackingTarget is { } target && !IsBusy)
            StartMoving(target);
        if (attackControler is null || isRepositioning)
            return;
        if (currentAttackingTarget is not null && !isFollowingDoorRoute && !IsBusy)
            TryFromAfar(attackControler);
        if (!shouldAttack && !IsBusy && attackControler.GetSkillToUseOutsideOfCombat() is { } skill)
        {
            Stop();
            attackControler.UseSkillOutsideOfCombat(skill);
        }
    }

    /// <summary>Some skills, such as a charge, begin before the fighter has reached his target.</summary>
    void TryFromAfar(AttackController attacks)
    {
        if (attacks.IsExtraDistanceSkillAvailableAndOnNotCooldown() is not { } skill)
            return;
        // 0 without a path.
        float way = agent.RemainingDistance;
        if (way > 0 && way <= skill.distance + 1)
        {
            Stop();
            attacks.UseSkillsWithExtraDistance(skill);
        }
    }

    public override void ReachedDestination()
    {
        if (currentAttackingTarget.Exists())
        {
            currentDistanceBetweenSelectedAttackTarget = GetDistanceWithAttackTarget();
            // The path may end at a gate, far from the target behind it.
            if (currentDistanceBetweenSelectedAttackTarget > agent.StoppingDistance + 4)
                return;
        }
        base.ReachedDestination();
        if (currentAttackingTarget.Exists())
            StartAttacking();
    }

    public void StartAttacking()
    {
        (outOfRangeTimer, shouldAttack) = (0, true);
        currentDistanceBetweenSelectedAttackTarget = GetDistanceWithAttackTarget();
        agent.AvoidancePriority = AttackingAvoidancePriority;
        KeepDistanceFrom(currentAttackingTarget);
        attackControler?.Attack();
    }

    void KeepDistanceFrom(Transform? target)
    {
        Mover?.attackTarget = target;
        if (target is not null)
            Mover?.contactDistance = BodyRadius + Overhang + (TargetFighter is { } foe ? foe.BodyRadius + foe.Overhang : 0) + .1f;
    }

    /// <summary>On until it touches somebody, as in a charge. To attack, it would stop some steps before that.</summary>
    public void RunOn()
    {
        SetStoppingDistance(0);
        // On the way to a target it has a path already.
        if (!agent.HasPath && currentAttackingTarget.Exists())
            agent.SetDestination(currentAttackingTarget.Position);
    }

    public void StopRunning()
    {
        SetStoppingDistance(ReachToTarget);
        agent.ResetPath();
    }

    void KeepInReach(Transform target)
    {
        bool isOutOfReach = target.ChildCount > 0 && DistanceTo(target.GetChild(0)) > agent.StoppingDistance + 1;
        outOfRangeTimer = isOutOfReach ? outOfRangeTimer + Clock.Delta : 0;
        if (outOfRangeTimer < OutOfRangeChaseDelay || attackControler is { usingSkill: true })
            return;
        (outOfRangeTimer, shouldAttack) = (0, false);
        StartMoving(target);
    }

    /// <summary>A skill keeps the direction it began in, unless it has chosen a target of its own.</summary>
    void Face(Transform target)
    {
        if (!lookAtTarget || attackControler is { usingSkill: true, currentAttackSO: not { useTargetSettings: true } })
            return;
        var way = LevelWayTo(target);
        if (way.Length() <= (Mover?.contactDistance ?? 0) / 2)
            return;
        (attackLookRotation, turnToAttackTarget) = (LookRotation(way), true);
    }

    /// <summary>Turns on the spot, at once.</summary>
    public void TurnTo(Transform target)
    {
        if (lookAtTarget)
            Transform.LookAt(Transform.Position + LevelWayTo(target));
    }

    protected Vector3 LevelWayTo(Transform target) => (target.Position - Transform.Position) with { Y = 0 };

    // ------------------------------------------------------------ told by the attack loop

    public virtual void UsingSkill(AttackData attackData) => usingSkillListener?.Invoke();

    public virtual void UsingBasicAttack(AttackData attackData) => usingBasicAttackListener?.Invoke();

    public virtual void UsingUltimate(AttackData attackData) => usingUltimateListener?.Invoke();

    public virtual void AttackEnd() => attackEndListener?.Invoke();
}
