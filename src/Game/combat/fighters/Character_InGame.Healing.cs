namespace Game;

// Healing, and the buffs from skills.
partial class Character_InGame
{
    public List<ActiveBuff> activeBuffs = [];

    /// <summary>Adds a buff. Does nothing if the fighter still has a buff from the same skill.</summary>
    public void GetBuffed(StatType buffType, float buffPercentage, ElementType attackType, string skillName)
    {
        if (!activeBuffs.Exists(buff => buff.skillName == skillName))
            activeBuffs.Add(new() { skillName = skillName, buffType = buffType, buffPercentage = buffPercentage, attackType = attackType });
    }

    public void EndBuff(string skillName) => activeBuffs.RemoveAll(buff => buff.skillName == skillName);

    /// <summary>Heals an ally. If the healer is a hero, his threat rises for the enemy whom the ally is fighting.</summary>
    public virtual void HealWithSkill(Character_InGame ally, float healPercentage, Attack_Base_SO? healSkill)
    {
        double before = ally.currentHealth;
        ally.GetHealedWithSkill(this, healPercentage);
        if (healSkill is not null && this is PlayableCharacter_Base healer
            && ally.TargetFighter is Enemy_Base { isDead: false, TargetFighter: not null } enemy)
            enemy.AddThreat(healer, healSkill.threatMultiplier * (float)Math.Max(ally.currentHealth - before, 0) + healSkill.threatFlat);
    }

    public virtual void GetHealedWithSkill(Character_InGame healer, float healPercentage) => GetHealed(healPercentage, healer, true);

    /// <summary>
    /// Heals the fighter by a percentage of his maximum health, but at least by 1. Does nothing if the percentage is 0 or the fighter is
    /// dead.
    /// </summary>
    public virtual void GetHealed(float healPercentage, Character_InGame? healer, bool showText)
    {
        if (healPercentage == 0 || isDead)
            return;
        double amount = MathF.Max(maxHealth / 100f * healPercentage, 1);
        // If a hero with the affix Healing is healed by another fighter, healing beyond his maximum health isn't shown or counted.
        if (healer != this && characterData?.equippedItems.DoesBonusStatExistsOnAnyItemOnCharacter(Affix.Healing) == true)
            amount = Math.Min(amount, maxHealth - currentHealth);
        Restore(amount, counts: healer?.characterData is not null, showText && amount > 0);
    }

    public virtual void GetHealed(int healAmount, bool showText)
    {
        if (!isDead)
            Restore(healAmount, counts: true, showText);
    }

    void Restore(double amount, bool counts, bool showText)
    {
        currentHealth = Math.Min(currentHealth + amount, maxHealth);
        if (counts)
            InGameStats.Instance?.Healing(amount);
        damageListener?.Invoke();
        if (showText)
            EventManager.SetCombatText(Transform.Position, CombatTextType.Heal, Math.Truncate(amount));
    }

    /// <param name="regenPerSecond">Healing per second, in per cent of the maximum health.</param>
    public IEnumerator<Wait> HealthRegen(float regenPerSecond)
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            if (currentHealth < maxHealth)
                GetHealed(regenPerSecond, this, false);
        }
    }
}
