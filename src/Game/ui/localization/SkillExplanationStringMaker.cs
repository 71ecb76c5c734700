namespace Game;

/// <summary>Finds the numbers for the description of a skill, and the line that tells what its next level brings.</summary>
public sealed class SkillExplanationStringMaker
{
    const string Damage = "SkillUpgradeDamageText", Duration = "SkillUpgradeDurationText", Cooldown = "SkillUpgradeCooldownText", Range = "SkillUpgradeRangeText";

    static readonly Dictionary<SkillUpgradeType, string> upgradeTexts = new()
    {
        [SkillUpgradeType.Main] = Damage,
        [SkillUpgradeType.MainStatusEffect] = Damage,
        [SkillUpgradeType.Duration] = Duration,
        [SkillUpgradeType.DurationStatusEffect] = Duration,
        [SkillUpgradeType.Cooldown] = Cooldown,
        [SkillUpgradeType.Range] = Range,
    };

    /// <summary>What a passive skill improves. Others have no line.</summary>
    static readonly Dictionary<StatType, string> upgradeStatTypeTexts = new()
    {
        [StatType.AttackSpeed] = "SkillUpgradeAttackSpeedText",
        [StatType.CriticalStrikeChance] = "SkillUpgradeCritChanceText",
        [StatType.CriticalStrikeDamage] = "SkillUpgradeCritDamageText",
        [StatType.Damage] = "SkillUpgradeDamageBoostText",
        [StatType.Defence] = "SkillUpgradeDefenceBoostText",
    };

    /// <summary>The variables XX, YY, ZZ and QQ of the description, as far as it uses them.</summary>
    public List<StringVariableReferenceValue> GetLocalizedExplanationReplacers(Skill_Data skill)
    {
        var definition = DefinitionOf(skill);
        var attack = definition.skill_SO;
        List<StringVariableReferenceValue> Numbers(params (string name, SkillUpgradeType type)[] numbers) =>
            [.. numbers.Select(one => new StringVariableReferenceValue(one.name, GetSkillUpgradeTypeAsText(one.type, skill, definition, false)))];

        // Attacks that only build on one of these kinds describe themselves like any other.
        if (IsParticle(attack, StatusEffect.Taunt))
            return Numbers(("XX", SkillUpgradeType.Range), ("YY", SkillUpgradeType.DurationStatusEffect));
        if (IsParticle(attack, StatusEffect.ReduceArmor))
            return Numbers(("XX", SkillUpgradeType.Main), ("YY", SkillUpgradeType.MainStatusEffect));

        bool isSelfBuff = BuffOf(skill) is { statusEffectOnHitOrGetHit: not StatusEffect.None };
        bool hasEffect = attack.statusEffect != StatusEffect.None;
        var found = Numbers(("XX", !isSelfBuff && attack.damagePercentage == 0 && hasEffect ? SkillUpgradeType.MainStatusEffect : SkillUpgradeType.Main));
        string text = definition.skillExplanation ?? "";
        SkillUpgradeType? second =
            attack.upgradeRange ? SkillUpgradeType.Range
            : attack.upgradeCooldown ? SkillUpgradeType.Cooldown
            : attack.upgradeDuration ? SkillUpgradeType.Duration
            : !isSelfBuff && hasEffect ? SkillUpgradeType.DurationStatusEffect
            : null;
        if (text.Contains("YY") && second is { } type)
            found.AddRange(Numbers(("YY", type)));
        if (text.Contains("ZZ"))
            found.AddRange(Numbers(("ZZ", SkillUpgradeType.MainStatusEffect)));
        if (text.Contains("QQ"))
            found.AddRange(Numbers(("QQ", SkillUpgradeType.DurationStatusEffect)));
        return found;
    }

    /// <summary>An entry of the skills' table with its number; an empty one when there is nothing to tell.</summary>
    public (string key, List<StringVariableReferenceValue> variables) GetNextLevelExplanationTextWithReplacers(Skill_Data skill)
    {
        var definition = DefinitionOf(skill);
        var type = definition.GetSkillUpgradeTypeToUpgrade(skill.skillLevel);
        string key = NextLevelKey(skill, definition.skill_SO, type);
        return key == "" ? ("", []) : (key, [new("XX", GetSkillUpgradeTypeAsText(type, skill, definition, true))]);
    }

    /// <summary>With seven digits at most: no trace of how the number was worked out.</summary>
    public string GetSkillUpgradeTypeAsText(SkillUpgradeType type, Skill_Data skill, Skill_Data_SO definition, bool isNextLevel) =>
        (isNextLevel ? definition.GetUpgradedValueNextLevel(type, skill.skillLevel) : definition.GetUpgradedValueTotal(type, skill.skillLevel)).ToString("G7");

    static string NextLevelKey(Skill_Data skill, Attack_Base_SO attack, SkillUpgradeType type)
    {
        if (IsParticle(attack, StatusEffect.ReduceArmor))
        {
            return type switch
            {
                SkillUpgradeType.Main => Damage,
                SkillUpgradeType.MainStatusEffect => "SkillUpgradeSunderText",
                _ => "",
            };
        }
        if (IsParticle(attack, StatusEffect.Taunt))
            return upgradeTexts[type];
        if (BuffOf(skill) is { } buff)
        {
            return buff.buffType switch
            {
                StatType.Defence when type == SkillUpgradeType.Main => "SkillUpgradeDefenceText",
                StatType.Defence or StatType.Damage => upgradeTexts[type],
                _ => "",
            };
        }
        if (attack.GetType() == typeof(Attack_Passive_SO))
            return upgradeStatTypeTexts.GetValueOrDefault(((Attack_Passive_SO)attack).statType, "");
        if (attack.GetType() == typeof(Attack_Heal_SO))
        {
            return type switch
            {
                SkillUpgradeType.Main => "SkillUpgradeHealText",
                SkillUpgradeType.Cooldown => Cooldown,
                _ => "",
            };
        }
        return upgradeTexts[type];
    }

    static bool IsParticle(Attack_Base_SO attack, StatusEffect effect) => attack.GetType() == typeof(Attack_Particle_SO) && attack.statusEffect == effect;

    static Attack_Active_Buff_Self_SO? BuffOf(Skill_Data skill) =>
        skill.skill_SO?.GetType() == typeof(Attack_Active_Buff_Self_SO) ? (Attack_Active_Buff_Self_SO)skill.skill_SO : null;

    static Skill_Data_SO DefinitionOf(Skill_Data skill) => GlobalVariables.Instance.GetSkillDataSOFromSkillData(skill)
        ?? throw new ContentException($"No skill tree has the skill {skill.skillId}, so it can't be described.");
}
