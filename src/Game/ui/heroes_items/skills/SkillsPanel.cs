namespace Game;

/// <summary>The skills tab. Shows which skills the hero uses in a fight, and leads to the skill tree and to the reset.</summary>
public sealed partial class SkillsPanel : HeroTab
{
    public SkillTreePanel skillTreePanel;
    public SkillSelectSlotPanel skillSelectSlotPanel;
    public SkillResetPanel skillResetPanel;
    public List<Label> skillPointsAmountTexts = [];
    public Label heroPowerText;
    public SceneObject availablePointsPanel;
    public Button treeButton, resetButton;

    /// <summary>Button that assigns the hero or calls him back. Only visible if the tab was opened from the roster.</summary>
    public SceneObject heroDetailsMenuButtons;

    /// <summary>Text that explains the slots. Hidden if the tab was opened from the roster.</summary>
    public SceneObject skillsMenuButtons;

    public void OpenSkillTree() => skillTreePanel.Init(characterData, this, characterPanelOpenedFrom);

    public void OnClickResetSkills() => skillResetPanel.Init(characterData);

    /// <summary>
    /// Updates the skill points, the hero's power and the slots. A newly learned skill may have been put into a free slot.
    /// </summary>
    public void UpdateSkillPointsPanel()
    {
        foreach (var text in skillPointsAmountTexts)
            text.Text = Skills.DarkPoints(characterData);
        double power = characterData.GetHeroPower();
        heroPowerText.Say(() => Writing.Short(power));
        skillSelectSlotPanel.Init(characterData, characterPanelOpenedFrom);
    }

    public override void OnSwitchPanel()
    {
        EventManager.MoveCharacterCloseUpCameraToRight(false);
        base.OnSwitchPanel();
    }

    public override void OnClose()
    {
        EventManager.MoveCharacterCloseUpCameraToRight(false);
        base.OnClose();
    }

    protected override void Show()
    {
        if (IsFromParty)
            EventManager.MoveCharacterCloseUpCameraToRight(true);
        UpdateSkillPointsPanel();
        skillsMenuButtons.SetActive(!IsFromRoster);
        heroDetailsMenuButtons.SetActive(IsFromRoster);
        availablePointsPanel.SetActive(!IsInspected);
        resetButton.Object.SetActive(!IsInspected);
        EventManager.SetTopCurrencyPanelCurrencies(CurrencyType.Diamonds, CurrencyType.Gold, CurrencyType.Darizavare, CurrencyType.Medal);
    }
}
