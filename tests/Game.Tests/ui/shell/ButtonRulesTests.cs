namespace Game.Tests;

/// <summary>Tests rules for buttons that players may rely on in every screen.</summary>
public sealed class ButtonRulesTests
{
    /// <summary>
    /// All buttons that do something that can't be undone. They end a run, or give away a hero, items, a saved game or a contract.
    /// </summary>
    static readonly string[] Final =
    [
        "Pause Menu/Leave", "Pause Menu/Start over", "Controls/Retire", "Confirmation/Confirm", "Confirmation/Watch and retire",
        "Sheet/Salvage Button", "Confirmation/Go On", "Confirm Contract/Reroll_Ad",
    ];

    [Fact]
    public void RedIsForWhatIsGoneForGood()
    {
        using var game = RealGame.InCamp();
        var red = Red();
        game.Enter(RealGame.SmallDungeon());
        red.UnionWith(Red());
        Assert.Equal(Final.Order(), red);

        // Returns all red buttons. The crosses that close windows are red, too, but don't count.
        static SortedSet<string> Red() => [.. Scenes.FindAll<Button>(inactive: true)
            .Where(static button => button.Get<Image>()?.Sprite == Pieces.Plate(Theme.Danger)
                && !button.GetAllInChildren<Image>(inactive: true).Exists(static image => image.Sprite == Signs.Close))
            .Select(static button => $"{ScreenOf(button)}/{button.Name}")];

        static string ScreenOf(Button button)
        {
            var screen = button.Transform.Parent!;
            while (screen.Object.Name is "Row" or "Buttons" or "Column" or "Content" or "Window" or "With Ticket" or "Enter Dungeon")
                screen = screen.Parent!;
            return screen.Object.Name;
        }
    }

    [Fact]
    public void WhateverCostsDiamondsAsksAndNamesWhatFor()
    {
        using var game = RealGame.InCamp();
        EventManager.OpenInAppStorePanel(default);
        World.Advance(seconds: 1, frame: .1);
        var asking = Paid();
        Assert.InRange(asking.Count, 8, 99);
        game.Enter(RealGame.SmallDungeon());
        Assert.All(asking.Concat(Paid()), static one => Assert.True(one.asks, one.path));

        static List<(string path, bool asks)> Paid() => Scenes.FindAll<BuyButton>(inactive: true)
            .Where(static buy => buy.currencyType == CurrencyType.Diamonds && buy.GetInParents<InAppStoreChest>(inactive: true)?.tutorialPack is null)
            .Select(static buy => (buy.Object.Path, buy is { useStoreConfirmationPanel: true, namesWares: not null })).ToList();
    }

    [Fact]
    public void NewTicketsAreAskedForInAFightToo()
    {
        using var game = RealGame.InDungeon(dungeon: static () => RealGame.SmallDungeon(TileKind.Room));
        game.Truce();
        World.Advance(3.2);
        const TicketType Ticket = TicketType.OfflineEarnings;
        game.State.currentDungeon_SO!.ticketType = Ticket;
        for (int i = 0; i < 5; i++)
            EventManager.SpendTicket(Ticket);
        EventManager.IncreaseCurrency(CurrencyType.Diamonds, 230);
        Hand.Tap("Status Panel/Pause");
        World.Advance(1);
        Assert.Null(Hand.Reach("Start over"));
        Hand.Tap("Refill");
        World.Advance(1);
        Assert.Equal(("5 tickets", 230), (Hand.Read("Wares"), EventManager.GetCurrency(CurrencyType.Diamonds).amount));
        Hand.Tap("Confirm");
        World.Advance(1);
        Assert.Equal(30, EventManager.GetCurrency(CurrencyType.Diamonds).amount);
        Assert.NotNull(Hand.Reach("Start over"));
        Assert.Empty(game.Errors);
    }
}
