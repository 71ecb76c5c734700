namespace Game;

/// <summary>Carries out a basic attack at close range. It has no effect of its own, so there is nothing to cancel.</summary>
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
