using static Game.Tests.Shopper;

namespace Game.Tests;

public sealed class PurchaseTests
{
    static InAppManager Purchases => Scenes.Find<InAppManager>()!;

    static int Told(string call) => Scenes.Find<SimulatedPurchasing>()!.Calls.Count(one => one.StartsWith(call, StringComparison.Ordinal));

    static StoreInApp_Base Card(string id) => Store.inAppUis.Find(card => card.inAppId == id)!;

    static void Present(string? transaction, string product) => Purchases.OnPurchasePending(new([new(product, 1, "SIM")], null, transaction));

    [Fact]
    public void TheLedgerGrantsEachOrderOnceAndRemembersAHundred()
    {
        using var game = RealGame.InCamp();
        int called = 0;
        Purchases.Purchase("gem_3", () => called++);
        Present("T0", "gem_2");
        Assert.Equal((600, 0), (Diamonds, called));
        Preferences.Delete(InAppManager.GrantedTransactionsKey);

        Present("T1", "gem_3");
        Present("T1", "gem_3");
        Assert.Equal((2100, 2, 1), (Diamonds, Told("confirm T1"), called));
        for (int order = 2; order <= 101; order++)
            Present($"T{order}", "unknown");
        Assert.Equal(Enumerable.Range(2, 100).Select(static order => $"T{order}"),
            Preferences.GetText(InAppManager.GrantedTransactionsKey).Split('|'));

        Present("", "gem_3");
        Present("", "gem_3");
        Assert.Equal((5100, 1), (Diamonds, called));
    }

    [Fact]
    public void APackOfDiamondsIsBoughtOnTheSheetAndFliesToTheCounter()
    {
        using var game = RealGame.InCamp();
        Simulation.Tell("purchases.twice", "yes");
        List<CurrencyType> flown = [];
        EventManager.OnPlayClaimCurrencyParticle += (_, currency) => flown.Add(currency);
        Open(StoreOpenState.Diamonds);
        Assert.EndsWith("1.5K A Goblet SIM 8.00 +25%", Hand.Read(Card("gem_3").Object));
        Press(Card("gem_3").button);
        Hand.Tap("Cancel");
        World.Advance(.2);
        Assert.Equal(0, Diamonds);

        Press(Card("gem_3").button);
        Pay();
        World.Advance(.2);
        Assert.Equal((1500, 2), (Diamonds, Told("confirm")));
        Assert.Equal([CurrencyType.Diamonds], flown);
        Assert.Single(Scenes.Find<SimulatedGameAnalytics>()!.Calls, "Business 800 SIM InApp gem_3 Store");
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("pay", "fail", 0, 0)]
    [InlineData("pay", "never", 0, 0)]
    [InlineData("pay", "late 60", 0, 300)]
    [InlineData("confirm", "fail", 300, 300)]
    [InlineData("confirm", "never", 300, 300)]
    public void WhatWasPaidComesOnceAndNothingElseComes(string call, string conduct, int now, int afterRestart)
    {
        using var folder = new SaveFolder();
        using (var game = RealGame.InCamp(folder))
        {
            Simulation.Tell("purchases." + call, conduct);
            Open(StoreOpenState.Diamonds);
            Press(Card("gem_1").button);
            Pay();
            World.Advance(2);
            Assert.Equal(now, Diamonds);
        }
        using (var game = RealGame.InCamp(folder))
            Assert.Equal((afterRestart, afterRestart / 300), (Diamonds, Told("confirm")));
    }

    [Theory]
    [InlineData("fail", 3)]
    [InlineData("never", 1)]
    [InlineData("late 20", 1)]
    public void WithoutAConnectionTheRestOfTheStoreWorks(string conduct, int attempts)
    {
        using var game = RealGame.InCamp(prepare: () => Simulation.Tell("purchases.connect", conduct));
        Earn(gold: 1000);
        Open(StoreOpenState.Gear);
        Press(Store.storeItemsUi.instantiateds[0].buyButton);
        SeeReveal();
        Open(StoreOpenState.Diamonds);
        Assert.False(CanPress(Card("gem_1").button));
        Card("gem_1").OnClickBuy();
        Assert.Equal(("Unavailable", 0, 0, attempts), (Card("gem_1").priceText.Text, Told("purchase"), Gold, Told("connect")));
        if (conduct == "never")
            return;

        // The prices come while the store is open, and however many attempts it took, an order is heard once.
        Simulation.Tell("purchases.connect", null);
        Open(StoreOpenState.Diamonds);
        game.Until(() => Card("gem_1").priceText.Text == "SIM 2.00");
        Press(Card("gem_1").button);
        Pay();
        World.Advance(.2);
        Assert.Equal((300, 1), (Diamonds, Told("confirm")));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void NoAdsPaysAtOnceAndComesBackFromTheService()
    {
        using var folder = new SaveFolder();
        using (var game = RealGame.InCamp(folder, prepare: static () => Simulation.Tell("videos.load", "never")))
        {
            Open(StoreOpenState.NoAds);
            Press(Card("no_ads").button);
            Pay();
            World.Advance(1.5);
            Hand.Tap("Tabs/Chests");
            Press(Chest("Wooden Chest").adButton);
            SeeReveal();
            Assert.Equal(1, Chest("Wooden Chest").adButton!.Get<AdLimiter>()!.CurrentWatchCount);

            // A save that doesn't know of it: buying it again fails, and brings it back.
            game.State.isNoAdsBought = false;
            Open(StoreOpenState.NoAds);
            Press(Card("no_ads").button);
            World.Advance(.2);
            Assert.Equal((true, 1), (game.State.isNoAdsBought, Told("confirm")));
            game.State.isNoAdsBought = false;
        }
        using (var game = RealGame.InCamp(folder))
        {
            Open(StoreOpenState.NoAds);
            Assert.Equal(("Purchased", false), (Card("no_ads").priceText.Text, CanPress(Card("no_ads").button)));
        }
    }
}
