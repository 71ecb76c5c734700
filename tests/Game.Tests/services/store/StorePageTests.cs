/*
 * Checks the store page as a player meets it: where states and tabs lead, whether texts fit, what
 * chests cost and what they bring. A test prepares its game first, through assets, saved keys,
 * remote values or event handlers, and then opens the page, which shows the result. Presses go
 * through the Shopper helpers, and a button only counts as reachable if the player's hand could
 * really hit it. Purchases are judged by the wallet, the reveal panel and the counted contract
 * events.
 */
using static Game.Tests.Shopper;

namespace Game.Tests;

public sealed class StorePageTests
{
    /// <summary>
    /// Single also checks that exactly one tab is lit, and throws if there is none or more than
    /// one.
    /// </summary>
    static string LitTab => Store.Get<ScrollToggleController>()!.scrollToggles.Single(static tab => tab.toggle.IsOn).toggle.Name;

    [Fact]
    public void EveryStateAndEveryTabLeadsToItsSection()
    {
        using var game = RealGame.InCamp();
        // The money keeps buttons from being shut for want of it, so that CanPress tells only
        // whether the section is in view. The table below holds functions, because a card must be
        // looked up after its state has been opened.
        Earn(diamonds: 1000, gold: 1000);
        (StoreOpenState state, Func<Component?> button, string tab)[] places =
        [
            (StoreOpenState.NoAds, static () => Store.inAppUis[^1].button, "Other"),
            (StoreOpenState.Default, static () => Store.offersContrainer.storeInApp_Bundle.button, "Chests"),
            (StoreOpenState.Gear, static () => Store.storeItemsUi.instantiateds[0].buyButton, "Market"),
            (StoreOpenState.HeroChest, static () => Chest("Tavern Guest").singleBuy, "Chests"),
            (StoreOpenState.Heroes, static () => Store.storeHeroesUi.instantiatedList[1].buyButton, "Market"),
            (StoreOpenState.GearChest, static () => Chest("Wooden Chest").adButton, "Chests"),
            (StoreOpenState.Diamonds, static () => Store.inAppUis[0].button, "Diamonds"),
        ];
        foreach (var (state, button, tab) in places)
        {
            Open(state);
            // The state stands on both sides only so that a failure names it.
            Assert.Equal((state, true, tab), (state, CanPress(button()), LitTab));
        }

        // At the top of the page, the first tab is already selected. A tap on it must still lead to the chests.
        Open();
        // These are places in the table above: the wooden chest, the no-ads card, the first
        // Diamond pack and a hero.
        foreach (int place in (int[])[5, 0, 6, 4])
        {
            Hand.Tap("Tabs/" + places[place].tab);
            World.Advance(.5);
            // The bundle of places[1] is what the page shows when it opens. It must be out of
            // reach after each tap, or a page that never scrolled could pass.
            Assert.Equal((true, false, places[place].tab), (CanPress(places[place].button()), CanPress(places[1].button()), LitTab));
        }
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("en")]
    [InlineData("tr")]
    public void NoTextIsCutOff(string language)
    {
        // Without its saved key, the daily reward calendar is open at the start, so its texts can
        // be checked too.
        using var game = RealGame.InCamp(prepare: static () => Preferences.Delete(DailyRewardManager.SAVE_KEY));
        Locales.Selected = Texts.Of(language);
        var calendar = Scenes.Find<PopUp_DailyReward>()!;
        List<string> cut = LayoutCheck.CutOff(calendar);
        calendar.ClosePopup();
        Open();
        // This card is otherwise shown only during the tutorial, so it is switched on by hand to
        // have its text measured.
        Store.tutorialChest.tutorialPack = null;
        Store.tutorialChest.Object.SetActive(true);
        Store.chests.ForEach(static chest => chest.OpenBuyMultiple());
        EventManager.OpenStoreConfirmationPanel(static () => { }, 1500);
        // The loop only counts: each round moves on to the next offer, for as many rounds as there
        // are offers, and opens its bundle before measuring.
        foreach (var _ in StoreCatalogue.Instance.offerDatas)
        {
            Store.offersContrainer.ShowNextOfferForTest();
            Store.offersContrainer.storeInApp_Bundle.OnClickButton();
            World.Advance(.2);
            cut.AddRange(LayoutCheck.CutOff(Store));
        }
        // The whole store is measured in every round, so the same text may be found many times.
        // Distinct keeps the failure message short.
        Assert.Empty(cut.Distinct());
    }

    [Fact]
    public void ChestsCostDiamondsAfterAConfirmationOneOrFiveAtATime()
    {
        using var game = RealGame.InCamp();
        List<(int kind, double amount)> counted = [];
        EventManager.OnContractRequirementIncreased += (kind, amount, _) => counted.Add((kind, amount));
        var chest = Chest("Iron Chest");
        // Six prices pay for one single chest and one set of five, which brings the wallet to
        // exactly 0.
        Earn(diamonds: chest.price * 6);
        Open(StoreOpenState.GearChest);
        Press(chest.singleBuy);
        Hand.Tap("Cancel");
        // A cancelled question must take no Diamonds and start no reveal.
        Assert.Equal((chest.price * 6, false), (Diamonds, Reveal.Object.ActiveSelf));

        Press(chest.singleBuy);
        Hand.Tap("Confirm");
        Assert.Equal((chest.price * 5, 4), (Diamonds, Reveal.result_item!.selectedItems.Count));
        SeeReveal();

        Hand.Tap("Iron Chest/Words/Row/More");
        Press(chest.multiBuy);
        Hand.Tap("Confirm");
        // Five chests of four items make 20. Among so many, at least one must be Epic or better.
        Assert.Equal((0, 20), (Diamonds, Reveal.result_item!.selectedItems.Count));
        Assert.Contains(Reveal.result_item.selectedItems, static item => item.Rarity() >= Rarity.Epic);
        SeeReveal();
        // A purchase is reported once, with the number of chests as its amount: 1, then 5. The
        // cancelled one is not counted.
        Assert.Equal([(7, 1), (7, 5)], counted.Where(static one => one.kind == ContractKind.StoreChest));
        Assert.False(CanPress(chest.singleBuy));
        Assert.Empty(game.Errors);
    }

    /// <summary>This chest costs Diamonds although no remote value sets its price. It must still have the colour of a paid one.</summary>
    [Fact]
    public void AChestThatCostsDiamondsIsNotGreenLikeAFreeOne()
    {
        using var game = RealGame.InCamp(prepare: static () => Assets.Get<Pack_Random_SO>("Iron Chest").getPriceFromRemoteConfig = false);
        // The second half is needed because the first would also hold if all chests had the same
        // colour.
        Assert.Equal((ColourOf("Tavern Guest"), false), (ColourOf("Iron Chest"), ColourOf("Iron Chest") == ColourOf("Wooden Chest")));

        static Colour ColourOf(string chest) => Chest(chest).GetInChildren<Rays>(inactive: true)!.Colour;
    }

    [Theory]
    [InlineData("Wooden Chest")]
    [InlineData("Royal Chest")]
    [InlineData("Guild Hero")]
    public void AChestIsPaidAndKeptOnceWhenTheGameIsKilledAsItOpens(string name)
    {
        SaveFolder killed;
        (double, double, int, int, int, int) opened;
        using (var game = RealGame.InCamp())
        {
            Earn(diamonds: 2000);
            // Saves the earned Diamonds before the chest is bought, so that the comparison after
            // the kill is about the chest alone.
            EventManager.SaveGame(SaveType.SaveAll);
            Open(name == "Guild Hero" ? StoreOpenState.HeroChest : StoreOpenState.GearChest);
            var before = Belongings();
            // A chest with a video button is opened by its video, any other by its single
            // purchase. The cast gives both buttons a common type.
            Press((Component?)Chest(name).adButton ?? Chest(name).singleBuy);
            if (Chest(name).price > 0)
                Hand.Tap("Confirm");
            game.Until(() => Reveal.isTimelinePlaying);
            (killed, opened) = (SaveFolder.AfterAKill(), Belongings());
            Assert.Equal(2000 - Chest(name).price, Diamonds);
            // If nothing had been bought, the comparison after the restart would hold without
            // proving anything.
            Assert.NotEqual(before, opened);
        }
        using (killed)
        using (RealGame.InCamp(killed))
        {
            Open();
            Assert.Equal(opened, Belongings());
        }

        // The watch count belongs here as well, so that a kill does not give the video of the
        // wooden chest back.
        static (double, double, int, int, int, int) Belongings() => (Diamonds, Gold, Heroes.Count, PlayerInventory.Items.Stacks.Count,
            GlobalVariables.Instance.packBoughtCounts.Count, Chest("Wooden Chest").adButton!.Get<AdLimiter>()!.CurrentWatchCount);
    }

    [Fact]
    public void TheWoodenChestCostsAVideoUntilItsLimiterSaysNo()
    {
        using var game = RealGame.InCamp();
        Open(StoreOpenState.GearChest);
        var video = Chest("Wooden Chest").adButton!;
        for (int chests = 0; chests < 3; chests++)
            WatchVideo(game, video);
        // Gives the button time to come back, as it did between the videos, so that only the
        // limiter can explain why it stays shut.
        World.Advance(3);
        Assert.Equal((false, 3), (CanPress(video), game.State.packBoughtCounts.Single().boughtCount));
    }

    [Fact]
    public void ACardTellsItsRemotePriceAndHowManyMoreBringARareHero()
    {
        using var game = RealGame.InCamp();
        var chest = Chest("Tavern Guest");
        chest.pack.buysRequiredForHigherRarity = 10;
        // With a rare hero at every tenth chest, 23 bought leave 7, since 23 is 3 past the last
        // ten; 20 leave a full 10 and 9 leave 1. Zero, negative and infinite remote prices are
        // refused, and the chest keeps its own price, read here before any remote value is set.
        foreach (var (remote, bought, price, left) in ((string, int, double, int)[])
            [("150", 23, 150, 7), ("0", 20, chest.price, 10), ("-5", 0, chest.price, 10), ("Infinity", 9, chest.price, 1)])
        {
            game.Remote("HeroChest_1_Price", remote);
            game.State.packBoughtCounts = [new() { packId = chest.pack.packId, boughtCount = bought }];
            Open();
            Assert.Equal((price, price * 5), (chest.singleBuy!.price, chest.multiBuy!.price));
            Assert.Equal($"Open {left} more for a guaranteed RARE", chest.openXmore!.tmpUi!.PlainText);
        }
        Assert.Single(Store.chests, static other => other.openXmore is not null);
    }

    [Fact]
    public void TheFirstCompanionIsAFreeRogueAndOnlyThereDuringHisLesson()
    {
        using var game = RealGame.InCamp();
        Open(StoreOpenState.HeroChest);
        Assert.False(Store.tutorialChest.Object.ActiveSelf);

        Tutorial_SO? step = new() { tutorialId = Lesson.TheFreeChest };
        // The handler reads the variable at each call, so setting step to null further down ends
        // the lesson without removing the handler.
        EventManager.OnGetCurrentTutorialStep += () => step;
        int chestsCounted = 0;
        EventManager.OnContractRequirementIncreased += (kind, _, _) => chestsCounted += kind == ContractKind.StoreChest ? 1 : 0;
        Open(StoreOpenState.HeroChest);
        Press(Store.tutorialChestButton);
        // The lesson ends before the reveal is claimed, so the card must be gone once the player
        // is back in the store.
        step = null;
        SeeReveal();
        Assert.Equal((CharacterClass.Rogue, 0, false), (Heroes[^1].characterClass, chestsCounted, Store.tutorialChest.Object.ActiveSelf));
    }

    [Theory]
    [InlineData("""[{"inAppId":"gem_2","isActive":false},{"inAppId":"gem_9","isActive":false},{"inAppId":"gem_3","isActive":true}]""", "gem_2")]
    [InlineData("[{broken", "")]
    public void RemoteValuesTakeDiamondPacksOffTheShelf(string remote, string hidden)
    {
        using var game = RealGame.InCamp();
        game.Remote("StoreItemCurrencyValues", remote);
        Open();
        // Joins the ids of all hidden cards. The remote list also switches off gem_9, which must
        // not show up here, and unreadable text must hide nothing.
        Assert.Equal(hidden, string.Concat(Store.inAppUis.Where(static card => !card.Object.ActiveSelf).Select(static card => card.inAppId)));
    }
}
