namespace Game;

/// <summary>An attack that can already be used on the way to the target, from about <see cref="distance"/> metres away.</summary>
public class Attack_Particle_Extra_Distance_SO : Attack_Particle_SO
{
    public float distance;

    public override Attack? Attack(AttackData attackData, Attack? attack) => ShowAtCentre(new Attack_Particle_Extra_Distance(), attackData);

    protected Attack ShowAtCentre(Attack_Particle executor, AttackData attackData)
    {
        Start(executor, attackData);
        attackData.position = attackData.Centre(positionOnCharacter);
        return Show(executor);
    }
}

/// <summary>Makes the fighter charge at the target, and hit when he touches an opponent.</summary>
public class Attack_Particle_Charge_SO : Attack_Particle_Extra_Distance_SO
{
    /// <summary>Metres per second.</summary>
    public float speed;

    /// <summary>Effect that appears where the charge hits an opponent.</summary>
    public Template? endParticle;

    public override Attack? Attack(AttackData attackData, Attack? attack)
    {
        var charge = ShowAtCentre(new Attack_Particle_Charge(), attackData);
        attackData.attackerCharacter.Mover!.runSpeed = speed;
        attackData.attackerCharacter.RunOn();
        attackData.animator!.Charge();
        return charge;
    }
}
