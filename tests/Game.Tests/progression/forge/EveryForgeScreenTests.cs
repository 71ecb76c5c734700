/*
 * Sweeps over the whole forge rather than single rules: layout and cameras, the fit of the
 * content's texts in two languages, random play, and the filters of the item pickers. The random
 * test reads from the screen what a tap should cost and bring (DealOf), makes the tap, and
 * compares wallet and inventory with that. NextControl favours controls that lead to deals and
 * Restock keeps up the supply, so that each kind of deal comes about.
 */
using Tests;
using static Game.Tests.AtTheForge;
using static Game.Tests.HeroCamp;

namespace Game.Tests;

public sealed class EveryForgeScreenTests
{
    [Fact]
    public void TheSmithyTakesThePlaceOfTheCampAndGivesItBack()
    {
        using var camp = RichPlayer();
        Assert.Empty(LayoutCheck.Of(Menu.Object));
        foreach (string tab in (string[])["Tabs/Reforge", "Tabs/Salvage"])
        {
            Tap("Forge", tab);
            // Exactly one camera may be on: the forge's own while it is open, the camp's again
            // once it is closed.
            Assert.Equal([Menu.secondaryCamera], Camera.All);
            // The idle animation must still be playing after this wait, not have run out.
            World.Advance(seconds: 6);
            Assert.True(Menu.idleTimeline.Get<Timeline>()!.IsPlaying);
            Tap("CloseButton");
            Assert.Equal([Menu.mainCamera], Camera.All);
        }

        // The button in an item's view opens the craft tab, even if another tab was open last, and even if the item is locked.
        var weapon = Starter.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!.Locked();
        Open("WornItem");
        Tap("To the Forge/Forge");
        Assert.Equal((weapon, false), (Menu.craftingPanel.selectedItems[0], Shows(Menu.salvagePanel)));
        Assert.Equal([Menu.secondaryCamera], Camera.All);
        Tap("CloseButton", "Heroes");
        Assert.Equal([Menu.mainCamera], Camera.All);
    }

    [Theory]
    [InlineData("en")]
    [InlineData("tr")]
    public void EveryNameAndAffixOfTheContentFits(string language)
    {
        using var camp = new HeroCamp();
        Locales.Selected = Texts.Of(language);
        ForgeTour.StockUp();
        var reader = new Proofreader();
        ForgeTour.Walk(ForgeTour.Base(Rarity.Epic));
        foreach (var definition in ItemDatabase.Definitions)
        {
            var item = new ItemCreator().CreateItem(definition.id, 140, addAffix: true)!;
            // Switching tabs and adding items directly saves a walk through the screens for each
            // definition.
            Menu.toggleCraft.IsOn = true;
            EventManager.AddItemToCombine(item);
            reader.Measure(Menu);
            Menu.toggleReforge.IsOn = true;
            EventManager.AddItemToReforge(item);
            // Selects the first visible affix, so that its selected state is measured too. An item
            // without affixes skips this.
            Menu.reforgePanel.reforgePanelAffixPanel.affixUis.Find(Shows)?.Get<Toggle>()!.IsOn = true;
            reader.Measure(Menu);
        }
        reader.Conclude();
    }

    [Fact]
    public void RandomTapsChangeWalletAndInventoryOnlyByWhatWasShown()
    {
        using var camp = new HeroCamp();
        ForgeTour.StockUp();
        // Otherwise, the popup with the expedition's gold would cover the screen after a restart.
        OfflineEarningsManager.Instance.RemoveCharacterFromOfflineEarnings(0);
        // The fixed default seed makes a run repeatable. FORGE_SEED and FORGE_TAPS allow other or
        // longer runs.
        var random = new Random(int.Parse(Environment.GetEnvironmentVariable("FORGE_SEED") ?? "1"));
        HashSet<string> deals = [];
        int least = int.Parse(Environment.GetEnvironmentVariable("FORGE_TAPS") ?? "900");
        // Goes on after the minimum until each of the four deals has happened. Ten times the
        // minimum is the limit, so a deal that has become unreachable fails the test instead of
        // looping forever.
        for (int taps = 1; taps <= least || !deals.IsSupersetOf(["Combine", "Forge", "Reforge", "Salvage"]); taps++)
        {
            Assert.True(taps < 10 * least, $"Only {string.Join(", ", deals)} came about.");
            if (Owned.Count < 40)
                Restock(random);
            var control = NextControl(random);
            // Wallet, items and expected deal must be taken before the tap, which changes the
            // screen they are read from. Ids are kept instead of items so that they can be
            // compared even across a restart.
            var (purse, owned) = (Purse, Owned.ConvertAll(static item => item.Id));
            var deal = DealOf(control);

            if (taps % 300 == 0)
            {
                // The chosen control isn't tapped in this round, so the restart has to preserve
                // wallet and inventory exactly.
                deal = Nothing;
                camp.Restart();
                HeroTour.FinishQuests();
            }
            else if (control is not null)
            {
                Tap(control);
            }
            else if (Shows(Menu))
            {
                ForgeTour.Walk("Skip");
            }
            else
            {
                Tap("Forge");
            }

            deals.Add(deal.Name);
            Assert.Equal(purse.gold + deal.Gold, Purse.gold, tolerance: 1e-5);
            Assert.Equal(purse.darizavare + deal.Darizavare, Purse.darizavare, tolerance: 1e-5);
            var now = Owned.ConvertAll(static item => item.Id);
            // What disappeared must be exactly what the deal named, no less and no more. Only a
            // combine may add an item, and just one.
            Assert.Equal(deal.Lost.Select(static item => item.Id).Order(), owned.Except(now).Order());
            Assert.Equal(deal.Name == "Combine" ? 1 : 0, now.Except(owned).Count());
            Assert.DoesNotContain(deal.Lost, static item => item.IsLocked());
            AssertSoundlyDressed();
        }
    }

    /// <summary>
    /// Gold and Darizavare are changes to the wallet, so costs are negative and payouts positive.
    /// </summary>
    sealed record Deal(string Name, double Gold, double Darizavare, List<Item> Lost);

    static readonly Deal Nothing = new("Nothing", 0, 0, []);

    /// <summary>Reads from the screen what a tap on this control will cost and bring.</summary>
    static Deal DealOf(Selectable? control)
    {
        var (craft, reforge, salvage) = (Menu.craftingPanel, Menu.reforgePanel, Menu.salvagePanel);
        if (control == craft.craftButton)
        {
            var button = control.Get<BuyButton>()!;
            // Hidden slots are left out, so a mythic base stands alone. The visible ones are
            // filled, or the button couldn't be pressed. The base comes first.
            List<Item> inSlots = [.. craft.equipmentSlotButtons.Where(Shows).Select(static tile => tile.item!)];
            return inSlots[0].Rarity() switch
            {
                Rarity.Mythic => new("Forge", 0, -button.price, []),
                Rarity.Legendary => new("Forge", -button.price, 0, inSlots[1..]),
                _ => new("Combine", -button.price, 0, inSlots),
            };
        }
        if (control == reforge.confirmButton.button)
            return new("Reforge", -reforge.buyButton.price, -reforge.buyButton.price2, []);
        // Of the salvage controls, only the one that confirms is a deal. Those leading up to it
        // must change nothing.
        if (control != salvage.confirmPanelConfirmButton)
            return Nothing;
        Assert.Contains(Writing.Short(salvage.payouts[0].amount), salvage.payoutTextConfirmPanel.Text);
        // The first payout is gold and the others add up to Darizavare. Locked items may be in the
        // list but must survive.
        return new("Salvage", salvage.payouts[0].amount, salvage.payouts.Skip(1).Sum(static payout => payout.amount),
            [.. salvage.ScrollRectController.Data.Cast<PooledItemCardData>().Select(static card => card.item)
                .Where(static item => !item.IsLocked())]);
    }

    /// <summary>
    /// Returns a random control that can be pressed. Half of the time, controls that
    /// lead to a deal come first, because random taps alone hardly ever complete one.
    /// </summary>
    static Selectable? NextControl(Random random)
    {
        var controls = Menu.GetAllInChildren<Selectable>().ToArray();
        random.Shuffle(controls);
        bool isEager = random.Next(2) == 0;
        // True sorts before false, and equal controls keep their shuffled order. Without eagerness
        // the names don't decide, since "or" joins the patterns and the whole match depends on
        // isEager. The first control that can be reached is taken, or null if there is none.
        return controls.OrderByDescending(control =>
                isEager && control.Name is "Craft Button" or "Auto-fill" or "Reforge Button" or "Confirm" or "Show items")
            .FirstOrDefault(static control => Hand.Reach(control.Object) is not null);
    }

    static void Restock(Random random)
    {
        for (int i = 0; i < 40; i++)
        {
            var hero = State.allCharacters[random.Next(State.allCharacters.Count)];
            var item = HeroTour.Find(hero.characterClass, ItemType.Weapon, (Rarity)random.Next(5));
            // Every fourth weapon is worn, ten of the forty, so that random deals also meet
            // equipped items. Rogues get theirs in the offhand.
            if (i % 4 == 0)
                hero.PutOn(item, hero.characterClass == CharacterClass.Rogue ? EquipmentSlotType.OffhandWeapon : EquipmentSlotType.Weapon);
        }
    }

    static void AssertSoundlyDressed()
    {
        var worn = State.allCharacters.SelectMany(static hero => hero.equippedItems.slotsAndItems, static (hero, slot) => (hero, slot.item))
            .Where(static one => one.item is not null).ToList();
        var owned = Owned;
        // No item may be worn twice, whether by two heroes or in two slots. Each must also fit its
        // hero and still be owned, which fails if a used-up item stays equipped.
        Assert.Distinct(worn.Select(static one => one.item));
        Assert.All(worn, one => Assert.True(one.item!.Fits(one.hero) && owned.Contains(one.item!)));
    }

    [Fact]
    public void ClearingTheFilterLeavesWhatItsPickerAsksFor()
    {
        using var camp = RichPlayer();
        ForgeTour.StockUp();
        Gear(CharacterClass.Warrior, ItemType.Helm, Rarity.Common);
        // The filter panel is closed by the time this is called, so inactive boxes have to be
        // included.
        List<string> Ticked() => [.. Picker.inventoryFilterAndSortPanel.GetAllInChildren<Toggle>(inactive: true)
            .Where(static box => box.IsOn).Select(static box => box.Name)];
        static bool IsUnworn(Item item) => item.Wearer() is null;
        Tap("Forge");
        // Clearing the filter must not change the order that the player has chosen.
        foreach (var (way, lists, boxes) in ((string[], Predicate<Item>, string[])[])
        [
            (["Slot 0"], IsUnworn, ["Power"]),
            ([.. ForgeTour.Base(Rarity.Epic)[1..], "Slot 1"], static item => IsUnworn(item) && item != Menu.craftingPanel.selectedItems[0]
                && item.Rarity() == Rarity.Epic && GearRules.TypeOf(item.Definition) == ItemType.Weapon,
                ["Power", "Epic", "Weapon"]),
            (["Tabs/Reforge", "Slot"], static item => ItemBonusStats.Of(item).statids.Count > 0, ["Power", "Show equipped items"]),
            // This list opens with the filter of the reforge tab.
            (["Tabs/Salvage", "Choose items"], IsUnworn, ["Power"]),
        ])
        {
            ForgeTour.Walk(way);
            // Changes class, order and worn items first, so that clearing has something to undo.
            // Power must remain ticked.
            Tap("Filter", "Sort by/Power", "Class/Mage", "Show equipped items", "Show items");
            Tap("Filter", "Clear filter", "Show items");
            // Compared as sets, because the order of the list doesn't matter here.
            Assert.Equal(Owned.FindAll(lists).ToHashSet(), Picker.items.ToHashSet());
            Assert.Equal(boxes, Ticked());
            Tap("CloseButton");
        }
    }
}
