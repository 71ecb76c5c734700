namespace Game;

/// <summary>
/// Base class of the party's tab bar and the tab bar of hero details. Both have three tabs about a hero, and arrows to other heroes.
/// </summary>
public abstract partial class HeroTabBar : Component
{
    public Toggle EquipmentTabToggle, UpgradesTabToggle, SkillsTabToggle;
    public Button nextHeroButton;
    public SkillsPanel skillsPanel;
    public UpgradeHeroPanel upgradeHeroPanel;
    public EquipmentPanel equipmentPanel;

    /// <summary>The icons of all tabs, from left to right.</summary>
    public List<Image> tabIcons = [];
    public Colour activeTabIconColor = Colour.FromHtml(Writing.Light), deactiveTabIconColor = Colour.FromHtml(Writing.Accent);

    public Character_Data? selectedCharacter;

    protected abstract CharacterPanelOpenedFrom Origin { get; }

    protected HeroTab[] Tabs => [skillsPanel, upgradeHeroPanel, equipmentPanel];

    public void OpenEquipmentPanel(bool isToggled) => Switch(isToggled, equipmentPanel, EventManager.OpenEquipmentPanel);

    public void OpenUpgradesPanel(bool isToggled) => Switch(isToggled, upgradeHeroPanel, EventManager.OpenUpgradePanel);

    public void OpenSkillsPanel(bool isToggled) => Switch(isToggled, skillsPanel, EventManager.OpenSkillsPanel);

    public void OnClickLeft() => Turn(-1);

    public void OnClickRight() => Turn(1);

    public virtual void CloseActivePanel()
    {
        foreach (var tab in Tabs)
        {
            if (tab.Object.ActiveSelf)
                tab.OnSwitchPanel();
        }
    }

    /// <summary>Shows the previous hero (-1) or the next one (1).</summary>
    protected abstract void Turn(int step);

    /// <summary>Called before a tab opens.</summary>
    protected virtual void Prepare(HeroTab tab) { }

    protected void PaintIcons()
    {
        foreach (var icon in tabIcons)
            icon.Colour = icon.GetInParents<Toggle>(inactive: true)!.IsOn ? activeTabIconColor : deactiveTabIconColor;
    }

    void Switch(bool isToggled, HeroTab tab, Action<Character_Data, CharacterPanelOpenedFrom> open)
    {
        PaintIcons();
        if (!isToggled)
            return;
        CloseActivePanel();
        Prepare(tab);
        open(selectedCharacter!, Origin);
    }
}
