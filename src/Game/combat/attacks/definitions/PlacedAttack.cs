namespace Game;

/// <summary>An attack that puts an object somewhere: at the target, or on the attacker.</summary>
public abstract class PlacedAttack : Attack_Base_SO
{
    /// <summary>On the attacker instead of its target; on a limb, the first one that is switched on.</summary>
    public bool positionOnCharacter;
    public bool positionOnSpecificLimb;
    public bool positionOnHead, positionOnChest, positionOnLeftHand, positionOnRightHand;

    public bool isAoe;

    /// <summary>The object moves with the attacker.</summary>
    public bool setParentAsCharacter;

    /// <summary>Strikes <see cref="hitTime"/> seconds after the start, not at the animation's mark.</summary>
    public bool useTimeForHitEvent;
    public float hitTime;

    /// <summary>Appears somewhere around the target, within this radius.</summary>
    public bool spawnRandomlyNearTarget;
    public float spawnRandomlyNearTargetRadius;

    private protected void Scatter(AttackData attackData)
    {
        if (spawnRandomlyNearTarget)
            attackData.position = attackData.Centre(positionOnCharacter).Around(spawnRandomlyNearTargetRadius);
    }
}
