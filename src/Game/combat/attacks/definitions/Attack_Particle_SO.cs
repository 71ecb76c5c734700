namespace Game;

/// <summary>An attack with an effect that appears at the target or on the attacker, and hits there.</summary>
public class Attack_Particle_SO : PlacedAttack
{
    public Template? particle;
    public bool positionOnJaw, inheritRotation = true;

    public override Attack? Attack(AttackData attackData, Attack? attack)
    {
        Scatter(attackData);
        return Show(Start(new Attack_Particle(), attackData));
    }

    protected Attack Show(Attack_Particle executor)
    {
        executor.CreateParticle(executor.attackData, particle!);
        return executor;
    }
}
