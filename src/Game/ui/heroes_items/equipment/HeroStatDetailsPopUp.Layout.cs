namespace Game;

partial class HeroStatDetailsPopUp
{
    const float RowHeight = 22;

    /// <summary>
    /// Height of the visible part of the list. The last visible line is cut off, which shows the player that he can scroll.
    /// </summary>
    const float ListHeight = 475;

    public static HeroStatDetailsPopUp Build(Ui ui) => ui.Popup<HeroStatDetailsPopUp>("Hero Stats", popup =>
    {
        ui.Row(() =>
        {
            ui.Picture(Signs.CrossedSwords, 24, Theme.Gold, outline: 1.2f);
            ui.Label("Power", Text.Heading);
            popup.powerText = ui.Label("", Text.Gold.Sized(28));
        }, gap: 8).Tall(30);
        popup._list = ui.Scroll(() =>
        {
            popup.damageDataText = Block(ui, "Attack", StatsPanel.LookOf(StatType.Damage), DamageLines);
            popup.healthDataText = Block(ui, "Life", StatsPanel.LookOf(StatType.Health), HealthLines);
            popup.defenceDataText = Block(ui, "Protection", StatsPanel.LookOf(StatType.Defence), DefenceLines);
            popup.utilityDataText = Block(ui, "Other", (Signs.Star, Theme.Confirm), UtilityLines);
        }, gap: 8).Tall(ListHeight);
        ui.WindowCloser(popup.Object);
    }, hidden: true);

    /// <summary>Builds a block with a title and the captions of its lines. Returns the label that shows all values of the block.</summary>
    static Label Block(Ui ui, string title, (Sign sign, Colour colour) look, Line[] lines)
    {
        const float Head = 30;
        Label values = null!;
        ui.Box(title, () =>
        {
            ui.Layer(Pieces.Inset, "Field");
            ui.Picture(Emblems.Medal(look.sign, look.colour)).At(6, 3, 26, 26);
            ui.Label(title, Text.Value.Of(look.colour.Lighter(.4f)), Anchor.MiddleLeft).At(37, 3, 200, 26);
            for (int i = 0; i < lines.Length; i++)
            {
                if (i % 2 == 0)
                    ui.Layer(Pieces.Stripe, "Stripe").Top(RowHeight, down: Head + i * RowHeight, aside: 4);
                ui.Label(lines[i].Caption, Text.Label, Anchor.MiddleLeft).Top(RowHeight, down: Head + i * RowHeight, aside: 11);
            }
            values = ui.Label("", Text.Label.Of(Theme.White), Anchor.MiddleRight).Named("Values")
                .Top(lines.Length * RowHeight, down: Head, aside: 11);
            (values.LineHeight, values.ShrinksTo) = (RowHeight / values.Size, 0);
        }).Tall(Head + lines.Length * RowHeight + 4);
        return values;
    }
}
