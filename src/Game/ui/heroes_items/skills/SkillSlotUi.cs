namespace Game;

/// <summary>One skill in the tree.</summary>
public sealed partial class SkillSlotUi : Component
{
    /// <summary>The classes whose tree doesn't have it.</summary>
    public List<CharacterClass> closeFor = [];
    public Image skillImage;
    public Material skillDeactiveMaterial;

    /// <summary>From each skill that may come before it: the lit line, whose parent is the dark one.</summary>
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
