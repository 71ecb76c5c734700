namespace Game;

/// <summary>The values of a skill that its levels can improve.</summary>
public enum SkillUpgradeType { Main, Duration, Cooldown, Range, MainStatusEffect, DurationStatusEffect }

public enum UltiButtinUiColorEnum { NA, Red, Orange, Green, Blue, Yellow, Purple }

/// <summary>A skill in the skill tree of a hero class. Each level after the first improves one of the skill's values.</summary>
public class Skill_Data_SO : DataAsset
{
    /// <summary>Id by which saved heroes refer to the skill. Unique among the skills of all classes.</summary>
    public int skillId;
    public Sprite skillImage;
    public string skillName, skillNameLocalizationKey;
    public string skillExplanation, skillExplanationLocalizationKey, skillNextLevelExplanation;

    /// <summary>Skill points that each level costs. Must be 1, because a reset returns one point for each level.</summary>
    public int requiredPointsToUpgrade;

    /// <summary>One of these skills must be learned first.</summary>
    public List<Skill_Data_SO> prequisites = [];

    /// <summary>What the skill does in a fight.</summary>
    public Attack_Base_SO skill_SO;
    public bool isUltimate;
    public UltiButtinUiColorEnum ultiButtinUiColorEnum;
    public SkillType skillType;
    public ElementType attackType;

    /// <summary>Charge that an ultimate needs before it can be used.</summary>
    public int ultimateMaxFill = 100;

    /// <summary>Values that the levels improve, one after the other. Calculated from <see cref="skill_SO"/>.</summary>
    [NonSerialized] public List<SkillUpgradeType> upgradeTypes = [];

    public int UltimateMaxFill => ultimateMaxFill;

    /// <summary>Calculates <see cref="upgradeTypes"/> again.</summary>
    public void SetUpgradeTypeLevels()
    {
        var attack = skill_SO;
        var kind = attack.GetType();
        var effect = Definition(attack.statusEffect);
        upgradeTypes.Clear();
        AddIf(attack.upgradeDuration, SkillUpgradeType.Duration);
        AddIf(attack.upgradeCooldown, SkillUpgradeType.Cooldown);
        AddIf(attack.upgradeRange, SkillUpgradeType.Range);
        AddIf(attack.useStatusEffectTimer && GetTiming(effect).increase != 0, SkillUpgradeType.DurationStatusEffect);
        AddIf(attack.dealDamage && attack.damagePercentageIncreaseWithSkillLevelUp != 0, SkillUpgradeType.Main);
        AddIf(kind == typeof(Attack_Active_Buff_Self_SO) || kind == typeof(Attack_Passive_SO), SkillUpgradeType.Main);
        AddIf(effect is { percentageIncreaseOnLevelUp: not 0 }, SkillUpgradeType.MainStatusEffect);
        AddIf(kind == typeof(Attack_Heal_SO), SkillUpgradeType.Main);

        void AddIf(bool grows, SkillUpgradeType type)
        {
            if (grows)
                upgradeTypes.Add(type);
        }
    }

    /// <summary>Returns how often a value has been improved when the skill has reached this level.</summary>
    public int GetUpgradeLevel(SkillUpgradeType upgradeType, int skillLevel)
    {
        SetUpgradeTypeLevels();
        int times = 0;
        for (int place = 0; place < upgradeTypes.Count; place++)
        {
            // The first level means learning the skill and improves nothing, so it isn't counted.
            if (upgradeTypes[place] == upgradeType && skillLevel > 1)
                times += LevelsAt(place, skillLevel) - LevelsAt(place, 1);
        }
        return times;

        // Counts the levels from 0 to "last" that improve the value at this place. There is no loop, because fights call this very often.
        int LevelsAt(int place, int last) => last < place ? 0 : (last - place) / upgradeTypes.Count + 1;
    }

    /// <summary>Returns which value the next level improves.</summary>
    public SkillUpgradeType GetSkillUpgradeTypeToUpgrade(int skillLevel)
    {
        SetUpgradeTypeLevels();
        return upgradeTypes.Count == 0 ? SkillUpgradeType.Main : upgradeTypes[(skillLevel + 1) % upgradeTypes.Count];
    }

    public float ReturnUpgradeValue(SkillUpgradeType upgradeType, int timesUpgraded)
    {
        int times = Math.Max(timesUpgraded, 0);
        switch (upgradeType)
        {
            case SkillUpgradeType.Main:
                return GetMainValue(times);
            case SkillUpgradeType.Duration:
                return skill_SO.duration + skill_SO.durationIncreasePerLevel * times;
            case SkillUpgradeType.Cooldown:
                return skill_SO.cooldown - skill_SO.cooldoownReductionPerLevel * times;
            case SkillUpgradeType.Range:
                return skill_SO.baseRange + skill_SO.rangeIncreasePerLevel * times;
            case SkillUpgradeType.MainStatusEffect:
                return GetStatusEffect() is { } effect ? effect.percentage + effect.percentageIncreaseOnLevelUp * times : 0;
            case SkillUpgradeType.DurationStatusEffect:
                var (duration, increase) = GetTiming(GetStatusEffect());
                return duration + increase * times;
            default:
                CustomDebug.LogError("Buraya Girmemeli");
                return 0;
        }
    }

    /// <summary>Returns a value of the skill at this level, with all improvements so far.</summary>
    public float GetUpgradedValueTotal(SkillUpgradeType upgradeType, int skillLevel) =>
        ReturnUpgradeValue(upgradeType, GetUpgradeLevel(upgradeType, skillLevel));

    public float GetUpgradedValueNextLevel(SkillUpgradeType upgradeType, int skillLevel) =>
        ReturnUpgradeValue(upgradeType, GetUpgradeLevel(upgradeType, skillLevel + 1));

    float GetMainValue(int times) => skill_SO switch
    {
        Attack_Passive_SO passive when skillType == SkillType.Passive => passive.passiveBuffPercentage + passive.percentageIncreaseOnLevelUp * times,
        Attack_Active_Buff_Self_SO buff => buff.buffPercentage + buff.buffIncreaseWithLevelPercentage * times,
        Attack_Heal_SO heal => heal.healPercentage + heal.healPercentageIncrease * times,
        var attack => attack.damagePercentage + attack.damagePercentageIncreaseWithSkillLevelUp * times,
    };

    /// <summary>
    /// Returns the skill's status effect. If a buff has an effect that is triggered by hits, returns that effect instead.
    /// </summary>
    StatusEffect_Base_SO? GetStatusEffect() => Definition(
        skill_SO is Attack_Active_Buff_Self_SO { statusEffectOnHitOrGetHit: not StatusEffect.None } buff
            ? buff.statusEffectOnHitOrGetHit
            : skill_SO.statusEffect);

    static StatusEffect_Base_SO? Definition(StatusEffect effect) =>
        effect == StatusEffect.None ? null : GameConstants.Instance.GetStatusEffectSO(effect);

    static (float duration, float increase) GetTiming(StatusEffect_Base_SO? effect) => effect switch
    {
        StatusEffect_Timed_Damage_SO damage => (damage.duration, damage.durationIncrease),
        StatusEffect_Timed_SO timed => (timed.duration, timed.durationIncrease),
        _ => (0, 0),
    };
}

/// <summary>The skill tree of a hero class.</summary>
public class SkillDatas_SO : DataAsset
{
    /// <summary>All skills of the tree, not only attacks.</summary>
    public List<Skill_Data_SO> attacks = [];
    public CharacterClass characterClass;
}
