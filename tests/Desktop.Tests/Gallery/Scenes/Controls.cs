/*
 * Stacks the controls in one column on a canvas, with callbacks that do nothing, since just the
 * looks matter here. Buttons, Bars and Texts are called inside the column's own block and add
 * their parts there. Buttons also stores the button that Move later presses through simulated
 * input, so Build must run before Move.
 */
using Game;

namespace Desktop.Tests;

/// <summary>The controls of the interface in all their states. One button is held down.</summary>
public sealed class Controls : Exhibit
{
    /// <summary>
    /// Set in Buttons and read in every Move, which looks up its pixel anew and so needs no fixed
    /// position.
    /// </summary>
    Button _held;

    public override void Build()
    {
        var ui = Ui.Canvas("Main Canvas");
        ui.Shade(Pieces.Backdrop);
        ui.Column(() =>
        {
            ui.Row(() =>
            {
                ui.SignButton(Signs.Back, () => { });
                ui.Space();
                // SignButton returns the button, and the badge is attached to that.
                ui.Badge(ui.SignButton(Signs.Cog, () => { }), "3");
            }).Tall(40);
            Buttons(ui);
            ui.Row(() =>
            {
                ui.Switch("Music", isOn: true);
                ui.Switch("Sounds");
                // Locked controls are made like the others and disabled afterwards, through the
                // returned control.
                ui.Switch("Locked").Interactable = false;
            }).Tall(38);
            ui.Row(() =>
            {
                ui.Slider("Volume", null, .7f);
                ui.Slider("Locked", null, .4f).Interactable = false;
            }).Tall(48);
            ui.Choice(_ => { }, "30 FPS", "60 FPS", "120 FPS");
            ui.Row(() =>
            {
                ui.Dropdown(null, "Newest first", "Strongest first");
                ui.Input("Your name");
                ui.Input("Your name").Text = "Ilvane";
            }).Tall(38);
            Bars(ui);
            Texts(ui);
            ui.Tabs((Signs.Helm, "Open", _ => { }), (Signs.Book, "Closed", _ => { }), (Signs.Lock, "Closed too", _ => { }));
        }, gap: 6).Fill(new(10, 10, 12, 0));
    }

    /// <summary>Presses the button half a second before the picture is taken, and holds it down.</summary>
    public override void Move(float time) => Input.Feed(Hand.PixelOf(_held.Object), held: time > .5f);

    /// <summary>
    /// Shows a button in each colour of the theme, then the special states: plain, held, locked,
    /// and one with a price.
    /// </summary>
    void Buttons(Ui ui)
    {
        ui.Row(() =>
        {
            ui.Button("Equip", () => { }, Theme.Confirm);
            ui.Button("Forge", () => { }, Theme.Spend, Signs.Hammer);
            ui.Button("Map", () => { }, Theme.Travel);
            ui.Button("Leave", () => { }, Theme.Danger);
        }).Tall(44);
        ui.Row(() =>
        {
            ui.Button("Plain", () => { });
            _held = ui.Button("Held", () => { }, Theme.Confirm);
            ui.Button("Locked", () => { }, Theme.Confirm, Signs.Lock).Interactable = false;
            // The text is empty because the content comes from the block: a coin and a price label
            // inside the button.
            ui.Button("", () => { }, Theme.Spend, more: () =>
            {
                ui.Picture(new ModelSprite("Coin"), 20);
                ui.Label("2,400", Text.Price);
            });
        }).Tall(44);
    }

    /// <summary>
    /// Values are fractions from 0 to 1. The label is not linked to its bar: .91 is 820 / 900,
    /// rounded by hand, so both must be changed together.
    /// </summary>
    static void Bars(Ui ui) => ui.Panel(() =>
    {
        ui.Bar(Theme.Health, 14, ui.Label("820 / 900", Text.Small.Of(Theme.White))).Value = .91f;
        ui.Row(() =>
        {
            // These values include the extremes: .03 leaves barely anything to draw, and 1 fills
            // the bar completely.
            ui.Bar(Theme.Wounded, 11).Value = .4f;
            ui.Bar(Theme.Foe, 11).Value = .65f;
            ui.Bar(Theme.Experience, 11).Value = .03f;
            ui.Bar(Theme.Progress, 11).Value = 1;
        }).Tall(11);
    });

    /// <summary>
    /// Tries what a label must cope with: sizes within a line, several alphabets, sprites between
    /// words, and wrapped text.
    /// </summary>
    static void Texts(Ui ui) => ui.Panel(() =>
    {
        ui.Label("Title <size=60%>and smaller</size>", Text.Title);
        // Turkish, Polish, Greek and Cyrillic letters in one line reveal a glyph that the font
        // lacks.
        ui.Label("Ünal Łukasz Çağrı İğne Ωμέγα Жёлтый", Text.Value);
        // Sprites are named by index. Three of them carry a colour of their own, the others are
        // drawn without one.
        ui.Label(
            "<sprite=0>12K <sprite=1>5 <sprite=2>7 <sprite=34>3  <sprite=4 color=#FFB82D><sprite=5 color=#DF112D><sprite=6 color=#7ab8ff><sprite=7>"
            + "<sprite=11><sprite=8><sprite=10><sprite=29><sprite=30><sprite=31><sprite=32><sprite=3><sprite=9>", Text.Value);
        ui.Label("<sprite=15><sprite=17><sprite=18><sprite=21><sprite=22><sprite=23><sprite=25>"
            + "<sprite=27><sprite=28><sprite=35><sprite=36><sprite=37><sprite=38>"
            + " <color=#91D85A>420</color><sprite=22>", Text.Value);
        // The second indent is not closed, so wrapped lines begin at 15, below the first word and
        // not below the bullet.
        ui.Label("<indent=2>•</indent><indent=15>A sentence wraps at the width of its panel and keeps its <color=#8cf06c>margin</color>, "
            + "whatever <font=\"Eczar-Medium SDF\">fonts</font> and <size=120%>sizes</size> it mixes.", Text.Sentence, Anchor.UpperLeft);
    }, Pieces.GoldPanel);
}
