namespace Game;

/// <summary>The affix that makes a mythic item special.</summary>
public class ItemStatBonusMythicSO : ItemStatBonusSO
{
    // A second amount, at a roll of 0 and of 1.
    public bool haveSecondBonus;
    public float minBonusAmount2;
    public float maxBonusAmount2;
    public bool isBonusAmount2Int;

    /// <summary>Works for <see cref="duration"/> seconds once it is triggered, then rests for <see cref="cooldown"/>.</summary>
    public bool isTimed;
    public float duration;
    public float cooldown;

    /// <summary>It works for as many seconds as one of its amounts says: 0 is the first, 1 the second.</summary>
    public bool setTimeFromBonus;
    public int bonusIndexForTimer;

    // Works only while the hero's health, in per cent, is low or high enough.
    public bool hasHealthRequirement;
    public bool belowOrEqual;
    public bool aboveOrEqual;
    public float healthPercentageRequired;

    /// <summary>Counts several times over.</summary>
    public bool isStackable;
    public int maxStackCount;

    /// <summary>For whoever writes affixes; no rule reads it.</summary>
    public bool spawnSkill;

    /// <summary>The attack that it triggers is aimed at the hero itself, not at its opponent.</summary>
    public bool spawnOnSelf;
    public Attack_Base_SO? attackSO;

    // An effect when it begins to work: on the hero or on its target, moving with them or not, as long as the affix works or not.
    public bool spawnParticle;
    public bool spawnOnHero;
    public bool makeHeroParent;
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

    /// <summary>Whether this much health, in per cent, is what it waits for.</summary>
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
