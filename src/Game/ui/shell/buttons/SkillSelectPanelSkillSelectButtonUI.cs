namespace Game;

/// <summary>
/// The card of a skill that can be put into a slot. The card destroys itself when the list closes, because the list always creates new
/// ones.
/// </summary>
public sealed partial class SkillSelectPanelSkillSelectButtonUI : Component
{
    public Image skillImage;
    public CustomLocalizedText skillNameLocalizedText, skillTypeLocalizedText, skillDescriptionLocalizedText, skillCooldownLocalizedText;
    public Label skillLevelText;
    public SceneObject assignedOverlay;
    public CustomLocalizedText assignedLocalizedText;
    public Character_Data characterData;
    public Skill_Data skillData;
    public SkillSelectPanel? skillSelectPanel;

    public void Init(SkillSelectPanel skillSelectPanel, Character_Data characterData, Skill_Data skillData)
    {
        (this.skillSelectPanel, this.characterData, this.skillData) = (skillSelectPanel, characterData, skillData);
        Refresh();
    }

    public void Refresh()
    {
        SetText();
        SetImg();
        Get<Button>()!.Meaning = IsSelected() == skillSelectPanel?.skillSlotId + 1 ? "Unequip" : "Equip";
    }

    public void OnClick() => skillSelectPanel!.AssignSkill(skillData);

    /// <summary>Returns the number of the slot that contains this skill, counted from 1. Returns -1 if there is none.</summary>
    public int IsSelected() => characterData.selectedSkills.IndexOf(skillData) is >= 0 and var place ? place + 1 : -1;

    /// <param name="slotId">Number of the slot, counted from 1. The last one is for the ultimate skill.</param>
    public static (string template, (string name, object? value)[] variables) GetSlotName(int slotId) => slotId switch
    {
        > 0 and <= Skills.UltimateSlot => ("{XX} {YY}",
            [("XX", SkillSelectPanel.GetSlotTextPrefix(slotId - 1)), ("YY", new LocalizedString(LocalizationTable.Skills, "Skill"))]),
        Skills.UltimateSlot + 1 => ("{XX}", [("XX", SkillSelectPanel.GetSlotTextPrefix(slotId - 1))]),
        _ => ("{XX}", [("XX", new LocalizedString(LocalizationTable.UI, "Empty"))]),
    };

    bool WasTakenOff => skillSelectPanel?.WasTakenOff(skillData) == true;

    protected override void Disabled() => Destroy(Object);

    void SetText()
    {
        skillData.Describe(skillNameLocalizedText, skillTypeLocalizedText, skillCooldownLocalizedText, skillDescriptionLocalizedText);
        skillLevelText.ShowLevel($"<color=#A6884B>{{LV}}</color> <size=20>{Writing.NumberFont}{skillData.skillLevel}");
        if (WasTakenOff)
            assignedLocalizedText.Apply(LocalizationTable.UI, "TakenOff");
        if (IsSelected() is not (> 0 and var slot))
            return;
        var (template, variables) = GetSlotName(slot);
        assignedLocalizedText.Apply(template, variables);
    }

    void SetImg()
    {
        skillImage.Sprite = skillData.skillImage;
        assignedOverlay.SetActive(IsSelected() > 0 || WasTakenOff);
        assignedLocalizedText.tmpUi!.Colour = WasTakenOff ? Theme.Wounded : Theme.Better;
    }
}
