namespace Game;

/// <summary>A hero on a stage, with its tabs. The one screen that moves heroes between the party, the expedition and the mines.</summary>
public sealed partial class HeroDetailsPanel : Component
{
    /// <summary>On the stage, which takes the colour of whoever steps on it.</summary>
    public Transform spawnLocation;

    /// <summary>With a <see cref="PlayableCharacter_InHeroDetailsPanel"/>.</summary>
    public Template characterObj;
    public ClosePanelButton closePanelButton;
    public HeroDetailsPanelTabsPanel heroDetailsPanelTabsPanel;

    /// <summary>
    /// Never shown: the open tab has a pair of its own, which calls the same two handlers. It stays, as public names do (docs/architecture.md).
    /// </summary>
    public SceneObject equipButton, unequipButton;
    public CustomLocalizedText equipButtonText;

    /// <summary>Comes back when another player's hero has been looked at.</summary>
    public InspectPlayerPanel? inspectPlayerPanel;

    public Character_Data characterData;
    public SceneObject? instantiatedCharacter;

    /// <summary>None for another player's hero.</summary>
    public HeroSelectPanel? heroSelectPanel;
    public HeroDetailsPanelOpenPurpose heroDetailsPanelOpenPurpose;
    public int slotIndex;

    /// <summary>The entry that says why the hero can't be sent to the kind of place that is being filled.</summary>
    string? Hindrance => characterData.IsAwayOnExpedition(heroDetailsPanelOpenPurpose) ? "AssignedToExpedition"
        : characterData.IsAwayInMine(heroDetailsPanelOpenPurpose) ? "AssignedToMines"
        : null;

    /// <summary>There is a slot to fill, and the hero is free for it.</summary>
    public bool CanAssign => slotIndex >= 0 && Hindrance is null && !IsCurrentlyInSlot()
        && (heroDetailsPanelOpenPurpose == HeroDetailsPanelOpenPurpose.HeroSelectForGroup || Workplaces.MayWorkersMove);

    protected override void Enabled() => closePanelButton.SetCloseAction(OnClose);

    /// <summary>The training tab puts Medals first, and no screen behind it asks for its own order again.</summary>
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

    /// <summary>Empties the slot that the hero is in, whichever one the roster was opened for.</summary>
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
