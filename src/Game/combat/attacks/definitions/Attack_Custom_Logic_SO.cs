namespace Game;

/// <summary>An attack whose object knows by itself what to do.</summary>
public class Attack_Custom_Logic_SO : Attack_Base_SO
{
    public Template? attackObj;

    /// <summary>On the attacker instead of its target; on a limb, the first one that is switched on.</summary>
    public bool positionOnCharacter;
    public bool positionOnSpecificLimb;
    public bool positionOnHead, positionOnChest, positionOnLeftHand, positionOnRightHand;

    public bool isAoe;

    /// <summary>The object moves with the attacker.</summary>
    public bool setParentAsCharacter;
    public bool useParentRotation = true;

    /// <summary>Strikes <see cref="hitTime"/> seconds after the start, not at the animation's mark.</summary>
    public bool useTimeForHitEvent;
    public float hitTime;

    /// <summary>Appears somewhere around the target, within this radius.</summary>
    public bool spawnRandomlyNearTarget;
    public float spawnRandomlyNearTargetRadius;

    public override Attack? Attack(AttackData attackData, Attack? attack)
    {
        if (spawnRandomlyNearTarget)
            attackData.position = attackData.Centre(positionOnCharacter).Around(spawnRandomlyNearTargetRadius);
        var executor = Start(new Attack_Custom_Logic(), attackData);
        executor.CreateAttackObj(attackData, attackObj!);
        return executor;
    }
}
