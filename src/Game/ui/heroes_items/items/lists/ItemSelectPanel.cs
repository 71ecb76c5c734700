namespace Game;

/// <summary>
/// Lists the player's items for a hero: the stash as a grid of cards, or all items for one slot as rows. Items that the hero wears come
/// first.
/// </summary>
public sealed partial class ItemSelectPanel : CellDataProvider
{
    public PooledList ScrollRectController;
    public Label itemCountText;
    public SceneObject noItemsObj;

    /// <summary>Two tabs: items for the hero's class, and all items. Null in the list for a slot.</summary>
    public SceneObject? tabs;

    /// <summary>The tab with the items for the hero's class. Null in the list for a slot.</summary>
    public Toggle? toggle;

    /// <summary>Text of the tab with the items for the hero's class. Null in the list for a slot.</summary>
    public CustomLocalizedText? characterClassText;

    /// <summary>Details of the selected row. Null in the grid.</summary>
    public EquippedItemPanel_ItemSelectionWithDetailsPanel? equippedItemPanel_ItemSelectionWithDetailsPanel;

    /// <summary>The hero's stats above the details, so that the player sees what a tap changes. Null in the grid.</summary>
    public StatsPanel? heroStats;

    /// <summary>Canvas of the screen behind the list. Disabled while the list is open.</summary>
    public Canvas? canvasToDisable;

    public Character_Data? characterData;
    public EquipmentSlotType slotType;
    public InventoryFilter filter;

    /// <summary>Decides which items are listed. Null lists all items that heroes can wear.</summary>
    public InventoryFilterClass? inventoryFilter;
    public InventorySortType sortType = InventorySortType.Rarity;
    public List<PooledItemCardData> pooledItemsData = [];

    Camera mainCam;

    /// <summary>Number of the player's items when the list was last filled.</summary>
    int _owned;

    protected override void Created() => mainCam = MenuCameraController.CampCamera;

    /// <summary>Fills the list. This also runs after the details of an item were closed: the list then keeps its scroll position.</summary>
    protected override void Enabled()
    {
        GetItems();
        heroStats?.UpdateTexts();
        ShowScreenBehind(false);
    }

    protected override void Disabled()
    {
        SetNotifications();
        ShowScreenBehind(true);
    }

    /// <summary>Fills the list again when the number of the player's items has changed.</summary>
    protected override void Frame()
    {
        if (PlayerInventory.Items.Count != _owned)
            GetItems();
    }

    /// <summary>Lists all items that fit this slot.</summary>
    public void Init(EquipmentSlotType slotType, Character_Data? characterData, Canvas? canvasToDisable)
    {
        AssignData(slotType, characterData, canvasToDisable);
        heroStats?.Init(this.characterData!);
        Open(InventoryFilter.ItemSlot, this.characterData!.equippedItems.FilterFor(slotType));
    }

    /// <summary>Lists all items for the hero's class.</summary>
    public void Init(Character_Data characterData, Canvas? canvasToDisable)
    {
        AssignData(EquipmentSlotType.NA, characterData, canvasToDisable);
        characterClassText!.Apply("{CLASS} {ITEMS}",
            ("CLASS", characterData.characterClass.Word()), ("ITEMS", new LocalizedString(LocalizationTable.UI, "ClassItems")));
        toggle!.SetSilently(true);
        Open(InventoryFilter.CharacterOnly, FilterForHeroClass());
    }

    public void InitForAllItems(Canvas? canvasToDisable)
    {
        AssignData(EquipmentSlotType.NA, null, canvasToDisable);
        Open(InventoryFilter.None, null);
    }

    /// <summary>Unused. Lists items to craft with, except those that are already in the forge's slots.</summary>
    public void InitForCombine(Canvas? canvasToDisable, InventoryFilterClass inventoryFilter)
    {
        AssignData(EquipmentSlotType.NA, null, canvasToDisable);
        Open(InventoryFilter.ForCombine, inventoryFilter);
    }

    /// <summary>Sets the slot, the hero and the screen behind the list. If the hero is null, the previous hero stays.</summary>
    public void AssignData(EquipmentSlotType slotType, Character_Data? characterData, Canvas? canvasToDisable) =>
        (this.slotType, this.characterData, this.canvasToDisable) = (slotType, characterData ?? this.characterData, canvasToDisable);

    /// <summary>
    /// Lists the items for the hero's class. Keeps <see cref="filter"/>, so that <see cref="SetNotifications"/> still knows whether all
    /// items were listed before.
    /// </summary>
    public void OnClickThis(bool toggled)
    {
        if (toggled)
            Open(filter, FilterForHeroClass());
    }

    public void OnClickAll(bool toggled)
    {
        if (toggled)
            InitForAllItems(canvasToDisable);
    }

    public void SortOrderChanged(Dropdown dropdown)
    {
        sortType = (InventorySortType)dropdown.Value;
        Open(filter, inventoryFilter);
    }

    public void OnClickOpenStore() => EventManager.OpenInAppStorePanel(StoreOpenState.GearChest);

    public override IReadOnlyList<CellData> GetData() => pooledItemsData;

    public void GetItems()
    {
        _owned = PlayerInventory.Items.Count;
        var items = Sorter.Instance.SortItems(sortType, MyTools.Instance.GetItemsFromInventoryWithFilter(inventoryFilter));
        if (characterData is not null)
            items = MyTools.Instance.MoveEquippedItemToFirstPlace(items, characterData, sortType, slotType);
        if (filter == InventoryFilter.ForCombine && EventManager.GetSelectedItemsForCombine() is { } chosen)
            items.RemoveAll(chosen.Contains);
        CreatePooledItemDataList(items);
        InitializeScrollRectWithDelay();
        if (items is [var first, ..])
        {
            equippedItemPanel_ItemSelectionWithDetailsPanel.OrNull()?
                .Init(first, characterData!, slotType, isSelected: first == characterData!.equippedItems.GetItemBySlot(slotType));
        }
        int count = items.Count;
        itemCountText.Say(() => count.ToStringWithThousandSeperators());
        noItemsObj.SetActive(items.Count == 0);
    }

    public void CreatePooledItemDataList(List<Item> items) =>
        pooledItemsData = items.ConvertAll(item => new PooledItemCardData(item, characterData, slotType));

    /// <summary>Fills the list at the end of the frame, because its size isn't known before.</summary>
    public void InitializeScrollRectWithDelay() =>
        MyTools.Instance.WaitOneFrameToCallAction(() => ScrollRectController.OrNull()?.Replace(pooledItemsData));

    /// <summary>Removes the badges of the new items that were listed.</summary>
    public void SetNotifications()
    {
        CharacterClass[] classes = slotType != EquipmentSlotType.NA || filter == InventoryFilter.CharacterOnly
            ? [characterData!.characterClass]
            : filter == InventoryFilter.None ? Enum.GetValues<CharacterClass>()
            : [];
        EquipmentSlotType[] slots = slotType != EquipmentSlotType.NA ? [slotType] : Enum.GetValues<EquipmentSlotType>();
        var kinds = classes.SelectMany(_ => slots, MyTools.Instance.GetInGameNotificationTypeFromClassAndSlotType);
        foreach (var kind in kinds.Distinct().Where(static kind => kind != InGameNotificationType.NA))
            EventManager.RemoveNotification(kind, 0, 0);
    }

    InventoryFilterClass FilterForHeroClass()
    {
        var fitting = new InventoryFilterClass();
        fitting.SetClassFilter(characterData!.characterClass);
        return fitting;
    }

    /// <summary>Opens the list, scrolled to its top.</summary>
    void Open(InventoryFilter mode, InventoryFilterClass? newFilter)
    {
        (filter, inventoryFilter) = (mode, newFilter);
        tabs.OrNull()?.SetActive(mode is InventoryFilter.None or InventoryFilter.CharacterOnly);
        ScrollRectController.Clear();
        if (Object.ActiveSelf)
            GetItems();
        else
            Object.SetActive(true);
    }

    void ShowScreenBehind(bool isOn)
    {
        canvasToDisable.OrNull()?.IsEnabled = isOn;
        mainCam.IsEnabled = isOn;
        EventManager.DeactivateCameraMouseControllsInMenu(!isOn);
    }
}
