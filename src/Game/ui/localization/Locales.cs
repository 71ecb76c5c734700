using System.Globalization;

namespace Game;

/// <summary>A language of the game.</summary>
public sealed class Locale(string code, string name)
{
    /// <summary>Short name of the language, such as "tr". Its folder in content/texts has the same name.</summary>
    public string Code { get; } = code;

    /// <summary>Name of the language, written in the language itself.</summary>
    public string Name { get; } = name;

    /// <summary>Rules of the language for capital letters, and for separators in numbers.</summary>
    public CultureInfo Culture { get; } = CultureInfo.GetCultureInfo(code);

    internal readonly Dictionary<(LocalizationTable table, string key), string> Entries = [];
}

/// <summary>Implemented by components that show a text and must update it when the language changes.</summary>
public interface IFollowsLanguage
{
    void LanguageChanged();
}

/// <summary>The languages of the game, and the selected one.</summary>
public static class Locales
{
    static List<Locale> _available = [new("en", "English")];
    static Locale _selected = _available[0];

    /// <summary>
    /// All languages, in the order of languages.txt. Saved settings contain the index of a language, so new languages are added at the end.
    /// Texts that are missing in a language are shown in the first one.
    /// </summary>
    public static IReadOnlyList<Locale> Available => _available;

    /// <summary>
    /// The selected language. Setting it updates all components that implement <see cref="IFollowsLanguage"/>, even inactive ones.
    /// </summary>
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

    /// <summary>The device's language if the game has it, otherwise the first language.</summary>
    internal static Locale OfDevice => _available.Find(static locale => locale.Code == World.Language) ?? _available[0];

    internal static void Set(List<Locale> available) => (_available, _selected) = (available, available[0]);
}
