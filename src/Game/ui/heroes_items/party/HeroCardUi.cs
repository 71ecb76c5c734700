/*
 * Fills the roster's cards with a hero's details and connects them to the pooled list. The
 * template creates a cell whose card has its parts built by Lay, and SetData passes each list
 * entry on to Init. Init stores where the card was opened from, shows the hero and then marks his
 * workplace. A press opens the hero's details with those stored values. InitForRetirePanel takes a
 * shorter path that shows the hero without a workplace mark.
 */
namespace Game;

/// <summary>The card of a hero. In the roster, it also shows where he works.</summary>
public sealed partial class HeroCardUi : Component
{
    public Label heroPowerText, heroLevelText, heroNameText;
    public Image heroPowerImage, classIcon;
    public AddressableImage heroAddressableImage;
    public Image outline, background;
    public CustomLocalizedText rarityClassText;

    /// <summary>Backgrounds of the card, one for each rarity.</summary>
    public List<Sprite> heroCardBg = [];

    /// <summary>The mark that shows where the hero works.</summary>
    public SceneObject selectionOverlay;
    public CustomLocalizedText selectionOverlayText;

    /// <summary>Backgrounds of the mark that shows where the hero works: in the party, on the expedition, in a mine.</summary>
    public List<Sprite> selectionOverlayImage = [];
    public SceneObject notificationObj;

    public HeroSelectPanel? heroSelectPanel;
    public int slotIndex;
    public HeroSelectPanelOpenPurpose heroSelectPanelOpenPurpose;

    Character_Data characterData;

    public Character_Data CharacterData => characterData;

    public void Init(HeroSelectPanel heroSelectPanel, Character_Data characterData, int slotIndex,
        HeroSelectPanelOpenPurpose heroSelectPanelOpenPurpose)
    {
        (this.heroSelectPanel, this.slotIndex, this.heroSelectPanelOpenPurpose) = (heroSelectPanel, slotIndex, heroSelectPanelOpenPurpose);
        notificationObj.SetActive(EventManager.GetNotificationAmountWithID((uint)characterData.characterId,
            InGameNotificationType.NewCharacter) > 0);
        // Show must come first, because SetAssignmentMark reads the characterData that Show
        // stores.
        Show(characterData);
        SetAssignmentMark();
    }

    /// <summary>Shows a hero on a card that can't be pressed.</summary>
    public void InitForRetirePanel(Character_Data characterData)
    {
        CustomDebug.Log("InitForRetirePanel: " + characterData.characterName);
        Show(characterData);
        selectionOverlay.SetActive(false);
        // Init doesn't switch the button on again, so a card shown this way stays unpressable.
        Get<Button>()!.Interactable = false;
    }

    /// <summary>
    /// The purpose is converted by its number, so both enums must use the same number for the same
    /// purpose.
    /// </summary>
    public void OnClick() =>
        EventManager.OpenHeroDetailsPanel(heroSelectPanel, characterData, slotIndex, (HeroDetailsPanelOpenPurpose)heroSelectPanelOpenPurpose);

    /// <summary>
    /// The number of the rarity is the index into heroCardBg, so that list needs an entry for each
    /// rarity, in the order of the enum.
    /// </summary>
    void Show(Character_Data hero)
    {
        characterData = hero;
        var rarity = hero.characterRarity;
        // The doubled braces leave a literal {LV} in the text as a placeholder, while the level
        // itself is inserted here. At level 12 the text ends in "</font>12".
        heroLevelText.ShowLevel(
            $"{Writing.CaptionFont}<size=12><color=#{rarity.ColourCode()}>{{LV}} </color></size></font>{hero.levelData.currentLevel}");
        heroPowerText.Say(() => Writing.Short(hero.GetHeroPower()));
        heroNameText.Say(() => hero.ShownName());
        rarityClassText.ShowRarityAndClass(hero);

        heroPowerImage.Colour = rarity.Tint();
        classIcon.ShowClassIcon(hero);
        heroAddressableImage.ShowPortrait(hero);
        (outline.Sprite, background.Sprite) = (rarity.Frames().cardOutline, heroCardBg[(int)rarity]);
    }

    void SetAssignmentMark()
    {
        // The first match wins, so the party comes before the expedition and the expedition before
        // a mine. The last value is the index into selectionOverlayImage, which Lay fills in the
        // same order: a hero on the expedition gets 1, the second sprite. A hero who works nowhere
        // gets -1, which hides the mark and must not reach the list.
        var (key, ink, field) = characterData.IsInParty() ? ("Assigned", Writing.Dark, 0)
            : characterData.IsOnExpedition() ? ("Expedition", Writing.Light, 1)
            : characterData.IsInMine() ? ("Mining", Writing.Light, 2)
            : ("", "", -1);
        selectionOverlay.SetActive(field >= 0);
        if (field < 0)
            return;
        selectionOverlayText.Apply($"<color={ink}>{{TEXT}}", ("TEXT", new LocalizedString(LocalizationTable.UI, key)));
        selectionOverlay.Get<Image>()!.Sprite = selectionOverlayImage[field];
    }
}

/// <summary>The data of one card in the roster.</summary>
public sealed class PooledHeroCardData(
    HeroSelectPanel heroSelectPanel, Character_Data characterData, int slotIndex, HeroSelectPanelOpenPurpose heroSelectPanelOpenPurpose)
        : CellData
{
    public HeroSelectPanel heroSelectPanel = heroSelectPanel;
    public Character_Data characterData = characterData;
    public int slotIndex = slotIndex;
    public HeroSelectPanelOpenPurpose heroSelectPanelOpenPurpose = heroSelectPanelOpenPurpose;
}

/// <summary>A cell of the roster, with the card of a hero.</summary>
public sealed class PooledHeroCardView : CellView
{
    /// <summary>
    /// The card is added to the cell's own object, so Lay is called directly instead of Build,
    /// which would create a separate part.
    /// </summary>
    public static readonly Template Card = Ui.Template<PooledHeroCardView>("Hero Card", static (ui, cell) =>
        (cell.HeroCardUI = cell.Object.Add<HeroCardUi>()).Lay(ui));

    public HeroCardUi HeroCardUI;

    public override void SetData(CellData data)
    {
        base.SetData(data);
        // The list may only hold PooledHeroCardData here, since the cast throws for another kind
        // of cell data.
        var entry = (PooledHeroCardData)data;
        HeroCardUI.Init(entry.heroSelectPanel, entry.characterData, entry.slotIndex, entry.heroSelectPanelOpenPurpose);
    }
}
