namespace Game;

/// <summary>Lets heroes learn skills and forget them. Points and prerequisites are up to the caller.</summary>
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

    /// <summary>One learned skill of those before it is enough.</summary>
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
        // Badges count empty slots, too.
        EventManager.UpdateNotificationUIs();
    }

    /// <summary>Also puts the skill into effect for the rest of the party, if it is of that kind and the hero is in it.</summary>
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

    /// <summary>Gives back one point for each level. What the hero's passive skills gave to it and to others ends.</summary>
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

        // All heroes, because those that have left the party may still hold what it gave them.
        var state = GlobalVariables.Instance;
        foreach (var hero in state.allCharacters.Union(state.selectedCharacterGroup).Union([character]))
        {
            hero?.passiveSkillsFromOtherPartyMembers.RemoveAll(character.skillDatas.Contains);
            Recalculate(hero);
        }
    }

    /// <summary>In two steps of the tutorial, the player puts the new skill into its slot by hand.</summary>
    static bool IsPlayerLearningToSelect() => EventManager.GetCurrentTutorialStep()?.tutorialId is Lesson.Unlock or Lesson.SkillSlot;

    /// <summary>The last slot is for the ultimate, the others are for the rest. Without a free one the skill waits.</summary>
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

    /// <summary>A hero without stats isn't initialised yet, and gets them then.</summary>
    static void Recalculate(Character_Data? hero)
    {
        if (hero is { stats.Count: > 0 })
            EventManager.CalculateCharacterStats(hero);
    }
}
