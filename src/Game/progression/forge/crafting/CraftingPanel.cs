namespace Game;

/// <summary>
/// The craft tab of the forge, with a base in the first slot and materials in the three others. What
/// crafting does is in CraftingPanel.Crafting.cs, and what it costs in CraftingPanel.Prices.cs.
/// </summary>
public sealed partial class CraftingPanel : Component
{
    const int Slots = 4;

    public List<EquipmentSlotButton> equipmentSlotButtons = [];

    /// <summary>One mark for each slot, shown if a hero wears the item in the slot.</summary>
    public List<SceneObject> wornMarks = [];

    /// <summary>One mark for each slot, shown if the item in the slot is locked.</summary>
    public List<SceneObject> lockMarks = [];

    public ResultsPanel resultsPanel;
    public Button craftButton;
    public SceneObject autoFillButton, itemDetailsPanelObj;
    public ItemDetailsPanel itemDetailsPanelScript;
    public ItemSelectPanel_CraftingMenu itemSelectPanel;
    public CustomLocalizedText headerText, craftButtonText, materialsText, ResultPanelheaderText;
    public Label maxEnhancementLevelText, darizavareText;
    public SceneObject seperatorForMythic, darizavarePanel, materialsPanel;
    public List<SceneObject> shownWithoutBase = [];
    public CraftingMenu? craftingMenu;

    public List<Item?> selectedItems = [.. new Item?[Slots]];

    /// <summary>Index of the slot that the next chosen item goes into.</summary>
    public int currentSelectedItemIndex = -1;

    /// <summary>Filter with which the player chooses the base. Reset to null whenever the tab is opened.</summary>
    public InventoryFilterClass? playerCraftFilter;

    Item? Base => selectedItems[0];

    BuyButtonCraftPanel Buy => craftButton.Get<BuyButtonCraftPanel>()!;

    /// <param name="item">Item to start with as the base, or null.</param>
    public void Init(Item? item)
    {
        playerCraftFilter = null;
        OnClickClear();
        headerText.Apply(LocalizationTable.UI, "CraftOrUpgrade");
        Object.SetActive(true);
        if (item is null)
            return;
        currentSelectedItemIndex = 0;
        MyTools.Instance.WaitOneFrameToCallAction(() =>
        {
            if (IsActiveAndEnabled)
                SetBase(item);
        });
    }

    public void OnClose()
    {
        OnClickClear();
        Object.SetActive(false);
    }

    public void OnClickClear()
    {
        (selectedItems, _isAtWork) = ([.. new Item?[Slots]], false);
        resultsPanel.Deactivate();
        craftButtonText.Apply(LocalizationTable.UI, "Craft");
        Buy.useCustomTextOnNotEnoughCurrency = false;
        Buy.Init(0, OnClickCraft, CurrencyType.Gold);
        SetEquipmentSlotButtons();
    }

    public void OnClickClaim() => itemDetailsPanelObj.SetActive(false);

    public void ItemSelectClicked(int index) => currentSelectedItemIndex = index;

    public int GiveSelectedSlotIndex() => currentSelectedItemIndex;

    public bool IsAllItemsSet() => !selectedItems.Contains(null);

    public void OpenInventory(InventoryFilterClass? inventoryFilter, int itemSlotIndex)
    {
        if (itemSlotIndex != 0 && Base is not null)
        {
            inventoryFilter = MaterialsFor(Base);
            inventoryFilter.SetShowEquippedItems(false);
        }
        if (inventoryFilter is not null)
        {
            itemSelectPanel.InitForCombine(inventoryFilter, isPlayerFilter: false, resetPlayerFilter: false);
            return;
        }
        bool isFirst = playerCraftFilter is null;
        itemSelectPanel.InitForCombine(playerCraftFilter ??= ItemSelectPanel_CraftingMenu.Unworn(), isPlayerFilter: true, isFirst);
    }

    public void AddItemToCombine(Item item)
    {
        if (currentSelectedItemIndex == 0)
        {
            selectedItems = [item, null, null, null];
            ShowPriceAndResult(item);
        }
        else
        {
            selectedItems[currentSelectedItemIndex] = item;
        }
        SetEquipmentSlotButtons();
    }

    /// <summary>Fills the empty slots with suitable items that are neither worn nor locked.</summary>
    public void OnClickAutoFill()
    {
        foreach (var item in MyTools.Instance.GetItemsFromInventoryWithFilter(MaterialsFor(Base!)))
        {
            if (IsAllItemsSet())
                break;
            if (!selectedItems.Contains(item) && item.Wearer() is null && !item.IsLocked())
                selectedItems[selectedItems.IndexOf(null)] = item;
        }
        SetEquipmentSlotButtons();
        // Says why some slots are still empty.
        if (!IsAllItemsSet())
            materialsText.Apply(LocalizationTable.UI, "TooFewMaterials");
    }

    /// <summary>Subscribes to the queries that the tab must answer even while it is closed, or unsubscribes from them.</summary>
    internal void AnswerQueries(bool listens)
    {
        EventManager.Listen(ref EventManager.OnGetCurrentlySelectedCraftingIndex, GiveSelectedSlotIndex, listens);
        EventManager.Listen(ref EventManager.OnGetTotalCurrencySpentOnAnItemForCrafting, TotalCurrencySpentOnAnItemForCrafting, listens);
    }

    protected override void Enabled() => Listen(true);

    protected override void Disabled()
    {
        Listen(false);
        OnClickClaim();
        OnClickClear();
    }

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnAddItemToCombine, AddItemToCombine, listens);
        EventManager.Listen(ref EventManager.OnGetSelectedItemsForCombine, GiveSelectedItems, listens);
    }

    List<Item?> GiveSelectedItems() => selectedItems;

    /// <summary>Returns a filter for materials: items of the same rarity and type, for any class.</summary>
    static InventoryFilterClass MaterialsFor(Item item)
    {
        var filter = new InventoryFilterClass();
        filter.SetRarityFilter(item.Rarity());
        filter.SetItemTypeFilter(MyTools.Instance.GetItemType(item.Category));
        return filter;
    }

    /// <summary>
    /// Returns the text that says why the craft button is disabled, or null. Missing money and a maxed item aren't covered, because the
    /// button explains them itself.
    /// </summary>
    LocalizedString? WhatIsLacking() => Base is null ? new(LocalizationTable.UI, "Start by choosing an item")
        : WouldUseUpLocked ? new(LocalizationTable.UI, "ItemIsLocked")
        : materialsPanel.ActiveSelf && !IsAllItemsSet() && !IsMaxed(Base) ? new(LocalizationTable.UI, "FillAllSlots")
        : null;

    void SetBase(Item item)
    {
        currentSelectedItemIndex = 0;
        AddItemToCombine(item);
    }

    /// <summary>Shows the price and the result of crafting with this base.</summary>
    void ShowPriceAndResult(Item item)
    {
        bool isForged = item.Rarity() >= Rarity.Legendary, isMythic = item.Rarity() == Rarity.Mythic;
        double price = CalculateCraftPrice();
        int cap = GameConstants.Instance.GetItemMaxEnhanceLevel(item), raised = cap + GameConstants.EnhancementsPerForgeLevel;
        if (isForged)
            maxEnhancementLevelText.Text = IsMaxed(item) ? $"{cap}" : $"{cap} <sprite=23 color={Writing.Better}> {raised}";
        else
            FindCandidates(item);
        if (isMythic)
            darizavareText.Say(() => $"<size=60%><voffset=0.25em><sprite=34></voffset></size>{price.ToStringWithThousandSeperators()}");

        craftButtonText.Apply(LocalizationTable.UI, isForged ? "Upgrade" : "Craft");
        Buy.useCustomTextOnNotEnoughCurrency = isMythic || IsMaxed(item);
        Buy.SetCustomTextForNotEnoughCurrencyFromOutside(IsMaxed(item) ? "MaxedOut" : "NotEnoughDarizavare", LocalizationTable.UI);
        Buy.Init(price, OnClickCraft, isMythic ? CurrencyType.Darizavare : CurrencyType.Gold);
        resultsPanel.Init(item);
    }

    void SetEquipmentSlotButtons()
    {
        bool isMythic = Base?.Rarity() == Rarity.Mythic, needsMaterials = Base is not null && !isMythic;
        for (int slot = 0; slot < Slots; slot++)
        {
            var (tile, item) = (equipmentSlotButtons[slot], selectedItems[slot]);
            tile.Object.SetActive(slot == 0 || needsMaterials);
            tile.InitForCombine(this, locked: slot > 0 && Base is null, slot > 0 && Base is not null ? MaterialsFor(Base) : null, item);
            tile.SetText();
            wornMarks[slot].SetActive(item?.Wearer() is not null);
            lockMarks[slot].SetActive(item?.IsLocked() == true);
        }
        shownWithoutBase.ForEach(part => part.SetActive(Base is null));
        materialsText.Apply(LocalizationTable.UI, "Materials: same rarity and type");
        materialsPanel.SetActive(needsMaterials);
        seperatorForMythic.SetActive(isMythic);
        darizavarePanel.SetActive(isMythic);
        autoFillButton.SetActive(needsMaterials && !IsAllItemsSet());
        Buy.OverrideInteractableFalse(!CanCraft);
    }
}
