namespace Game;

/// <summary>A basic attack at close range. It hits at the animation event "Hit".</summary>
public class Attack_Melee_Basic_SO : Attack_Base_SO
{
    /// <summary>Whether the attack hits all opponents in the trigger area on the attacker's model.</summary>
    public bool isAoe;

    public override Attack? Attack(AttackData attackData, Attack? attack)
    {
        var blow = new Attack_Melee();
        blow.SetStuff(isAoe, attackData.attackerCharacter);
        TakeAttackSpeed(attackData);
        Start(blow, attackData);
        attackData.animator!.hitListener = blow.Hit;
        return blow;
    }
}
