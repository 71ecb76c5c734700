using System.Globalization;
using System.Text.RegularExpressions;

namespace Game.Tests;

// Checks that all texts and numbers on the screen are in the selected language, and that they change with it at once.
partial class Proofreader
{
    /// <summary>
    /// Number signs that no language uses. If one appears on the screen, a
    /// number was written with the system's format instead of the game's.
    /// </summary>
    const string SystemSigns = "¤¬¦";

    /// <summary>The words that occur in only one language, by the code of that language.</summary>
    Dictionary<string, HashSet<string>>? _ownWords;

    /// <summary>
    /// Sets the language of the system, but with number signs that no language uses. Disposing the result restores the old language.
    /// </summary>
    public static IDisposable StrangeSystem(string culture)
    {
        var strange = (CultureInfo)CultureInfo.GetCultureInfo(culture).Clone();
        var signs = strange.NumberFormat;
        (signs.NumberDecimalSeparator, signs.NumberGroupSeparator, signs.NegativeSign) = ($"{SystemSigns[0]}", $"{SystemSigns[1]}", $"{SystemSigns[2]}");
        return new CultureChange(strange);
    }

    /// <summary>
    /// Objects whose texts needn't change with the language: the screens of the simulated device, and the reward popup, whose text is
    /// passed in as it is. The settings can't be opened while these are shown.
    /// </summary>
    static readonly string[] ScreensInAnyLanguage = ["Simulated Screens", "Reward Holder"];

    /// <summary>Selects each other language for a moment, and then the original one again. Records all texts that don't follow.</summary>
    public void ChangeLanguage()
    {
        var own = Locales.Selected;
        var seen = new List<Appearance>();
        Appearances.Collect(seen);
        var before = seen.Select(static one => one.Graphic).OfType<Label>()
            .Where(static label => label.Text != "" && !ScreensInAnyLanguage.Any(label.Object.Path.Contains))
            .Select(static label => (label, label.Text)).ToList();
        CheckNumbers(before.Select(static one => one.label), own);
        foreach (var other in Locales.Available.Where(locale => locale != own))
        {
            Locales.Selected = other;
            var words = WordsOf(own);
            foreach (var (label, _) in before)
            {
                if (Word().Matches(WithoutNames(label.PlainText)).FirstOrDefault(word => words.Contains(word.Value)) is { } left)
                    _faults.Add($"Still {own.Code} in {other.Code}, \"{left.Value}\" on {label.Object.Path}: {label.PlainText}");
            }
            CheckNumbers(before.Select(static one => one.label), other);
        }
        Locales.Selected = own;
        foreach (var (label, text) in before.Where(static one => one.label.Text != one.Text))
            _faults.Add($"Comes back otherwise: {label.Object.Path} said \"{text}\", and now \"{label.Text}\"");
    }

    void CheckNumbers(IEnumerable<Label> labels, Locale locale)
    {
        var wrong = locale.Culture.NumberFormat.NumberDecimalSeparator == "." ? NotEnglish() : NotTurkish();
        _faults.UnionWith(labels.Where(label => label.PlainText.AsSpan().ContainsAny(SystemSigns) || wrong.IsMatch(label.PlainText))
            .Select(label => $"No number of {locale.Code}: {label.PlainText} on {label.Object.Path}"));
    }

    HashSet<string> WordsOf(Locale locale)
    {
        _ownWords ??= Locales.Available.ToDictionary(static one => one.Code, static one => Locales.Available.Where(other => other != one)
            .Aggregate(All(one), static (words, other) => [.. words.Except(All(other))]));
        foreach (var row in GameConstants.Instance.characterNames.characterNames)
            _ownWords[locale.Code].ExceptWith(row.names.Concat(row.surnames));
        return _ownWords[locale.Code];

        static HashSet<string> All(Locale locale) =>
            [.. locale.Entries.Values.SelectMany(static text => Word().Matches(Variable().Replace(RichText.Strip(text), " "))).Select(static word => word.Value)];
    }

    /// <summary>Removes the player's name, which is the same in all languages.</summary>
    static string WithoutNames(string text) => text.Replace(Outside.Service<IGameAccount>().DisplayName, "");

    sealed class CultureChange : IDisposable
    {
        readonly CultureInfo _before = CultureInfo.CurrentCulture;

        public CultureChange(CultureInfo culture) => CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = culture;

        public void Dispose() => CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = _before;
    }

    [GeneratedRegex(@"\p{L}{2,}")]
    private static partial Regex Word();

    [GeneratedRegex(@"\{[^}]*\}")]
    private static partial Regex Variable();

    /// <summary>Matches numbers that aren't written in the English way, such as "1,5", "1.000" and "1000".</summary>
    [GeneratedRegex(@"\d,(?!\d{3}(?!\d))\d|\d\.\d{3}|(?<!/)\d{4}")]
    private static partial Regex NotEnglish();

    [GeneratedRegex(@"\d\.(?!\d{3}(?!\d))\d|\d,\d{3}|(?<!/)\d{4}")]
    private static partial Regex NotTurkish();
}
