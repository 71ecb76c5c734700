namespace Game;

/// <summary>An affix that only mythic items get.</summary>
public class ItemStatBonusMythicSO : ItemStatBonusSO
{
    // The affix can have a second amount. It lies between these limits, depending on the item's roll.
    public bool haveSecondBonus;
    public float minBonusAmount2;
    public float maxBonusAmount2;
    public bool isBonusAmount2Int;

    /// <summary>
    /// Whether the affix works for <see cref="duration"/> seconds when triggered, and then has to cool down for <see cref="cooldown"/>
    /// seconds.
    /// </summary>
    public bool isTimed;
    public float duration;
    public float cooldown;

    /// <summary>
    /// Whether one of the affix's amounts is its duration in seconds. <see cref="bonusIndexForTimer"/> is the amount's index: 0 or 1.
    /// </summary>
    public bool setTimeFromBonus;
    public int bonusIndexForTimer;

    // If hasHealthRequirement is true, the hero's health must be at most (belowOrEqual) or at least (aboveOrEqual)
    // healthPercentageRequired. A timed affix starts when this is the case and then lasts its full time. Any other affix only works while
    // it is the case. Stackable affixes that aren't timed ignore this condition.
    public bool hasHealthRequirement;
    public bool belowOrEqual;
    public bool aboveOrEqual;
    public float healthPercentageRequired;

    /// <summary>Whether the affix can stack, up to <see cref="maxStackCount"/> times.</summary>
    public bool isStackable;
    public int maxStackCount;

    /// <summary>A note for content authors. The game doesn't use it.</summary>
    public bool spawnSkill;

    /// <summary>Whether the attack that the affix triggers takes place at the hero. Otherwise, it takes place at his target.</summary>
    public bool spawnOnSelf;
    public Attack_Base_SO? attackSO;

    /// <summary>Whether the effect <see cref="particle"/> appears when the affix is triggered.</summary>
    public bool spawnParticle;

    /// <summary>Whether the effect appears at the hero. Otherwise, it appears at his target.</summary>
    public bool spawnOnHero;

    /// <summary>Whether the effect moves with the fighter at whom it appears.</summary>
    public bool makeHeroParent;

    /// <summary>Whether the effect lasts as long as the affix.</summary>
    public bool useAffixTimer;
    public Template? particle;

    public bool HaveSecondBonus => haveSecondBonus;
    public float MinBonusAmount2 => minBonusAmount2;
    public float MaxBonusAmount2 => maxBonusAmount2;
    public bool IsBonusAmount2Int => isBonusAmount2Int;
    public bool IsTimed => isTimed;
    public float Duration { get => duration; set => duration = value; }
    public float Cooldown => cooldown;
    public bool SetTimeFromBonus => setTimeFromBonus;
    public int BonusIndexForTimer => bonusIndexForTimer;
    public bool HasHealthRequirement => hasHealthRequirement;
    public bool BelowOrEqual => belowOrEqual;
    public bool AboveOrEqual => aboveOrEqual;
    public float HealthPercentageRequired => healthPercentageRequired;
    public bool IsStackable => isStackable;
    public int MaxStackCount => maxStackCount;
    public bool SpawnSkill => spawnSkill;
    public bool SpawnOnSelf => spawnOnSelf;
    public Attack_Base_SO? AttackSO => attackSO;
    public bool SpawnParticle => spawnParticle;
    public bool SpawnOnHero => spawnOnHero;
    public bool MakeHeroParent => makeHeroParent;
    public bool UseAffixTimer => useAffixTimer;
    public Template? Particle => particle;

    /// <summary>Returns whether this percentage of health meets the health requirement of the affix.</summary>
    public bool HoldsAt(float health) => (belowOrEqual && health <= healthPercentageRequired) || (aboveOrEqual && health >= healthPercentageRequired);

    public override string GetExplanationText(ItemBonusStats itemBonusStats, int index)
    {
        string text = base.GetExplanationText(itemBonusStats, index);
        return haveSecondBonus ? text.Replace("YY", SecondAmount(itemBonusStats, index)) : text;
    }

    public override List<StringVariableReferenceValue> GetLocalizedExplanationReplacers(ItemBonusStats itemBonusStats, int index)
    {
        var replacers = base.GetLocalizedExplanationReplacers(itemBonusStats, index);
        if (haveSecondBonus)
            replacers.Add(new("YY", () => SecondAmount(itemBonusStats, index)));
        return replacers;
    }

    string SecondAmount(ItemBonusStats stats, int index) => Show(stats.GetStatValueWithIndex(index, 1), isBonusAmount2Int);
}
