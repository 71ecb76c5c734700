using static Game.MythicAffix;

namespace Game;

// What affixes do when their hero is hit, nearly dead, or dead.
partial class ItemBonusStatController
{
    /// <summary>Passes 26 rolls of 100.</summary>
    const float TemperChance = 25;

    /// <summary>Since the last attack. The run begins as if it had.</summary>
    public bool tookDamageAfterAttacking = true;

    /// <summary>After block and dodge, before health is lost.</summary>
    public void TakeDamage(DamageData damageData)
    {
        if (damageData.damage >= 1)
            Hurt(damageData);
        if (Has(ShortTemper) && Rolls(TemperChance))
            Strike(ShortTemper, Value(ShortTemper), damageData.damageDealer);
    }

    void Hurt(DamageData hit)
    {
        if (IsActive(NotToday) || IsActive(Cornered))
            hit.damage = 0;
        if (Has(Thorns))
            Hero.Reflect(hit, Value(Thorns));
        if (Has(Hardened))
            ActivateBonusStat(Hardened);
        // This hit still lands, on the health that was added.
        if (Hero.currentHealth <= hit.damage && IsReady(NotToday))
        {
            ActivateBonusStat(NotToday);
            Hero.GetHealed(Value(NotToday), Hero, true);
        }
        tookDamageAfterAttacking = true;
    }

    public void DamageBlocked(DamageData damageData)
    {
        if (!Has(SpikedRim))
            return;
        Hero.Reflect(damageData, Value(SpikedRim));
        CutRandomCooldown(Value(SpikedRim, 1));
    }

    public void Dodge(DamageData damageData)
    {
        if (Has(Matador))
        {
            Strike(Matador, Worn(Matador), damageData.damageDealer);
            if (!IsActive(Matador))
            {
                ActivateBonusStat(Matador);
                AddToCharge(Hero, Worn(Matador));
            }
        }
        if (!IsReady(SlipAway))
            return;
        ActivateBonusStat(SlipAway);
        AddToStat(StatType.CriticalStrikeChance, Worn(SlipAway));
        Hero.animatorController.IncreaseMoveSpeed(Worn(SlipAway, 1));
    }

    /// <summary>Told again and again for as long as the hero's health is where the affix wants it.</summary>
    public void BonusStatHealthRequirementMet(int id)
    {
        if (!Mythic(id).isTimed || !IsReady(id))
            return;
        ActivateBonusStat(id);
        BonusStatHealthRequirementMetAndTimerStarted();
    }

    void BonusStatHealthRequirementMetAndTimerStarted()
    {
        if (Hero.isDead)
            return;
        Hero.GetHealed(Value(Cornered), Hero, true);
        nextDamageMultiplier += Value(Cornered, 1) / 100;
    }

    /// <summary>Before the death is final.</summary>
    public void Die()
    {
        if (IsReady(SecondWind))
            Hero.Resurrect();
    }

    public void Resurrect() => ActivateBonusStat(SecondWind);

    /// <summary>What will be taken off the hero's pace when its time ends must be on it again.</summary>
    public void MoveSpeedWasReset()
    {
        if (IsActive(SlipAway))
            Hero.animatorController.IncreaseMoveSpeed(Worn(SlipAway, 1));
    }
}
