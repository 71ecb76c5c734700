using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Game.Tests;

// Checks that the old games and their texts would reveal the loss of any saved field.
partial class OldGamesTests
{
    /// <summary>Saved fields that may be lost: the player still has everything without them.</summary>
    static readonly string[] Dispensable =
    [
        // No longer used.
        "retireUpgradeSaveDatas/steps",
        "InvasionGeneralSaveData/highestClearedTierBeforeCurrentInvasion", "dungeonSaveDatas/invasionTime",
        "dungeonSaveDatas/numberOfDungeonsCompletedInEachIslandInEachTierAtTheStartOfInvasion", "generalSaveData/closeTime",
        "communityEventRewardSave/isClaimed",
        // Calculated again from other saved fields or from the content.
        "MainQuestDatas/index", "MainQuestDatas/isActive", "InvasionGeneralSaveData/currentHighestClearedTier",
        "InvasionGeneralSaveData/highestClearedTier", "ContractsSaveData/explanationTextID", "ContractsSaveData/gemRewardAmount",
        "ContractsSaveData/isBonusContract", "ContractsSaveData/bossNameRequired",
        // Only needed during a run, and these games were saved in the camp.
        "ContractsSaveData/timerStartTime",
        // Always empty, because the only side quest is over as soon as it makes progress.
        "SideQuestManagerSaveData/activeQuestData",
        // Only used in dungeons. The other videos have records of the same class.
        "AdLimiterSaveData_GoldMultiplierAd/currentWatchCount", "AdLimiterSaveData_GoldMultiplierAd/contractCreationTime",
        // Only for statistics.
        "AnalyticsSaveData/isAnalyticsSent",
    ];

    /// <summary>
    /// Removes three fields, one at a time, and checks that the loss of each is
    /// noticed. LOST_FIELDS=1000 ./test --filter OldGames removes every field.
    /// </summary>
    [Fact]
    public void EveryFieldWouldBeMissed()
    {
        var fields = Names.SelectMany(static name => Records(name)).ToLookup(static one => one.field, static one => one.value);
        var busy = fields.Where(static field => !Dispensable.Contains(field.Key)).ToArray();
        var problems = busy.Where(static field => field.All(IsDefault)).Select(static field => $"no game has anything in {field.Key}").ToList();

        int tries = Math.Min(busy.Length, int.Parse(Environment.GetEnvironmentVariable("LOST_FIELDS") ?? "3"));
        var tried = Enumerable.Range(0, tries).Select(place => busy[place * busy.Length / tries].Key);
        problems.AddRange(tried.Where(static field => !Names.Any(name => IsMissed(field, name))).Select(static field => $"nobody misses {field}"));
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    /// <summary>Returns whether something is missing when the field has another name in the saved game than in the code.</summary>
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

    /// <summary>Returns all fields of all records in the game's preference store, named "key/field".</summary>
    static (string field, JsonNode? value)[] Records(string name)
    {
        using var folder = new SaveFolder();
        Unpack(name, folder);
        // The simulated services also save here, but their records don't belong to the player's game.
        return [.. Store(folder).Where(static entry => !entry.Key.StartsWith("Simulated."))
            .SelectMany(static entry => Fields(Parse(entry.Value)).Select(one => ($"{entry.Key}/{one.field}", one.value)))];
    }

    /// <summary>Returns the fields of a record and of all records in it. The attributes of an item count as fields.</summary>
    static IEnumerable<(string field, JsonNode? value)> Fields(JsonNode? node) => (Parse(node) ?? node) switch
    {
        JsonObject record when record["name"] is { } name => Fields(record["value"]).Prepend(($"{name}", record["value"])),
        JsonObject record => record.SelectMany(static one => Fields(one.Value).Prepend((one.Key, one.Value))),
        JsonArray list => list.SelectMany(Fields),
        _ => [],
    };

    static bool IsDefault(JsonNode? value) =>
        value?.ToJsonString() is null or "0" or "0.0" or "-1" or "false" or "\"\"" or "[]" or "[-1,-1,-1]" or "\"0001-01-01T00:00:00\"";

    /// <summary>Returns null if the value isn't a record or a list.</summary>
    static JsonNode? Parse(JsonNode? value) =>
        value is JsonValue text && text.TryGetValue(out string? json) && json is ['{' or '[', ..] ? JsonNode.Parse(json) : null;

    /// <summary>Reads the preference store from its file. The first line of the file is a checksum.</summary>
    static JsonObject Store(string folder) => JsonNode.Parse(File.ReadAllText(Preferences.FileIn(folder)).Split('\n', 2)[1])!.AsObject();
}
