namespace Game;

/// <summary>A skill that raises one of the fighter's own stats for a while.</summary>
public class Attack_Active_Buff_Self_SO : Attack_Base_SO
{
    public Template? particle;
    public float buffPercentage;
    public float buffIncreaseWithLevelPercentage;
    public StatType buffType;

    /// <summary>Status effect that is only mentioned in the skill's description. Fights don't use it.</summary>
    public StatusEffect statusEffectOnHitOrGetHit;
    public bool destroyParticleOnTimeEnd;

    public override Attack? Attack(AttackData attackData, Attack? attack)
    {
        var buff = Start(new Attack_Active_Buff_Self(), attackData);
        buff.SetStuff(particle!, attackData.attackerCharacter);
        attackData.animator!.castListener = buff.CreateParticle;
        return buff;
    }
}
