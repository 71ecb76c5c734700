/*
 * Builds one column of controls that need time or input to show their states, and lets them run
 * until the picture at 1.5 seconds. Build lays out the signs, a scrolling list, the pages and a
 * row with a dropdown. Move then opens the dropdown with a simulated click. The list draws its
 * cells from a template: Entry carries the data and Shown turns it into a picture.
 */
using Game;

namespace Desktop.Tests;

/// <summary>
/// Parts of the interface that scroll, open, shine or fly: a list, pages, an open dropdown, light and particles. Also a line, and a text on
/// a circle.
/// </summary>
public sealed class MovingControls : Exhibit
{
    /// <summary>
    /// Kept so that Move can open it after Build has made it.
    /// </summary>
    Dropdown _order;

    /// <summary>Seconds until the picture. By then, coins are flying to their counter.</summary>
    public override float Moment => 1.5f;

    public override void Build()
    {
        var ui = Ui.Canvas("Main Canvas");
        ui.Shade(Pieces.Backdrop);
        ui.Column(() =>
        {
            ui.Box("Signs", () => Signs(ui)).Tall(170);
            // 60 entries at five to a row make 12 rows. At 66 units each they are far taller than
            // the panel of 190, so the list has to scroll.
            ui.Panel(() => ui.List(Cell, 5, 64, 66).Initialize(Enumerable.Range(0, 60).Select(static i => new Entry(i)))).Tall(190);
            Pages(ui);
            ui.Row(() =>
            {
                _order = ui.Dropdown(null, "Newest first", "Strongest first", "Rarest first");
                ui.Button("Forge", static () => { }, Theme.Spend, height: 36);
            }).Tall(36);
            ui.Space();
        }, gap: 9).Fill(new(10, 10, 12, 0));
    }

    public override void Move(float time)
    {
        // Waits until the interface has run for a moment, then clicks. The test of IsOpen keeps
        // later frames from clicking an open dropdown again.
        if (time > .1f && !_order.IsOpen)
            _order.PointerClick(new());
    }

    sealed class Entry(int number) : CellData
    {
        public int Number => number;
    }

    sealed class Shown : CellView
    {
        public Image picture;

        /// <summary>
        /// Picks the rarity from the number, so the five frames repeat along the list: entries 2
        /// and 7 both get the rarity with value 2. The data must be an Entry, or the cast fails.
        /// </summary>
        public override void SetData(CellData data)
        {
            base.SetData(data);
            picture.Sprite = new ModelSprite("Sword", $"{(Rarity)(((Entry)data).Number % 5)}");
        }
    }

    /// <summary>
    /// Stores the picture while the cell is built, because SetData needs it.
    /// </summary>
    static readonly Template Cell = Ui.Template<Shown>("Cell", static (ui, cell) => cell.picture = ui.Picture(null).Fill());

    static void Signs(Ui ui)
    {
        ui.Rays(Theme.Gold).At(Anchor.UpperCenter, 0, -50, 270, 270);
        ui.Label("Victory on a circle", Text.Heading).At(Anchor.UpperCenter, 0, 14, 300, 30)
            .Object.Add<CircleText>(circle => circle.Radius = 170);
        ui.Shade(Pieces.CardField((int)Rarity.Legendary)).At(Anchor.UpperCenter, 0, 62, 84, 88)
            .Object.Add<ShineEffect>(shine => (shine.PlaysOnEnable, shine.Duration) = (true, 3.2f));
        // The points lie between 5 and 95 across and between -70 and -10 in height. They fit the
        // box of 100 by 80 when measured from its upper left corner, with negative values going
        // down.
        ui.Box("Path", static () => { }).At(10, 60, 100, 80).Object.Add<Polyline>(line =>
        {
            (line.Colour, line.Thickness) = (Theme.Gold, 4);
            line.Set(new(5, -70), new(35, -25), new(60, -50), new(95, -10));
        });
        var counter = ui.Label("12.4K", Text.Gold).At(Anchor.UpperRight, 4, 6, 84, 28);
        var coins = ui.Box("Coins", static () => { }).At(Anchor.LowerRight, 30, 10, 20, 20);
        coins.Object.Add<CanvasParticles>();
        // Nine coins a second that live for 1.1 seconds make about ten in flight. The first of
        // them have ended their flight before the picture is taken.
        var flying = coins.Object.Add<ParticleSystem>(system =>
        {
            (system.Duration, system.Rate, system.Loops, system.IsLocal) = (1, 9, true, true);
            (system.Lifetime, system.StartSpeed, system.StartSize) = (1.1f, 70, 14);
            (system.Shape, system.Look, system.Spin) = (ParticleShape.Sphere, ParticleLook.Coin, 400);
        });
        // The attractor sits on the counter and needs the system of the coins, which is why the
        // coins are made first.
        counter.Object.Add<ParticleAttractor>(attractor => attractor.System = flying);
    }

    static void Pages(Ui ui)
    {
        // A page of 300 with the padding of 40 on both sides takes 380 units, so the neighbours
        // show only at the edges.
        var view = ui.ScrollAcross(() =>
        {
            for (int tier = 1; tier <= 3; tier++)
                ui.Panel(() => ui.Label($"Page {tier}", Text.Title), Pieces.GoldPanel).Wide(300);
        }, gap: 10, padding: new(40, 40, 0, 0)).Tall(90);
        // The view is assigned while the component is added, so GoTo already knows what to scroll.
        view.Object.Add<PageView>(pages => pages.View = view).GoTo(1);
    }
}
