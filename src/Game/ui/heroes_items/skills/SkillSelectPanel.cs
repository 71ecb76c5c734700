namespace Game;

/// <summary>The hero's four skill slots on the skills tab.</summary>
public sealed class SkillSelectSlotPanel : Component
{
    /// <summary>The buttons of the four slots, in the order of the slots.</summary>
    public List<SkillSelectSlotButton> skillSelectSlotButtons = [];
    public SkillSelectPanel skillSelectPanel;

    public Character_Data characterData;
    public CharacterPanelOpenedFrom characterPanelOpenedFrom;

    public void Init(Character_Data characterData, CharacterPanelOpenedFrom characterPanelOpenedFrom)
    {
        (this.characterData, this.characterPanelOpenedFrom) = (characterData, characterPanelOpenedFrom);
        SetSkillSelectSlotButtons();
    }

    public void SetSkillSelectSlotButtons()
    {
        foreach (var (button, skill) in skillSelectSlotButtons.Zip(characterData.selectedSkills))
            button.Init(this, skill, characterPanelOpenedFrom);
    }

    public void OpenSkillSelectPanel(int skillSlotId, Skill_Data? skillData) =>
        skillSelectPanel.Init(this, characterData, skillSlotId, skillData);
}

/// <summary>Lets the player choose a learned skill for one slot. Doesn't save the choice.</summary>
public sealed partial class SkillSelectPanel : Component
{
    /// <summary>Template of the card for a normal skill. Has a <see cref="SkillSelectPanelSkillSelectButtonUI"/>.</summary>
    public Template basicSkillButton;

    /// <summary>Template of the card for an ultimate. Has a <see cref="SkillSelectPanelSkillSelectButtonUI"/>.</summary>
    public Template ultimateSkillButton;
    public Transform contentParent;

    /// <summary>Small icons above the list, one for each slot, in the order of the slots.</summary>
    public List<SkillSelectPanelSmallSkillIcons> skillSelectPanelSmallSkillIcons = [];
    public SceneObject noSkillAvailablePanel;

    /// <summary>Text in <see cref="noSkillAvailablePanel"/> that says where the hero can learn skills for this slot.</summary>
    public CustomLocalizedText whereToLearnText;
    public Label skillPointsText;
    public CustomLocalizedText headerText;

    public int skillSlotId;
    public Character_Data characterData;
    public Skill_Data? skillData;
    public SkillSelectSlotPanel? skillSelectSlotPanel;

    readonly List<SkillSelectPanelSkillSelectButtonUI> _cards = [];

    Skill_Data? _takenOff;

    bool IsForUltimate => skillSlotId == Skills.UltimateSlot;

    public void Init(SkillSelectSlotPanel skillSelectSlotPanel, Character_Data characterData, int skillSlotId, Skill_Data? skillData)
    {
        (this.skillSelectSlotPanel, this.characterData, this.skillSlotId, this.skillData) =
            (skillSelectSlotPanel, characterData, skillSlotId, skillData);
        _takenOff = null;
        SetSmallSkillIcons();
        SetSkillInfoUIs();
        headerText.Apply(IsForUltimate ? "{XX}" : "{XX} {YY}",
            ("XX", GetSlotTextPrefix(skillSlotId)), ("YY", new LocalizedString(LocalizationTable.UI, "SkillSlot")));
        Object.SetActive(true);
    }

    public static LocalizedString GetSlotTextPrefix(int slotId) => slotId == Skills.UltimateSlot
        ? new(LocalizationTable.Skills, "SkillType_Ultimate")
        : new(LocalizationTable.UI, (slotId + 1).GetNumberSuffixLocalizedKey());

    /// <summary>Whether the last tap took this skill out of the slot. The skill's card then says so.</summary>
    public bool WasTakenOff(Skill_Data skill) => skill == _takenOff;

    /// <summary>
    /// Puts a skill into the slot, and takes it out of any other slot. If the skill is already in this slot, the slot is emptied.
    /// </summary>
    public void AssignSkill(Skill_Data skill)
    {
        var slots = characterData.selectedSkills;
        int before = slots.IndexOf(skill);
        if (before >= 0)
            slots[before] = null;
        skillData = slots[skillSlotId] = before == skillSlotId ? null : skill;
        _takenOff = skillData is null ? skill : null;
        if (skillData is not null)
            AnalyticsManager.Instance.SkillAssigned(skillData.skillId);
        RefreshPanels();
    }

    public void RefreshPanels()
    {
        SetSmallSkillIcons();
        foreach (var card in _cards)
            card.Refresh();
        skillSelectSlotPanel!.SetSkillSelectSlotButtons();
        EventManager.UpdateNotificationUIs();
    }

    public void SetSmallSkillIcons()
    {
        for (int slot = 0; slot < skillSelectPanelSmallSkillIcons.Count; slot++)
            skillSelectPanelSmallSkillIcons[slot].Set(slot == skillSlotId, skillSelectSlotPanel!, characterData.selectedSkills[slot]);
    }

    public void SetSkillInfoUIs()
    {
        foreach (var card in _cards)
            Destroy(card.OrNull()?.Object);
        _cards.Clear();
        var kind = IsForUltimate ? ultimateSkillButton : basicSkillButton;
        foreach (var skill in characterData.skillDatas)
        {
            if (!skill.IsUnlocked() || skill.isUltimate != IsForUltimate || skill.skillType == SkillType.Passive)
                continue;
            _cards.Add(Instantiate<SkillSelectPanelSkillSelectButtonUI>(kind, contentParent));
            _cards[^1].Init(this, characterData, skill);
        }
        noSkillAvailablePanel.SetActive(_cards.Count == 0);
        whereToLearnText.Apply(LocalizationTable.UI, IsForUltimate
            ? "Ultimates are at the bottom of the skill tree. Your hero earns a skill point each level."
            : "Learn skills in the skill tree. Your hero earns a skill point each level.");
        skillPointsText.Text = Skills.DarkPoints(characterData);
    }
}

/// <summary>One of the small slot icons above the list of skills.</summary>
public sealed class SkillSelectPanelSmallSkillIcons
{
    /// <summary>The object of this icon. It has a <see cref="SkillSelectPanelSkillSlotButton"/>.</summary>
    public SceneObject obj;
    public Image skillImg;

    /// <summary>Plus sign on an empty slot.</summary>
    public SceneObject plusIcon;

    /// <summary>Marks the slot for which the player is choosing a skill.</summary>
    public SceneObject dot;

    public void Set(bool isFocused, SkillSelectSlotPanel skillSelectSlotPanel, Skill_Data? skill_Data)
    {
        dot.SetActive(isFocused);
        skillImg.Sprite = skill_Data?.skillImage;
        skillImg.Transform.Parent!.Object.SetActive(skill_Data is not null);
        plusIcon.SetActive(skill_Data is null);
        obj.Get<SkillSelectPanelSkillSlotButton>()!.Init(skillSelectSlotPanel, skill_Data);
    }
}

/// <summary>When pressed, shows the skills for the slot of this button.</summary>
public sealed class SkillSelectPanelSkillSlotButton : Component
{
    public int skillSlotId;
    public Skill_Data? skillData;
    public SkillSelectSlotPanel? skillSelectSlotPanel;

    public void Init(SkillSelectSlotPanel skillSelectSlotPanel, Skill_Data? skill_Data) =>
        (this.skillSelectSlotPanel, skillData) = (skillSelectSlotPanel, skill_Data);

    public void OnClick() => skillSelectSlotPanel!.OpenSkillSelectPanel(skillSlotId, skillData);
}
