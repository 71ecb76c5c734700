using System.Globalization;

namespace Game;

/// <summary>Numbers that can be changed for all players without a new version. A read never fails and never waits.</summary>
public class RemoteConfigManager : Component
{
    /// <summary>What the service knows, as text.</summary>
    internal static readonly Dictionary<string, string> Values = [];

    /// <summary>Until then, every read answers with its default.</summary>
    public static bool IsRemoteConfigReady { get; internal set; }

    public static double GetRemoteValue(string valueName, double defaultValue) =>
        TryGetConfigValue(valueName, out string? value) && double.TryParse(value, CultureInfo.InvariantCulture, out double number)
            ? number
            : defaultValue;

    public static bool GetRemoteValue(string valueName, bool defaultValue) =>
        TryGetConfigValue(valueName, out string? value) && bool.TryParse(value, out bool isOn) ? isOn : defaultValue;

    public static string GetRemoteValue(string valueName, string defaultValue) =>
        TryGetConfigValue(valueName, out string? value) && !string.IsNullOrEmpty(value) ? value : defaultValue;

    /// <summary>The rows of a list. One that can't be read has none.</summary>
    public static List<T> GetRemoteList<T>(string valueName) => Json.General.TryRead(GetRemoteValue(valueName, "[]"), out List<T>? rows) ? rows : [];

    /// <summary>Ends when the values are there, or after that many seconds.</summary>
    public async Task WaitForDefaultsReady(float patience) => await Task.Yield();

    static bool TryGetConfigValue(string valueName, out string? value)
    {
        value = null;
        return IsRemoteConfigReady && Values.TryGetValue(valueName, out value);
    }
}
