using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Game.Tests;

// Whether these games and their texts would tell of each field that is lost.
partial class OldGamesTests
{
    /// <summary>Without them a player has everything he had.</summary>
    static readonly string[] Idle =
    [
        // Nothing fills them any more.
        "retireUpgradeSaveDatas/steps",
        "InvasionGeneralSaveData/highestClearedTierBeforeCurrentInvasion", "dungeonSaveDatas/invasionTime",
        "dungeonSaveDatas/numberOfDungeonsCompletedInEachIslandInEachTierAtTheStartOfInvasion", "generalSaveData/closeTime",
        "communityEventRewardSave/isClaimed",
        // Worked out anew from what is saved beside them, or from the content.
        "MainQuestDatas/index", "MainQuestDatas/isActive", "InvasionGeneralSaveData/currentHighestClearedTier",
        "InvasionGeneralSaveData/highestClearedTier", "ContractsSaveData/explanationTextID", "ContractsSaveData/gemRewardAmount",
        "ContractsSaveData/isBonusContract", "ContractsSaveData/bossNameRequired",
        // It counts from the beginning of a run to its end.
        "ContractsSaveData/timerStartTime",
        // Blank: the only side quest ends as soon as it gets on.
        "SideQuestManagerSaveData/activeQuestData",
        // Its button is in the dungeons. The others have records of the same class.
        "AdLimiterSaveData_GoldMultiplierAd/currentWatchCount", "AdLimiterSaveData_GoldMultiplierAd/contractCreationTime",
        // For the makers of the game.
        "AnalyticsSaveData/isAnalyticsSent",
    ];

    /// <summary>LOST_FIELDS=1000 ./test --filter OldGames is the long form: it takes every field away, one at a time.</summary>
    [Fact]
    public void EveryFieldWouldBeMissed()
    {
        var fields = Names.SelectMany(static name => Records(name)).ToLookup(static one => one.field, static one => one.value);
        var busy = fields.Where(static field => !Idle.Contains(field.Key)).ToArray();
        var problems = busy.Where(static field => field.All(IsDefault)).Select(static field => $"no game has anything in {field.Key}").ToList();

        int tries = Math.Min(busy.Length, int.Parse(Environment.GetEnvironmentVariable("LOST_FIELDS") ?? "3"));
        var tried = Enumerable.Range(0, tries).Select(place => busy[place * busy.Length / tries].Key);
        problems.AddRange(tried.Where(static field => !Names.Any(name => IsMissed(field, name))).Select(static field => $"nobody misses {field}"));
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    /// <summary>As the game looks to a version in which that field has another name.</summary>
    static bool IsMissed(string field, string name)
    {
        using var folder = new SaveFolder();
        var left = Unpack(name, folder);
        string[] path = field.Split('/');
        if (Parse(Store(folder)[path[0]]) is null)
            return false;
        using var game = new RealGame(folder, isReturning: false, utc: left, prepare: () =>
            Preferences.Set(path[0], Regex.Replace(Preferences.GetText(path[0]), $"""(?<="){Regex.Escape(path[1])}(?=\\*")""", "renamed")));
        return Losses(File.ReadLines(TextOf(name)), Look(game)).Any();
    }

    /// <summary>Of all records in its preference store, as "key/field".</summary>
    static (string field, JsonNode? value)[] Records(string name)
    {
        using var folder = new SaveFolder();
        Unpack(name, folder);
        // What the stand-ins remember is not in the player's game.
        return [.. Store(folder).Where(static entry => !entry.Key.StartsWith("Simulated."))
            .SelectMany(static entry => Fields(Parse(entry.Value)).Select(one => ($"{entry.Key}/{one.field}", one.value)))];
    }

    /// <summary>Also those of records within. An item's attributes are named like fields.</summary>
    static IEnumerable<(string field, JsonNode? value)> Fields(JsonNode? node) => (Parse(node) ?? node) switch
    {
        JsonObject record when record["name"] is { } name => Fields(record["value"]).Prepend(($"{name}", record["value"])),
        JsonObject record => record.SelectMany(static one => Fields(one.Value).Prepend((one.Key, one.Value))),
        JsonArray list => list.SelectMany(Fields),
        _ => [],
    };

    static bool IsDefault(JsonNode? value) =>
        value?.ToJsonString() is null or "0" or "0.0" or "-1" or "false" or "\"\"" or "[]" or "[-1,-1,-1]" or "\"0001-01-01T00:00:00\"";

    /// <summary>None for what is no record.</summary>
    static JsonNode? Parse(JsonNode? value) =>
        value is JsonValue text && text.TryGetValue(out string? json) && json is ['{' or '[', ..] ? JsonNode.Parse(json) : null;

    /// <summary>The preference store as it lies on the disk, behind the line with its checksum.</summary>
    static JsonObject Store(string folder) => JsonNode.Parse(File.ReadAllText(Preferences.FileIn(folder)).Split('\n', 2)[1])!.AsObject();
}
