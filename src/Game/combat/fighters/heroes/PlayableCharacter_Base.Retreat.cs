namespace Game;

// A hero who fights from afar gives ground when its target comes too near, once the attack under way is over.
partial class PlayableCharacter_Base
{
    /// <summary>Degrees off the straight way back, tried in this order.</summary>
    static readonly float[] RetreatAngles = [0, 30, -30, 60, -60];

    public bool enableRetreat;

    /// <summary>Parts of its reach: nearer than the one it backs off to the other.</summary>
    public float retreatTriggerRatio = .5f, retreatTargetRatio = .9f;

    /// <summary>Seconds.</summary>
    public float retreatCooldown = 10;

    /// <summary>It keeps its face to the enemy.</summary>
    public bool retreatBackpedal = true;

    public bool retreatPending;
    double nextRetreatTime;
    bool isBackpedaling;

    bool IsCrowded => !isDead && shouldAttack && currentAttackingTarget.Exists()
        && Vector3.Distance(Transform.Position, GetAttackTargetModelPosition()) < stoppingDistance * retreatTriggerRatio;

    void CheckRetreat()
    {
        if (!enableRetreat)
            return;
        if (!isRepositioning)
            retreatPending |= Clock.Time >= nextRetreatTime && IsCrowded;
        else if (isBackpedaling)
            FaceAttackTarget();
    }

    public override void AttackEnd()
    {
        base.AttackEnd();
        if (!retreatPending)
            return;
        retreatPending = false;
        TryStartRetreat();
    }

    void TryStartRetreat()
    {
        if (!IsCrowded)
            return;
        nextRetreatTime = Clock.Time + retreatCooldown;
        if (!TryGetRetreatPoint(out var point))
            return;
        isBackpedaling = retreatBackpedal;
        shouldAttack = !MoveToPoint(point, retreatBackpedal, DefaultRepositionTimeout);
    }

    bool TryGetRetreatPoint(out Vector3 point)
    {
        var (here, enemy) = (Transform.Position, GetAttackTargetModelPosition());
        var away = (here - enemy) with { Y = 0 };
        away = away.Length() < .01f ? -Transform.Forward : Vector3.Normalize(away);
        foreach (float angle in RetreatAngles)
        {
            var wanted = (enemy + Vector3.Transform(away, Euler(0, angle, 0)) * stoppingDistance * retreatTargetRatio) with { Y = here.Y };
            if (Ground.Nearest(wanted, 1, out point, agent.AreaMask) && !Ground.Ray(here, point, out _, agent.AreaMask))
                return true;
        }
        point = default;
        return false;
    }

    Vector3 GetAttackTargetModelPosition() =>
        (currentAttackingTarget!.ChildCount > 0 ? currentAttackingTarget.GetChild(0) : currentAttackingTarget).Position;

    void FaceAttackTarget()
    {
        if (currentAttackingTarget.Exists())
            agent.TurnTowards(LevelWayTo(currentAttackingTarget));
    }
}
