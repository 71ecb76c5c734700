using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Game;

/// <summary>Provides values that can be changed for all players without a new version of the game.</summary>
public sealed partial class RemoteConfigManager : Component
{
    /// <summary>
    /// Preference key of an error that happened while a dungeon's values were calculated. It is reported the next time the service becomes
    /// available.
    /// </summary>
    const string PendingError = DungeonInvasionModeData.PendingErrorKey;

    static readonly Dictionary<string, string> Defaults = new()
    {
        ["DungeonGoldDropMultiplier"] = "1",
        ["EndGameGoldMultiplierAppearChance"] = "60",
        ["DifficultyMultiplier"] = "1",
        ["DifficultyMultiplierProgressive"] = "1.2",
        ["DungeonDifficulties"] = "[]",
        ["MobHealthMultiplier"] = "1",
        ["MobAttackMultiplier"] = "1",
        ["BossHealthMultiplier"] = "1",
        ["BossAttackMultiplier"] = "1",
        ["ItemUpgradePriceMultiplier"] = "1",
        ["HeroUpgradePriceMultiplier"] = "1",
        ["IsInterstitialActive"] = "false",
        ["ShowInterstitialEveryXDungeon"] = "2",
        ["HeroChest_1_Price"] = "0",
        ["HeroChest_2_Price"] = "0",
        ["ItemChest_1_Price"] = "0",
        ["ItemChest_2_Price"] = "0",
        ["DungeonLength"] = "1",
        ["SalvageGoldMultiplier"] = "1",
        ["AdLimiterValues"] = "[]",
        ["CommunityEventValuesData"] = "",
        ["ControlledRandomValues"] = "",
        ["StartingTutorialID"] = "0",
        ["StoreItemCurrencyValues"] = "",
    };

    public static RemoteConfigManager? Instance { get => field.OrNull(); private set; }

    public static bool IsRemoteConfigReady => Instance is { _isRemoteConfigInitialized: true };

    /// <summary>Returns a remote number. If it is missing, unreadable, negative or not finite, the default is returned.</summary>
    public static double GetRemoteValue(string valueName, double defaultValue)
    {
        if (!TryGetConfigValue(valueName, out string? text))
            return defaultValue;
        if (double.TryParse(text, CultureInfo.InvariantCulture, out double number) && IsUsable(number))
            return number;
        LogReadFailed(valueName, new FormatException($"\"{text}\" is no number from 0 up."));
        return defaultValue;
    }

    public static bool GetRemoteValue(string valueName, bool defaultValue)
    {
        if (!TryGetConfigValue(valueName, out string? text))
            return defaultValue;
        if (bool.TryParse(text, out bool isOn))
            return isOn;
        LogReadFailed(valueName, new FormatException($"\"{text}\" is neither true nor false."));
        return defaultValue;
    }

    public static string GetRemoteValue(string valueName, string defaultValue) =>
        TryGetConfigValue(valueName, out string? text) && text != "" ? text : defaultValue;

    /// <summary>Returns the usable rows of a remote list. If the list can't be read, the result is empty.</summary>
    public static List<T> GetRemoteList<T>(string valueName) where T : IRemoteRow
    {
        if (Json.General.TryRead(GetRemoteValue(valueName, "[]"), out List<T?>? rows))
            return Usable(rows);
        LogReadFailed(valueName, new FormatException("It is no list of that kind."));
        return [];
    }

    public static bool TryGetConfigValue(string valueName, [NotNullWhen(true)] out string? value)
    {
        value = null;
        return IsRemoteConfigReady && Instance!._service.TryGet(valueName, out value);
    }

    public static void LogReadFailed(string valueName, Exception error) =>
        CustomDebug.LogWarning($"RemoteConfig: reading '{valueName}' failed, using the default. {error.Message}");

    internal static bool IsUsable(double number) => double.IsFinite(number) && number >= 0;

    static List<T> Usable<T>(List<T?> rows) where T : IRemoteRow => [.. rows.OfType<T>().Where(static row => row.IsUsable)];
}
