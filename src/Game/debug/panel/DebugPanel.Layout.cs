/*
 * Builds the debug panel from the properties and methods of DebugOptions, so a new option or
 * action gets its control without a change here. Build creates the opener and the hidden sheet;
 * BuildSheet fills the sheet with a page and a tab for each category, and with the status line
 * that Run writes to. Boolean options become switches, which add themselves to _refresh to follow
 * later changes. Other options become a DebugNumber, and actions become buttons that call Run.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace Game;

// The panel shows the names that options and actions have in the code. Each control's
// object has the name of its option or action, so that scripted taps can find it.
partial class DebugPanel
{
    /// <summary>
    /// Five rows of four tabs have room for 20 categories, and DebugCategory.All has 19. PageDown
    /// is 52 + 5 * 30 + 5 = 207; with a sixth row, the 5 that counts the rows must become 6, or the
    /// tabs reach into the page.
    /// </summary>
    const float CategoriesDown = 52, CategoryHeight = 27, PageDown = CategoriesDown + 5 * (CategoryHeight + 3) + 5, StatusHeight = 42;

    static readonly Piece Tag = new("Debug Tag",
        new(new(-1), 8, Theme.Ink.Cover(.7f)), new(default, 7, Theme.Danger.Cover(.8f), Theme.Danger.Shade(.6f).Cover(.8f)));

    public static DebugPanel Build(Transform parent, DebugOptions options)
    {
        var ui = Ui.Canvas("Debug Panel", CanvasOrder.DebugPanel, parent);
        return ui.Here.Object.Add<DebugPanel>(panel =>
        {
            // Has to come before BuildSheet, whose switches read their first value from _options.
            panel._options = options;
            panel.BuildOpener(ui);
            panel.sheet = ui.Box("Sheet", () => panel.BuildSheet(ui)).Fill().Hidden();
        });
    }

    /// <summary>Separates the words of a name: "AddAHero" becomes "Add A Hero".</summary>
    static string Words(string name) => WordBreak().Replace(name, " ");

    /// <summary>
    /// Breaks at an underscore, before a capital or digit that follows a small letter, and before
    /// the last capital of a run if a small letter follows it: "HPBar2" becomes "HP Bar 2".
    /// </summary>
    [GeneratedRegex("_|(?<=[a-z])(?=[A-Z0-9])|(?<=[A-Z0-9])(?=[A-Z][a-z])")]
    private static partial Regex WordBreak();

    /// <summary>Builds the button that opens the panel.</summary>
    void BuildOpener(Ui ui) => ui.Box("Debug", () =>
    {
        ui.Shade(Tag);
        ui.Picture(Signs.Bolt).At(Anchor.MiddleRight, 2, 0, 12, 12);
        Ui.Pressable(ui.Here, Open);
    }).At(Anchor.MiddleLeft, -6, -76, 22, 34);

    void BuildSheet(Ui ui)
    {
        ui.WideBackdrop();
        ui.Label("For developers", Text.Title.Sized(26), Anchor.MiddleLeft).Top(36, down: 9, aside: 14);
        ui.SignButton(Signs.Close, Close, size: 36).At(Anchor.UpperRight, Theme.Margin, 8, 36, 36).Named("Close Debug");
        // An option or action whose category isn't in All appears on no page, and a category
        // listed twice makes ToDictionary throw.
        var pages = DebugCategory.All.ToDictionary(static category => category, category => BuildPage(ui, category));
        ui.Grid(4, 92.5f, CategoryHeight, () =>
        {
            var group = ui.Here.Object.Add<ToggleGroup>();
            // BuildTab has bound the page by the time IsOn is set, so switching on Utilities shows
            // its page, while the others stay hidden.
            foreach (var (category, page) in pages)
                BuildTab(ui, category, page, group).IsOn = category == DebugCategory.Utilities;
        }, gap: 3, name: "Categories").Top(PageDown - CategoriesDown, down: CategoriesDown, aside: Theme.Margin);
        ui.Box("Status", () =>
        {
            ui.Shade(Pieces.Inset);
            ui.Here.Object.Add<RectMask>();
            status = ui.Label("", Text.Sentence.Sized(13), Anchor.MiddleLeft).Fill(new(10, 10, 2, 2));
            status.Text = "What an action answers is shown here.";
        }).Bottom(StatusHeight, up: 8, aside: Theme.Margin);
    }

    static Toggle BuildTab(Ui ui, string category, SceneObject page, ToggleGroup group)
    {
        Toggle tab = null!;
        ui.Box(category, () =>
        {
            ui.Shade(Pieces.PanelOf(Theme.Inset, Theme.Edge.Shade(.7f)));
            var lit = ui.Shade(Pieces.PanelOf(Theme.Plain, Theme.Gold)).Object;
            Untranslated(ui, category, Text.Small.Of(Theme.White)).Fill(new(3, 3, 0, 0));
            tab = Ui.Clicking(ui.Here).Add<Toggle>(made => (made.Mark, made.Group) = (lit, group));
            tab.Changed.Bind(page.SetActive);
        });
        return tab;
    }

    SceneObject BuildPage(Ui ui, string category) => ui.Scroll(() =>
    {
        foreach (var option in Options.Where(option => CategoryOf(option) == category))
        {
            // A type other than bool must convert to double and back, as DebugNumber does both.
            if (option.PropertyType == typeof(bool))
                BuildSwitch(ui, option);
            else
                DebugNumber.Build(ui, Words(option.Name), _options, option);
        }
        ui.Grid(2, 187, 39, () =>
        {
            // False sorts before true, so the dangerous actions come last.
            var actions = Actions.Where(action => CategoryOf(action) == category);
            foreach (var action in actions.OrderBy(IsDangerous).ThenBy(static action => action.Name, StringComparer.Ordinal))
                BuildButton(ui, action);
        }, name: "Actions").Object.Get<GridGroup>()!.ChildAlignment = Anchor.UpperLeft;
    }, gap: 5, padding: new(0, 0, 2, 6)).Fill(new(Theme.Margin, Theme.Margin, PageDown, StatusHeight + 12)).Named(category + " Page").Hidden();

    void BuildSwitch(Ui ui, PropertyInfo option)
    {
        var toggle = ui.Switch(Words(option.Name), isOn => option.SetValue(_options, isOn), IsOn()).Named(option.Name);
        // Set silently, because a plain change would write the option again while OptionChanged is
        // being handled.
        _refresh += () => toggle.SetSilently(IsOn());

        bool IsOn() => (bool)option.GetValue(_options)!;
    }

    void BuildButton(Ui ui, MethodInfo action)
    {
        var button = ui.Button("", () => Run(action), IsDangerous(action) ? Theme.Danger : Theme.Plain, height: 39).Named(action.Name);
        ui.Within(button.Transform, () => Untranslated(ui, Words(action.Name), Text.Value.Sized(14)).Fill(new(7, 7, 1, 4)).Wraps = true);
    }

    /// <summary>
    /// Decides the button's colour and its place at the end of the page. Another destructive action
    /// has to be added here by name.
    /// </summary>
    static bool IsDangerous(MethodInfo action) => action.Name == nameof(DebugOptions.DeleteSave);

    /// <summary>Builds a label that isn't translated, even if the game has a translation of the same text.</summary>
    static Label Untranslated(Ui ui, string words, Lettering style)
    {
        var label = ui.Label("", style);
        label.Text = words;
        return label;
    }
}
