namespace Game;

partial class AttackController
{
    /// <summary>An affix repeats it. That comes before all else, once the attack under way is over: no blow of either use is lost.</summary>
    public Attack_Base_SO? skillToRepeat;

    /// <summary>Where the skills that can be used on the way stand in <see cref="skills"/>.</summary>
    public OrderedDictionary<Attack_Particle_Extra_Distance_SO, int> skills_Extra_Distance_And_Cooldown_Indexes = [];

    /// <summary>The first one that is ready and has a reason to be used; -1 for none.</summary>
    public int GetNextSkillIndex()
    {
        for (int i = 0; i < skills.Count; i++)
        {
            if (IsUsable(i))
                return i;
        }
        return -1;
    }

    /// <summary>Repeats work as well as any other use, whatever is asked for.</summary>
    public void UseSkill(Attack_Base_SO skill, float effectiveness) => UseSkill(IndexOf(skill), 100);

    public void UseSkill(int skillIndex, float effectiveness)
    {
        if (IsHero)
            skillAttackCount++;
        totalAttackCount++;
        var attack = skills[skillIndex].skill_SO;
        var data = Begin(attack, skills[skillIndex].skillLevel);
        data.animate = attack.HasMove;
        data.effectiveness = character.itemBonusStatController?.SetEffectiveness(effectiveness, attack) ?? effectiveness;
        // While it is still noted, no affix repeats the repeat.
        bool isRepeat = attack == skillToRepeat;
        character.UsingSkill(data);
        if (isRepeat)
            skillToRepeat = null;
        for (int times = attack.useMultipleTimesBeforeCooldown ? attack.numberOfTimesToUseBeforeCooldown : 1; times > 0; times--)
            currentAttack = attack.Attack(data, null);
        StartCooldown(skillIndex);
        usingSkill = true;
        // No move would ever end it.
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
    /// None while he is busy, or while the target is too far away: when a target has just died, he still has the short path to it, and would
    /// strike the next one through any wall.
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

    /// <summary>No affix hears of it, and it counts as no attack.</summary>
    public void UseSkillsWithExtraDistance(Attack_Base_SO attack)
    {
        int index = IndexOf(attack);
        currentAttack = attack.Attack(Begin(attack, skills[index].skillLevel), null);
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
