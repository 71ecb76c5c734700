namespace Game;

// A badly wounded minion may flee to an ally in the same room who hasn't noticed the
// party yet. If he gets there, the ally and other idle minions nearby join the fight.
partial class Enemy_Base
{
    const float FleeStopDistanceFromAlly = 2, FleeArriveDistance = 3;

    /// <summary>Speed in metres per second from which the time limit of a flight is calculated.</summary>
    const float FleeTimeoutSpeed = 2;

    /// <summary>Seconds that are added to the time limit of a flight.</summary>
    const float FleeTimeoutBuffer = 2;

    /// <summary>
    /// Chance in per cent that the enemy tries to flee when a hit first leaves his health below <see cref="fleeHealthPercent"/>.
    /// In world tiers 2 and 3, the chance is higher.
    /// </summary>
    public float fleeChance = 10;

    /// <summary>Health in per cent below which the enemy may flee.</summary>
    public float fleeHealthPercent = 40;
    public float fleeSpeedMultiplier = 2;

    /// <summary>The enemy only flees to an ally who is at least this many metres away.</summary>
    public float fleeNearbyAllyRadius = 6;

    /// <summary>Idle minions within this many metres of the ally join the fight when the enemy has reached him.</summary>
    public float fleeGroupRadius = 6;

    public bool isFleeing;
    bool fleeRolled, fleePending;
    Enemy_Base? fleeDestinationAlly;

    public bool IsFleeing => isFleeing;

    public float NormalAnimatorSpeed => isFleeing ? fleeSpeedMultiplier : 1;

    IEnumerable<Enemy_Base> IdleMinionsOfTile => (enemySpawner.OrNull()?.GetEnemiesInSameTile(Object) ?? [])
        .Select(static other => other.OrNull()?.Get<Enemy_Base>()).OfType<Enemy_Base>()
        .Where(other => other is { isDead: false, enemySO.enemyType: EnemyType.Minion, TargetFighter: null } && other != this);

    void TryRollFlee()
    {
        if (fleeRolled || isDead || isStationary || enemySO.enemyType != EnemyType.Minion || GetHealthPercentage() >= fleeHealthPercent)
            return;
        fleeRolled = true;
        if (Dice.Range(0f, 100f) >= fleeChance * EventManager.GetInvasionTier() switch { 2 => 1.5f, 3 => 2, _ => 1 })
            return;
        fleePending = isStunned || attackControler is { isAttacking: true };
        if (!fleePending)
            TryStartFlee();
    }

    public override void AttackEnd()
    {
        base.AttackEnd();
        if (!fleePending)
            return;
        fleePending = false;
        TryStartFlee();
    }

    void TryStartFlee()
    {
        if (isDead || isRepositioning || currentAttackingTarget == null || IsTauntedOrStunned)
            return;
        var ally = IdleMinionsOfTile.Where(other => DistanceTo(other.Transform) >= fleeNearbyAllyRadius).MinBy(other => DistanceTo(other.Transform));
        if (ally is null)
            return;
        var beforeAlly = ally.Transform.Position + Vector3.Normalize(ally.LevelWayTo(Transform)) * FleeStopDistanceFromAlly;
        if (!Ground.Nearest(beforeAlly, 2, out var refuge, agent.AreaMask)
            || !MoveToPoint(refuge, false, DistanceTo(ally.Transform) / FleeTimeoutSpeed + FleeTimeoutBuffer))
            return;
        (shouldAttack, fleeDestinationAlly) = (false, ally);
        SetFleeing(true);
        EventManager.AddEnemyToCameraFollow(Object, false);
        NotifyHeroesTargetingMe();
    }

    void NotifyHeroesTargetingMe()
    {
        foreach (var hero in playableGroup)
            hero.OrNull()?.AttackTargetStartedFleeing(this);
    }

    public override void RepositionEnded() => SetFleeing(false);

    public override void RepositionFinished()
    {
        var ally = fleeDestinationAlly;
        fleeDestinationAlly = null;
        if (ally is { IsAlive: true } && DistanceTo(ally.Transform) <= fleeGroupRadius)
            AlertIdleMinionsAround(ally);
    }

    void SetFleeing(bool flees)
    {
        isFleeing = flees;
        if (!isDamageEffectActive)
            animator.OrNull()?.Speed = NormalAnimatorSpeed;
    }

    void AlertIdleMinionsAround(Enemy_Base ally)
    {
        foreach (var other in IdleMinionsOfTile.Where(other => ally.DistanceTo(other.Transform) <= fleeGroupRadius))
        {
            if (other.GetClosestLivingHero() is { } nearest)
                other.AggroOn(nearest);
        }
    }

    PlayableCharacter_Base? GetClosestLivingHero() =>
        PlayableCharacter_Base.Party.Where(static hero => !hero.isDead).MinBy(hero => DistanceTo(hero.Transform));
}
