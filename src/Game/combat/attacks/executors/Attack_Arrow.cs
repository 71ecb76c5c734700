namespace Game;

/// <summary>Shoots an arrow at the animation event "Cast". The arrow flies and hits by itself.</summary>
public sealed class Attack_Arrow : Attack
{
    public override void StartAttack(AttackData attackData)
    {
        base.StartAttack(attackData);
        attackData.animator!.castListener = Cast;
    }

    public void Cast()
    {
        var bow = Attacker.characterLimbs!.weapon.Transform;
        EffectStock.Take(((Attack_Arrow_SO)attackData.attack_SO).arrow!, bow.Position, Euler(0, bow.Rotation.Y - 180, 0))
            .Get<Arrow>()!.Init(attackData);
    }
}
