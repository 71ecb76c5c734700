namespace Game;

/// <summary>One of a hero's four skill slots.</summary>
public sealed partial class SkillSelectSlotButton : Component
{
    public CustomLocalizedText skillNameLocalizedText, slotIndexLocalizedText;
    public Image skillImg;
    public SceneObject plusIcon, notification, skillLevel;
    public Label skillLevelText;
    public Skill_Data? skillData;
    public SkillSelectSlotPanel? skillSelectSlotPanel;

    /// <summary>Index of the slot, counted from 0. The last one is for the ultimate skill.</summary>
    public int skillSlotId;

    public void Init(SkillSelectSlotPanel skillSelectSlotPanel, Skill_Data? skill_Data, CharacterPanelOpenedFrom characterPanelOpenedFrom)
    {
        (this.skillSelectSlotPanel, skillData) = (skillSelectSlotPanel, skill_Data);
        Get<Button>()!.Interactable = characterPanelOpenedFrom != CharacterPanelOpenedFrom.HeroInspectPanel;

        if (skillData is null)
            skillNameLocalizedText.Apply(LocalizationTable.UI, "EmptySlot");
        else
            skillNameLocalizedText.Apply(LocalizationTable.Skills, skillData.skillNameLocalizationKey);
        var (template, variables) = SkillSelectPanelSkillSelectButtonUI.GetSlotName(Math.Min(skillSlotId, Skills.UltimateSlot) + 1);
        slotIndexLocalizedText.Apply(skillSlotId < Skills.UltimateSlot ? template + ":" : template, variables);

        notification.SetActive(characterPanelOpenedFrom != CharacterPanelOpenedFrom.HeroInspectPanel
            && skillSelectSlotPanel.characterData.IsSlotWaiting(skillSlotId));
        skillLevel.SetActive(skillData is not null);
        skillImg.Sprite = skillData?.skillImage;
        skillImg.Transform.Parent!.Object.SetActive(skillData is not null);
        plusIcon.SetActive(skillData is null);
        skillLevelText.Text = skillData?.skillLevel.ToString() ?? "";
    }

    public void OnClick() => skillSelectSlotPanel!.OpenSkillSelectPanel(skillSlotId, skillData);
}
