/*
 * Shows one place in a party, filled or empty, and decides what a press on it does. The Init
 * overloads that take a screen store it and then call the shared one, which redraws the texts and
 * images. If only the shared overload is used, both screens stay null and the slot merely displays
 * another player's hero. Init leaves the highlight and the badges alone, so SetSelectedCharacter
 * has to be called for them.
 */
namespace Game;

/// <summary>One of the three slots of a party. Used on the party screen, before a dungeon, and for the party of another player.</summary>
public sealed partial class HeroSlotPanel : Component
{
    public Label heroPowerText;
    public CustomLocalizedText heroInfoCustomLocalizedText;

    /// <summary>Marks the slot of the selected hero.</summary>
    public SceneObject selectionOverlay;
    public SceneObject plusIcon, gradient;

    /// <summary>Button that takes the hero out of the party. Null except on the party screen.</summary>
    public SceneObject? removeButton;
    public Image classIcon, characterImg;
    public AddressableImage characterAddressableImage;
    public Image outlineImg, backgroundImg, accentRImg, accentLImg;
    public Sprite defaultOutline, defaultBackground, defaultAccent;
    public NotificationUI_Inventory notificationUI_Inventory;
    public NotificationUI notificationNewCharacter;
    public Button button;

    public Character_Data? characterData;
    public int index;

    /// <summary>The party screen, if it shows this slot. Otherwise null.</summary>
    public HeroesPanel? heroesPanel;

    /// <summary>The screen before a dungeon, if it shows this slot. Otherwise null.</summary>
    public MapHeroSelectPanel? mapHeroSelectPanel;

    bool IsInspected => heroesPanel == null && mapHeroSelectPanel == null;

    public void Init(HeroesPanel heroesPanel, int index, Character_Data? characterData)
    {
        this.heroesPanel = heroesPanel;
        Init(index, characterData);
    }

    public void Init(int index, MapHeroSelectPanel mapHeroSelectPanel, Character_Data? characterData)
    {
        this.mapHeroSelectPanel = mapHeroSelectPanel;
        Init(index, characterData);
    }

    /// <summary>
    /// The hero is stored before drawing, because SetTexts and SetImages read him from the field.
    /// Null draws an empty slot.
    /// </summary>
    public void Init(int index, Character_Data? characterData)
    {
        (this.index, this.characterData) = (index, characterData);
        SetTexts();
        SetImages();
    }

    /// <param name="focused">The selected hero. His badges are on the tab bar instead of here.</param>
    public void SetSelectedCharacter(Character_Data? focused)
    {
        // Without the null check, an empty slot would be highlighted whenever no hero is selected,
        // because null equals null.
        selectionOverlay.SetActive(focused is not null && focused == characterData);
        button.Meaning = selectionOverlay.ActiveSelf ? "Replace" : null;
        notificationUI_Inventory.Object.SetActive(characterData is not null && characterData != focused);
        // An active object implies that characterData isn't null, because the line above requires
        // it.
        if (notificationUI_Inventory.Object.ActiveSelf)
        {
            notificationUI_Inventory.CharacterData = characterData;
            notificationUI_Inventory.Init(characterData!.characterClass);
        }
        notificationNewCharacter.Object.SetActive(characterData is null);
    }

    /// <summary>
    /// On the party screen, the first press on a filled slot selects its hero, and a press on the
    /// selected slot opens the roster to replace him. Empty slots there and slots before a dungeon
    /// open the roster at once.
    /// </summary>
    public void OnClick()
    {
        // An empty slot can't get here, because SetImages makes its button unpressable. The slot
        // index -1 keeps CanAssign false in the details.
        if (IsInspected)
            EventManager.OpenHeroDetailsPanel(null, characterData!, -1, HeroDetailsPanelOpenPurpose.InspectOtherUserHero);
        else if (heroesPanel != null && characterData is not null && !selectionOverlay.ActiveSelf)
            heroesPanel.ChangeFocusedCharacterFromSlot(characterData);
        else
            OpenHeroSelectPanel();
    }

    public void OpenHeroSelectPanel()
    {
        // OnClick has already handled slots without a screen, so if this one is null, heroesPanel
        // is set.
        if (mapHeroSelectPanel == null)
        {
            heroesPanel!.OpenRoster(index, EnableHeroesPanelCanvas);
            return;
        }
        // OpenMapUi is handed over as the way back, since the map's own screen is closed right
        // after this.
        EventManager.OpenHeroSelectPanel(index, HeroSelectPanelOpenPurpose.HeroSelectForGroup, mapHeroSelectPanel.OpenMapUi);
        mapHeroSelectPanel.CloseMapUi();
    }

    public void EnableHeroesPanelCanvas() => heroesPanel!.EnableCanvas();

    /// <summary>Takes the hero out of the party. The party screen saves this when the player leaves it.</summary>
    public void OnClickRemove()
    {
        // The button's state dates from the last SetImages, so the permission is checked again at
        // the press.
        if (!Workplaces.MayHeroesLeave)
            return;
        // The hero must leave before Init, which replaces characterData with null.
        characterData?.LeaveParty();
        Init(index, null);
        SetSelectedCharacter(null);
        EventManager.UpdateHeroRatingUi();
        heroesPanel!.HeroRemovedWithRemoveButton();
    }

    public void SetTexts()
    {
        heroPowerText.Object.SetActive(characterData is not null);
        if (characterData is not { } hero)
        {
            heroPowerText.Text = $"<sprite=7 color={Writing.Accent}> 0";
            heroInfoCustomLocalizedText.Apply(LocalizationTable.UI, "EmptySlot");
            return;
        }
        string colour = "#" + hero.characterRarity.ColourCode();
        // Names in doubled braces stay in the text as placeholders for the values passed along
        // with it. Only the colour and the font are inserted here.
        heroInfoCustomLocalizedText.Apply(
            $"<color={colour}>{{RARITY}}</color><br>{{CLASS}}<size=12><color={colour}> {{LV}} </color><size=14>{Writing.NumberFont}{{LEVEL}}",
            ("RARITY", hero.characterRarity.Word()), ("CLASS", hero.characterClass.Word()), ("LEVEL", hero.levelData.currentLevel),
            Writing.LevelWord);
        heroPowerText.Say(() => $"<sprite=7 color={colour}> {Writing.Short(hero.GetHeroPower())}");
    }

    public void SetImages()
    {
        bool isFilled = characterData is not null;
        button.Interactable = isFilled || !IsInspected;
        plusIcon.SetActive(!isFilled && !IsInspected);
        // The portrait's parent is switched instead of the portrait, so that the field behind the
        // class icon disappears with it. The remove button is null in slots built without one.
        foreach (var part in (ReadOnlySpan<SceneObject?>)[classIcon.Object, characterImg.Transform.Parent!.Object, gradient, removeButton])
            part?.SetActive(isFilled);
        if (removeButton != null)
            removeButton.Get<Button>()!.Interactable = Workplaces.MayHeroesLeave;

        // An empty slot has no frames, so each sprite below falls back to the default that Build
        // stored.
        var frames = characterData?.characterRarity.Frames();
        (outlineImg.Sprite, backgroundImg.Sprite) = (frames?.outline ?? defaultOutline, frames?.background ?? defaultBackground);
        accentLImg.Sprite = accentRImg.Sprite = frames?.accent ?? defaultAccent;
        // The old portrait and class icon may stay in place, because their objects were hidden
        // above.
        if (characterData is not { } hero)
            return;
        classIcon.ShowClassIcon(hero);
        CustomDebug.Log("Setting hero image for character: " + hero.characterName);
        if (!characterAddressableImage.ShowPortrait(hero))
            CustomDebug.LogError(
                $"No modular character with ID {hero.modularCharacterId} (class {hero.characterClass}, rarity {hero.characterRarity})");
    }
}
