namespace Game;

partial class EnterDungeonButtonUi
{
    public const float Height = 52;

    static readonly Sign Ticket = new("Ticket", "M1 5 L23 5 L23 9.6 Q19.6 12 23 14.4 L23 19 L1 19 L1 14.4 Q4.4 12 1 9.6 Z")
    {
        Holes = "M12 7.4 L13.3 10.6 L16.6 10.8 L14 13 L14.9 16.3 L12 14.5 L9.1 16.3 L10 13 L7.4 10.8 L10.7 10.6 Z",
    };

    /// <summary>Builds the button. For dungeons that cost tickets, it must be at least about 200 units wide.</summary>
    /// <param name="words">Text of a button that restarts the current dungeon. Null makes a button that enters a dungeon.</param>
    /// <param name="replay">What the restart button does if no ticket is needed. Null simply restarts the dungeon.</param>
    public static EnterDungeonButtonUi Build(Ui ui, string? words = null, Action? replay = null) =>
        ui.Part<EnterDungeonButtonUi>("Enter Dungeon", enter =>
        {
            bool isReplay = words is not null;
            words ??= "ENTER";
            enter.normalGoButton = ui.Button(words, isReplay ? replay ?? Replay : enter.OnClickEnterDungeon, Theme.Confirm, height: Height).Fill();
            enter.normalButton = enter.normalGoButton.Object;
            enter.ticketButtonPanel = ui.Row(() =>
            {
                enter.BuildTickets(ui);
                enter.ticketButton = ui.Button(words, isReplay ? enter.OnClickReplayDungeonWithTicket : enter.OnClickEnterDungeonWithTicket,
                    Theme.Confirm, Ticket, Height);
                enter.refillButton = BuyButton.Build(ui, "Refill", CurrencyType.Diamonds, Height);
                enter.refillButton.namesWares = name => name.Apply(LocalizationTable.UI, "TicketRefill", ("XX", enter.MostTickets));
            }, name: "With Ticket").Fill().Hidden();
            enter.ticketButton.WaitsForTheTime();
            foreach (var button in (ReadOnlySpan<Button>)[enter.normalGoButton, enter.ticketButton])
                button.SaysWhy("Your party needs a hero", static () => !Stages.PartyHasHero);
        }).Wide().Tall(Height);

    void BuildTickets(Ui ui) => ui.Box("Tickets", () =>
    {
        (greenBg, redBg) = (Pieces.Tag(Theme.Better), Pieces.Tag(Theme.Danger.Shade(.72f)));
        ui.Layer(Pieces.Inset, "Field");
        ui.Picture(Ticket, colour: Theme.Gold, outline: 1.1f).At(7, 5, 22, 22);
        ticketCountText = ui.Label("", Text.Heading).At(29, 4, 44, 24);
        ticketBg = ui.Picture(greenBg).Bottom(17, up: 4, aside: 4);
        ticketTimerText = ui.Localized(Text.Label.Sized(14)).Bottom(17, up: 4, aside: 6);
        ticketTimerText.tmpUi!.WithoutOutline();
    }).Wide(78);
}
