namespace Game;

/// <summary>Launches a projectile that follows the target.</summary>
public class Attack_Cast_SO : Attack_Base_SO
{
    public Template? projectile;

    /// <summary>Metres per second.</summary>
    public float speed;

    /// <summary>If true, the projectile is created in the caster's left hand. If false, it is created at the target.</summary>
    public bool isLeftHand;

    /// <summary>This flag has no effect.</summary>
    public bool isRightHand;

    /// <summary>Whether the projectile takes the rotation of a limb: the first one whose flag is true.</summary>
    public bool useSpecificRotation;
    public bool takeRotationFromHead, takeRotationFromChest, takeRotationFromLeftHand, takeRotationFromRightHand, takeRotationFromJaw;

    public override Attack? Attack(AttackData attackData, Attack? attack)
    {
        if (attackData.attackerCharacter == null || attackData.targetCharacter == null)
            return null;
        TakeAttackSpeed(attackData);
        var cast = Start(new Attack_Cast(), attackData);
        attackData.position = attackData.targetCharacter!.Chest().Position;
        cast.SetCastStuff(projectile!, attackData, isLeftHand);
        return cast;
    }

    /// <summary>Returns the limb whose rotation the projectile takes, or null if it takes the rotation of the caster himself.</summary>
    public Transform? TurnedLike(Character_InGame caster) => useSpecificRotation
        ? caster.FirstLimb(takeRotationFromHead, takeRotationFromChest, takeRotationFromLeftHand, takeRotationFromRightHand, takeRotationFromJaw)
        : null;
}

/// <summary>Shows an effect that streams from the caster and hits repeatedly.</summary>
public class Attack_Cast_Looped_SO : Attack_Base_SO
{
    public Template? particle;
    public bool isLeftHand, isRightHand;

    /// <summary>
    /// Whether the effect moves with the caster's left hand. The effect never
    /// moves with the right hand, even if <see cref="isRightHand"/> is set.
    /// </summary>
    public bool setParentAsCharacter;

    /// <summary>Seconds that the effect lasts. Ignored if <see cref="Attack_Base_SO.hasDuration"/> is set.</summary>
    public float time;

    /// <summary>Seconds before the first hit. If <see cref="attackFrequency"/> is greater, it is used instead.</summary>
    public float startAttackingTime;

    /// <summary>Seconds between two hits.</summary>
    public float attackFrequency;

    /// <summary>Seconds after which there are no more hits. If 0, hits continue until the effect ends.</summary>
    public float attackEndTime;
    public float animationDuration;

    public override Attack? Attack(AttackData attackData, Attack? attack)
    {
        var cast = Start(new Attack_Cast_Looped(), attackData);
        cast.SetCastStuff(particle!, attackData.attackerCharacter, isLeftHand);
        return cast;
    }
}
