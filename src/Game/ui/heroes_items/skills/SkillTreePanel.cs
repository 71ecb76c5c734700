namespace Game;

/// <summary>
/// Shows the skill tree of a hero. The nodes of all classes exist from the start, but only those of the hero's class are visible.
/// </summary>
public sealed partial class SkillTreePanel : Component
{
    /// <summary>The nodes of all classes. Within a class, they are in the same order as a hero's list of skills.</summary>
    public List<SkillSlotUi> skillSlots = [];
    public ClosePanelButton closeButton;
    public SkillOverlayPanel skillOverlayPanel;
    public ScrollView parallax, scrollRect;
    public Label availableSkillPointsText;
    public SceneObject availablePointsPanel, bgMask;

    public Character_Data? characterData;
    public SkillsPanel? skillsPanel;
    public CharacterPanelOpenedFrom characterPanelOpenedFrom;

    /// <summary>The node of the first warrior skill, which the tutorial points at.</summary>
    public SkillSlotUi firstWarriorNode;

    protected override void Enabled() => closeButton.SetCloseAction(PanelCloseAction);

    public void Init(Character_Data characterData, SkillsPanel skillsPanel, CharacterPanelOpenedFrom characterPanelOpenedFrom)
    {
        (this.characterData, this.skillsPanel, this.characterPanelOpenedFrom) = (characterData, skillsPanel, characterPanelOpenedFrom);
        CloseSkillSlotsIfNecessary();
        Refresh();
        bool isOwn = characterPanelOpenedFrom != CharacterPanelOpenedFrom.HeroInspectPanel;
        availablePointsPanel.SetActive(isOwn);
        bgMask.SetActive(isOwn);
        Object.SetActive(true);
        EventManager.DeactivateCameraMouseControllsInMenu(true);
    }

    public void Refresh()
    {
        InitSkillSlots();
        SetText();
    }

    public void CloseSkillSlotsIfNecessary()
    {
        foreach (var node in skillSlots)
            node.CheckIfShouldBeClosed(characterData!.characterClass);
    }

    public void InitSkillSlots()
    {
        foreach (var (node, skill) in skillSlots.Where(static node => node.IsActive).Zip(characterData!.skillDatas))
            node.Init(this, characterData, skill);
    }

    public void SetText() => availableSkillPointsText.Text = Skills.Points(characterData!);

    public void OpenSkillOverlayPanel(Skill_Data skillData) =>
        skillOverlayPanel.Init(this, characterData!, skillData, characterPanelOpenedFrom);

    public void ScrollValueChanged(Vector2 position) => parallax.NormalizedPosition = position;

    public void PanelCloseAction()
    {
        EventManager.DeactivateCameraMouseControllsInMenu(false);
        skillsPanel!.UpdateSkillPointsPanel();
    }
}
