using System.Globalization;

namespace Game;

/// <summary>What goes along with a score: texts under short keys. Those of other players can hold anything.</summary>
public static class ScoreMetadata
{
    public const string Rating = "pr", Country = "ct", Version = "v", Party = "pt";

    /// <summary>Of the party's form. Parties of any other can't be looked at.</summary>
    public const string KnownVersion = "1";

    /// <summary>For each value, in UTF-8.</summary>
    public const int MostBytes = 1000;

    public static Dictionary<string, string> Of(double rating, string? country, List<Character_Data?> party) => new()
    {
        [Rating] = rating.ToString("0", CultureInfo.InvariantCulture),
        [Country] = country ?? "",
        [Version] = KnownVersion,
        [Party] = new LeaderboardMetadataCompressor().CompressWholeParty(party.ConvertAll(Describe), party.ConvertAll(DescribeItems)),
    };

    /// <summary>None for a text that is no JSON object of texts.</summary>
    public static Dictionary<string, string>? Read(string? json) => Json.General.TryRead(json, out Dictionary<string, string?>? map)
        ? map.Where(static pair => pair.Value is not null).ToDictionary(static pair => pair.Key, static pair => pair.Value!)
        : null;

    /// <summary>Ready for a label. What is no number is shown as it came.</summary>
    public static string ShownRating(string text) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out double rating) && double.IsFinite(rating)
            ? rating.ToStringWithThousandSeperators()
            : RichText.Escape(text);

    /// <summary>Ready for a label, and without the number that the service has added.</summary>
    public static string ShownName(this LeaderboardEntry entry)
    {
        string name = entry.PlayerName ?? "";
        if (name.Contains('#'))
        {
            name = name[..name.IndexOfAny(['#', '＃'])];
            CustomDebug.Log(name);
        }
        return RichText.Escape(name);
    }

    static CharacterSaveData? Describe(Character_Data? hero)
    {
        if (hero is null)
            return null;
        var saved = new CharacterSaveData();
        saved.CreateSaveData(hero);
        return saved;
    }

    static List<ItemSaveData?>? DescribeItems(Character_Data? hero) =>
        hero?.equippedItems.slotsAndItems.ConvertAll(static slot =>
            slot.item is { } item ? new InventorySaverCustom().CreateItemSaveData(item) : null);
}
