namespace Game;

/// <summary>The picker in which the player chooses items for the tabs of the forge.</summary>
public sealed partial class ItemSelectPanel_CraftingMenu : CellDataProvider
{
    enum Purpose
    {
        /// <summary>Choosing the base for crafting, or the item to reforge.</summary>
        Work,

        /// <summary>Choosing materials for crafting: the items for the slots beside the base.</summary>
        Materials,

        /// <summary>Choosing items to turn into currency.</summary>
        Salvage,
    }

    public PooledList ScrollRectController;
    public CustomLocalizedText headerText, selectedCountText;
    public Label itemCountText;
    public SceneObject noItemsObj, salvageContainer;
    public InventoryFilterAndSortPanel inventoryFilterAndSortPanel;

    /// <summary>Camera of the smithy. Disabled while the picker is open, because the picker covers the whole screen.</summary>
    public Camera mainCam;
    public Canvas canvasCombine, canvasSalvage;

    public InventoryFilter filterType;
    public InventoryFilterClass? inventoryFilter;
    public InventorySortType sortType = InventorySortType.Level;
    public List<Item> items = [];
    public List<PooledItemCardData> pooledItemsData = [];
    public SalvagePanel? salvagePanel;

    /// <summary>
    /// The items that the player has selected for salvage. While the picker is open for salvage, this is the salvage tab's own list.
    /// </summary>
    public List<Item> itemsSelectedForSalvage = [];

    /// <summary>
    /// Sort order for each purpose, as the player last chose it. By default, the lists for materials and salvage begin with the lowest
    /// level or rarity, because the chosen items are lost.
    /// </summary>
    readonly Dictionary<Purpose, InventorySortType> _orders = new()
    {
        [Purpose.Work] = InventorySortType.Level,
        // All materials have the same rarity, so sorting by rarity would be useless.
        [Purpose.Materials] = InventorySortType.Level_Reverse,
        [Purpose.Salvage] = InventorySortType.Rarity_Reverse,
    };
    Purpose _purpose;

    /// <summary>Number of items in the inventory when the list was built.</summary>
    int _owned;

    /// <param name="isPlayerFilter">
    /// If false, the player can't change the rarities, types and classes that the filter already sets. Ignored if the filter is null.
    /// </param>
    public void InitForCombine(InventoryFilterClass? inventoryFilter, bool isPlayerFilter, bool resetPlayerFilter)
    {
        if (inventoryFilter is null || isPlayerFilter)
            inventoryFilterAndSortPanel.InitAndResetFilter(ActivateFilter, inventoryFilter, resetPlayerFilter);
        else
            inventoryFilterAndSortPanel.InitIgnoringFilters(ActivateFilter, inventoryFilter);
        headerText.Apply(LocalizationTable.UI, "SelectForCraft");
        Open(InventoryFilter.ForCombine, inventoryFilter ?? Unworn(), canvasCombine);
    }

    /// <summary>
    /// Opens the picker for the salvage tab. The given filter is only used if the picker was last open for the craft tab. Otherwise, the
    /// picker keeps its last filter.
    /// </summary>
    public void InitForSalvage(SalvagePanel salvagePanel, InventoryFilterClass? inventoryFilter)
    {
        (this.salvagePanel, itemsSelectedForSalvage) = (salvagePanel, salvagePanel.items);
        inventoryFilterAndSortPanel.Init(ActivateFilter);
        headerText.Apply(LocalizationTable.UI, "SalvageUnused");
        CountSelection();
        var filter = filterType == InventoryFilter.ForCombine ? inventoryFilter : this.inventoryFilter;
        Open(InventoryFilter.ForSalvage, filter ?? Unworn(), canvasSalvage);
    }

    public void InitForReforge(InventoryFilterClass? inventoryFilter)
    {
        if (inventoryFilter is null)
            inventoryFilterAndSortPanel.InitAndResetFilter(ActivateFilter, null, resetPlayerFilter: true);
        else
            inventoryFilterAndSortPanel.InitIgnoringFilters(ActivateFilter, inventoryFilter);
        headerText.Apply(LocalizationTable.UI, "SelectForReforge");
        Open(InventoryFilter.ForReforge, inventoryFilter ?? WithAffixes(), canvasCombine);
    }

    /// <summary>Returns a filter for all items that no hero wears.</summary>
    public static InventoryFilterClass Unworn()
    {
        var filter = new InventoryFilterClass();
        filter.SetShowEquippedItems(false);
        return filter;
    }

    public void ActivateFilter(InventoryFilterClass? filter, InventorySortType sortType)
    {
        (inventoryFilter, this.sortType, _orders[_purpose]) = (filter, sortType, sortType);
        GetItems();
    }

    public override IReadOnlyList<CellData> GetData() => pooledItemsData;

    public void GetItems()
    {
        _owned = PlayerInventory.Items.Count;
        var found = MyTools.Instance.GetItemsFromInventoryWithFilter(inventoryFilter);
        // Rarity_Reverse sorts items of the same rarity from the highest level to the lowest. If the whole
        // list has one rarity, the weakest items should come first, so it is sorted by level instead.
        bool isByLevel = sortType == InventorySortType.Rarity_Reverse && found.TrueForAll(item => item.Rarity() == found[0].Rarity());
        items = Sorter.Instance.SortItems(isByLevel ? InventorySortType.Level_Reverse : sortType, found);
        if (filterType == InventoryFilter.ForCombine && EventManager.GetSelectedItemsForCombine() is { } inSlots)
            items.RemoveAll(inSlots.Contains);
        CreatePooledItemDataList();
        ScrollRectController.Clear();
        MyTools.Instance.WaitOneFrameToCallAction(() => ScrollRectController.OrNull()?.Initialize());
        noItemsObj.SetActive(items.Count == 0);
        int count = items.Count;
        itemCountText.Say(() => count.ToStringWithThousandSeperators());
    }

    public void CreatePooledItemDataList() => pooledItemsData = items.ConvertAll(item => filterType == InventoryFilter.ForSalvage
        ? new PooledItemCardData(item, filterType, salvagePanel!, OnClickSalvage)
        : new PooledItemCardData(item, filterType));

    // ------------------------------------------------------------ the selection for salvage

    public void OnClickSalvage(Item item)
    {
        if (itemsSelectedForSalvage.Contains(item))
            RemoveItemFromList(item);
        else
            AddItemToList(item);
        CountSelection();
    }

    public void AddItemToList(Item item)
    {
        if (!item.IsLocked() && !itemsSelectedForSalvage.Contains(item))
            itemsSelectedForSalvage.Add(item);
    }

    public void RemoveItemFromList(Item item) => itemsSelectedForSalvage.Remove(item);

    public void SalvageAll()
    {
        items.ForEach(AddItemToList);
        MarkAll(true);
    }

    public void ClearAllSelectedForSalvage()
    {
        salvagePanel!.OnClickClear();
        MarkAll(false);
    }

    public void OnClickAcceptForSalvage()
    {
        if (filterType != InventoryFilter.ForSalvage)
            return;
        salvagePanel!.InventoryClosed(itemsSelectedForSalvage);
        Object.SetActive(false);
    }

    // ------------------------------------------------------------

    protected override void Enabled() => mainCam.IsEnabled = false;

    /// <summary>Builds the list again if the number of items in the inventory has changed while the list is open.</summary>
    protected override void Frame()
    {
        if (PlayerInventory.Items.Count != _owned)
            GetItems();
    }

    protected override void Disabled()
    {
        canvasCombine.IsEnabled = canvasSalvage.IsEnabled = mainCam.IsEnabled = true;
        // Clears the salvage tab if the player leaves without accepting. After accepting, the tab has another list than the picker.
        if (salvagePanel.OrNull()?.items == itemsSelectedForSalvage)
            salvagePanel!.OnClickClear();
        itemsSelectedForSalvage = [];
        // Closes the picker if the whole menu is closed. Otherwise, the picker would reappear together with the menu.
        Object.SetActive(false);
    }

    static InventoryFilterClass WithAffixes()
    {
        var filter = new InventoryFilterClass();
        filter.SetShowEquippedItems(true);
        filter.SetShowItemsWithoutAffixes(false);
        return filter;
    }

    void Open(InventoryFilter mode, InventoryFilterClass filter, Canvas behind)
    {
        (filterType, inventoryFilter, behind.IsEnabled) = (mode, filter, false);
        inventoryFilterAndSortPanel.isForReforge = mode == InventoryFilter.ForReforge;
        _purpose = mode == InventoryFilter.ForSalvage ? Purpose.Salvage
            : mode == InventoryFilter.ForCombine && EventManager.GetCurrentlySelectedCraftingIndex() > 0 ? Purpose.Materials
            : Purpose.Work;
        sortType = _orders[_purpose];
        inventoryFilterAndSortPanel.Show(filter, sortType);
        salvageContainer.SetActive(mode == InventoryFilter.ForSalvage);
        GetItems();
        Object.SetActive(true);
    }

    void MarkAll(bool isChosen)
    {
        pooledItemsData.ForEach(card => card.AddItemToSalvage(isChosen));
        ScrollRectController.UpdateViews();
        CountSelection();
    }

    void CountSelection() => selectedCountText.Apply(LocalizationTable.UI, "SelectedItems", ("XX", itemsSelectedForSalvage.Count));
}
