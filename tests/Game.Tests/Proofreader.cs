using System.Text.RegularExpressions;

namespace Game.Tests;

/// <summary>Reads screen after screen, and tells at the end what was cut off, left raw or not translated.</summary>
sealed partial class Proofreader
{
    readonly SortedSet<string> _faults = [];
    HashSet<string>? _foreign;

    /// <summary>At everything that is shown.</summary>
    public void Look()
    {
        Measure([.. Scenes.FindAll<Canvas>().Where(static canvas => canvas.IsRoot)]);
        _foreign ??= Foreign();
        _faults.UnionWith(Hand.Texts().Where(text => Raw().IsMatch(text) || _foreign.Contains(text)).Select(static text => $"Raw: {text}"));
    }

    /// <summary>Only whether the texts of these screens have room enough.</summary>
    public void Measure(params Component[] screens) =>
        _faults.UnionWith(screens.SelectMany(LayoutCheck.CutOff).Select(static text => $"Cut off: {text}"));

    public void Conclude() => Assert.True(_faults.Count == 0, string.Join('\n', _faults));

    /// <summary>Keys, and texts of other languages, that are no text of the selected one.</summary>
    static HashSet<string> Foreign() =>
    [
        .. Locales.Available.SelectMany(static locale => locale.Entries).SelectMany(static entry => (string[])[entry.Key.Item2, entry.Value])
            .Except(Locales.Selected.Entries.Values).Except(Locales.Available.Select(static locale => locale.Name)),
    ];

    /// <summary>A variable, a tag or a key; a missing entry; a number that is none, or that nobody has shortened.</summary>
    [GeneratedRegex(@"[{}<_]|No translation|NaN|Infinity|∞|\dE\+|\d{6}|\.\d{4}")]
    private static partial Regex Raw();
}
