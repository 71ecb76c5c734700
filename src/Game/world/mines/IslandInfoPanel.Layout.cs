/*
 * Lays out the panel and keeps the widgets that change later in fields. Build creates the screen
 * hidden, with LayName filling the top and LaySheet the bottom. No island data is read here: the
 * name, story and yield stay without content until Init fills them, which it does before it
 * activates the panel.
 */
namespace Game;

partial class IslandInfoPanel
{
    /// <summary>Builds the panel. Its middle stays free, so that the island is visible between its name and the details below.</summary>
    public static IslandInfoPanel Build(Ui ui) => ui.Screen<IslandInfoPanel>("Island Info Panel", panel =>
    {
        panel.LayName(ui);
        panel.LaySheet(ui);
    }, hidden: true);

    void LayName(Ui ui)
    {
        // Stays hidden until SetInvasionUis finds each tier of the island invaded.
        islandInvadedOverlay = ui.Box("Overrun", () =>
        {
            ui.Layer(RedSky, "Red Sky");
            ui.Banner("UnderInvasion!", Theme.Danger).Transform.Parent!.At(Anchor.UpperCenter, 0, 170, 370, 59);
        }).Fill().Hidden();
        ui.SignButton(Signs.Back, OnClickBack).Named("Back").At(Theme.Margin, Theme.Margin, 40, 40);
        ui.Row(() =>
        {
            ui.Layer(Pieces.GoldPanel, "Field");
            // The name is split over two labels so that its last word can have a different colour.
            // SetUis divides the words between them.
            islandName1Txt = ui.Label("", Text.Title.Sized(26).Of(Theme.Gold));
            islandName2Txt = ui.Label("", Text.Title.Sized(26));
        }, padding: new(10, 10, 0, 0), name: "Island Name").Top(46, down: 8, aside: 58);
        LayActiveReward(ui).At(Anchor.UpperCenter, 0, 62, 230, 24);
    }

    void LaySheet(Ui ui)
    {
        var sheet = ui.Panel(() =>
        {
            islandDesriptionText = ui.Localized(Text.Sentence.Sized(16).Of(Theme.Cream)).Named("Story").Tall(38);
            ui.Row(() =>
            {
                // Kept in a field, like the box beside it, because SetInvasionUis shows both only
                // on islands in invasion mode.
                invadedCountObj = LayCounts(ui);
                nextInvasionObj = ui.Box("Next Invasion", () => InvasionRemainingTimeText.Build(ui).Fill()).Wide().Object;
            }, name: "Counts").Tall(CountsHeight);
            ui.Rule();
            LayYield(ui);
            // The slots know no island yet. SetInvasionUis goes through this list and calls Init
            // on each.
            islandHeroSlotUis = WorkSlotUi.BuildRow<IslandHeroSlotUi>(ui);
            goToButton = ui.Button("Go to the island", OnClickGoTo, Theme.Travel, height: 48);
        }, Pieces.GoldPanel, gap: 8, name: "Sheet").At(Anchor.LowerCenter, 0, 8, 384, 384);
        // Slides the sheet up from below the screen. It is 384 high, so at -392 its top edge lies
        // at -8, just out of sight. The end value 8 repeats the offset given to At above, so
        // change both together.
        sheet.Object.Add<TweenComponent>(static rise =>
            (rise.target, rise.from, rise.to, rise.ease) = (TweenTarget.Move, new Vector2(0, -392), new Vector2(0, 8), Ease.OutCubic));
    }

    void LayYield(Ui ui) => ui.Box("Mine", () =>
    {
        ui.Picture(new ModelSprite("Upgrade.MineCarts"), outline: 1.4f).At(Anchor.MiddleLeft, -2, 0, 46, 46);
        ui.Label("Darizavare mine", Text.Heading.Sized(19), Anchor.MiddleLeft).At(50, 1, 196, 21);
        ui.Label("An ore for the forge", Text.Small, Anchor.MiddleLeft).At(50, 21, 196, 15);
        // The 24 hours are written out here and have to match LongestAway in IslandsMineManager,
        // which caps the paid time.
        ui.Label("Digs up to 24 hours while you are away", Text.Small, Anchor.MiddleLeft).At(50, 36, 196, 15);
        ui.Box("Yield", () =>
        {
            ui.Layer(Pieces.GoldPill, "Field");
            rewardAmountText = ui.Localized(Text.Price.Sized(23)).Fill(new(8, 8, 0, 0));
        }).At(Anchor.MiddleRight, 0, 0, 108, 34);
    }).Tall(52);

    static readonly Piece RedSky =
        new("Red Sky", new Field(new(-600, -600, 0, 0), 0, Theme.Danger.Shade(.6f).Cover(.25f), Theme.Danger.Shade(.4f).Cover(.85f)));
}
