namespace Game;

/// <summary>Lets heroes learn and reset skills. The caller must check the skill points and the prerequisites.</summary>
public sealed class SkillsManager : Component
{
    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnIsSkillUnlockable, IsSkillUnlockable, listens);
        EventManager.Listen(ref EventManager.OnUpgradeSkill, UpgradeSkill, listens);
        EventManager.Listen(ref EventManager.OnSetPassiveBonuses, SetPassiveBonuses, listens);
        EventManager.Listen(ref EventManager.OnResetSkillTree, ResetSkills, listens);
    }

    /// <summary>
    /// Returns whether the skill isn't learned yet and one of its prerequisites is learned, if it has any. Skill points aren't checked.
    /// </summary>
    public bool IsSkillUnlockable(Character_Data characterData, Skill_Data skillData) =>
        skillData.skillLevel <= 0
        && (skillData.prequisites.Count == 0 || skillData.prequisites.Exists(before =>
            characterData.skillDatas.Exists(skill => skill.skillId == before.skillId && skill.skillLevel > 0)));

    public void UpgradeSkill(Character_Data characterData, Skill_Data skillData)
    {
        skillData.skillLevel++;
        characterData.skillPoints -= skillData.requiredPointsToUpgrade;
        EventManager.RemoveNotification(InGameNotificationType.SkillPointAvailable, 1, (uint)characterData.characterId);
        AnalyticsManager.Instance.SkillUpgraded(skillData.skillId, skillData.skillLevel);

        if (skillData.skillType == SkillType.Passive)
            SetPassiveBonuses(characterData, skillData, GlobalVariables.Instance.selectedCharacterGroup);
        else if (skillData.skillLevel == 1 && !IsPlayerLearningToSelect())
            Select(characterData, skillData);
        // Update the badges last, because some of them depend on empty skill slots.
        EventManager.UpdateNotificationUIs();
    }

    /// <summary>
    /// Activates a passive skill for the hero. If the skill helps the whole party
    /// and the hero is in it, the other members get the skill's bonus, too.
    /// </summary>
    public void SetPassiveBonuses(Character_Data characterData, Skill_Data skillData, List<Character_Data?> charactersToApply)
    {
        AddOnce(characterData.activePassiveSkills, skillData);
        bool isShared = skillData is { skillLevel: > 0, skill_SO: Attack_Passive_SO { applyToAllParty: true } }
            && charactersToApply.Contains(characterData);
        foreach (var member in charactersToApply)
        {
            if (isShared && member is not null && member != characterData)
                AddOnce(member.passiveSkillsFromOtherPartyMembers, skillData);
        }
        foreach (var member in charactersToApply)
            Recalculate(member);
    }

    /// <summary>
    /// Resets all skills of a hero and gives back one point for each level. The bonuses of passive skills end, also for other heroes.
    /// </summary>
    public void ResetSkills(Character_Data character)
    {
        foreach (var skill in character.skillDatas)
        {
            character.skillPoints += skill.skillLevel;
            skill.skillLevel = 0;
        }
        for (int slot = 0; slot < character.selectedSkills.Count; slot++)
            character.selectedSkills[slot] = null;
        EventManager.UpdateNotificationUIs();
        character.activePassiveSkills.Clear();

        // Heroes outside the party are included, because they may still have bonuses from their time in the party.
        var state = GlobalVariables.Instance;
        foreach (var hero in state.allCharacters.Union(state.selectedCharacterGroup).Union([character]))
        {
            hero?.passiveSkillsFromOtherPartyMembers.RemoveAll(character.skillDatas.Contains);
            Recalculate(hero);
        }
    }

    /// <summary>
    /// Returns whether the tutorial is at the step in which the player learns his first skill, or at the next one, in which he opens a
    /// skill slot.
    /// </summary>
    static bool IsPlayerLearningToSelect() => EventManager.GetCurrentTutorialStep()?.tutorialId is Lesson.Unlock or Lesson.SkillSlot;

    /// <summary>
    /// Puts a new skill into the first free slot. The last slot is only for the ultimate. If no slot is free, nothing happens.
    /// </summary>
    static void Select(Character_Data hero, Skill_Data skill)
    {
        var slots = hero.selectedSkills;
        for (int slot = 0; slot < slots.Count; slot++)
        {
            if (slots[slot] is not null || skill.isUltimate != (slot == Skills.UltimateSlot))
                continue;
            slots[slot] = skill;
            return;
        }
    }

    static void AddOnce(List<Skill_Data> skills, Skill_Data skill)
    {
        if (!skills.Contains(skill))
            skills.Add(skill);
    }

    /// <summary>Calculates a hero's stats again. Heroes without stats are skipped: they get theirs when they are initialised.</summary>
    static void Recalculate(Character_Data? hero)
    {
        if (hero is { stats.Count: > 0 })
            EventManager.CalculateCharacterStats(hero);
    }
}
