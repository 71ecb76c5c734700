namespace Game;

/// <summary>An attack that creates an object at the target or on the attacker.</summary>
public abstract class PlacedAttack : Attack_Base_SO
{
    /// <summary>Whether the object appears on the attacker instead of the target.</summary>
    public bool positionOnCharacter;

    /// <summary>
    /// If true, an object that moves with the attacker is attached to the limb
    /// on which it appears. If false, it is attached to the attacker himself.
    /// </summary>
    public bool positionOnSpecificLimb;

    // Limb of the attacker on which the object appears: the first one whose flag is true.
    public bool positionOnHead, positionOnChest, positionOnLeftHand, positionOnRightHand;

    public bool isAoe;

    /// <summary>Whether the object moves with the attacker.</summary>
    public bool setParentAsCharacter;

    /// <summary>If true, the attack hits <see cref="hitTime"/> seconds after the start, otherwise at the animation event "Hit".</summary>
    public bool useTimeForHitEvent;
    public float hitTime;

    /// <summary>
    /// Whether the object appears at a random place within <see cref="spawnRandomlyNearTargetRadius"/> metres of the target, or of the
    /// attacker if <see cref="positionOnCharacter"/> is true.
    /// </summary>
    public bool spawnRandomlyNearTarget;
    public float spawnRandomlyNearTargetRadius;

    private protected void Scatter(AttackData attackData)
    {
        if (spawnRandomlyNearTarget)
            attackData.position = attackData.Centre(positionOnCharacter).Around(spawnRandomlyNearTargetRadius);
    }
}
