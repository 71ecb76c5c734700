namespace Game;

/// <summary>Carries out one use of an attack.</summary>
public abstract class Attack
{
    public virtual void CancelAttack() { }
}
