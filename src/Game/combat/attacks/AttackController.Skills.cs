namespace Game;

partial class AttackController
{
    /// <summary>A skill that an affix repeats, or null. It is used when the current attack has ended, before any other skill.</summary>
    public Attack_Base_SO? skillToRepeat;

    /// <summary>Skills that can be used on the way to the target, with their index in <see cref="skills"/>.</summary>
    public OrderedDictionary<Attack_Particle_Extra_Distance_SO, int> skills_Extra_Distance_And_Cooldown_Indexes = [];

    /// <summary>Returns the index of the first skill that is ready and useful right now, or -1.</summary>
    public int GetNextSkillIndex()
    {
        for (int i = 0; i < skills.Count; i++)
        {
            if (IsUsable(i))
                return i;
        }
        return -1;
    }

    /// <summary>Uses a skill. The parameter <c>effectiveness</c> is ignored.</summary>
    public void UseSkill(Attack_Base_SO skill, float effectiveness) => UseSkill(IndexOf(skill), 100);

    public void UseSkill(int skillIndex, float effectiveness)
    {
        if (IsHero)
            skillAttackCount++;
        totalAttackCount++;
        var attack = skills[skillIndex].skill_SO;
        var data = PrepareAttack(attack, skills[skillIndex].skillLevel);
        data.animate = attack.HasMove;
        data.effectiveness = character.itemBonusStatController?.SetEffectiveness(effectiveness, attack) ?? effectiveness;
        // Clears skillToRepeat only after UsingSkill, so that the affix Echo can't repeat a skill that is already a repeat.
        bool isRepeat = attack == skillToRepeat;
        character.UsingSkill(data);
        if (isRepeat)
            skillToRepeat = null;
        for (int times = attack.useMultipleTimesBeforeCooldown ? attack.numberOfTimesToUseBeforeCooldown : 1; times > 0; times--)
            currentAttack = attack.Attack(data, null);
        StartCooldown(skillIndex);
        usingSkill = true;
        // Without an animation, no animation event would end the attack.
        if (attack is { actionNumber: < 0, triggerNumber: < 0 })
            animatorController.AttackEnd();
    }

    public Attack_Base_SO? GetSkillToUseOutsideOfCombat()
    {
        if (skillToRepeat is { useOutsideOfCombat: true } && !usingUltimate)
            return skillToRepeat;
        for (int i = 0; i < skills.Count && !usingUltimate; i++)
        {
            if (skills[i].skill_SO.useOutsideOfCombat && IsUsable(i))
                return skills[i].skill_SO;
        }
        return null;
    }

    public void UseSkillOutsideOfCombat(Attack_Base_SO skill)
    {
        isAttacking = true;
        UseSkill(skill, 100);
    }

    /// <summary>
    /// Returns a ready skill that can be used on the way to the target, or null. Checks the straight distance to the target, because the
    /// fighter's path may still lead to his previous target.
    /// </summary>
    public Attack_Particle_Extra_Distance_SO? IsExtraDistanceSkillAvailableAndOnNotCooldown()
    {
        if (isAttacking || usingSkill || usingUltimate)
            return null;
        foreach (var (attack, index) in skills_Extra_Distance_And_Cooldown_Indexes)
        {
            if (!isSkillOnCooldown[index])
                return character.GetDistanceWithAttackTarget() <= attack.distance + 1 ? attack : null;
        }
        return null;
    }

    /// <summary>
    /// Uses a skill on the way to the target. This doesn't trigger affixes that react to the use of skills, and isn't counted as an attack.
    /// </summary>
    public void UseSkillsWithExtraDistance(Attack_Base_SO attack)
    {
        int index = IndexOf(attack);
        currentAttack = attack.Attack(PrepareAttack(attack, skills[index].skillLevel), null);
        StartCooldown(index);
        usingSkill = true;
    }

    public void AddSkillAfterInit(Attack_Base_SO skillData)
    {
        var skill = new Skill_Data();
        skill.SetSkillData(skillData);
        skills.Add(skill);
        isSkillOnCooldown = [.. isSkillOnCooldown, false];
        Listen(GetSkillCooldownName(skillData));
    }

    bool IsUsable(int index) => !isSkillOnCooldown[index] && !skills[index].isUltimate && skills[index].skill_SO.CanUseSkill(character);

    int IndexOf(Attack_Base_SO attack)
    {
        for (int i = 0; i < skills.Count; i++)
        {
            if (skills[i].skill_SO == attack)
                return i;
        }
        throw new ArgumentException($"{character.Name} doesn't have the skill {attack.skillName}.");
    }
}
