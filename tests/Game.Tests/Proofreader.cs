using System.Text.RegularExpressions;

namespace Game.Tests;

/// <summary>Reads screen after screen, and reports at the end which texts were cut off, unfinished or not translated.</summary>
sealed partial class Proofreader
{
    static readonly Vector2[] Windows = [new(405, 720), new(720, 1280), new(1920, 1080)];

    readonly SortedSet<string> _faults = [];
    HashSet<string>? _foreign;

    /// <summary>Checks all texts that are visible now.</summary>
    public void Look()
    {
        MeasureInEveryWindow();
        _foreign ??= Foreign();
        _faults.UnionWith(Hand.Texts().Where(text => Raw().IsMatch(text) || _foreign.Contains(text)).Select(static text => $"Raw: {text}"));
    }

    /// <summary>Checks that all visible texts fit into their places, in the smallest window, in the usual one and in a wide one.</summary>
    public void MeasureInEveryWindow()
    {
        var own = Input.ScreenSize;
        Component[] canvases = [.. Scenes.FindAll<Canvas>().Where(static canvas => canvas.IsRoot)];
        // The game's own window size comes last, so that the game goes on with it.
        foreach (var window in Windows.Where(window => window != own).Append(own))
        {
            Input.ScreenSize = window;
            Measure(canvases);
        }
    }

    /// <summary>Checks only that the texts of these screens fit into their places, in the current window.</summary>
    public void Measure(params Component[] screens) =>
        _faults.UnionWith(screens.SelectMany(LayoutCheck.CutOff).Select(static text => $"Cut off: {text}"));

    public void Conclude() => Assert.True(_faults.Count == 0, string.Join('\n', _faults));

    /// <summary>Returns all keys and all texts of other languages, except those that are also texts of the selected language.</summary>
    static HashSet<string> Foreign() =>
    [
        .. Locales.Available.SelectMany(static locale => locale.Entries).SelectMany(static entry => (string[])[entry.Key.Item2, entry.Value])
            .Except(Locales.Selected.Entries.Values).Except(Locales.Available.Select(static locale => locale.Name)),
    ];

    /// <summary>
    /// Matches what a player must never see: variables, tags and keys, missing
    /// translations, invalid numbers, and long numbers that weren't shortened.
    /// </summary>
    [GeneratedRegex(@"[{}<_]|No translation|NaN|Infinity|∞|\dE\+|\d{6}|\.\d{4}")]
    private static partial Regex Raw();
}
