namespace Game;

/// <summary>Flies straight and strikes the first hero in its way. For enemies only.</summary>
public class Attack_Arrow_SO : Attack_Base_SO
{
    public Template? arrow;

    /// <summary>Metres per second.</summary>
    public float speed;

    public override Attack? Attack(AttackData attackData, Attack? attack) => Start(new Attack_Arrow(), attackData);
}
