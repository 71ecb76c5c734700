namespace Game;

/// <summary>What every card and header says and shows of a hero.</summary>
public static class HeroLook
{
    /// <summary>
    /// In one line. Heroes of the story have a translated name; any other may come from another player, and is never read as tags.
    /// </summary>
    public static string ShownName(this Character_Data hero) =>
        StringTables.FindInAny(LocalizationTable.Heroes, hero.characterName)?.Replace("<br>", " ")
        ?? RichText.Escape(hero.characterName?.Replace("<br>", " ").ReplaceLineEndings(" "));

    /// <summary>For where the whole name has no room.</summary>
    public static string FirstName(this Character_Data hero) => hero.ShownName().Split(' ')[0];

    /// <summary>Its name, in whatever language is chosen.</summary>
    public static LocalizedString Word(this CharacterClass characterClass) =>
        new(LocalizationTable.Heroes, LocalizationKeys.GetLocalizationKey(characterClass));

    /// <summary>"Epic Warrior", the first word in its colour.</summary>
    public static void ShowRarityAndClass(this CustomLocalizedText text, Character_Data hero) => text.Apply(
        $"<color=#{hero.characterRarity.ColourCode()}>{{RARITY}}</color> {{CLASS}}",
        ("RARITY", hero.characterRarity.Word()), ("CLASS", hero.characterClass.Word()));

    public static void ShowClassIcon(this Image icon, Character_Data hero)
    {
        icon.Sprite = GameConstants.Instance.IconOf(hero.characterClass);
        icon.Colour = hero.characterRarity.Tint();
    }

    /// <returns>False for a look that doesn't exist: then there is no portrait.</returns>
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
