namespace Game;

/// <summary>Heals the party.</summary>
public class Attack_Heal_SO : Attack_Base_SO
{
    public Template? particle;
    public float healPercentage;
    public float healPercentageIncrease;

    /// <summary>Heals <see cref="hitEventTime"/> seconds after the start, not at the animation's mark.</summary>
    public bool useTimeForHitEvent;
    public float hitEventTime;
}
