namespace Game;

/// <summary>
/// The player's items as a hero sees them: the stash as a grid of cards, or everything for one slot as rows. What it wears comes first.
/// </summary>
public sealed partial class ItemSelectPanel : CellDataProvider
{
    public PooledList ScrollRectController;
    public Label itemCountText;
    public SceneObject noItemsObj;

    /// <summary>Only the grid has them: the choice between the hero's class and all items, the first of the two, and its caption.</summary>
    public SceneObject? tabs;
    public Toggle? toggle;
    public CustomLocalizedText? characterClassText;

    /// <summary>Only the list of a slot has them.</summary>
    public EquippedItemPanel_ItemSelectionWithDetailsPanel? equippedItemPanel_ItemSelectionWithDetailsPanel;

    /// <summary>Of the hero for whom the list is, so that a tap shows what it does to him.</summary>
    public StatsPanel? heroStats;

    /// <summary>It rests while the list covers everything, and so does the camera.</summary>
    public Canvas? canvasToDisable;

    public Character_Data? characterData;
    public EquipmentSlotType slotType;
    public InventoryFilter filter;

    /// <summary>None lets everything pass that can be worn.</summary>
    public InventoryFilterClass? inventoryFilter;
    public InventorySortType sortType = InventorySortType.Rarity;
    public List<PooledItemCardData> pooledItemsData = [];

    Camera mainCam;

    /// <summary>How many items the player had when they were listed.</summary>
    int _owned;

    protected override void Created() => mainCam = MenuCameraController.CampCamera;

    /// <summary>Also when the item view gives it back: then the list stays where it stood, and the hero may wear something else.</summary>
    protected override void Enabled()
    {
        GetItems();
        heroStats?.UpdateTexts();
        SetBehind(false);
    }

    protected override void Disabled()
    {
        SetNotifications();
        SetBehind(true);
    }

    /// <summary>What is bought in the store in front of it, or arrives late, is listed too.</summary>
    protected override void Frame()
    {
        if (PlayerInventory.Items.Count != _owned)
            GetItems();
    }

    /// <summary>Everything that fits this slot.</summary>
    public void Init(EquipmentSlotType slotType, Character_Data? characterData, Canvas? canvasToDisable)
    {
        AssignData(slotType, characterData, canvasToDisable);
        heroStats?.Init(this.characterData!);
        Open(InventoryFilter.ItemSlot, this.characterData!.equippedItems.FilterFor(slotType));
    }

    /// <summary>Everything that fits the hero's class.</summary>
    public void Init(Character_Data characterData, Canvas? canvasToDisable)
    {
        AssignData(EquipmentSlotType.NA, characterData, canvasToDisable);
        characterClassText!.Apply("{CLASS} {ITEMS}",
            ("CLASS", characterData.characterClass.Word()), ("ITEMS", new LocalizedString(LocalizationTable.UI, "ClassItems")));
        toggle!.SetSilently(true);
        Open(InventoryFilter.CharacterOnly, OfHeroClass());
    }

    public void InitForAllItems(Canvas? canvasToDisable)
    {
        AssignData(EquipmentSlotType.NA, null, canvasToDisable);
        Open(InventoryFilter.None, null);
    }

    /// <summary>Leaves out what lies in the forge's slots already.</summary>
    public void InitForCombine(Canvas? canvasToDisable, InventoryFilterClass inventoryFilter)
    {
        AssignData(EquipmentSlotType.NA, null, canvasToDisable);
        Open(InventoryFilter.ForCombine, inventoryFilter);
    }

    /// <summary>Without a hero the last one stays.</summary>
    public void AssignData(EquipmentSlotType slotType, Character_Data? characterData, Canvas? canvasToDisable) =>
        (this.slotType, this.characterData, this.canvasToDisable) = (slotType, characterData ?? this.characterData, canvasToDisable);

    /// <summary>The mode stays: after a look at all items, all of their badges go.</summary>
    public void OnClickThis(bool toggled)
    {
        if (toggled)
            Open(filter, OfHeroClass());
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

    /// <summary>The list needs its size first.</summary>
    public void InitializeScrollRectWithDelay() =>
        MyTools.Instance.WaitOneFrameToCallAction(() => ScrollRectController.OrNull()?.Replace(pooledItemsData));

    /// <summary>What has been looked at is no longer new.</summary>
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

    InventoryFilterClass OfHeroClass()
    {
        var fitting = new InventoryFilterClass();
        fitting.SetClassFilter(characterData!.characterClass);
        return fitting;
    }

    /// <summary>Shows a new list from its top.</summary>
    void Open(InventoryFilter mode, InventoryFilterClass? passing)
    {
        (filter, inventoryFilter) = (mode, passing);
        tabs.OrNull()?.SetActive(mode is InventoryFilter.None or InventoryFilter.CharacterOnly);
        ScrollRectController.Clear();
        if (Object.ActiveSelf)
            GetItems();
        else
            Object.SetActive(true);
    }

    void SetBehind(bool isOn)
    {
        canvasToDisable.OrNull()?.IsEnabled = isOn;
        mainCam.IsEnabled = isOn;
        EventManager.DeactivateCameraMouseControllsInMenu(!isOn);
    }
}
