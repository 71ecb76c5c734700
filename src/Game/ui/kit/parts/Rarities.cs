namespace Game;

/// <summary>Colours, frames and names of the rarities.</summary>
public static class Rarities
{
    /// <summary>Returns the rarity's colour as six hexadecimal digits without "#", for the tags in texts.</summary>
    public static string ColourCode(this Rarity rarity) => GameConstants.Instance.textRarityColorCodes[(int)rarity];

    public static Colour Tint(this Rarity rarity) => Colour.FromHtml("#" + rarity.ColourCode());

    public static CharacterSlotRarityOutlineAndAccent Frames(this Rarity rarity) =>
        GameConstants.Instance.characterSlotRarityOutlineAndAccents.Find(row => row.rarity == rarity);

    /// <summary>Returns the name of the rarity, which follows the selected language.</summary>
    public static LocalizedString Word(this Rarity rarity) => new(LocalizationTable.General, LocalizationKeys.GetLocalizationKey(rarity));

    /// <summary>Returns a list with one value for each rarity, from common to mythic.</summary>
    public static List<T> Each<T>(Func<Rarity, T> make) => [.. Enum.GetValues<Rarity>().Select(make)];
}
