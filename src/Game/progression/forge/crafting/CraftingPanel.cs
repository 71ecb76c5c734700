namespace Game;

/// <summary>
/// The craft tab: a base in the first slot, materials in the three others. The base's rarity says what is done with them, which stands in
/// CraftingPanel.Crafting.cs; what it costs, in CraftingPanel.Prices.cs.
/// </summary>
public sealed partial class CraftingPanel : Component
{
    const int Slots = 4;

    public List<EquipmentSlotButton> equipmentSlotButtons = [];

    /// <summary>One for each slot: they warn of an item that a hero wears, or that is locked.</summary>
    public List<SceneObject> wornMarks = [], lockMarks = [];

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

    /// <summary>The slot that the player is filling.</summary>
    public int currentSelectedItemIndex = -1;

    /// <summary>What the player has ticked in the picker for the base, since the tab was opened.</summary>
    public InventoryFilterClass? playerCraftFilter;

    Item? Base => selectedItems[0];

    BuyButtonCraftPanel Buy => craftButton.Get<BuyButtonCraftPanel>()!;

    /// <param name="item">Becomes the base.</param>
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
            Offer(item);
        }
        else
        {
            selectedItems[currentSelectedItemIndex] = item;
        }
        SetEquipmentSlotButtons();
    }

    /// <summary>Never takes what is worn or locked.</summary>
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
        // Else a tap that finds nothing would look like one that was lost.
        if (!IsAllItemsSet())
            materialsText.Apply(LocalizationTable.UI, "TooFewMaterials");
    }

    /// <summary>These are answered while the tab is closed too.</summary>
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

    /// <summary>Of its rarity and type, for any class.</summary>
    static InventoryFilterClass MaterialsFor(Item item)
    {
        var filter = new InventoryFilterClass();
        filter.SetRarityFilter(item.Rarity());
        filter.SetItemTypeFilter(MyTools.Instance.GetItemType(item.Category));
        return filter;
    }

    /// <summary>Of money and of an item that can't grow, the button speaks by itself.</summary>
    LocalizedString? WhatIsLacking() => Base is null ? new(LocalizationTable.UI, "Choose the item to work on")
        : WouldUseUpLocked ? new(LocalizationTable.UI, "ItemIsLocked")
        : materialsPanel.ActiveSelf && !IsAllItemsSet() && !IsMaxed(Base) ? new(LocalizationTable.UI, "FillAllSlots")
        : null;

    void SetBase(Item item)
    {
        currentSelectedItemIndex = 0;
        AddItemToCombine(item);
    }

    /// <summary>Says what a new base costs and gives. The price holds for as long as it stays in its slot.</summary>
    void Offer(Item item)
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
        materialsText.Apply(LocalizationTable.UI, "Materials: same rarity and kind");
        materialsPanel.SetActive(needsMaterials);
        seperatorForMythic.SetActive(isMythic);
        darizavarePanel.SetActive(isMythic);
        autoFillButton.SetActive(needsMaterials && !IsAllItemsSet());
        Buy.OverrideInteractableFalse(!CanCraft);
    }
}
