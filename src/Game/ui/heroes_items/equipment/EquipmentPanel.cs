namespace Game;

/// <summary>The equipment tab. Shows what the hero wears, and the stats that result from it.</summary>
public sealed partial class EquipmentPanel : HeroTab
{
    public List<EquipmentSlotButton> equipmentButtons = [];
    public StatsPanel statsPanel;
    public HeroStatDetailsPopUp heroStatDetailsPopUp;
    public SceneObject stashBtn, unequipAllButton;

    /// <summary>Hint below the stats. Only visible if the tab was opened from the party's tab bar.</summary>
    public SceneObject equipmentMenuButtons;

    /// <summary>
    /// Buttons that send the hero to the party, the expedition or a mine, or call him back. Only visible if the tab was opened from the
    /// roster.
    /// </summary>
    public SceneObject heroDetailsMenuButtons;

    /// <summary>The weapon's slot, which the tutorial points at.</summary>
    public EquipmentSlotButton weaponSlot;

    protected override void Show()
    {
        EventManager.CalculateCharacterStats(characterData);
        SetEquipmentButtons(characterData);
        statsPanel.Init(characterData);
        heroStatDetailsPopUp.Init(characterData);
        unequipAllButton.SetActive(!IsInspected);
        stashBtn.SetActive(!IsInspected);
        stashBtn.Get<NotificationUI_Inventory>()!.Init(characterData.characterClass);
        equipmentMenuButtons.SetActive(IsFromParty);
        heroDetailsMenuButtons.SetActive(IsFromRoster);
        EventManager.SetTopCurrencyPanelCurrencies(CurrencyType.Diamonds, CurrencyType.Gold, CurrencyType.Darizavare, CurrencyType.Medal);
    }

    public void SetEquipmentButtons(Character_Data characterData)
    {
        foreach (var slot in equipmentButtons)
            slot.Init(this, characterData, characterPanelOpenedFrom);
    }

    public void OnClickStash() => EventManager.OpenStashPanel(characterData, Get<Canvas>());

    /// <summary>Takes off all items, with only one sound and one calculation of the stats.</summary>
    public void OnClickUnequipAll()
    {
        foreach (var slot in characterData.equippedItems.slotsAndItems)
            ChangeItem(characterData, null, slot.slotType);
        MainSceneAudioManager.Instance?.PlayItemEquip(false, EquipmentSlotType.Weapon);
        EventManager.CalculateCharacterStats(characterData);
        statsPanel.SetTexts();
    }

    public static void ChangeItem(Character_Data characterData, Item? item, EquipmentSlotType slotType)
    {
        characterData.equippedItems.EquipItem(slotType, item);
        EventManager.CharacterEquippedItemsChanged(characterData, slotType);
    }
}
