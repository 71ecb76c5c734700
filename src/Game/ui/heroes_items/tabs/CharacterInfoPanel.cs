namespace Game;

/// <summary>The header of the screens about one hero: his name, rarity, class, level and experience.</summary>
public sealed partial class CharacterInfoPanel : Component
{
    public Label characterNameText, characterLevelText;
    public CustomLocalizedText characterMaxLevelText, characterRarityClassCustomLocalizedText;
    public Image characterClassIcon, characterRarityLevelBadge, maxLevelBackground;

    /// <summary>
    /// Backgrounds for the text with the highest level, one for each rarity. They are light for common and legendary heroes, otherwise
    /// dark.
    /// </summary>
    public List<Sprite> rarityMaxLevelBackgrounds = [];
    public XpPanel xpPanel;

    /// <summary>Unused: always null. Would show the hero's base power.</summary>
    public Label? baseHeroRatingText;

    public Character_Data? characterData;

    /// <summary>Shows the hero, or hides the header if there is none.</summary>
    public void Init(Character_Data? characterData)
    {
        this.characterData = characterData;
        Object.SetActive(characterData is not null);
        if (characterData is not { characterRarity: var rarity } hero)
            return;
        var tables = GameConstants.Instance;
        characterNameText.Say(() => hero.ShownName());
        characterRarityClassCustomLocalizedText.ShowRarityAndClass(hero);
        UpdateLevelText();
        characterMaxLevelText.Apply(LocalizationTable.UI, "MaxLv",
            [new StringVariableReferenceValue("XX", $"{tables.rarityCharacterMaxLevels[(int)rarity]}")],
            $"<color={(HasLightField(rarity) ? Writing.Dark : Writing.Light)}>");

        characterClassIcon.ShowClassIcon(hero);
        characterRarityLevelBadge.Sprite = tables.characterRarityLevelBadges.Find(row => row.rarity == rarity).characterRarityLevelBadge;
        maxLevelBackground.Sprite = rarityMaxLevelBackgrounds[(int)rarity];
        xpPanel.Init(hero);
    }

    public void UpdateLevelText() => characterLevelText.Text = $"{characterData?.levelData.currentLevel}";

    public void SetBaseHeroRating() => baseHeroRatingText?.Text = Writing.Number(EventManager.GetBaseHeroPower(characterData!), "0");

    static bool HasLightField(Rarity rarity) => rarity is Rarity.Common or Rarity.Legendary;
}

/// <summary>Shows the hero's experience on the way to the next level.</summary>
public sealed class XpPanel : Component
{
    const string Highlight = "<color=#CEBD6D>";

    public Slider slider;
    public Label xpText;
    public Character_Data characterData;

    public void Init(Character_Data characterData)
    {
        this.characterData = characterData;
        var level = characterData.levelData;
        if (level.currentLevel == level.maxLevel)
        {
            slider.Value = 1;
            xpText.Say(() => $"{Highlight}{Localizer.GetLocalizedString(LocalizationTable.UI, "MaxedOut")}</color>");
        }
        else
        {
            slider.Value = level.currentXpAmount == 0 ? 0 : level.currentXpAmount / level.requiredXpAmountToLevelUp;
            xpText.Say(() => $"{Highlight}{Writing.Short(level.currentXpAmount)}</color>/{Writing.Short(level.requiredXpAmountToLevelUp)} XP");
        }
        Object.SetActive(true);
    }

    public void Deactivate() => Object.SetActive(false);
}
