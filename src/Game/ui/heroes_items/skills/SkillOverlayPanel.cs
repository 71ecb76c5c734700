/*
 * Runs the skill popup: Init stores the tree, hero and skill, and SetAll redraws the button, the
 * texts and the form that fits the skill. A tap on the button goes to OnClick, which buys the
 * level through EventManager, refreshes the tree behind the popup and calls SetAll again. The form
 * is a SkillOverlayInfoPanel, which writes the skill's present state and the gains of its next
 * level. Everything reads the stored skillData, so Init must come before the other calls.
 */
namespace Game;

/// <summary>Explains a skill of the tree, and lets the player spend skill points on it.</summary>
public sealed partial class SkillOverlayPanel : Component
{
    public Button spendPointButton;
    public ClosePanelButton closeButton;
    public SkillOverlayInfoPanel basicSkillPanel, passiveSkillPanel, UltimateSkillPanel;
    public CustomLocalizedText spendButtonCustomLocalizedText;
    public Label upgradeText, requiredPointsToUpgrade, availableSkillPointsText;
    public SceneObject availablePointsPanel;

    public Skill_Data skillData;
    public Character_Data characterData;
    public SkillTreePanel? skillTreePanel;

    /// <summary>
    /// Ultimates are tested first, so a skill with isUltimate set gets the ultimate form whatever
    /// its skillType is.
    /// </summary>
    SkillOverlayInfoPanel Form =>
        skillData.isUltimate ? UltimateSkillPanel : skillData.skillType == SkillType.Passive ? passiveSkillPanel : basicSkillPanel;

    public void Init(SkillTreePanel skillTreePanel, Character_Data characterData, Skill_Data skillData,
        CharacterPanelOpenedFrom characterPanelOpenedFrom)
    {
        (this.skillTreePanel, this.characterData, this.skillData) = (skillTreePanel, characterData, skillData);
        // Needs the fields set above. The button and the points are then hidden if the popup was
        // opened from the hero inspect panel, where the skill can only be read.
        SetAll();
        bool isOwn = characterPanelOpenedFrom != CharacterPanelOpenedFrom.HeroInspectPanel;
        spendPointButton.Object.SetActive(isOwn);
        availablePointsPanel.SetActive(isOwn);
        Object.SetActive(true);
    }

    public void OnClick()
    {
        // Asked before the purchase, because IsUnlocked tests for a level above 0: once the level
        // has gone from 0 to 1, learning a skill would sound like an upgrade.
        if (skillData.IsUnlocked())
            MainSceneAudioManager.Instance?.PlaySkillUpgrade();
        else
            MainSceneAudioManager.Instance?.PlaySkillUnlock();
        EventManager.UpgradeSkill(characterData, skillData);
        // UpgradeSkill doesn't recalculate the stats of heroes outside the party, and this hero may be one of them.
        EventManager.CalculateCharacterStats(characterData);
        // Redraws all visible nodes, not just this one, since a learned skill can light lines to
        // other skills and make them unlockable.
        skillTreePanel!.Refresh();
        SetAll();
        TweenComponent.RestartAll(Form.Object);
    }

    public void SetAll()
    {
        SetUpgradeButton();
        SetTexts();
        // The popup is reused for different skills, so the forms that don't fit must be switched
        // off as well.
        foreach (var form in (ReadOnlySpan<SkillOverlayInfoPanel>)[basicSkillPanel, passiveSkillPanel, UltimateSkillPanel])
            form.Object.SetActive(form == Form);
        Form.Init(skillData);
    }

    public void SetUpgradeButton() => spendPointButton.Offer(skillData.IsUpgradeable(characterData));

    public void SetTexts()
    {
        string ink = Writing.InkOn(spendPointButton);
        requiredPointsToUpgrade.Text =
            $"<voffset=0.085em><size=75%><sprite=3 color={ink}></size></voffset> {skillData.requiredPointsToUpgrade}";
        requiredPointsToUpgrade.Colour = upgradeText.Colour = Colour.FromHtml(ink);
        // Meaning doubles as the localization key on the next line, so its two values must exist
        // in the UI table.
        spendPointButton.Meaning = skillData.IsUnlocked() ? "Upgrade" : "Unlock";
        spendButtonCustomLocalizedText.Apply(LocalizationTable.UI, spendPointButton.Meaning);
        availableSkillPointsText.Text = Skills.Points(characterData);
    }

    /// <summary>
    /// Gives the reason for a refused purchase. A skill that is neither learned nor unlockable
    /// yields "LearnSkillBefore", even if the hero also has too few points.
    /// </summary>
    LocalizedString? WhatIsLacking() => new(LocalizationTable.UI,
        skillData.IsUnlocked() || skillData.IsUnlockable(characterData) ? "NotEnoughSkillPoints" : "LearnSkillBefore");
}

/// <summary>Shows what a skill does now, and what its next level improves.</summary>
public sealed partial class SkillOverlayInfoPanel : Component
{
    public CustomLocalizedText skillNameCustomLocalizedText, skillTypeCustomLocalizedText, skillCooldownCustomLocalizedText;
    public CustomLocalizedText skillDescription1CustomLocalizedText, skillDescription2CustomLocalizedText;
    public Label skillLevelText;
    public Image skillImg;

    public Skill_Data skillData;

    public void Init(Skill_Data skillData)
    {
        this.skillData = skillData;
        skillImg.Sprite = skillData.skillImage;
        skillData.Describe(skillNameCustomLocalizedText, skillTypeCustomLocalizedText, skillCooldownCustomLocalizedText,
            skillDescription1CustomLocalizedText);
        // The doubled braces leave a literal {LV} in the text passed to ShowLevel, while the level
        // itself is already filled in.
        skillLevelText.ShowLevel($"<color={Writing.Accent}>{{LV}}</color> <size=21>{Writing.NumberFont}{skillData.skillLevel}");

        var (key, variables) = new SkillExplanationStringMaker().GetNextLevelExplanationTextWithReplacers(skillData);
        if (skillData.IsUnlocked())
            skillDescription2CustomLocalizedText.Apply(LocalizationTable.Skills, key, variables);
        else
            skillDescription2CustomLocalizedText.ApplyEmpty();
        // At level 0 there is no current level to improve on, so the text is emptied and its
        // object is hidden too.
        skillDescription2CustomLocalizedText.Object.SetActive(skillData.IsUnlocked());
        Object.SetActive(true);
    }
}
