namespace Game;

/// <summary>What all screens of skills ask about one, and how it and its points are written.</summary>
static class Skills
{
    /// <summary>The slot for the ultimate; those before it take the other skills.</summary>
    public const int UltimateSlot = 3;

    public static bool IsUnlocked(this Skill_Data skill) => skill.skillLevel > 0;

    public static bool IsUnlockable(this Skill_Data skill, Character_Data hero) => EventManager.IsSkillUnlockable(hero, skill);

    /// <summary>The hero has the points for it, and has learned it or may.</summary>
    public static bool IsUpgradeable(this Skill_Data skill, Character_Data hero) =>
        hero.skillPoints >= skill.requiredPointsToUpgrade && (skill.IsUnlocked() || skill.IsUnlockable(hero));

    /// <summary>Slots that stay empty although the hero has learned something for them.</summary>
    public static int EmptySkillSlots(this Character_Data hero) => Enumerable.Range(0, hero.selectedSkills.Count).Count(hero.IsSlotWaiting);

    /// <summary>Two skills that he doesn't take along call for two of three empty slots.</summary>
    public static bool IsSlotWaiting(this Character_Data hero, int slot)
    {
        if (hero.selectedSkills[slot] is not null)
            return false;
        bool isUltimate = slot == UltimateSlot;
        int before = isUltimate ? 0 : hero.selectedSkills.Take(slot).Count(static skill => skill is null);
        return before < hero.skillDatas.Count(skill => skill.IsUnlocked() && skill.isUltimate == isUltimate
            && skill.skillType != SkillType.Passive && !hero.selectedSkills.Contains(skill));
    }

    /// <summary>What it does at its level.</summary>
    public static void Describe(
        this Skill_Data skill, CustomLocalizedText name, CustomLocalizedText type, CustomLocalizedText cooldown, CustomLocalizedText explanation)
    {
        var definition = GlobalVariables.Instance.GetSkillDataSOFromSkillAttackSO(skill.skill_SO)!;
        name.Apply(LocalizationTable.Skills, skill.skillNameLocalizationKey);
        type.Apply(LocalizationTable.Skills, LocalizationKeys.GetLocalizationKey(skill.skillType));
        cooldown.Apply(LocalizationTable.UI, "SkillCooldownText",
            ("XX", definition.GetUpgradedValueTotal(SkillUpgradeType.Cooldown, skill.skillLevel)));
        explanation.Apply(LocalizationTable.Skills, skill.skillExplanationLocalizationKey,
            new SkillExplanationStringMaker().GetLocalizedExplanationReplacers(skill));
    }

    /// <summary>A light field for <see cref="DarkPoints"/>.</summary>
    public static Label LayPoints(Ui ui, float size)
    {
        ui.Shade(Pieces.Note).Colour = Theme.Cream.Shade(.86f);
        return ui.Label("", Text.Heading.Sized(size)).Inked().Fill();
    }

    public static string DarkPoints(Character_Data hero) => $"<sprite=3 color={Writing.Dark}> {hero.skillPoints}";

    public static string Points(Character_Data hero) => $"<sprite=12 color={Writing.Accent}>{hero.skillPoints}";
}
