/*
 * Switches between the three tabs of one hero and steps to the hero beside him. Init stores the
 * hero and the purpose, then opens the equipment tab. The purpose decides which list the arrows
 * walk through, which origin the tabs receive, and whether the buttons for assigning the hero are
 * prepared.
 */
namespace Game;

/// <summary>The tab bar of hero details. Its arrows lead through the whole roster, or through another player's party.</summary>
public sealed partial class HeroDetailsPanelTabsPanel : HeroTabBar
{
    public HeroDetailsPanelOpenPurpose heroDetailsPanelOpenPurpose;
    public int slotIndex;
    public HeroDetailsPanel heroDetailsPanel;
    public HeroSelectPanel? heroSelectPanel;

    bool IsInspected => heroDetailsPanelOpenPurpose == HeroDetailsPanelOpenPurpose.InspectOtherUserHero;

    protected override CharacterPanelOpenedFrom Origin =>
        IsInspected ? CharacterPanelOpenedFrom.HeroInspectPanel : CharacterPanelOpenedFrom.HeroInventory;

    protected override void Disabled()
    {
        foreach (var tab in Tabs)
            tab.ClosePanelFromOutside();
    }

    public void Init(Character_Data characterData, HeroDetailsPanelOpenPurpose heroDetailsPanelOpenPurpose, int slotIndex,
        HeroDetailsPanel heroDetailsPanel, HeroSelectPanel? heroSelectPanel)
    {
        (selectedCharacter, this.heroDetailsPanelOpenPurpose, this.slotIndex) = (characterData, heroDetailsPanelOpenPurpose, slotIndex);
        (this.heroDetailsPanel, this.heroSelectPanel) = (heroDetailsPanel, heroSelectPanel);
        // The toggle may already be on from the last visit, so the tab is opened by an explicit
        // call and doesn't depend on a change of the toggle.
        EquipmentTabToggle.SetSilently(true);
        OpenEquipmentPanel(true);
    }

    public void InitEquipUnequipButtons(SceneObject panel) =>
        panel.GetInChildren<CharacterEquipUnequipButtons>(inactive: true)!.Init(selectedCharacter!, heroDetailsPanelOpenPurpose, slotIndex,
            heroDetailsPanel);

    protected override void Prepare(HeroTab tab)
    {
        if (!IsInspected)
            InitEquipUnequipButtons(tab.Object);
    }

    protected override void Turn(int step)
    {
        // Only the roster needs heroSelectPanel, so it may be null while another player's heroes
        // are inspected.
        var heroes = IsInspected ? EventManager.GetInspectedHeroes() : (IReadOnlyList<Character_Data?>)heroSelectPanel!.Characters;
        if (selectedCharacter.Beside(heroes, step) is not { } next)
            return;
        // Must be set before the tabs are reopened, because Switch passes selectedCharacter on.
        selectedCharacter = next;
        heroDetailsPanel.CharacterChanged(next);
        // Just the tab whose toggle is on reopens, now with the new hero; the other calls only
        // repaint the icons.
        OpenSkillsPanel(SkillsTabToggle.IsOn);
        OpenUpgradesPanel(UpgradesTabToggle.IsOn);
        OpenEquipmentPanel(EquipmentTabToggle.IsOn);
    }
}
