using static Game.MythicAffix;

namespace Game;

// Affixes that take effect when their hero is attacked, is nearly dead or dies.
partial class ItemBonusStatController
{
    /// <summary>
    /// Chance in per cent that the affix Short Temper strikes back. The real chance is 26 %, because of <see cref="RollSucceeds"/>.
    /// </summary>
    const float ShortTemperChance = 25;

    /// <summary>Whether the hero was hit since his last attack. True at first, so that the first attack of a run gets no bonus.</summary>
    public bool tookDamageAfterAttacking = true;

    /// <summary>Called for each hit on the hero, after block and dodge, but before he loses health.</summary>
    public void TakeDamage(DamageData damageData)
    {
        if (damageData.damage >= 1)
            Hurt(damageData);
        if (Has(ShortTemper) && RollSucceeds(ShortTemperChance))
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
        // Heals the hero before a deadly hit. The hit still does its damage, which is subtracted from the healed health.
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
            Strike(Matador, ValueOnItem(Matador), damageData.damageDealer);
            if (!IsActive(Matador))
            {
                ActivateBonusStat(Matador);
                AddToCharge(Hero, ValueOnItem(Matador));
            }
        }
        if (!IsReady(SlipAway))
            return;
        ActivateBonusStat(SlipAway);
        AddToStat(StatType.CriticalStrikeChance, ValueOnItem(SlipAway));
        Hero.animatorController.IncreaseMoveSpeed(ValueOnItem(SlipAway, 1));
    }

    /// <summary>
    /// Activates a timed affix if it is ready. Called repeatedly while the hero's health is in the range that the affix requires.
    /// </summary>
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

    /// <summary>Called when the hero is about to die. Brings him back if the affix Second Wind is ready.</summary>
    public void Die()
    {
        if (IsReady(SecondWind))
            Hero.Resurrect();
    }

    public void Resurrect() => ActivateBonusStat(SecondWind);

    /// <summary>
    /// Called after the movement speed was reset. Adds the bonus of the affix Slip Away
    /// again if it is active, because the bonus is subtracted when the affix ends.
    /// </summary>
    public void MoveSpeedWasReset()
    {
        if (IsActive(SlipAway))
            Hero.animatorController.IncreaseMoveSpeed(ValueOnItem(SlipAway, 1));
    }
}
