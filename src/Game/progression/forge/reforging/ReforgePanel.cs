namespace Game;

/// <summary>
/// The reforge tab: rolls one affix anew, and lets the player keep the old or the new one. The first roll binds the item to that affix, and
/// every roll makes the next one dearer.
/// </summary>
public sealed partial class ReforgePanel : Component
{
    const int None = -1;

    public ItemCardUi itemCardUi;
    public CustomLocalizedText itemNameText, headerText, ResultPanelheaderText;
    public SceneObject cardEmptyObj, DescriptionPanel, clearButton, reforgeButton;

    /// <summary>Only asks: the button of the confirmation pays.</summary>
    public BuyButton buyButton;
    public SceneObject buyButtonPriceText, buyButtonReforgeText;

    /// <summary>Says why the button is off.</summary>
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

    /// <summary>The chosen one among the item's affixes, and the place of its row.</summary>
    public int selectedAffixIndex, selectedAffixUiIndex = None;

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
        Refuse("ItemSlotEmpty");
    }

    public void ReforgeItemAdded(Item item)
    {
        (this.item, affixRerollCount) = (item, item.Get<int>("AffixRerollCount"));
        itemNameText.Apply(
            $"{{ITEMNAME}}<line-height=100%><br><size=12><color=#{item.Rarity().ColourCode()}>{{RARITY}}</color> {{CATEGORY}}</size></line-height>",
            ("ITEMNAME", new LocalizedString(LocalizationTable.Items, item.Name)), ("RARITY", item.Rarity().Word()),
            ("CATEGORY", new LocalizedString(LocalizationTable.Items, LocalizationKeys.GetLocalizationKey(item.Category))));
        ShowInSlot(item);
        Refuse("NoAffixSelected");
        // Chooses the affix that the item is bound to.
        reforgePanelAffixPanel.Init(item);
    }

    public void SetSelectAffixIndex(Toggle toggle)
    {
        if (!toggle.IsOn)
        {
            Refuse("NoAffixSelected");
            return;
        }
        if (GameConstants.Instance.OrdinaryAffixesFor(item).Count == 0)
        {
            Refuse("NoAffixFits");
            return;
        }
        var row = toggle.Get<ReforgePanelAffixMenuAffixUi>()!;
        (selectedAffixIndex, selectedAffixUiIndex) = (row.affixIndex, reforgePanelAffixPanel.affixUis.IndexOf(row));
        SetPrices(buyButton, OnClickReforge);
        Offer(true);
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

    /// <summary>In Darizavare, before the fraction is cut off.</summary>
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

    /// <summary>The price has been taken, and stays so even if the game ends before the player has chosen.</summary>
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

    /// <summary>Counts as a reroll all the same.</summary>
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

    /// <param name="why">Entry of the UI table.</param>
    void Refuse(string why)
    {
        selectedAffixUiIndex = None;
        reforgeButtonText.Apply(LocalizationTable.UI, why);
        Offer(false);
    }

    void Offer(bool isOn)
    {
        buyButtonPriceText.SetActive(isOn);
        buyButtonReforgeText.SetActive(isOn);
        reforgeButtonText.Object.SetActive(!isOn);
        buyButton.OverrideInteractableFalse(!isOn);
    }
}
