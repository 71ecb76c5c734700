/*
 * Leads through the party panel and the three hero tabs, and keeps the selected hero, his slot,
 * the locks and the badges in step. Init stores the selection and shows the bar; Enabled then
 * subscribes to the events and compares the selection with the party. Later changes of hero go
 * through the focus event, whose handler updates the selection.
 */
namespace Game;

/// <summary>The tab bar of the party. Keeps track of the selected hero; without one, the tabs are locked.</summary>
public sealed partial class TabsPanel : HeroTabBar
{
    public Toggle heroesTabToggle;
    public HeroesPanel heroesPanel;
    public NotificationUI_Inventory notificationUI_Inventory;
    public NotificationUI notificationUI_skill, notificationUI_Character;

    /// <summary>Index of the selected party slot, or -1. The slot can be empty.</summary>
    public int indexOfCharacter = -1;
    public bool isTabsPanelOpen;

    protected override CharacterPanelOpenedFrom Origin => CharacterPanelOpenedFrom.HeroesPanel;

    /// <summary>Updates the selected hero, because the party may have changed while the bar was hidden.</summary>
    protected override void Enabled()
    {
        isTabsPanelOpen = true;
        EventManager.OnCloseTabsPanel += ClosePanel;
        EventManager.OnCharacterFocusedInMainMenu += CharacterFocusChangedOutsideOfThisScript;
        UpdatePanel();
    }

    protected override void Disabled()
    {
        isTabsPanelOpen = false;
        EventManager.OnCloseTabsPanel -= ClosePanel;
        EventManager.OnCharacterFocusedInMainMenu -= CharacterFocusChangedOutsideOfThisScript;
    }

    public void Init(Character_Data? selectedCharacter)
    {
        // While the bar is open, a further call changes nothing, not even the selected hero.
        if (isTabsPanelOpen)
            return;
        EventManager.CloseMainMenu();
        if (selectedCharacter is not null)
            ActivateCloseUpCamera(selectedCharacter);
        (this.selectedCharacter, indexOfCharacter) = (selectedCharacter, selectedCharacter?.PartySlot() ?? -1);
        // Enabled runs UpdatePanel, which reads the hero and the slot, so both are stored before
        // this.
        Object.SetActive(true);
        heroesTabToggle.SetSilently(true);
        OpenHeroesPanel(true);
    }

    /// <summary>Selects the hero who is in the selected slot now. If no slot is selected, selects the last hero of the party.</summary>
    public void UpdatePanel()
    {
        var hero = indexOfCharacter >= 0 ? Workplaces.Party[indexOfCharacter]
            : Workplaces.Party.FindLast(static member => member is not null);
        // Compares with the old selection, so this must come before the assignment below. The
        // camera moves only if the slot now holds another hero.
        if (hero is not null && hero != selectedCharacter)
            ChangeFocusedCharacter(hero);
        // An empty slot leaves null here while indexOfCharacter keeps the slot, so a hero put
        // there later is found by the next update.
        selectedCharacter = hero;
        ChangeToggleInteractivity(hero is not null);
        UpdateBadges();
    }

    public void ChangeFocusedCharacter(Character_Data characterData)
    {
        EventManager.MoveCharacterCloseUpCameraToRight(false);
        ActivateCloseUpCamera(characterData);
    }

    /// <summary>
    /// Also runs for changes that start in this bar, since the arrows only move the focus and leave
    /// the selection to this handler.
    /// </summary>
    public void CharacterFocusChangedOutsideOfThisScript(Character_Data? character)
    {
        (selectedCharacter, indexOfCharacter) = (character, character.PartySlot());
        ChangeToggleInteractivity(character is not null);
        UpdateBadges();
    }

    public void ActivateCloseUpCamera(Character_Data characterData) => characterData.Focus();

    public void OpenHeroesPanel(bool isToggled)
    {
        PaintIcons();
        if (!isToggled)
            return;
        CloseActivePanel();
        EventManager.OpenHeroPanel(selectedCharacter!);
    }

    /// <summary>
    /// The party panel isn't among Tabs, so it is closed here; otherwise it would stay visible
    /// behind the tab that opens next.
    /// </summary>
    public override void CloseActivePanel()
    {
        if (heroesPanel.Object.ActiveSelf)
            heroesPanel.OnSwitchPanel();
        base.CloseActivePanel();
    }

    public void ClosePanel()
    {
        // Hiding comes first, because Disabled unsubscribes from the focus event. The null sent
        // below then doesn't reach this bar's handler.
        Object.SetActive(false);
        EventManager.DeactivateMainMenuCloseUpCamera();
        EventManager.CharacterFocusedInMainMenu(null);
    }

    public void ChangeToggleInteractivity(bool enable)
    {
        foreach (var tab in (ReadOnlySpan<Toggle>)[heroesTabToggle, EquipmentTabToggle, UpgradesTabToggle, SkillsTabToggle])
            tab.Interactable = enable;
        nobodyText.SetActive(!enable);
    }

    protected override void Turn(int step)
    {
        if (selectedCharacter.Beside(Workplaces.Party, step) is { } next)
            ChangeFocusedCharacter(next);
    }

    void UpdateBadges()
    {
        notificationUI_Inventory.CharacterData = selectedCharacter;
        // Without a hero, the badge gets the class NA. CharacterData is set before each refresh so
        // that the badge doesn't work with the previous hero.
        notificationUI_Inventory.Init(selectedCharacter?.characterClass ?? CharacterClass.NA);
        notificationUI_skill.CharacterData = selectedCharacter;
        notificationUI_skill.UpdateUI();
        notificationUI_Character.UpdateUI();
    }
}
