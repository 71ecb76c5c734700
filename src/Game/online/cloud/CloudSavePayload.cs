using System.Globalization;
using System.Text;

namespace Game;

/// <summary>
/// Turns the whole save into one blob and back: a JSON object of texts, the items first, compressed into Base64 letters.
/// The tag that every operation takes begins its messages.
/// </summary>
public static partial class CloudSavePayload
{
    /// <summary>A larger blob is reported, and uploaded all the same.</summary>
    public const int MaxRecommendedBytes = 3 << 20;

    const string Items = SaveManager.InventoryName;

    static SaveManager Saves => Scenes.Find<SaveManager>()!;

    /// <summary>Of what has been saved, not of what is in memory.</summary>
    /// <exception cref="UnreadableFileException">A blob without its items must never take the place of a good one.</exception>
    public static byte[] Build(string logTag) => Pack(Collect(), logTag);

    /// <summary>All entries as they are at this moment.</summary>
    internal static OrderedDictionary<string, string> Collect()
    {
        OrderedDictionary<string, string> saves = new() { [Items] = Saves.PeekAtDisk(Items) };
        foreach (var (key, type) in playerprefSaveNamesAndTypes)
            saves.Add(key, GetPlayerPrefs(key, type));
        return saves;
    }

    internal static byte[] Pack(OrderedDictionary<string, string> saves, string logTag)
    {
        string json = Json.General.Write(saves), compressed = MyTools.Instance.CompressString(json);
        LogSaveSizeBreakdown(logTag, saves, json, compressed);
        return Encoding.UTF8.GetBytes(compressed);
    }

    public static CloudSaveMetadata BuildMetadata(string logTag)
    {
        var state = GlobalVariables.Instance;
        // Some countries put a narrow blank into their times, which the font lacks.
        string description = "savetime:" + Clock.Now.ToString("G", CultureInfo.CurrentCulture).Replace('\u202F', ' ');
        try
        {
            double gold = EventManager.GetCurrency(CurrencyType.Gold).amount, gems = EventManager.GetCurrency(CurrencyType.Diamonds).amount;
            description += string.Create(CultureInfo.InvariantCulture,
                $"|goldAmount:{CurrencyStringConverter.ConvertCurrencyToString(gold, "")}|gemAmount:{gems:F0}"
                + $"|itemAmount:{PlayerInventory.Items.Count}|heroAmount:{state.allCharacters.Count}");
        }
        catch (Exception error)
        {
            CloudSaveLog.Report($"{logTag}_SAVE_BUILDER_CRASH: {error.Message}", error);
            description += "|error_building_stats";
        }
        return new(description, state.GetTotalPlayTimeAsTimespan());
    }

    /// <summary>
    /// Commits all of the blob or nothing. After a true, <see cref="GameManager.ReloadGame"/> must follow in the same frame: what is in
    /// memory is the old game's.
    /// </summary>
    public static async Task<bool> Apply(byte[] data, string logTag)
    {
        // The report begins with the step that has failed.
        string step = "_DECOMPRESS_ERROR: Failed to decompress cloud save data: ";
        try
        {
            string json = await MyTools.Instance.DecompressStringAsync(Encoding.UTF8.GetString(data));
            step = "_JSON_PARSE_ERROR: Failed to deserialize save data: ";
            var saves = json.Trim() is "" or "null" ? [] : Json.General.Read<Dictionary<string, string?>>(json);
            step = "_LOAD_UNEXPECTED_ERROR: ";
            return Commit(logTag, saves.ToDictionary(static entry => entry.Key, static entry => entry.Value ?? ""));
        }
        catch (Exception error)
        {
            CloudSaveLog.Report(logTag + step + error.Message, error);
            return false;
        }
    }

    static bool Commit(string logTag, Dictionary<string, string> saves)
    {
        if (saves.Count == 0)
            return Refuse("_EMPTY_SAVES: Deserialized save data is null or empty");
        if (saves.Keys.FirstOrDefault(key => !SaveManager.Accepts(key, saves[key])) is { } damaged)
            return Refuse($"_DAMAGED_SAVE: '{damaged}' can't be read, so nothing was restored");
        return Saves.Replace(ApplyEntries, saves.GetValueOrDefault(Items))
            || Refuse("_COMMIT_ERROR: The disk refused the cloud save, so nothing was restored");

        void ApplyEntries()
        {
            InAppManager.KeepPurchases(() =>
            {
                foreach (var (key, value) in saves)
                    ApplyEntry(logTag, key, value);
            });
            CloudRescue.End();
        }

        bool Refuse(string reason)
        {
            CloudSaveLog.Report(logTag + reason);
            return false;
        }
    }

    /// <summary>Keys that are not in the table are ignored: a blob comes from outside.</summary>
    static void ApplyEntry(string logTag, string key, string value)
    {
        if (!playerprefSaveNamesAndTypes.TryGetValue(key, out var type))
            return;
        if (type == PlayerPrefsSaveType.String)
            Preferences.Set(key, value);
        else if (type == PlayerPrefsSaveType.Int)
            Preferences.Set(key, Number<int>("int"));
        else if (type == PlayerPrefsSaveType.Float)
            Preferences.Set(key, Number<float>("float"));

        T Number<T>(string kind) where T : struct, IParsable<T>
        {
            if (!T.TryParse(value, CultureInfo.InvariantCulture, out var number))
                CustomDebug.LogWarning($"[{logTag}] Failed to parse {kind} for key '{key}': '{value}' → using 0");
            return number;
        }
    }

    static string GetPlayerPrefs(string saveName, PlayerPrefsSaveType saveType) => saveType switch
    {
        PlayerPrefsSaveType.String => Preferences.GetText(saveName),
        PlayerPrefsSaveType.Int => Preferences.GetInt(saveName).ToString(CultureInfo.InvariantCulture),
        PlayerPrefsSaveType.Float => Preferences.GetFloat(saveName).ToString(CultureInfo.InvariantCulture),
        _ => "",
    };

    static void LogSaveSizeBreakdown(string logTag, OrderedDictionary<string, string> saves, string json, string compressedJson)
    {
        CustomDebug.Log($"[{logTag}] TOTAL SAVE SIZE | RawJson={Size(json)} | CompressedPayload={Size(compressedJson)}");
        foreach (var (key, value) in saves)
            CustomDebug.Log($"[{logTag}] SAVE KEY SIZE | {key} | Value={Size(value)} | ApproxEntryTotal={Size(key, value)}");

        static string Size(params string[] texts)
        {
            int bytes = texts.Sum(Encoding.UTF8.GetByteCount);
            return $"{FormatBytes(bytes)} ({bytes} B)";
        }
    }

    static string FormatBytes(int bytes) => bytes switch
    {
        < 1024 => $"{bytes} B",
        < 1048576 => string.Create(CultureInfo.InvariantCulture, $"{bytes / 1024f:F2} KB"),
        _ => string.Create(CultureInfo.InvariantCulture, $"{bytes / 1048576f:F2} MB"),
    };
}
