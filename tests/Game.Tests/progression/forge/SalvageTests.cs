using static Game.Tests.AtTheForge;
using static Game.Tests.HeroCamp;

namespace Game.Tests;

public sealed class SalvageTests
{
    static SalvagePanel Tab => Menu.salvagePanel;

    static IEnumerable<Item> Cards =>
        Tab.ScrollRectController.Cells.OrderBy(static cell => cell.Index).Select(static cell => cell.Get<ItemCardUi>()!.Item);

    static (string count, string payout) Sum => (Hand.Read("Sum/Count"), Hand.Read("Sum/Payout"));

    static Item Rare() => Helm(Rarity.Rare, numbers: [("Level", 9), ("Upgrade", 1)]);

    static double[] PayoutOf(params Item[] items)
    {
        Tab.InventoryClosed([.. items]);
        return [.. Tab.payouts.Select(static payout => payout.amount)];
    }

    [Fact]
    public void ThePayoutCountsLevelEnhancingAndForgingAlsoWhenTheCraftTabWasNeverShown()
    {
        using var camp = RichPlayer();
        Item Mythic(int forged, int upgrade = 1) =>
            Helm(Rarity.Mythic, stage: 37.5f, numbers: [("Level", 1), ("Upgrade", upgrade), ("ForgeLevelUpgradeLevel", forged)]);
        var epic = Helm(Rarity.Epic, stage: 1, numbers: [("Level", 4), ("Upgrade", 3)]);
        EventManager.OpenCraftingPanel(CraftingPanelOpenState.Salvage, null);

        Assert.Equal(233.25, PayoutOf(epic, Rare().Locked()).Single(), 9);
        Assert.Equal([100 + 1.04 * 1875 / 8 + 100, (86 + 315) * (double).3f], PayoutOf(Mythic(2, upgrade: 2), Mythic(6)),
            static (wanted, paid) => Math.Abs(wanted - paid) < 1e-9);
        var fresh = Mythic(1);
        Assert.InRange(PayoutOf(fresh)[1], 3, 10);
        Assert.Single(Enumerable.Range(0, 9).Select(_ => PayoutOf(fresh)[1]).Distinct());

        foreach (var (name, value, gold) in ((string, string, double)[])
        [
            ("SalvageGoldMultiplier", "2", 466.5), ("SalvageGoldMultiplier", "-3", 233.25), ("SalvageGoldMultiplier", "1e300", 233.25),
            ("ItemUpgradePriceMultiplier", "2", 241.5), ("ItemUpgradePriceMultiplier", "NaN", 233.25),
        ])
        {
            camp.Remote(name, value);
            Assert.Equal(gold, PayoutOf(epic).Single(), 9);
        }
    }

    [Fact]
    public void NoListOfThingsToUseUpBeginsWithTheBest()
    {
        using var camp = RichPlayer();
        Item[] items = [.. new[] { Rarity.Epic, Rarity.Common, Rarity.Rare }.Select((rarity, i) => Helm(rarity, numbers: [("Level", 50 - i)]))];
        Item[] epics = [Helm(Rarity.Epic, numbers: [("Level", 20)]), Helm(Rarity.Epic, numbers: [("Level", 90)])];
        Tap("Forge", "Tabs/Salvage", "Choose items");
        Assert.Equal((Rarity.Common, Rarity.Epic), (Picker.items[0].Rarity(), Picker.items[^1].Rarity()));
        Tap("Filter", "Clear filter", "Show items");
        Assert.Equal(Rarity.Common, Picker.items[0].Rarity());
        Tap("Filter", "Rarity/Epic", "Show items");
        Assert.Equal([20, 50, 90], Picker.items.Select(static item => item.Get<int>("Level")));
        Tap("CloseButton", "Tabs/Craft", "Slot 0");
        Assert.Equal(90, Picker.items[0].Get<int>("Level"));
        Pick(items[0]);
        Tap("Slot 1");
        Assert.Equal(epics, Picker.items);
    }

    [Fact]
    public void LeavingThePickerWithoutAcceptingLeavesNothingToBePaidFor()
    {
        using var camp = RichPlayer();
        Item[] items = [Rare(), Rare()];
        Tap("Forge", "Tabs/Salvage", "Choose items");
        Pick(items);
        Tap("Accept");
        Assert.Equal(("2 selected", "800"), Sum);
        Assert.Equal(items, Cards);

        Tap("Choose items");
        Assert.True(CardIn(Picker.ScrollRectController, items[0]).salvageOverlay.ActiveSelf);
        Tap("CloseButton");
        Assert.Equal((("0 selected", "0"), 0, null), (Sum, Cards.Count(), Hand.Reach("Salvage Button")));
        Tab.OnClickSalvage();
        Assert.Null(Hand.Reach("Confirm"));
        Tab.AcceptSalvage();
        Assert.Equal((100_000, 1000), Purse);
        Assert.Empty(items.Except(Owned));
    }

    [Fact]
    public void FastSalvageShowsWhatItTakesAndSparesWhatIsLockedOrWorn()
    {
        using var camp = RichPlayer(gold: 0);
        var (spare, saved, locked, worn) = (Rare(), Rare(), Rare().Locked(), Rare());
        Starter.PutOn(worn, EquipmentSlotType.Helm);
        List<CurrencyType> flown = [];
        EventManager.OnPlayClaimCurrencyParticle += (_, currency) => flown.Add(currency);
        Tap("Forge", "Tabs/Salvage", "Row/Rare", "Not yet");
        Assert.Equal([spare, saved, locked], Cards);
        Tap(CardIn(Tab.ScrollRectController, saved).salvageOverlayRemoveBtn);
        Assert.Equal([spare, locked], Cards);

        Tap("Salvage Button", "Confirm");
        Assert.Equal((400, ("0 selected", "0"), false), (Purse.gold, Sum, Tab.confirmPanel.ActiveSelf));
        Assert.Equal([saved, locked, worn], Owned.Intersect([spare, saved, locked, worn]));
        Assert.Equal([CurrencyType.Gold], flown);

        Tap("Include equipped items", "Row/Rare");
        Assert.EndsWith(": 1", Hand.Read("Window/Worn"));
        Tap("Confirm", "Row/Rare");
        Assert.Null(Hand.Reach("Confirm"));
        camp.Crash();
        Assert.Equal((1200, null), (Purse.gold, Starter.equippedItems.GetItemBySlot(EquipmentSlotType.Helm)));
        Assert.Equal(locked.Id, Owned.Single(static item => item.Rarity() == Rarity.Rare).Id);
    }

    [Fact]
    public void ThePickerChoosesAllButLockedItemsAndInheritsTheFilterOfReforging()
    {
        using var camp = RichPlayer();
        var (plain, locked, worn) = (Rare(), Rare().Locked(), WithAffixes(Rare(), (Affix.Health, .1f)));
        Starter.PutOn(worn, EquipmentSlotType.Helm);
        Tap("Forge", "Slot 0", "Filter", "Rarity/Epic", "Show items");
        Assert.Equal((true, "0"), (Picker.noItemsObj.ActiveSelf, Picker.itemCountText.Text));
        Tap("CloseButton", "Slot 0");
        Assert.Empty(Picker.items);

        // Neither the list nor its filter panel must keep the filter of the craft tab.
        Tap("CloseButton", "Tabs/Salvage", "Choose items", "Filter", "Show items", "Select all");
        Assert.Equal([plain], Tab.items);
        Assert.Null(Hand.Reach(CardIn(Picker.ScrollRectController, locked).Object));
        Tap("Clear");
        Assert.Equal((0, false), (Tab.items.Count, CardIn(Picker.ScrollRectController, plain).salvageOverlay.ActiveSelf));
        Pick(plain, plain, plain);
        Tap("Accept");
        Assert.Equal([plain], Cards);

        Tap("Tabs/Reforge", "Slot", "CloseButton", "Tabs/Salvage", "Choose items");
        Assert.Equal([worn], Picker.items);
    }
}
