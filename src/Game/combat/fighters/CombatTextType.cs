namespace Game;

/// <summary>What the text above a fighter stands for.</summary>
public enum CombatTextType
{
    NA,

    /// <summary>Damage to a hero.</summary>
    TakeDamage,

    /// <summary>Damage to an enemy.</summary>
    Damage,
    Crit,
    Heal,
    ClickDamage,
    Dodge
}
