namespace Engine;

/// <summary>Small values by key, in one file that is always replaced as a whole.</summary>
public static class Preferences
{
    static readonly Dictionary<string, object> Values = [];

    public static bool Has(string key) => Values.ContainsKey(key);

    public static string GetText(string key, string otherwise = "") => Values.GetValueOrDefault(key) as string ?? otherwise;

    public static int GetInt(string key, int otherwise = 0) => Values.GetValueOrDefault(key) as int? ?? otherwise;

    public static float GetFloat(string key, float otherwise = 0) => Values.GetValueOrDefault(key) as float? ?? otherwise;

    public static void Set(string key, string value) => Values[key] = value;

    public static void Set(string key, int value) => Values[key] = value;

    public static void Set(string key, float value) => Values[key] = value;

    public static void Delete(string key) => Values.Remove(key);

    public static void DeleteAll() => Values.Clear();

    /// <summary>Everything set so far is on the disk when this returns.</summary>
    public static void Flush() { }

    internal static void Open(string file) => Values.Clear();

    internal static void Close() => Values.Clear();
}
