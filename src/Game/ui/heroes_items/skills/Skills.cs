namespace Game;

/// <summary>Helpers for screens about skills: the state of a skill, and how skills and skill points are shown.</summary>
static class Skills
{
    /// <summary>Index of the slot for the ultimate. The slots before it are for other skills.</summary>
    public const int UltimateSlot = 3;

    public static bool IsUnlocked(this Skill_Data skill) => skill.skillLevel > 0;

    public static bool IsUnlockable(this Skill_Data skill, Character_Data hero) => EventManager.IsSkillUnlockable(hero, skill);

    /// <summary>
    /// Whether the hero can spend points on the skill: he has enough of them, and has learned the skill or may learn it now.
    /// </summary>
    public static bool IsUpgradeable(this Skill_Data skill, Character_Data hero) =>
        hero.skillPoints >= skill.requiredPointsToUpgrade && (skill.IsUnlocked() || skill.IsUnlockable(hero));

    /// <summary>Returns how many slots are empty although the hero has learned a skill for them.</summary>
    public static int EmptySkillSlots(this Character_Data hero) => Enumerable.Range(0, hero.selectedSkills.Count).Count(hero.IsSlotWaiting);

    /// <summary>
    /// Whether the slot is empty although the hero has learned a skill for it. If he has two unused skills and three empty slots, only the
    /// first two of these slots count.
    /// </summary>
    public static bool IsSlotWaiting(this Character_Data hero, int slot)
    {
        if (hero.selectedSkills[slot] is not null)
            return false;
        bool isUltimate = slot == UltimateSlot;
        int before = isUltimate ? 0 : hero.selectedSkills.Take(slot).Count(static skill => skill is null);
        return before < hero.skillDatas.Count(skill => skill.IsUnlocked() && skill.isUltimate == isUltimate
            && skill.skillType != SkillType.Passive && !hero.selectedSkills.Contains(skill));
    }

    /// <summary>
    /// Writes a skill's name, type, cooldown and description, with the values of its current level. Ultimates have no cooldown, but a charge.
    /// </summary>
    public static void Describe(
        this Skill_Data skill, CustomLocalizedText name, CustomLocalizedText type, CustomLocalizedText cooldown, CustomLocalizedText explanation)
    {
        var definition = GlobalVariables.Instance.GetSkillDataSOFromSkillAttackSO(skill.skill_SO)!;
        name.Apply(LocalizationTable.Skills, skill.skillNameLocalizationKey);
        type.Apply(LocalizationTable.Skills, LocalizationKeys.GetLocalizationKey(skill.skillType));
        cooldown.Apply(LocalizationTable.UI, skill.isUltimate ? "Charges up as you fight" : "SkillCooldownText",
            ("XX", definition.GetUpgradedValueTotal(SkillUpgradeType.Cooldown, skill.skillLevel)));
        explanation.Apply(LocalizationTable.Skills, skill.skillExplanationLocalizationKey,
            new SkillExplanationStringMaker().GetLocalizedExplanationReplacers(skill));
    }

    /// <summary>Builds a light field with a label for the hero's skill points. <see cref="DarkPoints"/> returns the label's text.</summary>
    public static Label LayPoints(Ui ui, float size)
    {
        ui.Shade(Pieces.Note).Colour = Theme.Cream.Shade(.86f);
        return ui.Label("", Text.Heading.Sized(size)).Inked().Fill();
    }

    public static string DarkPoints(Character_Data hero) => $"<sprite=3 color={Writing.Dark}> {hero.skillPoints}";

    public static string Points(Character_Data hero) => $"<sprite=12 color={Writing.Accent}>{hero.skillPoints}";
}
