namespace Game;

/// <summary>A row in the list of items for a slot. A tap puts on an item that no hero wears, and a second tap takes it off again.</summary>
public sealed partial class ItemListUi : SlotItemView
{
    public const string SalvageLockedNamePrefix = "<size=80%><voffset=0.075em><sprite=15 color=#D3D1C6></voffset></size> ";

    /// <summary>Distance by which the left edge of a selected row's content is moved to the right.</summary>
    const float SelectedOffset = 32;

    /// <summary>Horizontal position of the arrow that marks a selected row.</summary>
    const float PointerIn = 10;

    /// <summary>Horizontal position of the hidden arrow while the row isn't selected.</summary>
    const float PointerOut = -40;

    public SceneObject notification;

    /// <summary>Icon of the item. Hidden for weapons and shields.</summary>
    public AddressableImage itemImage_Armor;

    /// <summary>Icon of a weapon or shield. Larger than the other icon, because weapons and shields fill less of their picture.</summary>
    public AddressableImage itemImage_Weapon;
    public Image background, accent;
    public RectTransform itemPanelRect, selectionIndicator;
    public CustomLocalizedText selectionOverlayText;
    public List<SceneObject> elementImgs = [];
    public bool isSelected;

    Tween? tween1, tween2, tween3;

    protected override string StatSpriteTags => "<size=90%><voffset=0.05em>";

    float ContentOffset
    {
        get => itemPanelRect.OffsetMin.X;
        set => itemPanelRect.OffsetMin = itemPanelRect.OffsetMin with { X = value };
    }

    float PointerPlace
    {
        get => selectionIndicator.AnchoredPosition.X;
        set => selectionIndicator.AnchoredPosition = selectionIndicator.AnchoredPosition with { X = value };
    }

    Image Pointer => selectionIndicator.Object.Get<Image>()!;

    protected override void Enabled()
    {
        EventManager.OnClickedOnItemInItemViewList += OnOtherItemClicked;
        EventManager.OnItemUpgraded += ItemUpgraded;
        EventManager.OnEquippedItemChangedFromEquippedItemPanel_ItemSelectionWithDetailsPanel += EquippedItemsChanged;
        EventManager.OnItemSalvageLockChanged += ItemSalvageLockChanged;
        if (item is not null)
            SetNameText();
    }

    protected override void Disabled()
    {
        EventManager.OnClickedOnItemInItemViewList -= OnOtherItemClicked;
        EventManager.OnItemUpgraded -= ItemUpgraded;
        EventManager.OnEquippedItemChangedFromEquippedItemPanel_ItemSelectionWithDetailsPanel -= EquippedItemsChanged;
        EventManager.OnItemSalvageLockChanged -= ItemSalvageLockChanged;
    }

    public void Init(Item item, Character_Data characterData, EquipmentSlotType slotType)
    {
        Take(item, characterData, slotType);
        SetTexts();
        SetImages();
        SetTween();
        notification.SetActive(EventManager.GetNotificationAmountWithID(item.Id, InGameNotificationType.NA) > 0);
    }

    /// <summary>
    /// Selects or deselects the row. If no hero wears the item, this hero puts it on. If he wears it in this slot and the row was selected,
    /// he takes it off.
    /// </summary>
    public void OnClick()
    {
        FindIfItemIsEquipped();
        if (isEquippedOnSelectedSlot && isSelected)
            Unequip();
        else if (!isEquipped)
            Equip();
        EquippedItemsChanged();
        if (isSelected)
            TweenDeselectedItem();
        else
            TweenSelectedItem();
        EventManager.ClickedOnItemInItemViewList(item, characterData, slotType, isSelected);
    }

    public void Equip() => characterData.PutOn(item, slotType);

    public void Unequip()
    {
        characterData.TakeOff(item);
        wasTakenOff = true;
    }

    public void OnOtherItemClicked(Item clicked, Character_Data? hero, EquipmentSlotType slot, bool becameSelected)
    {
        EquippedItemsChanged();
        if (clicked != item && becameSelected && isSelected)
            TweenDeselectedItem();
    }

    /// <summary>Updates the row after any item was enhanced, because its arrows compare the row's item with the worn one.</summary>
    public void ItemUpgraded(Item upgraded)
    {
        SetEnhanceText();
        SetStats();
    }

    public void EquippedItemsChanged()
    {
        FindIfItemIsEquipped();
        SetTexts();
        SetEquippedImages();
    }

    public void ItemSalvageLockChanged(Item changed, bool isLocked)
    {
        if (changed == item)
            SetNameText();
    }

    public void SetTexts()
    {
        SetNameText();
        levelText.ShowSmallLevel(item);
        SetEnhanceText();
        SetStats();
        SetWornCaption(selectionOverlayText);
        Get<Button>()!.Meaning = isEquippedOnSelectedSlot ? "Unequip" : "Equip";
    }

    public void SetNameText() => nameText.Apply(LocalizationTable.Items, item.Name, item.IsLocked() ? SalvageLockedNamePrefix : null, null);

    public void SetEnhanceText() => upgrateText.Text = item.Enhancement(Writing.Accent);

    public void SetImages()
    {
        SetEquippedImages();
        bool isHeld = slotType is EquipmentSlotType.Weapon or EquipmentSlotType.Shield or EquipmentSlotType.OffhandWeapon;
        itemImage_Weapon.Object.SetActive(isHeld);
        itemImage_Armor.Object.SetActive(!isHeld);
        (isHeld ? itemImage_Weapon : itemImage_Armor).ShowIcon(item);
        var frames = item.Rarity().Frames();
        (background.Sprite, accent.Sprite) = (frames.cardBG, frames.accent);
        nameText.tmpUi!.Colour = Theme.RarityText[(int)item.Rarity()];
        elementImgs.ShowElement(item);
    }

    /// <summary>Selects the row if the hero wears its item in this slot, otherwise deselects it. There is no animation.</summary>
    public void SetTween()
    {
        StopTweens();
        isSelected = isEquippedOnSelectedSlot;
        (ContentOffset, PointerPlace, Pointer.Opacity) = isSelected ? (SelectedOffset, PointerIn, 1) : (0, PointerOut, 0);
    }

    public void TweenSelectedItem() => Slide(selected: true, SelectedOffset, PointerIn, .15f, Ease.OutQuad);

    public void TweenDeselectedItem() => Slide(selected: false, 0, PointerOut, .125f, Ease.OutCubic);

    void Slide(bool selected, float offset, float pointerPlace, float pointerSeconds, Ease pointerEase)
    {
        StopTweens();
        isSelected = selected;
        tween1 = Tweens.To(() => ContentOffset, x => ContentOffset = x, offset, .1f).On(TweenClock.Physics).LivesWith(this);
        tween2 = Tweens.To(() => PointerPlace, x => PointerPlace = x, pointerPlace, pointerSeconds)
            .With(pointerEase).On(TweenClock.Physics).LivesWith(this);
        tween3 = Tweens.Fade(Pointer, selected ? 1 : 0, .3f).On(TweenClock.Physics).LivesWith(this);
    }

    void StopTweens()
    {
        tween1?.Kill();
        tween2?.Kill();
        tween3?.Kill();
    }
}
