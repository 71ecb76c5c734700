/*
 * Keeps the details in step with the selection in the item list. While enabled, it listens to two
 * events: a selection runs Init, which takes over item, hero and slot, refreshes the texts and
 * marks through UpdateUi, and shows or hides the panel; a changed lock only updates the lock sign.
 * The buttons act on the item of the last Init, so Init must have run before they are used.
 */
namespace Game;

/// <summary>
/// Shows details of the selected item, below the list of items for a slot. The button "Equip" can also take the item from another hero.
/// </summary>
public sealed partial class EquippedItemPanel_ItemSelectionWithDetailsPanel : SlotItemView
{
    /// <summary>Parent of all visible parts. Hidden while no row is selected.</summary>
    public SceneObject panel;
    public AddressableImage addressableImage;
    public Image background, accent, accentGradient, elementImg;

    /// <summary>Backgrounds of the item's picture, one for each rarity.</summary>
    public List<Sprite> rarityBgs = [];

    /// <summary>Frames of the item's picture, one for each rarity.</summary>
    public List<Sprite> rarityAccents = [];
    public TweenComponent itemImageTween;
    public ShineEffect uiShing;
    public SceneObject salvageLockedIndicator;

    /// <summary>Says that this hero wears the item, or in which hand he holds it.</summary>
    public CustomLocalizedText selectedText;

    /// <summary>Says what kind of item this is.</summary>
    public CustomLocalizedText customLocalizedText;
    public SceneObject bonusText, placeholderText;
    public CustomLocalizedText bonusLocalizedText;
    public SceneObject equipButton, forgeButton;
    public LockedButton? craftingPanelLockedButton;
    public ItemUpgradeUi itemUpgradeUi;

    /// <summary>
    /// The item of the previous Init, kept only to tell whether the next one brings a different
    /// item.
    /// </summary>
    Item? oldItem;

    /// <summary>
    /// Rich text tags that shrink what follows to 60% and raise it by 0.225em.
    /// </summary>
    protected override string StatSpriteTags => "<size=60%><voffset=0.225em>";

    protected override void Enabled()
    {
        EventManager.OnClickedOnItemInItemViewList += OnItemSelected;
        EventManager.OnItemSalvageLockChanged += ItemSalvageLockChanged;
    }

    /// <summary>
    /// Hiding the panel also makes the next Init count as new, even for the same item, so its
    /// pictures and effects start afresh.
    /// </summary>
    protected override void Disabled()
    {
        EventManager.OnClickedOnItemInItemViewList -= OnItemSelected;
        EventManager.OnItemSalvageLockChanged -= ItemSalvageLockChanged;
        panel.SetActive(false);
    }

    public void Init(Item item, Character_Data characterData, EquipmentSlotType slotType, bool isSelected)
    {
        // Must be worked out before oldItem is overwritten and the panel is shown. Selecting item
        // A again while its details are visible gives false, so the animation doesn't replay;
        // after the panel was hidden, A gives true.
        bool isNew = item != oldItem || !panel.ActiveInHierarchy;
        Take(item, characterData, slotType);
        oldItem = item;
        UpdateUi();
        if (isNew)
        {
            SetImages();
            PlayItemEffects();
        }
        itemUpgradeUi.Init(item, ItemUpgraded);
        forgeButton.SetActive(ForgeShortcut.IsOpen(craftingPanelLockedButton));
        panel.SetActive(isSelected);
    }

    public void OnItemSelected(Item item, Character_Data? characterData, EquipmentSlotType slotType, bool isSelected) =>
        Init(item, characterData!, slotType, isSelected);

    /// <summary>
    /// The item is put on before the event is raised, so listeners already find the new state.
    /// UpdateUi then looks up the wearer again, which updates the caption and the "Equip" button.
    /// </summary>
    public void OnClickEquip()
    {
        characterData.PutOn(item, slotType);
        EventManager.EquippedItemChangedFromEquippedItemPanel_ItemSelectionWithDetailsPanel();
        UpdateUi();
    }

    public void OnClickItemDetails() => EventManager.OpenItemDetailsPanelFromSlot(item, characterData, slotType, equippedCharacter);

    public void GoToForge() => ForgeShortcut.Take(this, item);

    /// <summary>
    /// Init hands this to itemUpgradeUi as a callback. It refreshes only the enhancement and the
    /// stats, and replays the effects although the item is the same.
    /// </summary>
    public void ItemUpgraded()
    {
        upgrateText.Text = item.Enhancement();
        SetStats();
        PlayItemEffects();
    }

    /// <summary>
    /// The event can concern any item, so others are ignored. The sign is set from the item's own
    /// state, not from isLocked.
    /// </summary>
    public void ItemSalvageLockChanged(Item changed, bool isLocked)
    {
        if (changed == item)
            SetSalvageLockedIndicator();
    }

    /// <summary>
    /// The wearer is looked up first, because the steps after it show the result. An item worn
    /// elsewhere keeps the "Equip" button.
    /// </summary>
    public void UpdateUi()
    {
        FindIfItemIsEquipped();
        SetTexts();
        SetEquippedImages();
        SetSalvageLockedIndicator();
        equipButton.SetActive(!isEquippedOnSelectedSlot);
    }

    public void SetTexts()
    {
        CustomDebug.Log("Item Name: " + item.Name);
        nameText.Apply(LocalizationTable.Items, item.Name);
        levelText.ShowLargeLevel(item);
        upgrateText.Text = item.Enhancement();
        SetStats();
        SetBonusText();
        SetWornCaption(selectedText);
        customLocalizedText.ShowKind(item);
    }

    public void SetBonusText()
    {
        bonusText.SetActive(bonusLocalizedText.ShowAffixes(item, characterData));
        // ActiveSelf ignores hidden parents. This matters because Init gets here before it shows
        // the panel: ActiveInHierarchy would be false then, and the placeholder would appear
        // beside the affixes.
        placeholderText.SetActive(!bonusText.ActiveSelf);
    }

    public void SetSalvageLockedIndicator() => salvageLockedIndicator.SetActive(item.IsLocked());

    public void SetImages()
    {
        var rarity = item.Rarity();
        addressableImage.ShowIcon(item);
        (background.Sprite, accent.Sprite, accentGradient.Colour) = (rarityBgs[(int)rarity], rarityAccents[(int)rarity], rarity.Tint());
        nameText.tmpUi!.Colour = Theme.RarityText[(int)rarity];
        // An item without an element gives a null sprite, and the next line then hides the mark
        // instead of showing an empty image.
        elementImg.Sprite = item.Element()?.elementBgImg;
        elementImg.Object.SetActive(elementImg.Sprite is not null);
    }

    void PlayItemEffects()
    {
        itemImageTween.Restart();
        uiShing.Restart();
    }
}
