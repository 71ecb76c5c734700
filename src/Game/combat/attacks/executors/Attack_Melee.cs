namespace Game;

/// <summary>Hits the target at close range, or all opponents in the attacker's trigger area.</summary>
public sealed class Attack_Melee : Attack
{
    public Character_InGame c;
    public bool isAOE;

    public void SetStuff(bool isAOE, Character_InGame c) => (this.isAOE, this.c) = (isAOE, c);

    public void Hit()
    {
        if (c == null)
            return;
        if (isAOE && c.GetInChildren<AoeTrigger>() is { } area)
            StrikeAllIn(area);
        else if (attackData.targetCharacter != null)
            c.Hit(attackData);
    }
}
