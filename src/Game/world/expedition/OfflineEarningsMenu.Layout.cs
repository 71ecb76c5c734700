/*
 * Builds the expedition's screen once, hidden, and fills the fields that the rest of the class
 * works with. Build lays the header, then the list, then the panel below it. The list starts with
 * two lines of no length and no rows: Init later creates the rows from the template and stretches
 * the lines, so Build must run first.
 */
namespace Game;

partial class OfflineEarningsMenu
{
    const float HeaderHeight = 150, FootHeight = 80, RowGap = 10, AboveRows = 12;

    /// <summary>
    /// Negative insets push the layers past the header's box. Each layer is inset further than the
    /// one before, which leaves rims 1.5 and 2 units wide at the sides.
    /// </summary>
    static readonly Piece HeaderBackground = new("Dusk",
        new(new(-12, -12, 0, -14), 0, Theme.Ink),
        new(new(-10.5f, -10.5f, 0, -14), 0, Theme.Edge),
        new(new(-8.5f, -8.5f, 0, -14), 0, Colour.Hex(0x2b1c5e), Colour.Hex(0x9a4fb4)));

    public static OfflineEarningsMenu Build(Ui ui) => ui.Screen<OfflineEarningsMenu>("Expedition Menu", menu =>
    {
        ui.WideBackdrop();
        menu.LayHeader(ui);
        ui.Shade(Pieces.Sheet).Fill(new(0, 0, HeaderHeight, 0));
        menu.LayLadder(ui);
        ui.Shade(Pieces.Sheet).Bottom(FootHeight);
        OfflineEarningsExpeditionPanel.Build(ui);
    }, hidden: true);

    void LayHeader(Ui ui) => ui.Box("Header", () =>
    {
        ui.Shade(HeaderBackground);
        // The overhang matches the 12 and 14 units by which the background sticks out. With less,
        // the mask would cut its rims.
        ui.Here.Object.Add<RectMask>(static mask => mask.Overhang = new(12, 14));
        ui.Rays(Theme.Gold.Cover(.45f), count: 14).At(Anchor.LowerRight, -76, -106, 290, 290);
        ui.Picture(new ModelSprite("ExpeditionPicture"), outline: 1.4f).At(Anchor.LowerRight, 8, -16, 122, 122);
        closeBtn = ClosePanelButton.Build(ui, Object).At(Theme.Margin, TopPanel.Height + 6, 40, 40);
        ui.Label("The Expedition", Text.Title, Anchor.MiddleLeft).At(58, TopPanel.Height + 8, 200, 34);
        ui.Label("Clear stages to earn more gold and send more heroes.", Text.Sentence.Sized(16).Of(Theme.White), Anchor.MiddleLeft)
            .At(12, 102, 240, 40);
    }).Top(HeaderHeight);

    void LayLadder(Ui ui)
    {
        // A row is 104 units tall. With the gap of 10, rows repeat every 114 units, the Step by
        // which SetLength stretches the lines.
        dungeonPanelUi = Ui.Template<OfflineEarningsDungeonPanel>("Stage", static (ui, row) => row.Tall(Step - RowGap).Lay(ui));
        scrollRect = ui.Scroll(() =>
        {
            lineRendererBg = BuildLine(ui, "Way", Theme.Ink, 11);
            lineRendererProgress = BuildLine(ui, "Way So Far", Theme.Progress, 6);
        }, RowGap, new(8, Theme.Margin, AboveRows, AboveRows)).Fill(new(0, 0, HeaderHeight + 1.5f, FootHeight));
        scrollViewParent = scrollRect.Content;
    }

    /// <summary>Builds a line that connects the stages. It starts in the middle of the first stage's icon.</summary>
    static Polyline BuildLine(Ui ui, string name, Colour colour, float thickness) =>
        ui.Box(name, static () => { })
            .At(8 + OfflineEarningsDungeonPanel.MarkSize / 2, AboveRows + (Step - RowGap) / 2, 0, 0).Object.Add<Polyline>(line =>
            {
                (line.Colour, line.Thickness) = (colour, thickness);
                // SetLength only moves the second point, so both must exist already. For three
                // rows it sets Y to 114 - 342 = -228, two steps down.
                line.Set(Vector2.Zero, Vector2.Zero);
            });
}
