namespace Game;

/// <summary>
/// Bleeding, poison, fire or lightning: damages a fighter at regular intervals. The first tick comes at once,
/// before the effect is added to <see cref="Character_InGame.statusEffects"/>.
/// </summary>
public sealed class StatusEffect_Timed_Damage : StatusEffect_Base
{
    public float damageFrequencyInSeconds;

    /// <summary>Damage of one tick.</summary>
    public int damage;
    public AttackData attackData;

    public StatusEffect_Timed_Damage(Character_InGame character, AttackData attackData, DamageData damageData, StatusEffect kind, int skillLevel)
        : base(character, kind, skillLevel)
    {
        this.attackData = attackData;
        var definition = GetSO<StatusEffect_Timed_Damage_SO>();
        var skill = SkillOf(attackData.attack_SO);
        float percent = damageData.statusEffectDamagePercentageOverride > 0 ? damageData.statusEffectDamagePercentageOverride
            : skill is not null && character.characterData is null ? skill.GetUpgradedValueTotal(SkillUpgradeType.MainStatusEffect, skillLevel)
            : definition.percentage;
        damage = (int)MathF.Max(attackData.statusEffectDamageBonus * (attackData.effectiveness / 100 * (percent * damageData.damage / 100)), 1);
        duration = skill is not null
            ? definition.duration + definition.durationIncrease * skillLevel
            : PlainDuration(definition.duration, attackData.attack_SO);
        damageFrequencyInSeconds = definition.damageFrequencyInSeconds;
        Begin(definition, Timer());
    }

    public int _Damage => damage;

    /// <summary>Makes the effect end when the next tick would be due, instead of at once.</summary>
    public override void EndFromOutside() => timer = duration + 1;

    IEnumerator<Wait> Timer()
    {
        ApplyEffect();
        for (; timer <= duration; timer += damageFrequencyInSeconds)
        {
            Damage();
            yield return Wait.Seconds(damageFrequencyInSeconds);
        }
        End();
    }

    /// <summary>Deals the damage of one tick. Like other hits, it can be critical, blocked or dodged.</summary>
    void Damage()
    {
        var (attacker, attack) = (attackData.attackerCharacter, attackData.attack_SO);
        using var loan = DamageData.Borrow(out var tick);
        (tick.damageDealer, tick.damage, tick.threatMultiplier) = (attacker, damage, attack?.threatMultiplier ?? 1);
        if (attacker?.ShouldCrit(tick, attack) == true)
            tick.damage = attacker.CalculateCritDamage(damage);
        tick.elementalTypes = statusEffect switch
        {
            StatusEffect.Lightning => DamageData.Only(ElementType.Lightning),
            StatusEffect.Fire => DamageData.Only(ElementType.Fire),
            StatusEffect.Poison => DamageData.Only(ElementType.Poison),
            _ => [],
        };
        character.TakeDamage(tick);
    }
}
