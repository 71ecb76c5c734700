namespace Game;

// Calculates the damage of a hit. Buffs and passive skills are applied one after the
// other, each to the result of the previous one. Fractions are cut off, not rounded.
partial class Character_InGame
{
    /// <summary>
    /// Fallback for the extra damage of critical hits, in per cent, if a fighter has no stats. Currently without effect, because such
    /// fighters never land critical hits.
    /// </summary>
    const double PlainCritDamage = 50;

    /// <summary>Called whenever an attack of this fighter hits, before the damage is calculated.</summary>
    public Action? hitListener;

    // Delegates that are created once instead of for each hit.
    Action? _killingBlow;
    Action<DamageData>? _damageDealt;

    public virtual void Hit(AttackData attackData)
    {
        if (!currentAttackingTarget.Exists() || attackData.targetCharacter.OrNull() is not { } victim)
            return;
        var attack = attackData.attack_SO;
        using var loan = DamageData.Borrow(out var hit);
        (hit.damage, hit.attack_SO) = (damage, attack);
        (hit.killingBlowCallback, hit.damageDealtCallback) = (_killingBlow ??= KillingBlowCallback, _damageDealt ??= DamageDealtCallback);
        hitListener?.Invoke();
        if (attack is not null)
        {
            (hit.damageDealer, hit.threatMultiplier, hit.threatFlat) = (this, attack.threatMultiplier, attack.threatFlat);
            PlayHitSfx(victim, attack);
            if (attack.statusEffect != StatusEffect.None || attackData.forceStun)
                Afflict(victim, attackData);
            if (!attack.dealDamage || attack.damagePercentage < 0)
                return;
            hit.damage = attack.damagePercentage == 0 ? damage : CalculateSkillDamage(attackData);
            hit.elementalTypes = GetDamageElementalType(attack);
            hit.damage = attackData.overrideDamage != 0 ? (int)attackData.overrideDamage : CalculateDamage(hit, attackData);
        }
        victim.TakeDamage(hit);
    }

    void Afflict(Character_InGame victim, AttackData attackData)
    {
        var effect = attackData.attack_SO!.statusEffect;
        using var loan = DamageData.Borrow(out var plain);
        plain.damage = MeasureDamage(plain, attackData.attack_SO);
        if (effect != StatusEffect.None && itemBonusStatController is { } affixes)
            attackData.statusEffectDamageBonus = affixes.GetBonusDamageToStatusEffectPercentage(effect);
        victim.ApplyStatusEffect(attackData, plain, effect);
    }

    /// <summary>
    /// Returns the damage of a basic hit, which may be critical. The damage of a status effect is calculated from this. Unlike a real hit,
    /// this triggers no affix and uses up no bonus.
    /// </summary>
    int MeasureDamage(DamageData plain, Attack_Base_SO attack)
    {
        int amount = RaiseByBuffs(ShouldCrit(plain, attack) ? CalculateCritDamage(damage) : damage, attack);
        return (int)(itemBonusStatController?.RaiseDamage(amount) ?? amount);
    }

    /// <summary>Returns the level of the skill with this attack, or 0 if the skill isn't in <see cref="skills"/>.</summary>
    public int GetSkillLevel(Attack_Base_SO attack)
    {
        foreach (var skill in skills)
        {
            if (skill.skillName == attack.skillName)
                return skill.skillLevel;
        }
        return 0;
    }

    public int CalculateSkillDamage(AttackData attackData)
    {
        var attack = attackData.attack_SO!;
        float percent = GlobalVariables.Instance.GetSkillDataSOFromSkillAttackSO(attack) is { } skill
            ? skill.GetUpgradedValueTotal(SkillUpgradeType.Main, GetSkillLevel(attack)) + (float)RetireBonus.Get(RetireBonus.SkillDamage)
            : attack.damagePercentage;
        float amount = percent * damage / 100;
        amount = itemBonusStatController?.GetBonusDamageToElement(attack.elementType, amount) ?? amount;
        return Math.Max((int)(amount / 100 * attackData.effectiveness), 1);
    }

    public int CalculateDamage(DamageData damageData, AttackData attackData)
    {
        damageData.damage = CalculateDamageWithBuffs(damageData, attackData);
        itemBonusStatController?.CalculateDamage(damageData);
        return damageData.damage;
    }

    public int CalculateDamageWithBuffs(DamageData damageData, AttackData attackData)
    {
        float amount = damageData.damage;
        if (ShouldCrit(damageData, attackData.attack_SO))
        {
            amount = CalculateCritDamage(amount);
            itemBonusStatController?.DealingCritDamage(damageData, attackData);
        }
        return RaiseByBuffs(amount, attackData.attack_SO);
    }

    int RaiseByBuffs(float amount, Attack_Base_SO? attack)
    {
        foreach (var buff in activeBuffs)
        {
            if (buff.buffType == StatType.Damage)
                amount += amount / 100 * buff.buffPercentage;
        }
        return CalculatePassiveAttackTypeBuffBonuses(amount, attack);
    }

    /// <summary>Returns whether a hit is critical, and marks the hit if so. Hits by enemies are never critical.</summary>
    public bool ShouldCrit(DamageData damageData, Attack_Base_SO? attack)
    {
        if (FindStat(StatType.CriticalStrikeChance) is not { } chance)
            return false;
        damageData.isCrit = attack is { isGuaranteedCrit: true } || Passes(itemBonusStatController?.CalculateCritChance(chance) ?? chance);
        if (damageData.isCrit)
            damageData.combatTextType = CombatTextType.Crit;
        return damageData.isCrit;
    }

    public int CalculateCritDamage(float amount) => (int)(amount + (FindStat(StatType.CriticalStrikeDamage) ?? PlainCritDamage) * amount / 100);

    /// <summary>Returns the damage with the bonuses from passive skills for the attack's element.</summary>
    public int CalculatePassiveAttackTypeBuffBonuses(float amount, Attack_Base_SO? attack)
    {
        if (characterData is null || attack is null or { elementType: ElementType.NA })
            return (int)amount;
        foreach (var passive in characterData.activePassiveSkills)
        {
            if (passive.skill_SO.elementType == attack.elementType && GlobalVariables.Instance.GetSkillDataSOFromSkillData(passive) is { } skill)
                amount += amount / 100 * skill.GetUpgradedValueTotal(SkillUpgradeType.Main, passive.skillLevel);
        }
        return (int)amount;
    }

    public virtual IReadOnlyList<ElementType> GetDamageElementalType(Attack_Base_SO attack) => [];

    public virtual void KillingBlowCallback() { }

    /// <summary>
    /// Called when an attack of this fighter has done its damage. Life steal heals a share of his own maximum health, no matter how high
    /// the damage was.
    /// </summary>
    public virtual void DamageDealtCallback(DamageData damageData)
    {
        if (damageData.attack_SO is { isLifeSteal: true } attack)
            GetHealed(attack.lifeStealPercentage, this, true);
    }

    /// <summary>Deals a part of the received damage back to the attacker.</summary>
    public void Reflect(DamageData received, float reflectPercentage)
    {
        using var loan = DamageData.Borrow(out var hit);
        (hit.damageDealer, hit.killingBlowCallback) = (this, _killingBlow ??= KillingBlowCallback);
        hit.damage = (int)MathF.Max(received.damage * reflectPercentage / 100, 1);
        received.damageDealer.OrNull()?.TakeDamage(hit);
    }

    public void PlayHitSfx(Character_InGame target, Attack_Base_SO attack)
    {
        if (attack is not { useHitSfx: true, hitSfxData: { hitSfxOnHitEvent: true } sound } || InGameAudioManager.Instance is not { } sounds)
            return;
        var place = animator.OrNull()?.Transform ?? Transform;
        if (sound.hitSfx == null && target.characterData is { } hero)
            sounds.PlayHitSound(place, hero.characterClass);
        else
            sounds.PlayEmptyAudioSource(place, sound.hitSfx, sound.hitSfxDelay,
                sound.customizeAudioSourceValues ? sound.audioSourceCustomValuesData : null);
    }

    double? FindStat(StatType type) => characterData is { stats.Count: > 0 } ? characterData.GetStatValue(type) : null;

    static bool Passes(double percent) => Dice.Range(0f, 100f) <= percent;
}
