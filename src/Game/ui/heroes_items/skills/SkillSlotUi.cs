namespace Game;

/// <summary>A node of the skill tree. Shows one skill.</summary>
public sealed partial class SkillSlotUi : Component
{
    /// <summary>Classes that don't have this skill. For their heroes, the node is hidden.</summary>
    public List<CharacterClass> closeFor = [];
    public Image skillImage;
    public Material skillDeactiveMaterial;

    /// <summary>
    /// Lit lines from the prerequisites of this skill, in the same order as the prerequisites. Each is a child of the dark line that it
    /// covers.
    /// </summary>
    public List<SceneObject> lines = [];
    public SceneObject activeOutline, deactiveOutline, skillLevel, notificationUpgrade;
    public Label skillLevelText;
    public CustomLocalizedText nameText;

    public Skill_Data skillData;
    public Character_Data characterData;
    public SkillTreePanel? skillTreePanel;

    bool isActive;

    public bool IsActive => isActive;

    public void CheckIfShouldBeClosed(CharacterClass characterClass)
    {
        isActive = !closeFor.Contains(characterClass);
        Object.SetActive(isActive);
        foreach (var line in lines)
            line.Transform.Parent!.Object.SetActive(isActive);
    }

    public void Init(SkillTreePanel skillTreePanel, Character_Data characterData, Skill_Data skillData)
    {
        (this.skillTreePanel, this.characterData, this.skillData) = (skillTreePanel, characterData, skillData);
        nameText.Apply(LocalizationTable.Skills, skillData.skillNameLocalizationKey);
        SetLines();
        SetSkillImage();
    }

    public void OnClickForSkillOverlayPanel() => skillTreePanel!.OpenSkillOverlayPanel(skillData);

    public void SetLines()
    {
        foreach (var (line, before) in lines.Zip(skillData.prequisites))
            line.SetActive(characterData.skillDatas.Exists(skill => skill.skillId == before.skillId && skill.IsUnlocked()));
    }

    public void SetSkillImage()
    {
        bool isUnlocked = skillData.IsUnlocked(), isUnlockable = skillData.IsUnlockable(characterData);
        (skillImage.Sprite, skillImage.Material) = (skillData.skillImage, isUnlocked ? null : skillDeactiveMaterial);
        activeOutline.SetActive(isUnlocked || isUnlockable);
        deactiveOutline.SetActive(!isUnlocked && !isUnlockable);
        notificationUpgrade.SetActive(skillData.IsUpgradeable(characterData));
        skillLevel.SetActive(isUnlocked);
        skillLevelText.Text = $"{skillData.skillLevel}";
        TreeLook.Shine(activeOutline, isUnlockable);
    }
}
