using System.Text.RegularExpressions;

namespace Game.Tests;

/// <summary>Reads screen after screen, and tells at the end what was cut off, left raw or not translated.</summary>
sealed partial class Proofreader
{
    static readonly Vector2[] Windows = [new(405, 720), new(720, 1280), new(1920, 1080)];

    readonly SortedSet<string> _faults = [];
    HashSet<string>? _foreign;

    /// <summary>At everything that is shown.</summary>
    public void Look()
    {
        MeasureInEveryWindow();
        _foreign ??= Foreign();
        _faults.UnionWith(Hand.Texts().Where(text => Raw().IsMatch(text) || _foreign.Contains(text)).Select(static text => $"Raw: {text}"));
    }

    /// <summary>Whether all that is shown has room enough, in the smallest window, the usual one and a wide one.</summary>
    public void MeasureInEveryWindow()
    {
        var own = Input.ScreenSize;
        Component[] canvases = [.. Scenes.FindAll<Canvas>().Where(static canvas => canvas.IsRoot)];
        // Its own comes last, so that the game goes on as it was.
        foreach (var window in Windows.Where(window => window != own).Append(own))
        {
            Input.ScreenSize = window;
            Measure(canvases);
        }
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
