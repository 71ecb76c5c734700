namespace Game;

/// <summary>
/// Shows a hero on a stage, with tabs about him. From here, the player can send the hero to the party, the expedition or a mine.
/// </summary>
public sealed partial class HeroDetailsPanel : Component
{
    /// <summary>Place on the stage where the hero appears.</summary>
    public Transform spawnLocation;

    /// <summary>Template of the hero on the stage. It has a <see cref="PlayableCharacter_InHeroDetailsPanel"/>.</summary>
    public Template characterObj;
    public ClosePanelButton closePanelButton;
    public HeroDetailsPanelTabsPanel heroDetailsPanelTabsPanel;

    /// <summary>
    /// Two buttons that are never shown, because the tabs have buttons of their own. They only remain because public names must stay
    /// (docs/architecture.md).
    /// </summary>
    public SceneObject equipButton, unequipButton;
    public CustomLocalizedText equipButtonText;

    /// <summary>Screen with another player's party. It is shown again after one of its heroes was viewed.</summary>
    public InspectPlayerPanel? inspectPlayerPanel;

    public Character_Data characterData;
    public SceneObject? instantiatedCharacter;

    /// <summary>The roster, if the hero belongs to the player. Null for another player's hero.</summary>
    public HeroSelectPanel? heroSelectPanel;
    public HeroDetailsPanelOpenPurpose heroDetailsPanelOpenPurpose;
    public int slotIndex;

    /// <summary>
    /// If the hero must first be called back from the expedition or from a mine, the key of the text that says so. Otherwise null.
    /// </summary>
    string? Hindrance => characterData.IsAwayOnExpedition(heroDetailsPanelOpenPurpose) ? "AssignedToExpedition"
        : characterData.IsAwayInMine(heroDetailsPanelOpenPurpose) ? "AssignedToMines"
        : null;

    /// <summary>
    /// Whether the hero can be sent to the chosen slot. False if no slot was chosen, if he already works in this kind of place, or if he
    /// must first be called back from another one. Until the server's time is known, heroes can only be sent to the party.
    /// </summary>
    public bool CanAssign => slotIndex >= 0 && Hindrance is null && !IsCurrentlyInSlot()
        && (heroDetailsPanelOpenPurpose == HeroDetailsPanelOpenPurpose.HeroSelectForGroup || Workplaces.MayWorkersMove);

    protected override void Enabled() => closePanelButton.SetCloseAction(OnClose);

    /// <summary>Restores the usual order of the currencies at the top of the screen, because the training tab puts Medals first.</summary>
    protected override void Disabled() =>
        EventManager.SetTopCurrencyPanelCurrencies(CurrencyType.Diamonds, CurrencyType.Gold, CurrencyType.Darizavare, CurrencyType.Medal);

    public void Init(HeroSelectPanel? heroSelectPanel, Character_Data characterData, int slotIndex,
        HeroDetailsPanelOpenPurpose heroDetailsPanelOpenPurpose)
    {
        CustomDebug.Log("Open Purpose " + heroDetailsPanelOpenPurpose);
        (this.heroSelectPanel, this.slotIndex, this.heroDetailsPanelOpenPurpose) = (heroSelectPanel, slotIndex, heroDetailsPanelOpenPurpose);
        EventManager.ActivateSecondCameraInMenu(true);
        CharacterChanged(characterData);
        heroDetailsPanelTabsPanel.Init(characterData, heroDetailsPanelOpenPurpose, slotIndex, this, heroSelectPanel);
        Object.SetActive(true);
    }

    public void CharacterChanged(Character_Data characterData)
    {
        this.characterData = characterData;
        InstantiateCharacter();
        SetButtons();
    }

    public void InstantiateCharacter()
    {
        Destroy(instantiatedCharacter);
        instantiatedCharacter = Instantiate(characterObj, spawnLocation.Position, spawnLocation.Rotation, spawnLocation);
        instantiatedCharacter.Get<PlayableCharacter_InHeroDetailsPanel>()!.Init(characterData, CharacterAnimationType.NA);
    }

    public bool IsCurrentlyInSlot() => characterData.WorksFor(heroDetailsPanelOpenPurpose);

    public void SetButtons()
    {
        equipButton.SetActive(!IsCurrentlyInSlot());
        equipButton.Get<Button>()!.Interactable = CanAssign;
        equipButtonText.Apply(LocalizationTable.UI, Hindrance ?? "AssignHero");
        unequipButton.SetActive(IsCurrentlyInSlot());
        unequipButton.Get<Button>()!.Interactable = Workplaces.MayHeroesLeave;
    }

    public void OnClickEquip()
    {
        if (!CanAssign)
            return;
        switch (heroDetailsPanelOpenPurpose)
        {
            case HeroDetailsPanelOpenPurpose.HeroSelectForIslandMine:
                characterData.LeaveParty();
                EventManager.AssignCharacterToIslandMine(characterData.characterId, EventManager.GetCurrentFocusedIslandIndex(), slotIndex);
                break;
            case HeroDetailsPanelOpenPurpose.HeroSelectForOfflineEarnings:
                characterData.LeaveParty();
                OfflineEarningsManager.Instance.AddCharacterToOfflineEarnings(characterData, slotIndex);
                break;
            case HeroDetailsPanelOpenPurpose.HeroSelectForGroup:
                EventManager.CharacterInSelectedGroupChanged(characterData, slotIndex);
                AnalyticsManager.Instance.CharacterEquip(characterData);
                break;
        }
        MainSceneAudioManager.Instance?.PlayCharacterEquip(true);
        SaveAndLeave();
    }

    /// <summary>Takes the hero out of the slot that he is in, even if the roster was opened for another slot.</summary>
    public void OnClickUnequip()
    {
        switch (heroDetailsPanelOpenPurpose)
        {
            case HeroDetailsPanelOpenPurpose.HeroSelectForIslandMine:
                characterData.LeaveMine();
                break;
            case HeroDetailsPanelOpenPurpose.HeroSelectForOfflineEarnings:
                characterData.LeaveExpedition();
                break;
            case HeroDetailsPanelOpenPurpose.HeroSelectForGroup:
                characterData.LeaveParty();
                MainSceneAudioManager.Instance?.PlayCharacterEquip(false);
                break;
        }
        SaveAndLeave();
    }

    public void OnClose()
    {
        if (heroDetailsPanelOpenPurpose == HeroDetailsPanelOpenPurpose.InspectOtherUserHero)
            inspectPlayerPanel.OrNull()?.Object.SetActive(true);
        else
            EventManager.ActivateSecondCameraInMenu(false);
        Destroy(instantiatedCharacter);
        instantiatedCharacter = null;
        heroDetailsPanelOpenPurpose = HeroDetailsPanelOpenPurpose.NA;
    }

    void SaveAndLeave()
    {
        EventManager.SaveGame(SaveType.SaveAll);
        OnClose();
        Object.SetActive(false);
        EventManager.HeroDetailsPanelClosedAndCharacterChanged();
        heroSelectPanel.OrNull()?.ClosePanel();
    }
}
