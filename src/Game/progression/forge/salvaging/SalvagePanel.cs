namespace Game;

/// <summary>
/// The salvage tab of the forge, which turns items into currency. Locked items can be in the selection, but they are kept and give nothing.
/// </summary>
public sealed partial class SalvagePanel : CellDataProvider
{
    public PooledList ScrollRectController;
    public CustomLocalizedText headerText, itemsCountText;
    public Label payoutText, payoutTextConfirmPanel;
    public List<SceneObject> buttonsToOpenWhenEmpty = [], buttonsToOpenWhenNotEmpty = [];
    public SceneObject noItemPlaceholder, selectedItemsObj, confirmPanel;
    public ItemSelectPanel_CraftingMenu itemSelectPanel;
    public Button confirmPanelConfirmButton;

    /// <summary>Text in the confirmation that says how many items will be lost.</summary>
    public CustomLocalizedText lostText;

    /// <summary>Text in the confirmation that says how many of the lost items are worn by heroes.</summary>
    public CustomLocalizedText wornText;

    public Toggle fastSalvageEquippedToggle;
    public Camera mainCam;

    /// <summary>The selected items. The picker changes this list directly.</summary>
    public List<Item> items = [];

    public List<PooledItemCardData> pooledItemsData = [];

    List<Item> Unlocked => items.FindAll(static item => !item.IsLocked());

    public void Init()
    {
        OnClickClear();
        Object.SetActive(true);
    }

    public void Close()
    {
        Object.SetActive(false);
        ClearAllView();
    }

    public void OnClickStash() => itemSelectPanel.InitForSalvage(this, null);

    public void InventoryClosed(List<Item> items)
    {
        this.items = [.. items];
        pooledItemsData = items.ConvertAll(item => new PooledItemCardData(item, this));
        ScrollRectController.Clear();
        MyTools.Instance.WaitOneFrameToCallAction(() => ScrollRectController.OrNull()?.Initialize());
        SelectionChanged();
    }

    public void RemoveItem(Item item)
    {
        items.Remove(item);
        pooledItemsData.RemoveAll(card => card.item == item);
        ScrollRectController.Replace(pooledItemsData);
        SelectionChanged();
    }

    public void OnClickClear()
    {
        ClearAllView();
        ClearItems();
        SetUI();
    }

    /// <summary>Clears the selection without updating the screen.</summary>
    public void ClearItems()
    {
        items.Clear();
        CalculateMoneyToGive();
    }

    public void OnClickSalvage()
    {
        var lost = Unlocked;
        int worn = lost.Count(static item => item.Wearer() is not null);
        lostText.Apply(LocalizationTable.UI, "SalvageLoses", ("XX", lost.Count));
        wornText.Apply(LocalizationTable.UI, "SalvageLosesWorn", ("XX", worn));
        wornText.Object.SetActive(worn > 0);
        payoutTextConfirmPanel.Say(WritePayouts);
        confirmPanelConfirmButton.Interactable = payouts[0].amount >= 1;
        confirmPanel.SetActive(true);
    }

    /// <summary>Selects all items of one rarity and opens the confirmation. The toggle decides whether worn items are included.</summary>
    public void OnClickFastSalvage(int rarity)
    {
        var filter = new InventoryFilterClass();
        filter.SetRarityFilter((Rarity)rarity);
        filter.SetShowEquippedItems(fastSalvageEquippedToggle.IsOn);
        InventoryClosed(MyTools.Instance.GetItemsFromInventoryWithFilter(filter));
        OnClickSalvage();
    }

    /// <summary>
    /// Removes the selected items and pays for them. Locked items are kept. The payout is calculated again first, so that it matches the
    /// removed items.
    /// </summary>
    public void AcceptSalvage()
    {
        CalculateMoneyToGive();
        Unlocked.ForEach(Scrap.UseUp);
        foreach (var payout in payouts)
        {
            EventManager.IncreaseCurrency(payout.currencyType, payout.amount);
            EventManager.PlayClaimCurrencyParticle(payoutText.Transform, payout.currencyType);
        }
        OnClickClear();
        EventManager.SaveGame(SaveType.SaveAll);
    }

    public override IReadOnlyList<CellData> GetData() => pooledItemsData;

    public void ClearAllView()
    {
        items.Clear();
        pooledItemsData.Clear();
        ScrollRectController.Clear();
    }

    public void SetUI()
    {
        bool isEmpty = items.Count == 0;
        noItemPlaceholder.SetActive(isEmpty);
        buttonsToOpenWhenEmpty.ForEach(part => part.SetActive(isEmpty));
        buttonsToOpenWhenNotEmpty.ForEach(part => part.SetActive(!isEmpty));
        itemsCountText.Apply(LocalizationTable.UI, "SelectedItems", ("XX", items.Count));
        SetPayoutText();
    }

    public void SetPayoutText() => payoutText.Say(WritePayouts);

    protected override void Enabled()
    {
        headerText.Apply(LocalizationTable.UI, "SalvageUnused");
        selectedItemsObj.SetActive(true);
        mainCam.IsEnabled = false;
    }

    protected override void Disabled()
    {
        confirmPanel.SetActive(false);
        selectedItemsObj.SetActive(false);
        (payouts, confirmPanelConfirmButton.Interactable, mainCam.IsEnabled) = ([new(CurrencyType.Gold)], true, true);
    }

    void SelectionChanged()
    {
        CalculateMoneyToGive();
        SetUI();
    }

    string WritePayouts() => string.Join("  ", payouts.Select(static payout =>
        $"<sprite={Writing.SpriteOf(payout.currencyType)}>{Writing.Short(payout.amount)}"));
}
