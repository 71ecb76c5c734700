namespace Game;

/// <summary>Base class of the tabs about one hero. The party's tab bar and the hero details share the same tabs.</summary>
public abstract class HeroTab : Component
{
    /// <summary>The tab's back button. Hidden in hero details, which have a back button of their own.</summary>
    public ClosePanelButton closePanelButton;
    public CharacterInfoPanel characterInfoPanel;

    public Character_Data characterData;
    public CharacterPanelOpenedFrom characterPanelOpenedFrom;

    protected bool IsFromParty => characterPanelOpenedFrom == CharacterPanelOpenedFrom.HeroesPanel;

    protected bool IsFromRoster => characterPanelOpenedFrom == CharacterPanelOpenedFrom.HeroInventory;

    /// <summary>Whether the hero is from a party in the ranking. Nothing can be bought or changed then.</summary>
    protected bool IsInspected => characterPanelOpenedFrom == CharacterPanelOpenedFrom.HeroInspectPanel;

    protected override void Enabled()
    {
        EventManager.OnCharacterFocusedInMainMenu += CharacterChanged;
        // Only the visible button gets the action. A hidden button would never remove its actions, and get one more each time.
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

    /// <summary>Hides the tab and saves.</summary>
    public virtual void OnSwitchPanel()
    {
        Object.SetActive(false);
        Save();
    }

    /// <summary>Hides the tab without saving.</summary>
    public void ClosePanelFromOutside() => Object.SetActive(false);

    /// <summary>Returns to the camp and saves.</summary>
    public virtual void OnClose()
    {
        EventManager.CloseTabsPanel();
        EventManager.OpenMainMenu();
        Save();
    }

    /// <summary>Fills the tab with the data of its hero.</summary>
    protected abstract void Show();

    /// <summary>Builds the header and the back button, which all tabs have.</summary>
    protected void LayHead(Ui ui) => (characterInfoPanel, closePanelButton) = (CharacterInfoPanel.Build(ui), ui.BackButton(this));

    /// <summary>Saves the heroes. Called by <see cref="OnSwitchPanel"/> and <see cref="OnClose"/>, not after every change.</summary>
    protected virtual void Save() => EventManager.SaveGame(SaveType.SaveCharacters);
}
