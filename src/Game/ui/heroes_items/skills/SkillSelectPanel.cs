namespace Game;

/// <summary>The hero's four slots on the skills tab.</summary>
public sealed class SkillSelectSlotPanel : Component
{
    /// <summary>In the order of the slots.</summary>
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

/// <summary>Chooses the skill for one slot among those that the hero has learned. The skills tab saves when it is left.</summary>
public sealed partial class SkillSelectPanel : Component
{
    /// <summary>With a <see cref="SkillSelectPanelSkillSelectButtonUI"/>.</summary>
    public Template basicSkillButton, ultimateSkillButton;
    public Transform contentParent;

    /// <summary>In the order of the slots.</summary>
    public List<SkillSelectPanelSmallSkillIcons> skillSelectPanelSmallSkillIcons = [];
    public SceneObject noSkillAvailablePanel;

    /// <summary>The text in <see cref="noSkillAvailablePanel"/> that says where skills for this slot are learned.</summary>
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

    /// <summary>By the last tap: its card says so, or it would pass unseen.</summary>
    public bool WasTakenOff(Skill_Data skill) => skill == _takenOff;

    /// <summary>A skill sits in one slot at most. Choosing the one that is there already empties the slot.</summary>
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
            : "Learn skills in the skill tree. Every level of your hero brings a point.");
        skillPointsText.Text = Skills.DarkPoints(characterData);
    }
}

/// <summary>One of the four slots above that choice.</summary>
public sealed class SkillSelectPanelSmallSkillIcons
{
    /// <summary>With a <see cref="SkillSelectPanelSkillSlotButton"/>.</summary>
    public SceneObject obj;
    public Image skillImg;

    /// <summary>The dot marks the slot that is being filled.</summary>
    public SceneObject plusIcon, dot;

    public void Set(bool isFocused, SkillSelectSlotPanel skillSelectSlotPanel, Skill_Data? skill_Data)
    {
        dot.SetActive(isFocused);
        skillImg.Sprite = skill_Data?.skillImage;
        skillImg.Transform.Parent!.Object.SetActive(skill_Data is not null);
        plusIcon.SetActive(skill_Data is null);
        obj.Get<SkillSelectPanelSkillSlotButton>()!.Init(skillSelectSlotPanel, skill_Data);
    }
}

/// <summary>Turns the choice to its own slot.</summary>
public sealed class SkillSelectPanelSkillSlotButton : Component
{
    public int skillSlotId;
    public Skill_Data? skillData;
    public SkillSelectSlotPanel? skillSelectSlotPanel;

    public void Init(SkillSelectSlotPanel skillSelectSlotPanel, Skill_Data? skill_Data) =>
        (this.skillSelectSlotPanel, skillData) = (skillSelectSlotPanel, skill_Data);

    public void OnClick() => skillSelectSlotPanel!.OpenSkillSelectPanel(skillSlotId, skillData);
}
