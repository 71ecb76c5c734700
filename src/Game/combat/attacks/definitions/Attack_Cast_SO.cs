namespace Game;

/// <summary>Lets something fly that follows the target.</summary>
public class Attack_Cast_SO : Attack_Base_SO
{
    public Template? projectile;

    /// <summary>Metres per second.</summary>
    public float speed;

    /// <summary>Unless it comes from the left hand, it begins at the target.</summary>
    public bool isLeftHand, isRightHand;

    /// <summary>It is turned like a limb, the first one that is switched on.</summary>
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

    /// <summary>None when it takes no limb's turn.</summary>
    public Transform? TurnedLike(Character_InGame caster) => useSpecificRotation
        ? caster.FirstLimb(takeRotationFromHead, takeRotationFromChest, takeRotationFromLeftHand, takeRotationFromRightHand, takeRotationFromJaw)
        : null;
}

/// <summary>Lets something stream from the caster that strikes again and again.</summary>
public class Attack_Cast_Looped_SO : Attack_Base_SO
{
    public Template? particle;
    public bool isLeftHand, isRightHand;

    /// <summary>It hangs on the left hand, whichever hand is named.</summary>
    public bool setParentAsCharacter;

    /// <summary>Seconds that it stays, unless it has a duration that grows with the skill.</summary>
    public float time;

    /// <summary>Seconds until it may strike, between two strikes, and until it strikes no more (0: to the end).</summary>
    public float startAttackingTime, attackFrequency, attackEndTime;
    public float animationDuration;

    public override Attack? Attack(AttackData attackData, Attack? attack)
    {
        var cast = Start(new Attack_Cast_Looped(), attackData);
        cast.SetCastStuff(particle!, attackData.attackerCharacter, isLeftHand);
        return cast;
    }
}
