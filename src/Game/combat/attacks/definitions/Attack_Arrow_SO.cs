namespace Game;

/// <summary>Shoots an arrow that flies straight and hits the first hero in its way. Only for enemies.</summary>
public class Attack_Arrow_SO : Attack_Base_SO
{
    public Template? arrow;

    /// <summary>Metres per second.</summary>
    public float speed;

    public override Attack? Attack(AttackData attackData, Attack? attack) => Start(new Attack_Arrow(), attackData);
}
