namespace Game;

/// <summary>The skills tab: what the hero uses in a fight, and the ways to its tree and to a reset.</summary>
public sealed partial class SkillsPanel : HeroTab
{
    public SkillTreePanel skillTreePanel;
    public SkillSelectSlotPanel skillSelectSlotPanel;
    public SkillResetPanel skillResetPanel;
    public List<Label> skillPointsAmountTexts = [];
    public Label heroPowerText;
    public SceneObject availablePointsPanel;
    public Button treeButton, resetButton;

    /// <summary>The foot of the tab in hero details, and anywhere else.</summary>
    public SceneObject heroDetailsMenuButtons, skillsMenuButtons;

    public void OpenSkillTree() => skillTreePanel.Init(characterData, this, characterPanelOpenedFrom);

    public void OnClickResetSkills() => skillResetPanel.Init(characterData);

    /// <summary>Also the slots: a new skill may have found a free one.</summary>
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
