namespace Game;

/// <summary>
/// A slot for a hero in a mine or on the expedition. It can be locked, empty or occupied. A click opens the list of heroes, unless the slot
/// is locked.
/// </summary>
public abstract partial class WorkSlotUi : Component
{
    const float LockedOpacity = .35f;

    public int index;
    public Button button;
    public CanvasGroup frame;
    public Sprite defaultOutline, defaultBackground, defaultAccent, plusSprite, lockedSprite;
    public Image outlineImg, backgroundImg, accentLImg, accentRImg, classIcon, characterImg, plusIcon;
    public AddressableImage characterAddressableImage;
    public CustomLocalizedText infoText;

    public Character_Data? characterData;
    public bool isUnlocked;

    protected abstract HeroSelectPanelOpenPurpose Purpose { get; }

    public void OnClick()
    {
        EventManager.OpenHeroSelectPanel(index, Purpose, OnHeroDetailsPanelClose);
        ShowMap(false);
    }

    public void OnHeroDetailsPanelClose() => ShowMap(true);

    /// <summary>
    /// Shows or hides the map's screen and markers. They would be visible behind the screen in which the player chooses a hero.
    /// </summary>
    protected virtual void ShowMap(bool isShown)
    {
        EventManager.ActivateMapPanelCanvas(isShown);
        MarkerLayer.AreShown = isShown;
    }

    /// <summary>Updates everything except the text.</summary>
    protected void ShowFrame()
    {
        button.Interactable = isUnlocked;
        frame.Opacity = isUnlocked ? 1 : LockedOpacity;
        var frames = (isUnlocked ? characterData?.characterRarity : Rarity.Common)?.Frames();
        (outlineImg.Sprite, backgroundImg.Sprite) = (frames?.outline ?? defaultOutline, frames?.background ?? defaultBackground);
        accentLImg.Sprite = accentRImg.Sprite = frames?.accent ?? defaultAccent;
        plusIcon.Sprite = isUnlocked ? plusSprite : lockedSprite;
        plusIcon.Object.SetActive(characterData is null);
        classIcon.Object.SetActive(characterData is not null);
        characterImg.Object.SetActive(characterData is not null);
        if (characterData is null)
            return;
        classIcon.ShowClassIcon(characterData);
        characterAddressableImage.ShowPortrait(characterData);
    }

    /// <summary>Writes the hero's class and level, and below them what the hero earns.</summary>
    protected void ShowHero(Character_Data hero, double earning, Func<double, string> written) => infoText.Apply(
        $"{{CHARACTERCLASS}} <size=12><color=#{hero.characterRarity.ColourCode()}>{{LV}}</color></size>{hero.levelData.currentLevel}"
        + "\r\n<color=#DCA22D>{EARNING}</color>",
        ("CHARACTERCLASS", hero.characterClass.Word()), Writing.LevelWord, ("EARNING", () => written(earning)));

    /// <summary>Writes two texts, one below the other. They are given by their keys in the table of UI texts.</summary>
    protected void ShowWords(string first, string second, string after = "") => infoText.Apply("{XX}\n{YY}" + after,
        ("XX", new LocalizedString(LocalizationTable.UI, first)), ("YY", new LocalizedString(LocalizationTable.UI, second)));

    /// <summary>Returns the number with one decimal place, which is left out if it is 0.</summary>
    protected static string Written(double amount) => Writing.Number(amount, "#,0.#");
}
