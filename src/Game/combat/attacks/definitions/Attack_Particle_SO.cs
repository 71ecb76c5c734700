namespace Game;

/// <summary>An effect that appears at the target, or on the attacker, and strikes.</summary>
public class Attack_Particle_SO : Attack_Base_SO
{
    public Template? particle;

    /// <summary>On the attacker instead of its target; on a limb, the first one that is switched on.</summary>
    public bool positionOnCharacter;
    public bool positionOnSpecificLimb;
    public bool positionOnHead, positionOnChest, positionOnLeftHand, positionOnRightHand, positionOnJaw;

    public bool isAoe;

    /// <summary>The effect moves with the attacker.</summary>
    public bool setParentAsCharacter;
    public bool inheritRotation = true;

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
        return Show(Start(new Attack_Particle(), attackData));
    }

    protected Attack Show(Attack_Particle executor)
    {
        executor.CreateParticle(executor.attackData, particle!);
        return executor;
    }
}
