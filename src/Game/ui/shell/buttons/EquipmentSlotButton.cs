namespace Game;

/// <summary>Shows an item in a frame, or an empty slot: for a hero's equipment, for the forge, or only to look at.</summary>
public sealed partial class EquipmentSlotButton : Component
{
    /// <summary>
    /// The slot that this button is for. <see cref="EquipmentSlotType.Offhand"/> means the second hand, whatever the hero's class holds
    /// there.
    /// </summary>
    public EquipmentSlotType itemType;
    public Image emptyIcon, accentL, accentR, outline, background;
    public SceneObject notification;
    public AddressableImage itemAddressableImage;
    public Image? itemImage;

    /// <summary>Icons of an empty second hand: for a shield, for a weapon, and for a weapon that needs both hands.</summary>
    public List<Sprite> images = [];
    public Label levelText;

    /// <summary>Index of this slot in the forge.</summary>
    public int itemSlotIndex;
    public Item? item;
    public EquipmentSlotType _itemType;
    public Character_Data? characterData;
    public Sprite? accentDefault, outlineDefault, backgroundDefault;
    public Sprite lockIcon, plusIcon;
    public InventoryFilterClass? inventoryFilterClass;
    public EquipmentPanel? equipmentPanel;
    public CraftingPanel? craftingPanel;

    /// <summary>Icons of the elements: fire, cold, lightning, poison.</summary>
    public List<SceneObject> elementImgs = [];
    public CharacterPanelOpenedFrom openedFrom;

    Button Button => Get<Button>()!;

    public void Init(EquipmentPanel? equipmentPanel, Character_Data characterData, CharacterPanelOpenedFrom openedFrom)
    {
        (this.equipmentPanel, this.characterData, this.openedFrom) = (equipmentPanel, characterData, openedFrom);
        _itemType = itemType == EquipmentSlotType.Offhand
            ? MyTools.Instance.GetOffhandSlotTypeOfCharacterClass(characterData.characterClass)
            : itemType;
        ShowWorn();
        bool isOthers = openedFrom == CharacterPanelOpenedFrom.HeroInspectPanel;
        Button.Clicked.RemoveAll();
        Button.Clicked.Add(isOthers ? OpenItemDetailsPanel : OpenItemSelectPanel);
        Button.Interactable = !isOthers || item is not null;
        UpdateNewItemBadge();
    }

    public void InitForShowingLoot(Item item)
    {
        this.item = item;
        SetImages();
        (Button.Interactable, Button.LooksDim) = (false, false);
        notification.SetActive(false);
    }

    public void InitForCombine(CraftingPanel craftingPanel, bool locked, InventoryFilterClass? inventoryFilterClass, Item? item)
    {
        (this.item, this.inventoryFilterClass, this.craftingPanel) = (item, inventoryFilterClass, craftingPanel);
        emptyIcon.Sprite = locked ? lockIcon : plusIcon;
        Button.Interactable = !locked;
        if (!locked)
            Button.Clicked.RemoveAll();
        SetImages();
        notification.SetActive(false);
    }

    public void OpenItemSelectPanel()
    {
        var slot = _itemType == EquipmentSlotType.TwoHandedSecondHand ? EquipmentSlotType.Weapon : _itemType;
        EventManager.OpenItemSelectPanelList(slot, characterData!, GetCanvasToDisable());
        HideOwners();
    }

    public void OpenItemDetailsPanel() => EventManager.OpenItemDetailsPanel(item!, null, null, ItemDetailsPanelOpenState.InspectOtherUserItem);

    public void OpenItemSelectPanelForCraft() => OpenPicker(itemSlotIndex);

    public void OpenItemSelectPanelForReforge() => OpenPicker(-1);

    public void OpenItemSelectPanelWithFilter()
    {
        EventManager.OpenItemDetailsPanelForCombine(GetCanvasToDisable(), inventoryFilterClass!);
        HideOwners();
    }

    public Canvas? GetCanvasToDisable() => equipmentPanel?.Get<Canvas>();

    public void EquippedItemsChanged(Character_Data character, EquipmentSlotType equipmentSlot)
    {
        if (character != characterData)
            return;
        if (equipmentSlot == _itemType || equipmentSlot == EquipmentSlotType.Weapon && _itemType == EquipmentSlotType.TwoHandedSecondHand)
            ShowWorn();
        else
            MarkIfFillable();
    }

    public void SetText()
    {
        levelText.Object.SetActive(item is not null);
        if (item is null)
            return;
        string colour = GameConstants.Instance.textRarityColorCodes[(int)item.Get<Rarity>("Rarity")];
        levelText.ShowLevel($"<color=#{colour}>{{LV}} </color><size=14>{Writing.NumberFont}{item.Get<int>("Level")}");
    }

    public void SetImages()
    {
        emptyIcon.Object.SetActive(item is null);
        if (item is null && itemType == EquipmentSlotType.Offhand)
            emptyIcon.Sprite =
                images[_itemType switch { EquipmentSlotType.OffhandWeapon => 1, EquipmentSlotType.TwoHandedSecondHand => 2, _ => 0 }];
        itemAddressableImage.Transform.Parent!.Object.SetActive(item is not null);
        itemAddressableImage.Object.SetActive(item is not null);
        itemImage?.Object.SetActive(false);
        if (item is null)
        {
            ShowFrame(accentDefault, outlineDefault, backgroundDefault);
        }
        else
        {
            itemAddressableImage.LoadImageAsync(item.Get<AssetReference>("IconRef")!);
            var frame = item.Rarity().Frames();
            ShowFrame(frame.accent, frame.outline, frame.background);
        }
        elementImgs.ShowElement(item);
    }

    protected override void Enabled()
    {
        if (characterData is not null)
        {
            ShowWorn();
            UpdateNewItemBadge();
        }
        EventManager.OnCharacterEquippedItemsChanged += EquippedItemsChanged;
        // The store may open in front of this screen, and sell an item that fits the slot.
        EventManager.OnUpdateNotificationUIs += MarkIfFillable;
    }

    protected override void Disabled()
    {
        EventManager.OnCharacterEquippedItemsChanged -= EquippedItemsChanged;
        EventManager.OnUpdateNotificationUIs -= MarkIfFillable;
    }

    void ShowWorn()
    {
        item = characterData!.equippedItems.GetItemBySlot(_itemType);
        SetText();
        SetImages();
        MarkIfFillable();
    }

    /// <summary>
    /// Marks an empty slot if the player has an item for it. Also called when other slots change, because a dagger from one hand fits the
    /// other.
    /// </summary>
    void MarkIfFillable()
    {
        if (item is not null || characterData is null)
            return;
        bool isWaiting = openedFrom != CharacterPanelOpenedFrom.HeroInspectPanel && characterData.equippedItems.IsWaiting(_itemType);
        emptyIcon.Colour = isWaiting ? Theme.Better : EmptyInk;
        outline.Sprite = isWaiting ? Pieces.CardFrame(Theme.Better) : outlineDefault;
    }

    /// <summary>Updates the badge for new items, and hides it on heroes of other players.</summary>
    void UpdateNewItemBadge()
    {
        if (Get<NotificationUI_Inventory>() is { } news)
        {
            news.CharacterData = characterData;
            news.Init(characterData!.characterClass);
        }
        notification.SetActive(openedFrom != CharacterPanelOpenedFrom.HeroInspectPanel);
    }

    void ShowFrame(Sprite? accent, Sprite? edge, Sprite? field)
    {
        Show(accentL, accent);
        Show(accentR, accent);
        Show(outline, edge);
        Show(background, field);

        static void Show(Image image, Sprite? sprite) => (image.Sprite, image.IsEnabled) = (sprite, sprite is not null);
    }

    void OpenPicker(int slot)
    {
        craftingPanel!.OpenInventory(inventoryFilterClass, slot);
        GetCanvasToDisable()?.IsEnabled = false;
    }

    void HideOwners()
    {
        GetCanvasToDisable()?.IsEnabled = false;
        craftingPanel?.Transform.Parent?.Object.Get<Canvas>()?.IsEnabled = false;
    }
}
