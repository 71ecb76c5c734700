namespace Game;

/// <summary>
/// The reforge tab of the forge, which rolls a new affix and lets the player keep either the old one or the new one.
/// After the first roll, no other affix of the item can be reforged, and each roll costs more than the one before.
/// </summary>
public sealed partial class ReforgePanel : Component
{
    const int None = -1;

    public ItemCardUi itemCardUi;
    public CustomLocalizedText itemNameText, headerText, ResultPanelheaderText;
    public SceneObject cardEmptyObj, DescriptionPanel, clearButton, reforgeButton;

    /// <summary>Button that opens the confirmation. Only <see cref="confirmButton"/> takes the price.</summary>
    public BuyButton buyButton;
    public SceneObject buyButtonPriceText, buyButtonReforgeText;

    /// <summary>Text on the disabled button that says why it is disabled.</summary>
    public CustomLocalizedText reforgeButtonText;

    public ReforgePanelAffixPanel reforgePanelAffixPanel;
    public SceneObject confirmPanel;
    public ReforgePanelAffixMenuAffixUi confirmPanelAffixPanel;
    public BuyButton confirmButton;
    public ReforgeLastChancePanel reforgeLastChancePanel;
    public ItemDetailsPanel itemDetailsPanel;
    public SceneObject itemDetailsPanelObj;
    public ItemSelectPanel_CraftingMenu itemSelectPanel;

    public Item item;

    /// <summary>Index of the selected affix among the item's affixes.</summary>
    public int selectedAffixIndex;

    /// <summary>Index of the selected row on the screen, or -1.</summary>
    public int selectedAffixUiIndex = None;

    public int affixRerollCount;

    public void Init()
    {
        OnClickClear();
        headerText.Apply(LocalizationTable.UI, "ReplaceAffix");
        Object.SetActive(true);
    }

    public void Close() => Object.SetActive(false);

    public void OpenInventory() => itemSelectPanel.InitForReforge(null);

    public void OnClickClear()
    {
        itemNameText.Apply(LocalizationTable.UI, "ItemToReforge");
        ShowInSlot(null);
        reforgePanelAffixPanel.Disable();
        DisableReforge("ItemSlotEmpty");
    }

    public void ReforgeItemAdded(Item item)
    {
        (this.item, affixRerollCount) = (item, item.Get<int>("AffixRerollCount"));
        itemNameText.Apply(
            $"{{ITEMNAME}}<line-height=100%><br><size=12><color=#{item.Rarity().ColourCode()}>{{RARITY}}</color> {{CATEGORY}}</size></line-height>",
            ("ITEMNAME", new LocalizedString(LocalizationTable.Items, item.Name)), ("RARITY", item.Rarity().Word()),
            ("CATEGORY", new LocalizedString(LocalizationTable.Items, LocalizationKeys.GetLocalizationKey(item.Category))));
        ShowInSlot(item);
        DisableReforge("NoAffixSelected");
        // Lists the affixes. If the item was reforged before, this also selects the affix that can be reforged again.
        reforgePanelAffixPanel.Init(item);
    }

    public void SetSelectAffixIndex(Toggle toggle)
    {
        if (!toggle.IsOn)
        {
            DisableReforge("NoAffixSelected");
            return;
        }
        if (GameConstants.Instance.OrdinaryAffixesFor(item).Count == 0)
        {
            DisableReforge("NoAffixFits");
            return;
        }
        var row = toggle.Get<ReforgePanelAffixMenuAffixUi>()!;
        (selectedAffixIndex, selectedAffixUiIndex) = (row.affixIndex, reforgePanelAffixPanel.affixUis.IndexOf(row));
        SetPrices(buyButton, OnClickReforge);
        EnableReforge(true);
    }

    public double CalculatePrice(CurrencyType currencyType)
    {
        int rarity = (int)item.Rarity();
        return Math.Truncate(currencyType switch
        {
            CurrencyType.Gold => Math.Pow(1.05, affixRerollCount)
                * Math.Sqrt(Math.Pow(item.Get<float>("StageMultiplier"), Math.Sqrt(rarity))) * 100 * (rarity + 1),
            CurrencyType.Darizavare => GetAffixRerollPrice(item),
            _ => 0,
        });
    }

    /// <summary>Returns the price in Darizavare, before it is rounded down.</summary>
    public double GetAffixRerollPrice(Item item)
    {
        double strength = item.Get<float>("StageMultiplier") / 5;
        double factor = item.Rarity() switch
        {
            Rarity.Common => .5,
            Rarity.Mythic => 6 * Math.Pow(1.001, strength),
            var rarity => (int)rarity,
        };
        return Math.Pow(1.08, affixRerollCount) * Math.Max(1, factor * strength);
    }

    public void OnClickReforge()
    {
        CustomDebug.Log("affix index : " + selectedAffixIndex);
        confirmPanelAffixPanel.Init(item.Get<int>("RerolledAffixIndex"), ItemBonusStats.Of(item), selectedAffixIndex, item.Rarity());
        SetPrices(confirmButton, ShowReforgeLastChancePanel);
        confirmPanel.SetActive(true);
    }

    /// <summary>
    /// Rolls a new affix and lets the player choose between it and the old one. The payment is saved first, so that quitting the game now
    /// doesn't undo it.
    /// </summary>
    public void ShowReforgeLastChancePanel()
    {
        EventManager.SaveGame(SaveType.SaveCurrencies);
        EventManager.SaveGame(SaveType.SavePlayerPrefs);
        reforgeLastChancePanel.Init(item, new ItemCreator().CreateNewBonusStat(item), ItemBonusStats.Of(item), selectedAffixIndex, Reforge, KeepOld);
    }

    public void Reforge(ItemBonusStats newStat)
    {
        confirmPanel.SetActive(false);
        var affixes = new ItemCreator().ApplyNewBonusStatForReroll(item, newStat, selectedAffixIndex);
        EventManager.RecalculateItemStats(item);
        item.TellWearer();
        Finish(affixes);
    }

    /// <summary>Keeps the old affix. This counts as a reroll, too.</summary>
    public void KeepOld(ItemBonusStats itemBonusStats) => Finish(itemBonusStats);

    protected override void Enabled() => EventManager.OnAddItemToReforge += ReforgeItemAdded;

    protected override void Disabled()
    {
        EventManager.OnAddItemToReforge -= ReforgeItemAdded;
        foreach (var window in (ReadOnlySpan<SceneObject>)[confirmPanel, reforgeLastChancePanel.panel, itemDetailsPanelObj])
            window.SetActive(false);
    }

    void Finish(ItemBonusStats affixes)
    {
        item.Set("AffixRerollCount", affixRerollCount + 1);
        item.Set("RerolledAffixIndex", selectedAffixIndex);
        EventManager.SaveGame(SaveType.SaveInventory);
        MainSceneAudioManager.Instance?.PlayReforge(affixes.IsPerfectStat(item.Rarity(), selectedAffixIndex));
        ResultPanelheaderText.Apply(LocalizationTable.UI, "AffixReforged");
        itemDetailsPanel.Init(item, ItemDetailsPanelOpenState.Normal);
        ReforgeItemAdded(item);
    }

    void ShowInSlot(Item? shown)
    {
        itemCardUi.InitForReforge(shown);
        cardEmptyObj.SetActive(shown is null);
        DescriptionPanel.SetActive(shown is null);
        clearButton.SetActive(shown is not null);
    }

    void SetPrices(BuyButton button, Action pressed) =>
        button.Init(CalculatePrice(CurrencyType.Gold), CalculatePrice(CurrencyType.Darizavare), pressed);

    /// <param name="why">Key of the text that says why reforging is disabled, in the UI table.</param>
    void DisableReforge(string why)
    {
        selectedAffixUiIndex = None;
        reforgeButtonText.Apply(LocalizationTable.UI, why);
        EnableReforge(false);
    }

    void EnableReforge(bool isOn)
    {
        buyButtonPriceText.SetActive(isOn);
        buyButtonReforgeText.SetActive(isOn);
        reforgeButtonText.Object.SetActive(!isOn);
        buyButton.OverrideInteractableFalse(!isOn);
    }
}
