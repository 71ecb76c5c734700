namespace Game;

// A hero who fights from a distance steps back when his target comes too near, but finishes his attack first.
partial class PlayableCharacter_Base
{
    /// <summary>Directions in which the hero can step back, in degrees from straight back. The first free one is used.</summary>
    static readonly float[] RetreatAngles = [0, 30, -30, 60, -60];

    public bool enableRetreat;

    /// <summary>If the target is nearer than this share of the hero's reach, the hero steps back.</summary>
    public float retreatTriggerRatio = .5f;

    /// <summary>Distance to the target after stepping back, as a share of the hero's reach.</summary>
    public float retreatTargetRatio = .9f;

    /// <summary>Shortest time between two retreats, in seconds.</summary>
    public float retreatCooldown = 10;

    /// <summary>Whether the hero keeps facing the enemy while he steps back.</summary>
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
