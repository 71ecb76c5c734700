namespace Game;

/// <summary>Helpers that show the name, class and portrait of a hero.</summary>
public static class HeroLook
{
    /// <summary>
    /// Returns the hero's name in one line. Names from the story are translated. Any
    /// other name may come from another player, so its formatting tags are escaped.
    /// </summary>
    public static string ShownName(this Character_Data hero) =>
        StringTables.FindInAny(LocalizationTable.Heroes, hero.characterName)?.Replace("<br>", " ")
        ?? RichText.Escape(hero.characterName?.Replace("<br>", " ").ReplaceLineEndings(" "));

    /// <summary>Returns the first word of the hero's name, for places that are too small for the whole name.</summary>
    public static string FirstName(this Character_Data hero) => hero.ShownName().Split(' ')[0];

    /// <summary>Returns the name of the class, as a text that follows the selected language.</summary>
    public static LocalizedString Word(this CharacterClass characterClass) =>
        new(LocalizationTable.Heroes, LocalizationKeys.GetLocalizationKey(characterClass));

    /// <summary>Shows a text such as "Epic Warrior", with the rarity in its colour.</summary>
    public static void ShowRarityAndClass(this CustomLocalizedText text, Character_Data hero) => text.Apply(
        $"<color=#{hero.characterRarity.ColourCode()}>{{RARITY}}</color> {{CLASS}}",
        ("RARITY", hero.characterRarity.Word()), ("CLASS", hero.characterClass.Word()));

    public static void ShowClassIcon(this Image icon, Character_Data hero)
    {
        icon.Sprite = GameConstants.Instance.IconOf(hero.characterClass);
        icon.Colour = hero.characterRarity.Tint();
    }

    /// <returns>False if the hero's look doesn't exist. Then no portrait is shown.</returns>
    public static bool ShowPortrait(this AddressableImage portrait, Character_Data hero)
    {
        if (GameConstants.Instance.modularCharacters.Find(look => look.ID == hero.modularCharacterId) is { } found)
        {
            portrait.LoadImageAsync(found.characterSprite);
            return true;
        }
        portrait.CancelCurrentLoad();
        portrait.StopLoadingAnimation();
        portrait.image.IsEnabled = false;
        return false;
    }
}
