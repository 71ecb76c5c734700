/*
 * Drives the hero shelf and the gear shelf of the store in a running game, from purchase to
 * renewal to damaged saves. A test starts its own game, earns the currency it needs, opens the
 * store and presses the cards through the Shopper helpers. A shelf is compared as text, so a
 * renewal shows as a changed string and a kept shelf as an equal one. The tests about a kill copy
 * the save folder while the first game still runs, then start a second game from that copy.
 */
using static Game.Tests.Shopper;

namespace Game.Tests;

public sealed class ShopTests
{
    static StoreHeroesUi HeroShop => Store.storeHeroesUi;

    static StoreItemsUi GearShop => Store.storeItemsUi;

    /// <summary>
    /// Written out as text, the shelf can be compared by content, even between two games. Each read
    /// writes the present state, so a test must store the text before it changes anything.
    /// </summary>
    static string HeroesOnSale => Json.Records.Write(HeroShop.charactersOnSaleData.ConvertAll(static one => one.data));

    static string GearOnSale => Json.Records.Write(GearShop.itemDatas.ConvertAll(static one => one.data));

    [Fact]
    public void HiredHeroesStayHiredWhateverWalletAndVideosDoAndOverAKill()
    {
        SaveFolder killed;
        string sold;
        using (var game = RealGame.InCamp())
        {
            // Five videos are allowed and only one is watched, so the limit is not used up when
            // the free button is expected to be gone.
            game.Remote("AdLimiterValues", """[{"adId":"StoreHeroFree","adWatchCount":5}]""");
            Earn(diamonds: 100);
            Open(StoreOpenState.Heroes);
            var (free, paid) = (HeroShop.instantiatedList[0], HeroShop.instantiatedList[1]);
            Press(free.freeButton.Get<Button>());
            game.Until(() => Reveal.isTimelinePlaying);
            SeeReveal();
            Press(paid.buyButton);
            Hand.Tap("Confirm");
            Assert.Equal([free.characterData, paid.characterData], Heroes.TakeLast(2));
            // The wallet began at 0 and got 100, so the 20 left mean that the paid hero cost 80
            // and the free one nothing.
            Assert.Equal((20, 2), (Diamonds, (int)GlobalStatsTracker.Instance!.Stats.HeroesCollected.Common));
            (killed, sold) = (SaveFolder.AfterAKill(), HeroesOnSale);

            // The folder was copied before this second reveal was seen. The hire must therefore be
            // on the disk as soon as it is confirmed, not when it is claimed.
            SeeReveal();
            Earn(diamonds: 500);
            World.Advance(3);
            Assert.All([free, paid], static card => Assert.Equal((false, false, "HIRED"),
                (CanPress(card.buyButton), card.freeButton.ActiveSelf, card.buyButton.priceText!.Text)));
        }
        using (killed)
        using (var game = RealGame.InCamp(killed, seed: 8))
        {
            Assert.Equal((3, 20), (Heroes.Count, Diamonds));
            // With money in the wallet, a closed button can't be put down to poverty: the two
            // hired cards must stay shut while the third opens.
            Earn(diamonds: 500);
            Open(StoreOpenState.Heroes);
            Assert.Equal(sold, HeroesOnSale);
            Assert.Equal([false, false, true], HeroShop.instantiatedList.Select(static card => CanPress(card.buyButton)));
        }
    }

    [Fact]
    public void AnItemIsSoldOnceEvenIfTheGameIsKilledDuringItsReveal()
    {
        SaveFolder killed;
        string sold;
        int items;
        using (var game = RealGame.InCamp())
        {
            Earn(gold: 2500);
            Open(StoreOpenState.Gear);
            Assert.All(GearShop.itemDatas, static one => Assert.Equal(Rarity.Common, one.item.Rarity()));
            items = PlayerInventory.Items.Stacks.Count;
            // Gear is sold at the first press, without a question. The copy on the next line is
            // taken at once, before the reveal is skipped or claimed.
            Press(GearShop.instantiateds[1].buyButton);
            (killed, sold) = (SaveFolder.AfterAKill(), GearOnSale);
        }
        using (killed)
        using (var game = RealGame.InCamp(killed, seed: 8))
        {
            Open(StoreOpenState.Gear);
            Assert.Equal((1500, items + 1, sold), (Gold, PlayerInventory.Items.Stacks.Count, GearOnSale));
            // One more coin changes the wallet while the shop is open. The sold second card must
            // stay shut through that, while the other four can be pressed.
            Earn(gold: 1);
            Assert.Equal([true, false, true, true, true], GearShop.instantiateds.Select(static card => CanPress(card.buyButton)));
        }
    }

    [Fact]
    public void BothShelvesRenewAtSixteenAndTheHeroesAlsoUnderThePlayersEyes()
    {
        using var game = RealGame.InCamp(utc: At("2026-01-05 10:00"));
        Earn(diamonds: 500);
        Open(StoreOpenState.Heroes);
        var first = (HeroesOnSale, GearOnSale);
        SetClocks("2026-01-05 15:59");
        Open(StoreOpenState.Heroes);
        Assert.Equal(first, (HeroesOnSale, GearOnSale));
        SetClocks("2026-01-05 16:00");
        Open(StoreOpenState.Heroes);
        var second = (HeroesOnSale, GearOnSale);
        Assert.True(second.HeroesOnSale != first.HeroesOnSale && second.GearOnSale != first.GearOnSale);

        // The question whether to hire one of the old heroes disappears with them.
        Press(HeroShop.instantiatedList[1].buyButton);
        // Four seconds from here lead past midnight while the store stays open and the question is
        // still on the screen.
        SetClocks("2026-01-05 23:59:58");
        World.Advance(4);
        Assert.Equal((false, true, null), (HeroesOnSale == second.HeroesOnSale, GearOnSale == second.GearOnSale, Hand.TryFind("Confirm")));

        // The equipment on sale is only renewed when the store is opened again.
        var third = HeroesOnSale;
        // The heroes were already renewed before this opening and must not be drawn again by it,
        // while the gear catches up now.
        Open();
        Assert.Equal((true, false), (HeroesOnSale == third, GearOnSale == second.GearOnSale));
    }

    [Fact]
    public void ADeviceThatIsBehindDrawsNewHeroesOnlyOnce()
    {
        using var game = RealGame.InCamp(utc: At("2026-01-05 10:00"));
        Open();
        // The server reaches 16:00 after two seconds, but the device only gets to about 15:58:06
        // in the whole loop. Two different shelves are right: the old one and a single new one.
        // One would mean no renewal, and more would mean a new draw on later ticks.
        SetClocks(device: "2026-01-05 15:57:58", server: "2026-01-05 15:59:58");
        HashSet<string> seen = [];
        for (int second = 0; second < 8; second++, World.Advance(1))
            seen.Add(HeroesOnSale);
        Assert.Equal(2, seen.Count);
    }

    [Fact]
    public void TheOddsGrowWithTheBestHero()
    {
        const int Draws = 20_000;
        using var game = RealGame.InCamp();
        foreach (var (best, percents) in ((Rarity, int[])[])
            [(Rarity.Common, [100]), (Rarity.Rare, [96, 4]), (Rarity.Epic, [71, 27, 2]),
                (Rarity.Legendary, [41, 35, 23, 1]), (Rarity.Mythic, [41, 35, 23, 1])])
        {
            // The new game has one hero, so changing his rarity changes the best rarity that the
            // player owns.
            Heroes[0].characterRarity = best;
            var shop = HeroShop;
            var drawn = Enumerable.Range(0, Draws).CountBy(_ => shop.DecideRarity()).OrderBy(static one => one.Key).ToList();
            // This also protects the next line, which uses the rarity as an index into the
            // percents. Mythic has only four entries, so even with a Mythic hero no Mythic one is
            // drawn.
            Assert.Equal(percents.Length, drawn.Count);
            // For example, 41 percent of 20,000 draws are 8,200, and the tolerance of .9 points
            // allows 180 more or fewer.
            Assert.All(drawn, one => Assert.Equal(percents[(int)one.Key], one.Value * 100.0 / Draws, tolerance: .9));
        }
    }

    [Fact]
    public void ShelvesThatCantBeReadAreDrawnAnew()
    {
        using var game = RealGame.InCamp();
        (string key, Func<string, string> damage)[] cases =
        [
            (StoreHeroesUi.Key, static text => text[..20]),
            (StoreHeroesUi.Key, static text => text.Replace("\"rarity\":0", "\"rarity\":4")),
            (RenewingShop.TimerKey, static _ => ""),
            (StoreItemsUi.Key, static _ => """{"storeItemSaveDatas":[]}"""),
            (StoreItemsUi.Key, static text => text.Replace("\"itemName\":\"", "\"itemName\":\"Lost ")),
        ];
        // Each round first opens the store so that both shelves are valid, and closes it before
        // the saved text is damaged. The damage ranges from text cut after 20 characters to
        // well-formed text with changed contents.
        foreach (var (key, damage) in cases)
        {
            Open();
            Store.Object.SetActive(false);
            var (heroes, gear) = (HeroesOnSale, GearOnSale);
            Preferences.Set(key, damage(Preferences.GetText(key)));
            Open();
            Assert.Equal((3, 5), (HeroShop.charactersOnSaleData.Count, GearShop.itemDatas.Count));
            // Only the damaged shelf may change: a bad hero text leaves the gear alone, and the
            // reverse. The damaged timer belongs to both, so it renews both.
            Assert.Equal((key != StoreItemsUi.Key, key != StoreHeroesUi.Key), (heroes != HeroesOnSale, gear != GearOnSale));
        }
    }

    [Fact]
    public void AtNoPointOfTheCampaignDoesSalvagePayWhatTheGearShopAsks()
    {
        using var game = RealGame.InCamp();
        var salvage = Scenes.Find<SalvagePanel>(inactive: true)!;
        Open(StoreOpenState.Gear);
        foreach (var dungeon in game.State.allDungeons)
        {
            // Completed dungeons stay completed, so the gear is drawn anew for a campaign that
            // grows by one dungeon each round.
            dungeon.isCompleted = true;
            GearShop.GetItems();
            GearShop.SetUis();
            foreach (var card in GearShop.instantiateds)
            {
                salvage.items = [card.itemData.item];
                salvage.CalculateMoneyToGive();
                // The payout must be strictly lower than the price, or buying and salvaging would
                // cost nothing or even make money.
                Assert.True(salvage.payouts[0].amount < card.buyButton.price, $"{dungeon.id}: {salvage.payouts[0].amount}, {card.buyButton.price}");
            }
        }
        // Nothing was bought in the loop, so the wallet is still empty. The 5 coins left over show
        // that the price on the button is what is charged.
        var dear = GearShop.instantiateds[0].buyButton;
        Earn(gold: dear.price + 5);
        Press(dear);
        Assert.Equal(5, Gold);
    }
}
