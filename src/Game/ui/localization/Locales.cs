using System.Globalization;

namespace Game;

/// <summary>A language that the game speaks.</summary>
public sealed class Locale(string code, string name)
{
    /// <summary>The name of its folder, such as "tr".</summary>
    public string Code { get; } = code;

    /// <summary>As its speakers call it.</summary>
    public string Name { get; } = name;

    /// <summary>Knows its capital letters, and the signs within its numbers.</summary>
    public CultureInfo Culture { get; } = CultureInfo.GetCultureInfo(code);

    internal readonly Dictionary<(LocalizationTable table, string key), string> Entries = [];
}

/// <summary>Something that shows a text and must say it anew in another language.</summary>
public interface IFollowsLanguage
{
    void LanguageChanged();
}

/// <summary>The languages of the game, and the one that is spoken now.</summary>
public static class Locales
{
    static List<Locale> _available = [new("en", "English")];
    static Locale _selected = _available[0];

    /// <summary>In the order of languages.txt: settings refer to a language by its place. What another one lacks is said in the first.</summary>
    public static IReadOnlyList<Locale> Available => _available;

    /// <summary>A new language reaches every text that is shown or hidden before this returns.</summary>
    public static Locale Selected
    {
        get => _selected;
        set
        {
            if (value == _selected)
                return;
            _selected = value;
            foreach (var text in Scenes.FindAll<IFollowsLanguage>(inactive: true))
                text.LanguageChanged();
        }
    }

    /// <summary>What the device speaks, where the game does too.</summary>
    internal static Locale OfDevice => _available.Find(static locale => locale.Code == World.Language) ?? _available[0];

    internal static void Set(List<Locale> available) => (_available, _selected) = (available, available[0]);
}
