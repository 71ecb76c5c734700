namespace Game;

/// <summary>How a rarity looks on heroes and items.</summary>
public static class Rarities
{
    /// <summary>Six digits without "#", for the tags of a text.</summary>
    public static string ColourCode(this Rarity rarity) => GameConstants.Instance.textRarityColorCodes[(int)rarity];

    public static Colour Tint(this Rarity rarity) => Colour.FromHtml("#" + rarity.ColourCode());

    public static CharacterSlotRarityOutlineAndAccent Frames(this Rarity rarity) =>
        GameConstants.Instance.characterSlotRarityOutlineAndAccents.Find(row => row.rarity == rarity);

    /// <summary>Its name, in whatever language is chosen.</summary>
    public static LocalizedString Word(this Rarity rarity) => new(LocalizationTable.General, LocalizationKeys.GetLocalizationKey(rarity));

    /// <summary>One of something for each rarity, in their order.</summary>
    public static List<T> Each<T>(Func<Rarity, T> make) => [.. Enum.GetValues<Rarity>().Select(make)];
}
