/*
 * Keeps the viewed item with its hero, wearer and slot, and writes them into the controls that Lay
 * has built. The longer Init overloads store this state and pass it to SetAllAndEnable, which
 * resets, fills and finally shows the panel; the short one fills only what a forge result needs.
 * Whether selectedCharacter and itemOwnerCharacter are the same hero decides between the "worn"
 * view and the comparison. The handlers for equipping and unequipping change that state and call
 * the same Set methods again, and ItemUpgradeUi calls UpdatePanel after each enhancement.
 */
namespace Game;

/// <summary>Shows the details of an item, and what would change for a hero if he wore it.</summary>
public sealed partial class ItemDetailsPanel : Component
{
    /// <summary>Distance by which the item moves to the right, to make room for the card of the worn item.</summary>
    const float BesideWornItem = 62.9f;

    public AddressableImage itemAddressableImage;
    public Image accentR, accentL, background, rarityBgColor;
    public Rays rays;
    public List<SceneObject> elementImgs = [];
    public CustomLocalizedText itemNameText, itemTypeText, classText;
    public Label levelText, enhanceText;

    /// <summary>
    /// Each of these is a whole field with icon, name and value.
    /// </summary>
    public SceneObject stats1, stats2;
    public Image statImage1, statImage2;
    public CustomLocalizedText stat1NameText, stat2NameText;
    public Label stat1ValueText, stat2ValueText;
    public SceneObject bonusText;
    public CustomLocalizedText bonusLocalizedText;

    /// <summary>The mark that says who wears the item.</summary>
    public SceneObject equippedIndicator;
    public Image equippedIndicatorImage;
    public Sprite equippedSprite, onOtherHeroSprite;
    public CustomLocalizedText equippedText;

    /// <summary>
    /// The parts that slide when the wearer changes. PutPartsBack expects a CanvasGroup on each,
    /// and zero as its resting position.
    /// </summary>
    public SceneObject thisItemPanel, compareItemPanel, compareSeperator, equippedPanel, statsComparePanel;
    public ItemUpgradeUi itemUpgradeUi;

    public Item item;

    /// <summary>The hero for whom the item is viewed.</summary>
    public Character_Data? selectedCharacter;

    /// <summary>The hero who wears the item.</summary>
    public Character_Data? itemOwnerCharacter;
    /// <summary>
    /// The slot whose worn item is compared with this one. The Init for forge results leaves it
    /// unchanged, since without a hero there is nothing to look up.
    /// </summary>
    public EquipmentSlotType slotType;
    public ItemDetailsPanelOpenState itemDetailsPanelOpenState;

    /// <summary>
    /// In this state the player can only look: enhancing, buttons, lock and the enhancement cap are
    /// hidden.
    /// </summary>
    bool IsInspected => itemDetailsPanelOpenState == ItemDetailsPanelOpenState.InspectOtherUserItem;

    /// <summary>
    /// Null without a hero or with an empty slot. It can also be the viewed item itself, so check
    /// ShouldCompareItems before comparing.
    /// </summary>
    Item? WornItem => selectedCharacter?.equippedItems.GetItemBySlot(slotType);

    /// <summary>Blocks the camera controls. Other code must unblock them when the details are closed.</summary>
    protected override void Enabled() => EventManager.DeactivateCameraMouseControllsInMenu(true);

    /// <summary>
    /// The caller names the slot, which matters for weapons that can be held in either hand. The
    /// overload without a slot derives it from the item.
    /// </summary>
    public void Init(Item item, Character_Data? v, EquipmentSlotType slotType, Character_Data? itemOwnerCharacter,
        ItemDetailsPanelOpenState itemDetailsPanelOpenState)
    {
        (this.item, selectedCharacter, this.slotType) = (item, v, slotType);
        (this.itemOwnerCharacter, this.itemDetailsPanelOpenState) = (itemOwnerCharacter, itemDetailsPanelOpenState);
        SetAllAndEnable();
    }

    public void Init(Item item, Character_Data? selectedCharacter, Character_Data? itemOwnerCharacter,
        ItemDetailsPanelOpenState itemDetailsPanelOpenState) =>
        Init(item, selectedCharacter, GameConstants.Instance.GetItemSlotTypeByItem(item), itemOwnerCharacter, itemDetailsPanelOpenState);

    /// <summary>Shows only the item, as a result of the forge. Buttons and the hero's stats aren't updated.</summary>
    public void Init(Item item, ItemDetailsPanelOpenState itemDetailsPanelOpenState)
    {
        (this.item, selectedCharacter, itemOwnerCharacter, this.itemDetailsPanelOpenState) = (item, null, null, itemDetailsPanelOpenState);
        // Both heroes are null here, so ShouldCompareItems is false and the stats appear as plain
        // numbers.
        SetImage();
        SetTexts();
        SetStats();
        Object.SetActive(true);
    }

    public void SetAllAndEnable()
    {
        // Must come first: it moves thisItemPanel back to zero, and SetItemCardPosition then
        // shifts it again if a worn item is shown beside it.
        PutPartsBack();
        // An inspected item is never handed to the enhancing controls, so they can't change it.
        itemUpgradeUi.Object.SetActive(!IsInspected);
        if (!IsInspected)
            itemUpgradeUi.Init(item, UpdatePanel);
        SetImage();
        SetTexts();
        SetStats();
        SetEquipIndicator();
        SetButtons();
        SetItemCardPosition();
        SetPanels();
        // Comes last, so that the panel appears with its new contents.
        Object.SetActive(true);
    }

    /// <summary>Updates the details after the item was enhanced.</summary>
    public void UpdatePanel()
    {
        // Refreshes only what depends on the enhancement level. Names, affixes and buttons stay as
        // they are.
        SetEnhanceText();
        SetStats();
        CompareHeroStats();
        TweenComponent.RestartAll(Object, ScreenParts.Bounce);
    }

    public void SetImage()
    {
        itemAddressableImage.ShowIcon(item);
        var frames = item.Rarity().Frames();
        background.Sprite = frames.backgroundItemCardBig;
        accentR.Sprite = accentL.Sprite = frames.accentItemCardBig;
        rays.Colour = item.Rarity().Tint().Lighter(.2f).Cover(.7f);
        elementImgs.ShowElement(item);
        // An ordinary change of the toggle would run OnLockToggleValueChanged, which saves the
        // inventory. Showing an item must not do that.
        lockToggle.SetSilently(item.IsLocked());
    }

    public void SetTexts()
    {
        SetEnhanceText();
        // ShowAffixes returns whether the block is to be visible.
        bonusText.SetActive(bonusLocalizedText.ShowAffixes(item, selectedCharacter));
        itemNameText.Apply(LocalizationTable.Items, item.Name);
        // The rarity's number is the index, so the colours must be in the order of the enum and
        // cover all its values.
        itemNameText.tmpUi!.Colour = Theme.RarityText[(int)item.Rarity()];
        classText.ShowClass(item);
        itemTypeText.ShowKind(item);
        levelText.ShowLargeLevel(item);
    }

    public void SetEnhanceText() => enhanceText.Text = item.Enhancement(withCap: !IsInspected);

    public void SetStats()
    {
        // Needs at least two entries. An item with a single stat must have 0 as the second value,
        // which hides the second field.
        var leading = item.LeadingStats();
        SetStatsImageAndText(leading[0].stat, leading[0].value, leading[1].stat, leading[1].value);
    }

    public void SetStatsImageAndText(StatType stat1, int stat1Value, StatType stat2, int stat2Value)
    {
        SetRarityBgColor(rarityBgColor);
        stats1.SetActive(true);
        SetStat(stat1, stat1Value, statImage1, stat1NameText, stat1ValueText);
        stats2.SetActive(stat2Value != 0);
        SetStat(stat2, stat2Value, statImage2, stat2NameText, stat2ValueText);
    }

    /// <summary>
    /// The last two hex digits are the opacity: 05 is 5 of 255, about 2%, so the colour is only a
    /// faint tint. This works only if ColourCode returns six digits without "#".
    /// </summary>
    public void SetRarityBgColor(Image image) => image.Colour = Colour.FromHtml($"#{item.Rarity().ColourCode()}05");

    /// <summary>
    /// The null check is needed because two nulls are equal: an item that nobody wears, viewed
    /// without a hero, would otherwise count as worn.
    /// </summary>
    public bool IsItemEquippedOnThisCharacter() => selectedCharacter is not null && itemOwnerCharacter == selectedCharacter;

    /// <summary>Whether the item is compared with the worn one: the hero could wear it, but has another item in that slot.</summary>
    public bool ShouldCompareItems() =>
        selectedCharacter is { } hero && item.Fits(hero) && !IsItemEquippedOnThisCharacter() && WornItem is not null;

    /// <summary>
    /// Returns 1 if the value is higher than that of the worn item, -1 if it is lower, and 0 if they are equal. Also returns 0 if the value
    /// is 0.
    /// </summary>
    public int IsThisItemsStatBetterThanComparedItem(StatType stat, int statValue) =>
        statValue == 0 ? 0 : Math.Sign(statValue.CompareTo(WornItem!.Stat(stat)));

    /// <summary>
    /// Call only while ShouldCompareItems is true, because a value other than 0 is compared with
    /// WornItem without a null check. With 100 on the worn item, 120 gives 1 and 80 gives -1.
    /// </summary>
    public string SetComparisonToStatText(StatType stat, int statValue) =>
        Writing.Compared(statValue.ToStringWithThousandSeperators(), IsThisItemsStatBetterThanComparedItem(stat, statValue), gap: " ");

    public void SetEquipIndicator()
    {
        // Hidden when nobody wears the item, and also when it is viewed without a hero, even if
        // someone wears it.
        equippedIndicator.SetActive(selectedCharacter is not null && itemOwnerCharacter is not null);
        equippedIndicatorImage.Sprite = IsItemEquippedOnThisCharacter() ? equippedSprite : onOtherHeroSprite;
        equippedText.Apply(LocalizationTable.UI, IsItemEquippedOnThisCharacter() ? "Equipped" : "OnOtherHero");
    }

    /// <summary>
    /// Sets at once the position where the "ItemPanelMoveOut" animation would end, because no
    /// animation plays on opening.
    /// </summary>
    public void SetItemCardPosition() =>
        thisItemPanel.Transform.LocalPosition = thisItemPanel.Transform.LocalPosition with { X = ShouldCompareItems() ? BesideWornItem : 0 };

    public void SetPanels()
    {
        lockToggle.Transform.Parent!.Object.SetActive(!IsInspected);
        // Without a hero the whole row disappears, whichever of the two panels inside it is
        // active.
        heroBlock.SetActive(selectedCharacter is not null);
        equippedPanel.SetActive(IsItemEquippedOnThisCharacter());
        statsComparePanel.SetActive(!IsItemEquippedOnThisCharacter());
        CompareHeroStats();
        ShowWornItem();
    }

    /// <summary>
    /// Does nothing if the hero already wears the item, because there is no change to preview.
    /// </summary>
    void CompareHeroStats()
    {
        if (selectedCharacter is not null && !IsItemEquippedOnThisCharacter())
            statsComparePanel.Get<StatsItemComparePanel>()!.Init(selectedCharacter, item, slotType);
    }

    /// <summary>
    /// The card is searched among inactive objects too, because the whole panel can still be hidden
    /// at this point. OnClickEquip doesn't call this method: there the old card slides out and is
    /// hidden by its own animation.
    /// </summary>
    void ShowWornItem()
    {
        compareSeperator.SetActive(ShouldCompareItems());
        compareItemPanel.SetActive(ShouldCompareItems());
        if (ShouldCompareItems())
            compareItemPanel.GetInChildren<ItemCardUi>(inactive: true)!.InitForCompare(WornItem!);
    }

    void SetStat(StatType stat, int value, Image icon, CustomLocalizedText name, Label text)
    {
        icon.ShowStatIcon(stat, item);
        // The name of the enum value is the key in the table, so renaming a StatType breaks the
        // lookup.
        name.Apply(LocalizationTable.UI, $"{stat}");
        // The function checks ShouldCompareItems each time it is called, but the value is fixed
        // here. After a change of the item's stats, SetStats must run again.
        text.Say(() => ShouldCompareItems() ? SetComparisonToStatText(stat, value) : value.ToStringWithThousandSeperators());
    }
}
