namespace Game;

// What a fighter does in each frame: he follows his target, or stands in front of it and attacks.
partial class Character_InGame
{
    /// <summary>
    /// Avoidance priority of an attacking fighter. Walking fighters have a higher number, which means that they give way.
    /// </summary>
    const int AttackingAvoidancePriority = 30;

    /// <summary>Seconds for which a target may be out of reach before the fighter follows it.</summary>
    const float OutOfRangeChaseDelay = .3f;

    /// <summary>Degrees per second.</summary>
    const float AttackTurnSpeed = 1200;

    const float Abyss = -20;

    /// <summary>Whether the fighter has reached his target and attacks it.</summary>
    public bool shouldAttack;
    public bool lookAtTarget = true;
    public float currentDistanceBetweenSelectedAttackTarget;
    public Action? usingSkillListener, usingBasicAttackListener, usingUltimateListener, attackEndListener;

    Quaternion attackLookRotation;
    bool turnToAttackTarget;
    float outOfRangeTimer;

    public bool ShouldAttack => shouldAttack;
    public bool LookAtTarget { get => lookAtTarget; set => lookAtTarget = value; }

    /// <summary>Whether the fighter is in the middle of an attack or a skill.</summary>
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
        // A charging fighter must stop in front of his target, not inside it. All others have no such limit while they walk.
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

    /// <summary>
    /// Uses a skill that can begin before the target is reached, such as a charge, if one is ready and the target is near enough.
    /// </summary>
    void TryFromAfar(AttackController attacks)
    {
        if (attacks.IsExtraDistanceSkillAvailableAndOnNotCooldown() is not { } skill)
            return;
        // RemainingDistance is 0 if there is no path.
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
            // The path may have ended at a closed gate, far from the target behind it.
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

    /// <summary>
    /// Makes the fighter run right up to his target, instead of stopping at his usual distance for attacks. Used for charges.
    /// </summary>
    public void RunOn()
    {
        SetStoppingDistance(0);
        // A fighter on the way to his target already has a path.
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

    /// <summary>Turns the fighter to the target. During a skill he keeps his direction, unless the skill chooses its own target.</summary>
    void Face(Transform target)
    {
        if (!lookAtTarget || attackControler is { usingSkill: true, currentAttackSO: not { useTargetSettings: true } })
            return;
        var way = LevelWayTo(target);
        if (way.Length() <= (Mover?.contactDistance ?? 0) / 2)
            return;
        (attackLookRotation, turnToAttackTarget) = (LookRotation(way), true);
    }

    /// <summary>Turns the fighter to the target at once. Does nothing if <see cref="lookAtTarget"/> is false.</summary>
    public void TurnTo(Transform target)
    {
        if (lookAtTarget)
            Transform.LookAt(Transform.Position + LevelWayTo(target));
    }

    protected Vector3 LevelWayTo(Transform target) => (target.Position - Transform.Position) with { Y = 0 };

    // ------------------------------------------------------------ called by the attack loop

    public virtual void UsingSkill(AttackData attackData) => usingSkillListener?.Invoke();

    public virtual void UsingBasicAttack(AttackData attackData) => usingBasicAttackListener?.Invoke();

    public virtual void UsingUltimate(AttackData attackData) => usingUltimateListener?.Invoke();

    public virtual void AttackEnd() => attackEndListener?.Invoke();
}
