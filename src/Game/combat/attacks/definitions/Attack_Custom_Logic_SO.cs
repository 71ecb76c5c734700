namespace Game;

/// <summary>An attack whose object knows by itself what to do.</summary>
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
