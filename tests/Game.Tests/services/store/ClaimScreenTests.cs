using Tests;
using static Game.Tests.Shopper;

namespace Game.Tests;

public sealed class ClaimScreenTests
{
    static PackItemResult Coins(double amount = 5) =>
        new() { currencyDroppedAmounts = [new() { currencyType = CurrencyType.Gold, amount = amount }] };

    /// <summary>How far the lid or the door is open, in degrees.</summary>
    static float Opened => Angle(Quaternion.Identity,
        Reveal.selectedTimelineObj!.GetAllInChildren<MeshRenderer>()
            .Single(static thing => thing.Name is "Lid" or "Leaf").Transform.LocalRotation);

    [Fact]
    public void EachResultHasItsCutSceneWhichLeavesSomethingOpenWhetherItIsWatchedOrSkipped()
    {
        using var game = RealGame.InCamp();
        PackCharacterResult hero = new() { characters = [Heroes[0]] };
        (string? pack, PackCharacterResult? heroes, PackItemResult? loot, string film)[] cases =
        [
            (null, null, Coins(), "Basic Item"), (null, hero, Coins(), "Basic Item"), (null, hero, null, "Basic Hero"),
            ("Guild Hero", hero, null, "Premium Hero"), ("Guild Hero", hero, Coins(), "Premium Item"),
        ];
        foreach (var ((pack, heroes, loot, film), isSkipped) in cases.SelectMany(static one => new[] { (one, false), (one, true) }))
        {
            EventManager.OpenStoreItemClaimPanel(pack is null ? null : Assets.Get<Pack_Random_SO>(pack), heroes, loot, null);
            World.Advance(.2);
            Assert.Equal((film, true), (Reveal.selectedTimelineObj!.Name, Opened < 1));
            Assert.Equal(["Reveal Camera"], CamerasOn);
            Assert.Null(Hand.Reach("Heroes"));
            if (isSkipped)
                Hand.Tap(new Vector2(360, 400));
            else
                game.Until(() => !Reveal.isTimelinePlaying, seconds: 5);
            Assert.Equal((true, false), (Reveal.showAcquiredLootsUi.Object.ActiveSelf, Reveal.claimButton.ActiveSelf));
            game.Until(() => Reveal.claimButton.ActiveSelf, seconds: 3);
            Assert.InRange(Opened, 100, 130);
            Hand.Tap(Reveal.claimButton);
            Assert.Equal(["Main Camera"], CamerasOn);
            Assert.Equal((MainMenuState.Normal, true), (game.State.mainMenuState, Hand.Reach("Heroes") is not null));
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void NothingTellsWhatIsInAChestBeforeItOpens()
    {
        using var game = RealGame.InCamp();
        var purse = Scenes.Find<CurrencyPanel>()!.rightCurrency;
        double before = purse.LastAmount;
        new PackOpener().OpenCurrencyPack(CurrencyType.Gold, 500);
        AchievmentsManager.Instance!.LootLegendaryItem();
        EventManager.ContractCompleted(Scenes.Find<ContractManager>()!.contracts[0]);
        EventManager.OpenStoreItemClaimPanel(Assets.Get<Pack_Random_SO>("Iron Chest"), null, Coins(), null);
        bool Tells() => purse.LastAmount > before || Hand.Texts().Any(static text => text is "Stuff of Legends" || text.Contains("Contract complete"));
        for (; !Reveal.claimButton.ActiveSelf; World.Advance(.1))
            Assert.False(Tells(), string.Join(", ", Hand.Texts()));
        World.Advance(2.5);
        Assert.Equal(before + 500, purse.LastAmount);
        Assert.True(Tells());
    }

    [Fact]
    public void ASecondRevealWaitsUntilTheFirstIsClaimed()
    {
        using var game = RealGame.InCamp();
        Open(StoreOpenState.Diamonds);
        List<int> claimed = [];
        EventManager.OpenStoreItemClaimPanel(null, null, Coins(1), () => claimed.Add(1));
        EventManager.OpenStoreItemClaimPanel(null, null, Coins(2), () => claimed.Add(2));
        Assert.Equal(1, Reveal.result_item!.currencyDroppedAmounts[0].amount);
        SeeReveal();
        Assert.Equal((2, false), (Reveal.result_item!.currencyDroppedAmounts[0].amount, Store.Object.ActiveSelf));
        Assert.Equal([1], claimed);
        SeeReveal();
        Assert.Equal([1, 2], claimed);
        Assert.Equal(["Main Camera"], CamerasOn);
        Assert.True(CanPress(Store.inAppUis[0].button));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverWasOnTheMapOrWithAHeroIsBackThere(bool isOnMap)
    {
        using var game = RealGame.InCamp();
        if (isOnMap)
            Hand.Tap("Map");
        else
            EventManager.ActivateSecondCameraInMenu(true);
        World.Advance(3);
        var before = (CamerasOn.Single(), game.State.mainMenuState);
        EventManager.OpenStoreItemClaimPanel(null, null, Coins(), null);
        Assert.Equal(["Reveal Camera"], CamerasOn);
        SeeReveal();
        Assert.Equal(before, (CamerasOn.Single(), game.State.mainMenuState));
    }

    /// <summary>
    /// Ways from the camp into the store. A hero's screen leads there if the player has
    /// no item for an empty slot. That must work wherever the hero's screen was opened.
    /// </summary>
    public static TheoryData<string[]> WaysToTheStore =>
    [
        ["Store"],
        ["Heroes", "Tabs/Equipment", .. EmptySlot],
        ["PLAY", "Buttons/Party", "Slots/Hero Slot", "Hero Card(Clone)", .. EmptySlot],
        ["Map", "Overview", "Open Island", "Hero Slot 0", "Hero Card(Clone)", .. EmptySlot],
        ["Map", "Expedition Arrow", "Details", "Hero Slot 0", "Hero Card(Clone)", .. EmptySlot],
    ];

    static string[] EmptySlot => ["Gloves Slot", "To the store"];

    [Theory]
    [MemberData(nameof(WaysToTheStore))]
    public void WhatTheStoreSellsOrGivesIsSeenWhicheverWayLedThere(string[] way)
    {
        using var folder = new SaveFolder();
        using var monkey = new Monkey(folder, seed: 1, prepare: static () => Preferences.Delete(DailyRewardManager.SAVE_KEY));
        var game = monkey.Game;
        game.WaitForCamp();
        Hand.Press("Close");
        Shortcut.KnowTheMap();
        game.Conquer(islands: 1);
        OfflineEarningsManager.Instance.dungeons[0].dungeonSO.DungeonCompleted();
        Earn(diamonds: 1e6, gold: 1e6);
        Assert.Null(monkey.Run(way));
        string[] deeds = ["gear chest", "gear chest", "hero chest", "hero for sale", "gear for sale", "bundle", "calendar"];
        foreach (string[] taps in (string[][])[["Wooden Chest/FreeChest"], .. deeds.Select(static deed => Monkey.Errands[deed][1..])])
        {
            Assert.Null(monkey.Run(taps));
            game.Until(static () => Reveal.isTimelinePlaying, seconds: 5, string.Join(", ", taps));
            Assert.Equal(["Reveal Camera"], CamerasOn);
            SeeReveal();
        }
        // After a gift, the player is asked whether he wants to be reminded of the next one.
        game.Until(static () => Scenes.Find<Popup_Notification>() is not null, seconds: 1);
        monkey.GoHome(strays: false);
        Assert.Equal(["Main Camera"], CamerasOn);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ATapThatIsOverWithinAFrameOpensTheChestWithoutSkippingIt()
    {
        using var game = RealGame.InCamp();
        Earn(diamonds: 1000);
        Open(StoreOpenState.GearChest);
        Press(Chest("Iron Chest").singleBuy);
        var pixel = Hand.PixelOf(Hand.Find("Confirm"));
        Input.Feed(pixel, held: true);
        Input.Feed(pixel, held: false);
        World.Advance(.2);
        Assert.True(Reveal.isTimelinePlaying);
    }
}
