using System.Globalization;

namespace Game;

/// <summary>
/// The data that is posted with a score: texts with short keys. Don't trust the data of other players, because it can contain anything.
/// </summary>
public static class ScoreMetadata
{
    public const string Rating = "pr", Country = "ct", Version = "v", Party = "pt";

    /// <summary>Version of the format of packed parties. Parties in any other version can't be opened.</summary>
    public const string KnownVersion = "1";

    /// <summary>Highest number of bytes that the leaderboard service accepts for one value, in UTF-8.</summary>
    public const int MostBytes = 1000;

    public static Dictionary<string, string> Of(double rating, string? country, List<Character_Data?> party) => new()
    {
        [Rating] = rating.ToString("0", CultureInfo.InvariantCulture),
        [Country] = country ?? "",
        [Version] = KnownVersion,
        [Party] = new LeaderboardMetadataCompressor().CompressWholeParty(party.ConvertAll(Describe), party.ConvertAll(DescribeItems)),
    };

    /// <summary>Reads posted data. Returns null if it isn't a JSON object with texts.</summary>
    public static Dictionary<string, string>? Read(string? json) => Json.General.TryRead(json, out Dictionary<string, string?>? map)
        ? map.Where(static pair => pair.Value is not null).ToDictionary(static pair => pair.Key, static pair => pair.Value!)
        : null;

    /// <summary>Returns the rating as text for a label. A text that isn't a number is only escaped.</summary>
    public static string ShownRating(string text) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out double rating) && double.IsFinite(rating)
            ? rating.ToStringWithThousandSeperators()
            : RichText.Escape(text);

    /// <summary>Returns the player's name as text for a label, without the number that the service has appended.</summary>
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
