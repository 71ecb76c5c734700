namespace Game;

/// <summary>
/// Parts of a fighter. The particles of a status effect appear at the head for <c>Head</c>, and at the root for all other values.
/// </summary>
public enum Limbs { None, Root, Head, LeftHand, RightHand }

/// <summary>Defines what a status effect does, and how it looks.</summary>
public class StatusEffect_Base_SO : DataAsset
{
    public StatusEffect statusEffect;

    /// <summary>Particles on the fighter while the status effect lasts.</summary>
    public Template? effectParticle;

    /// <summary>If true, the particles become a child of the fighter's head or root. If false, they only follow its position.</summary>
    public bool makeChild;
    public bool useRotation;
    public Limbs spawnPosition;

    /// <summary>
    /// Damage of one tick, in per cent of a basic hit. For reduced armour, the extra damage that the fighter takes, in per cent.
    /// </summary>
    public float percentage;
    public float percentageIncreaseOnLevelUp;
}

/// <summary>Definition of a stun, a slow, a taunt or reduced armour.</summary>
public class StatusEffect_Timed_SO : StatusEffect_Base_SO
{
    /// <summary>
    /// Duration in seconds. If 0, the effect lasts as long as the attack, except for the skills of heroes. If a hero's skill has
    /// <see cref="Attack_Base_SO.hasDuration"/>, but not <see cref="Attack_Base_SO.useStatusEffectTimer"/>, the effect always lasts as long
    /// as the skill.
    /// </summary>
    public float duration;
    public float durationIncrease;
}

/// <summary>Definition of bleeding, poison, fire or lightning.</summary>
public class StatusEffect_Timed_Damage_SO : StatusEffect_Base_SO
{
    /// <summary>Duration in seconds. If 0, the duration of the attack is used, except for the skills of heroes.</summary>
    public float duration;

    /// <summary>Extra seconds for each level of the skill.</summary>
    public float durationIncrease;

    /// <summary>Seconds between two ticks.</summary>
    public float damageFrequencyInSeconds;
}
