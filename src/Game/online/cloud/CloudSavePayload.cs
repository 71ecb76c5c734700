using System.Globalization;
using System.Text;

namespace Game;

/// <summary>
/// Packs the player's save into one block of data, and restores it. The data is a JSON object with one text per key, the items first. It is
/// compressed and written as Base64.
/// </summary>
public static partial class CloudSavePayload
{
    /// <summary>Size in bytes above which a save is reported as too large. Such a save is uploaded all the same.</summary>
    public const int MaxRecommendedBytes = 3 << 20;

    const string Items = SaveManager.InventoryName;

    static SaveManager Saves => Scenes.Find<SaveManager>()!;

    /// <summary>Packs what was saved last, not the current state of the game.</summary>
    /// <exception cref="UnreadableFileException">
    /// The items can't be read. A cloud save without items must never replace a good one.
    /// </exception>
    public static byte[] Build(string logTag) => Pack(Collect(), logTag);

    /// <summary>Returns all values that belong in the cloud save, as they were last saved on this device.</summary>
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
        // Replaces the narrow space in the times of some countries, because the game's font lacks it.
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
    /// Restores either the whole save or nothing. If this returns true, <see cref="GameManager.ReloadGame"/> must follow in the same frame,
    /// because the memory still holds the old game.
    /// </summary>
    public static async Task<bool> Apply(byte[] data, string logTag)
    {
        // Error text for the current step. It is reported if the step fails.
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

    /// <summary>Writes one value to the preference store. Unknown keys are ignored, because the data comes from outside.</summary>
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
