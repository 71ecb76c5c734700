namespace Game;

/// <summary>A plain blow, which lands at the mark of its move.</summary>
public class Attack_Melee_Basic_SO : Attack_Base_SO
{
    /// <summary>Strikes everybody in the area that the attacker's model carries.</summary>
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
