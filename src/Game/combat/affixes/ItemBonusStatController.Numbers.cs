using static Game.MythicAffix;

namespace Game;

// How affixes change the numbers of a fight. Without a matching affix, a number stays as it is.
partial class ItemBonusStatController
{
    /// <summary>Largest reduction by affixes when a cooldown starts, in per cent.</summary>
    internal const float MostCooldownCut = 50;

    /// <summary>Factor on the damage of the hero's next hit that has no fixed damage. Reset to 1 by that hit.</summary>
    public float nextDamageMultiplier = 1;

    // ------------------------------------------------------------ dealing damage

    public void CalculateDamage(DamageData damageData)
    {
        if (damageData.isCrit)
            Hero.GetHealed(Value(RedHarvest, 1), Hero, true);
        damageData.damage = (int)(nextDamageMultiplier * RaiseDamage(damageData.damage));
        nextDamageMultiplier = 1;
    }

    /// <summary>Returns the damage, raised by the sum of several affixes' percentages.</summary>
    public float RaiseDamage(int damage)
    {
        float fire = Hero.GetResistance(ElementType.Fire) / 100 * Value(FireWithin);
        return Raise(damage, Value(Affix.Damage) + Value(WarRhythm) + Value(KillersCalm) + Value(SecondWind) + Value(RisingStorm) + fire);
    }

    public double CalculateCritChance(double critChance) =>
        critChance + Value(KillersCalm) + Value(RedHarvest) + (IsEveryNthAttack(3) && Has(ThirdTime) ? 100 : 0);

    public float GetBonusDamageToElement(ElementType elementType, float damage) => Raise(damage, elementType switch
    {
        ElementType.Fire => Value(Affix.FireDamage),
        ElementType.Cold => Value(Affix.ColdDamage),
        ElementType.Lightning => Value(Affix.LightningDamage),
        ElementType.Poison => Value(Affix.PoisonDamage),
        _ => 0,
    });

    /// <summary>Returns the factor on a status effect's damage. 1 means no bonus.</summary>
    public float GetBonusDamageToStatusEffectPercentage(StatusEffect statusEffect) => 1 + statusEffect switch
    {
        StatusEffect.Fire => Value(Affix.FireDamage),
        StatusEffect.Slow => Value(Affix.ColdDamage),
        StatusEffect.Lightning => Value(Affix.LightningDamage),
        StatusEffect.Poison => Value(Affix.PoisonDamage),
        _ => 0,
    } / 100;

    /// <summary>
    /// Returns a skill's effectiveness. The affix Many Colours raises it if this skill and the previous one have different elements; the
    /// element Normal doesn't count. Must be called before <see cref="UsingSkill"/>, which replaces the previous skill.
    /// </summary>
    public float SetEffectiveness(float effectiveness, Attack_Base_SO currentSkill)
    {
        bool changesElement = lastSkillUsed is not null && lastSkillUsed.elementType != currentSkill.elementType
            && IsElemental(lastSkillUsed) && IsElemental(currentSkill);
        return changesElement ? Raise(effectiveness, Value(ManyColours)) : effectiveness;

        static bool IsElemental(Attack_Base_SO skill) => skill.elementType is not (ElementType.NA or ElementType.Normal);
    }

    public float SetSkillCooldown(float cooldown) => Raise(cooldown, -MathF.Min(Value(Affix.SkillCooldown) + Value(WarRhythm, 1), MostCooldownCut));

    public float SetUltimateFill(float ultiFillAmount) => Raise(ultiFillAmount, Value(Affix.UltimateCharge));

    public float SetMoveSpeed(float moveSpeed) => moveSpeed + Value(Affix.MovementSpeed);

    // ------------------------------------------------------------ taking damage

    public double ApplyItemBonusStatsToArmor(double def) => def + def / 100 * Value(Hardened);

    public int DamageReductionFromBonusStats(DamageData damageData) => Math.Max((int)Raise(damageData.damage, -Value(StoneSkin)), 0);

    public void SetResistance(ResistanceData resistanceData)
    {
        int id = resistanceData.resistanceType switch
        {
            ElementType.Fire => Affix.FireResistance,
            ElementType.Cold => Affix.ColdResistance,
            ElementType.Lightning => Affix.LightningResistance,
            ElementType.Poison => Affix.PoisonResistance,
            _ => -1,
        };
        if (!Has(id))
            return;
        float percent = Value(id);
        resistanceData.resistancePercentage = percent > 50 ? percent + Value(Weatherproof) : percent;
    }

    public bool IsImmuneToStun() => IsActive(StoneSkin);

    public bool IsImmuneToDamage() => IsActive(LastBreath);

    public float SetHealthRegen(float regen) => regen + Value(Affix.Regeneration);

    public float GetHealedWithSkill(float healPercentage) => Raise(healPercentage, Value(Affix.Healing));

    /// <summary>
    /// Returns the health that the affix Second Wind adds when the hero gets up again. The maximum health is first divided by 100 and
    /// rounded down.
    /// </summary>
    public double ResurrectSetHealth(int maxHealth) => Value(SecondWind) * (maxHealth / 100);

    static float Raise(float amount, float percent) => amount + amount / 100 * percent;
}
