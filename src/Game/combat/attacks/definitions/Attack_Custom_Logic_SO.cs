namespace Game;

/// <summary>Creates an object whose own components carry out the attack.</summary>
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
