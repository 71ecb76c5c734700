namespace Game;

/// <summary>An attack that creates an object with special behaviour, for example a chain that pulls the victim.</summary>
public class Attack_Custom_Logic_SO : PlacedAttack
{
    public Template? attackObj;
    public bool useParentRotation = true;

    public override Attack? Attack(AttackData attackData, Attack? attack)
    {
        Scatter(attackData);
        var executor = Start(new Attack_Custom_Logic(), attackData);
        executor.CreateAttackObj(attackData, attackObj!);
        return executor;
    }
}
