namespace Game;

/// <summary>
/// The small card of an item. Each Init method shows it for another purpose; those for the forge are in ItemCardUi.Forge.cs. Lists reuse
/// their cards, so each Init method must reset everything.
/// </summary>
public sealed partial class ItemCardUi : Component
{
    public AddressableImage addressableImage;
    public Image outline, background;

    /// <summary>The mark that says that a hero wears the item.</summary>
    public SceneObject selectionOverlay;
    public CustomLocalizedText equippedText;

    /// <summary>
    /// Backgrounds of the mark on a worn item: the first if <see cref="isEquippedByThisCharacter"/> is true, otherwise the second.
    /// </summary>
    public List<Sprite> selectionOverlayImage = [];
    public Label levelText;
    public SceneObject stats1, stats2;
    public Image statImage1, statImage2;
    public Label statText1, statText2;
    public SceneObject notification;
    public List<SceneObject> elementImgs = [];

    /// <summary>Marks for the item's affixes. If there are fewer affixes than marks, the marks furthest to the left are hidden.</summary>
    public List<Image> affixImages = [];
    public Sprite perfectAffixSprite, rerolledAffixSprite, normalAffixSprite;

    /// <summary>The hero for whom the item is shown.</summary>
    public Character_Data? characterData;

    /// <summary>The slot for which the item is shown.</summary>
    public EquipmentSlotType slotType;

    /// <summary>Whether any hero wears the item. Always false in the forge, and if the card isn't shown for a hero.</summary>
    public bool isEquipped;

    /// <summary>Whether the hero for whom the item is shown wears it. In the lists of the forge: whether any hero wears the item.</summary>
    public bool isEquippedByThisCharacter;

    /// <summary>The hero who wears the item, or null. Always null in the forge, and if the card isn't shown for a hero.</summary>
    public Character_Data? equippedCharacter;

    Item item;

    public Item Item => item;

    Button Button => Get<Button>()!;

    /// <summary>Shows an item in the stash. A tap opens the item's details.</summary>
    public void Init(Item item, Character_Data? characterData, EquipmentSlotType slotType)
    {
        ResetView();
        // Uses the slot in which the hero wears the item. So a weapon that is taken off and equipped again returns to the same hand.
        if (slotType == EquipmentSlotType.NA && characterData is not null)
            slotType = characterData.SlotHolding(item);
        Wearing.SetItemSlotTypeIfNotGiven(ref slotType, item);
        (this.item, this.characterData, this.slotType) = (item, characterData, slotType);
        FindIfItemIsEquipped();
        Draw(OpenItemDetailsPanel);
        notification.SetActive(EventManager.GetNotificationAmountWithID(item.Id, InGameNotificationType.NA) > 0);
    }

    /// <summary>Shows the picture of the item with this name, for example as a daily reward.</summary>
    public void Init(string itemName)
    {
        ResetView();
        if (new ItemCreator().CreateItem(itemName) is not { } made)
        {
            SetImagesCardEmpty();
            return;
        }
        item = made;
        SetImages();
    }

    public void InitForInGameLootDrop(Item item)
    {
        ResetView();
        this.item = item;
        Draw(tap: null);
        SetLevelText(false);
    }

    /// <summary>Shows the item that the hero wears, next to the item whose details are open.</summary>
    public void InitForCompare(Item item)
    {
        ResetView();
        this.item = item;
        FindIfItemIsEquipped();
        Draw(tap: null);
    }

    public void OpenItemDetailsPanel() => EventManager.OpenItemDetailsPanelFromSlot(item, characterData!, slotType, equippedCharacter);

    public void ResetView()
    {
        (equippedCharacter, isEquipped, isEquippedByThisCharacter) = (null, false, false);
        foreach (var mark in (ReadOnlySpan<SceneObject>)[salvageOverlay, salvageOverlayRemoveBtn, maxedOutOverlay, lockedOverlay,
            notification])
            mark.SetActive(false);
        Button.Interactable = true;
        Button.Clicked.RemoveAll();
        elementImgs.ShowElement(null);
    }

    public void FindIfItemIsEquipped()
    {
        if (characterData is null)
            return;
        equippedCharacter = item.Wearer();
        isEquipped = equippedCharacter is not null;
        isEquippedByThisCharacter = equippedCharacter?.characterId == characterData.characterId;
    }

    public void SetIsSelected()
    {
        selectionOverlay.SetActive(isEquippedByThisCharacter || isEquipped);
        if (!selectionOverlay.ActiveSelf)
            return;
        equippedText.Apply(LocalizationTable.UI, isEquippedByThisCharacter ? "Equipped" : "OnOtherHero");
        selectionOverlay.Get<Image>()!.Sprite = selectionOverlayImage[isEquippedByThisCharacter ? 0 : 1];
    }

    public void SetLevelText(bool show)
    {
        levelText.Object.SetActive(show);
        if (show)
            levelText.ShowSmallLevel(item);
    }

    public void SetStats()
    {
        var leading = item.LeadingStats();
        SetStatsImageAndText(leading[0].stat, leading[0].value, leading[1].stat, leading[1].value);
    }

    public void SetStatsImageAndText(StatType stat1, int stat1Value, StatType stat2, int stat2Value)
    {
        stats1.SetActive(true);
        statImage1.ShowStatIcon(stat1, item);
        statText1.Say(() => Writing.Short(stat1Value));
        stats2.SetActive(stat2Value != 0);
        statImage2.ShowStatIcon(stat2, item);
        statText2.Say(() => Writing.Short(stat2Value));
    }

    public void SetImages()
    {
        addressableImage.ShowIcon(item);
        SetFrame(item.Rarity().Frames());
        elementImgs.ShowElement(item);
        SetBonusStatImages();
        addressableImage.Object.SetActive(true);
    }

    public void SetImagesCardEmpty()
    {
        foreach (var mark in affixImages)
            mark.Object.SetActive(false);
        elementImgs.ShowElement(null);
        foreach (var part in (ReadOnlySpan<SceneObject>)[addressableImage.Object, levelText.Object, stats1, stats2])
            part.SetActive(false);
        SetFrame(GameConstants.Instance.characterSlotRarityOutlineAndAccentsNormal);
    }

    public void SetBonusStatImages()
    {
        var affixes = ItemBonusStats.Of(item);
        int rerolled = item.Get<int>("RerolledAffixIndex");
        for (int place = 0; place < affixImages.Count; place++)
        {
            var mark = affixImages[place];
            int affix = place - (affixImages.Count - affixes.statids.Count);
            mark.Object.SetActive(affix >= 0);
            if (affix < 0)
                continue;
            bool isPerfect = affixes.IsPerfectStat(item.Rarity(), affix);
            mark.Sprite = affix == rerolled ? rerolledAffixSprite : isPerfect ? perfectAffixSprite : normalAffixSprite;
            mark.Colour = Colour.FromHtml(isPerfect ? "#FFB82D" : affix == ItemBonusStats.MythicPlace ? "#DEAB8C" : Writing.Light);
        }
    }

    /// <param name="tap">What a tap does. If null, the card can't be pressed.</param>
    void Draw(Action? tap)
    {
        SetImages();
        SetStats();
        SetLevelText(true);
        SetIsSelected();
        Button.Interactable = tap is not null;
        if (tap is not null)
            Button.Clicked.Add(tap);
    }

    void SetFrame(CharacterSlotRarityOutlineAndAccent frames) => (background.Sprite, outline.Sprite) = (frames.cardBG, frames.cardOutline);
}
