namespace Game;

/// <summary>Places on a body where effects are shown.</summary>
public enum Limbs { None, Root, Head, LeftHand, RightHand }

/// <summary>What a status effect does, and how it looks.</summary>
public class StatusEffect_Base_SO : DataAsset
{
    public StatusEffect statusEffect;

    /// <summary>Shown on the fighter while the effect lasts.</summary>
    public Template? effectParticle;

    /// <summary>The particle hangs on the bone. Otherwise it follows it.</summary>
    public bool makeChild;
    public bool useRotation;
    public Limbs spawnPosition;

    /// <summary>Damage of one tick, in per cent of the hit.</summary>
    public float percentage;
    public float percentageIncreaseOnLevelUp;
}

/// <summary>Stun, slow, taunt and reduced armour.</summary>
public class StatusEffect_Timed_SO : StatusEffect_Base_SO
{
    /// <summary>Seconds. 0 leaves it to the attack.</summary>
    public float duration;
    public float durationIncrease;
}

/// <summary>Bleeding, poison, fire and lightning.</summary>
public class StatusEffect_Timed_Damage_SO : StatusEffect_Base_SO
{
    /// <summary>Seconds. 0 leaves it to the attack.</summary>
    public float duration;

    /// <summary>Seconds more per skill level.</summary>
    public float durationIncrease;

    /// <summary>Seconds between two ticks.</summary>
    public float damageFrequencyInSeconds;
}
