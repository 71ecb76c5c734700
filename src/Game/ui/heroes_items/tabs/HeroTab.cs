namespace Game;

/// <summary>
/// A tab about one hero. The same one serves the party's tab bar, the roster's hero details and the heroes of other players.
/// </summary>
public abstract class HeroTab : Component
{
    /// <summary>Only beside the party's tab bar: hero details have their own.</summary>
    public ClosePanelButton closePanelButton;
    public CharacterInfoPanel characterInfoPanel;

    public Character_Data characterData;
    public CharacterPanelOpenedFrom characterPanelOpenedFrom;

    protected bool IsFromParty => characterPanelOpenedFrom == CharacterPanelOpenedFrom.HeroesPanel;

    protected bool IsFromRoster => characterPanelOpenedFrom == CharacterPanelOpenedFrom.HeroInventory;

    /// <summary>The hero is another player's: nothing may spend or change anything.</summary>
    protected bool IsInspected => characterPanelOpenedFrom == CharacterPanelOpenedFrom.HeroInspectPanel;

    protected override void Enabled()
    {
        EventManager.OnCharacterFocusedInMainMenu += CharacterChanged;
        // A button that isn't shown never forgets what it was told.
        if (IsFromParty)
            closePanelButton.SetCloseAction(OnClose);
    }

    protected override void Disabled() => EventManager.OnCharacterFocusedInMainMenu -= CharacterChanged;

    public void Init(Character_Data characterData, CharacterPanelOpenedFrom characterPanelOpenedFrom)
    {
        (this.characterData, this.characterPanelOpenedFrom) = (characterData, characterPanelOpenedFrom);
        closePanelButton.Object.SetActive(IsFromParty);
        characterInfoPanel.Init(characterData);
        Show();
        Object.SetActive(true);
    }

    public void CharacterChanged(Character_Data? character)
    {
        if (character is not null)
            Init(character, characterPanelOpenedFrom);
    }

    /// <summary>Another tab opens.</summary>
    public virtual void OnSwitchPanel()
    {
        Object.SetActive(false);
        Save();
    }

    /// <summary>Hides without saving.</summary>
    public void ClosePanelFromOutside() => Object.SetActive(false);

    /// <summary>Back to the camp.</summary>
    public virtual void OnClose()
    {
        EventManager.CloseTabsPanel();
        EventManager.OpenMainMenu();
        Save();
    }

    /// <summary>Fills the tab for its hero.</summary>
    protected abstract void Show();

    /// <summary>What every tab has at its top.</summary>
    protected void LayHead(Ui ui) => (characterInfoPanel, closePanelButton) = (CharacterInfoPanel.Build(ui), ui.BackButton(this));

    /// <summary>When the tab is left, not at each step.</summary>
    protected virtual void Save() => EventManager.SaveGame(SaveType.SaveCharacters);
}
