namespace Game;

partial class AttackController
{
    /// <summary>Charge that the ultimate gains each time the fighter begins to attack, before bonuses.</summary>
    const float ChargePerAttack = 8;

    /// <summary>
    /// Reach of the ultimate in metres. If the target isn't within reach, the ultimate happens around the fighter instead.
    /// </summary>
    const float UltimateReach = 18;

    public Skill_Data? ultimate;

    /// <summary>Whether the animation of the ultimate is playing.</summary>
    public bool usingUltimate;
    public float ultiFillMultiplier = 1;

    bool IsUsingAnythingButTheUltimate => currentAttackSO is { } attack && attack.skillName != ultimate?.skill_SO.skillName;

    /// <summary>Returns how far the ultimate is charged, from 0 to 1.</summary>
    public float GetUltimateFillPercentage() => ultimate is null ? 0 : ultimate.ultimateCurrentFill / ultimate.ultimateMaxFill;

    public void IncreaseUltiFillMultiplier(float amount) => ultiFillMultiplier += amount / 100;

    public void DecreaseUltiFillMultiplier(float amount) => ultiFillMultiplier -= amount / 100;

    /// <summary>
    /// Uses the ultimate at once, and cancels a skill that is under way. The caller must make sure that the ultimate is charged.
    /// </summary>
    public void SetUltimateActive(float effectiveness)
    {
        if (usingUltimate)
            return;
        if (usingSkill && IsUsingAnythingButTheUltimate)
        {
            currentAttack?.CancelAttack();
            (usingSkill, isAttacking, attackStuckControlTimer) = (false, false, 0);
        }
        if (ultimate is not null)
            UseUltimate(skills.IndexOf(ultimate), effectiveness);
    }

    /// <summary>Uses the ultimate. The parameter <c>effectiveness</c> is ignored.</summary>
    public void UseUltimate(int skillIndex, float effectiveness)
    {
        ultimateAttackCount++;
        totalAttackCount++;
        var skill = skills[skillIndex];
        var attack = (Attack_Particle_SO)skill.skill_SO;
        var data = PrepareAttack(attack, skill.skillLevel);
        data.effectiveness = character.itemBonusStatController?.SetEffectiveness(100, attack) ?? 100;
        isAttacking = true;
        if (data.targetCharacter == null || !attack.positionOnCharacter && character.GetDistanceWithAttackTarget() >= UltimateReach)
            (data.targetCharacter, data.positionOnCharacter) = (null, true);
        character.UsingUltimate(data);
        currentAttack = attack.Attack(data, null);
        (isSkillOnCooldown[skillIndex], usingSkill, skill.ultimateCurrentFill) = (true, true, 0);
        EventManager.UltimateUsed(character.characterData!, skill);
    }

    public void UltimateStart() => usingUltimate = true;

    public void UltimateEnd()
    {
        usingUltimate = false;
        AttackEnd();
    }

    void ChargeUltimate()
    {
        if (ultimate is null)
            return;
        float amount = (float)RetireBonus.Get(RetireBonus.UltimateCharge) * (ChargePerAttack / 100) + ChargePerAttack;
        amount = character.itemBonusStatController?.SetUltimateFill(amount) ?? amount;
        if (ultimate.ultimateCurrentFill == ultimate.ultimateMaxFill)
            return;
        ultimate.ultimateCurrentFill += amount * ultiFillMultiplier;
        if (ultimate.ultimateCurrentFill < ultimate.ultimateMaxFill)
            return;
        // Limits the charge before raising the event, because a handler may use the ultimate at once.
        ultimate.ultimateCurrentFill = ultimate.ultimateMaxFill;
        EventManager.UltimateReady(character.characterData!);
    }
}
