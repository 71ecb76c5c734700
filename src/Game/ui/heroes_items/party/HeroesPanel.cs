namespace Game;

/// <summary>The party screen, with three slots and a button to the roster. It is the first tab of <see cref="TabsPanel"/>.</summary>
public sealed partial class HeroesPanel : Component
{
    public ClosePanelButton closeButton;
    public CharacterInfoPanel characterInfoPanel;
    public TabsPanel tabsPanel;

    /// <summary>The three slots of the party, from left to right.</summary>
    public List<HeroSlotPanel> heroSlotPanels = [];
    public Label partyRatingText, availableHeroesText;
    public Button rosterButton;

    /// <summary>The selected hero.</summary>
    public Character_Data? characterData;

    readonly PartyMemory charactersToCheckChange = new();
    int characterIndex = -1;

    /// <summary>
    /// Party slot of the selected hero, or -1 if he isn't in the party. Without a hero, the first empty slot, or -1 if all are filled.
    /// </summary>
    public int CharacterIndex => characterIndex;

    protected override void Enabled()
    {
        EventManager.OnCharacterFocusedInMainMenu += ChangeFocusedCharacter;
        EventManager.OnUpdateHeroRatingUi += SetTexts;
        closeButton.SetCloseAction(OnClose);
        Show();
        // Selects a hero whom the player has just added to the party.
        if (charactersToCheckChange.Update() is { } newcomer)
            ActivateCloseUpCamera(newcomer);
    }

    protected override void Disabled()
    {
        EventManager.OnCharacterFocusedInMainMenu -= ChangeFocusedCharacter;
        EventManager.OnUpdateHeroRatingUi -= SetTexts;
    }

    public void Init(Character_Data? characterData)
    {
        (this.characterData, characterIndex) = (characterData, characterData.PartySlot());
        charactersToCheckChange.Update();
        EventManager.SetTopCurrencyPanelCurrencies(CurrencyType.Diamonds, CurrencyType.Gold, CurrencyType.Darizavare, CurrencyType.Medal);
        Object.SetActive(true);
    }

    public void ChangeFocusedCharacter(Character_Data? characterData)
    {
        (this.characterData, characterIndex) = (characterData, characterData.PartySlot());
        characterInfoPanel.Init(characterData);
        foreach (var slot in heroSlotPanels)
            slot.SetSelectedCharacter(characterData);
    }

    public void SetTexts()
    {
        double rating = GlobalVariables.Instance.GetPartyRating();
        partyRatingText.Say(() => Writing.Short(rating));
        availableHeroesText.Text = $"{GlobalVariables.Instance.allCharacters.Count}";
    }

    public void ChangeFocusedCharacterFromSlot(Character_Data selectedCharacter) => ActivateCloseUpCamera(selectedCharacter);

    public void ActivateCloseUpCamera(Character_Data selectedCharacter) => selectedCharacter.Focus();

    /// <summary>Updates all slots after a hero was removed, because his passive skills no longer help the other heroes.</summary>
    public void HeroRemovedWithRemoveButton()
    {
        tabsPanel.UpdatePanel();
        Show();
    }

    public void OnClickRoster() => OpenRoster(characterIndex, EnableCanvas);

    /// <summary>Opens the roster for a slot and makes this screen invisible. <paramref name="onClose"/> must show it again.</summary>
    public void OpenRoster(int slot, Action onClose)
    {
        EventManager.OpenHeroSelectPanel(slot, HeroSelectPanelOpenPurpose.HeroSelectForGroup, onClose);
        Get<Canvas>()!.IsEnabled = false;
    }

    public void EnableCanvas() => Get<Canvas>()!.IsEnabled = true;

    public void OnClose()
    {
        EventManager.CloseTabsPanel();
        EventManager.OpenMainMenu();
        Save();
    }

    public void OnSwitchPanel()
    {
        Object.SetActive(false);
        Save();
    }

    void Show()
    {
        characterInfoPanel.Init(characterIndex < 0 ? null : Workplaces.Party[characterIndex]);
        for (int slot = 0; slot < heroSlotPanels.Count; slot++)
        {
            heroSlotPanels[slot].Init(this, slot, Workplaces.Party[slot]);
            heroSlotPanels[slot].SetSelectedCharacter(characterData);
        }
        SetTexts();
    }

    static void Save()
    {
        EventManager.SaveGame(SaveType.SaveGeneral);
        EventManager.SaveGame(SaveType.SaveCharacters);
    }
}
