/*
 * Checks what an item card shows in each of its uses: comparing, combining, salvaging, reforging,
 * as an outcome and as a reward. It also checks the panel that filters and sorts such cards. The
 * tests build the cards on a canvas of their own above a running camp, fill them through the
 * matching Init method or SetData, and read the marks and covers. Where a card asks or tells the
 * game something, the test puts its own handler into EventManager first.
 */
using static Game.CharacterClass;
using static Game.Tests.HeroCamp;

namespace Game.Tests;

public sealed class ItemCardTests
{
    /// <summary>
    /// The high order puts the canvas in front of the camp, so that taps reach the card and not a
    /// screen behind it.
    /// </summary>
    static Ui OnTop() => Ui.Canvas("Cards", order: 9);

    static ItemCardUi NewCard() => ItemCardUi.Build(OnTop()).At(100, 100, ItemCardUi.Width, ItemCardUi.Height);

    [Fact]
    public void MarksOfAffixesFillFromTheRight()
    {
        using var camp = new HeroCamp();
        var card = NewCard();
        card.InitForCompare(WithAffixes(Gear(Warrior, ItemType.Helm, Rarity.Rare, ("RerolledAffixIndex", 0)), (Affix.Health, .1f),
            (Affix.Defence, .5f)));
        // There are four marks and two affixes, so the first two marks stay hidden. Affix 0 was
        // rerolled, and affix 1 has a roll of .5, which counts as perfect, while .1 doesn't.
        Assert.Equal([null, null, card.rerolledAffixSprite, card.perfectAffixSprite],
            card.affixImages.Select(static mark => Shows(mark) ? mark.Sprite : null));
    }

    [Fact]
    public void TheCombinePickerRefusesWhatIsMaxedOutOrWouldBeUsedUpThoughLocked()
    {
        using var camp = new HeroCamp();
        var card = NewCard();
        int filling = 0;
        // The handler reads the variable at each call, so the loop can change the slot that is
        // being filled.
        EventManager.OnGetCurrentlySelectedCraftingIndex = () => filling;
        // Mythic is maxed out at 150 and Legendary at 20, but only in slot 0. There a locked
        // Legendary is welcome, while a locked Epic is refused. In slot 1 the item would be used
        // up, so the lock decides and the level doesn't matter.
        foreach (var (rarity, forged, isLocked, slot, cover) in ((Rarity, int, bool, int, string)[])
        [
            (Rarity.Mythic, 149, false, 0, ""), (Rarity.Mythic, 150, false, 0, "maxed"), (Rarity.Legendary, 20, false, 0, "maxed"),
            (Rarity.Epic, 0, true, 0, "locked"), (Rarity.Legendary, 0, true, 0, ""), (Rarity.Legendary, 20, true, 1, "locked"),
        ])
        {
            var item = Gear(Warrior, ItemType.Weapon, rarity, ("ForgeLevelUpgradeLevel", forged));
            item.Set("LockedForSalvage", isLocked);
            filling = slot;
            card.InitForCombine(item);
            Assert.Equal((cover == "", cover == "maxed", cover == "locked"),
                (card.Get<Button>()!.Interactable, card.maxedOutOverlay.ActiveSelf, card.lockedOverlay.ActiveSelf));
        }
    }

    [Fact]
    public void ACellThatIsUsedAgainKeepsNothingOfItsLastItem()
    {
        using var camp = new HeroCamp();
        var cell = EngineObject.Instantiate<PooledItemCardView>(PooledItemCardView.Card, OnTop().Here)
            .At(100, 100, ItemCardUi.Width, ItemCardUi.Height);
        var (card, salvage) = (cell.ItemCardUI!, Screens.craftingMenu.salvagePanel);
        var (worn, spare) = (Starter.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!, Gear(Warrior, ItemType.Helm, Rarity.Rare));
        List<Item> reforged = [], chosen = [];
        EventManager.OnAddItemToReforge = reforged.Add;

        // The card starts with a worn item for salvage, so it has a cover, a choice and a handler
        // that the next item must not inherit.
        var entry = new PooledItemCardData(worn, InventoryFilter.ForSalvage, salvage, chosen.Add);
        cell.SetData(entry);
        Assert.True(card.selectionOverlay.ActiveSelf);
        Tap(card);
        // Choosing the item swaps the mark of its wearer for the salvage cover.
        Assert.Equal((true, true, false), (entry.addItemToSalvage, card.salvageOverlay.ActiveSelf, card.selectionOverlay.ActiveSelf));

        cell.SetData(new PooledItemCardData(spare, InventoryFilter.ForReforge));
        Tap(card);
        Assert.Equal((false, false), (card.salvageOverlay.ActiveSelf, card.selectionOverlay.ActiveSelf));
        // Each tap reached only the handler of its own entry. If the first had stayed attached,
        // the spare helm would be in chosen as well.
        Assert.Equal([worn, spare], chosen.Concat(reforged));

        // This item is both locked and already among those to salvage. The lock takes the place of
        // the salvage cover, but the button to remove the item is still there.
        spare.Set("LockedForSalvage", true);
        salvage.items.Add(spare);
        cell.SetData(new PooledItemCardData(spare, salvage));
        Assert.Equal((false, true, true),
            (card.salvageOverlay.ActiveSelf, card.lockedOverlay.ActiveSelf, card.salvageOverlayRemoveBtn.ActiveSelf));
    }

    [Fact]
    public void TheOutcomeOfACombineIsAQuestionButThatOfForgingIsTheItem()
    {
        using var camp = new HeroCamp();
        var card = ItemCardUi.BuildOutcome(OnTop());
        // Only the Legendary chest shows its picture and frame. Going back to Common afterwards
        // proves that the question mark returns on a card that has shown an item.
        foreach (var (rarity, isKnown) in ((Rarity, bool)[])[(Rarity.Epic, false), (Rarity.Legendary, true), (Rarity.Common, false)])
        {
            card.InitForCraftShowOutcome(Gear(Mage, ItemType.Chest, rarity));
            Assert.Equal((isKnown, isKnown, !isKnown),
                (Shows(card.addressableImage), card.outline.Sprite == rarity.Frames().cardOutline, Hand.Read(card.Object).Contains('?')));
        }
    }

    [Fact]
    public void ARewardIsNewOnlyOnceAndACurrencyShowsItsOwnPicture()
    {
        using var camp = new HeroCamp();
        CardContainer Reward(Template template) => EngineObject.Instantiate<CardContainer>(template, OnTop().Here);
        var item = Gear(Rogue, ItemType.Boots, Rarity.Legendary);
        // The same item is shown on two fresh cards. The first showing uses up its newness, so the
        // second has no badge.
        foreach (bool isNew in (bool[])[true, false])
        {
            var reward = Reward(CardContainer.ItemTemplate);
            reward.Init(item);
            Assert.Equal((isNew, true, false),
                (reward.newItemNotification.ActiveSelf, reward.legendaryGlare.ActiveSelf, reward.mythicGlare.ActiveSelf));
            Assert.Equal("Legendary Boots", reward.typeText.tmpUi!.PlainText);
        }

        // A currency has no item picture, so its sprite stands in the text, right before the
        // amount.
        var stones = Reward(CardContainer.TemplateWith("Stones", static _ => { }));
        stones.Init(new CurrencyDroppedAmount { currencyType = CurrencyType.Darizavare, amount = 12 });
        Assert.Equal(("<sprite index=34>12", "Darizavare"), (stones.nameText.tmpUi!.Text, stones.typeText.tmpUi!.Text));
    }

    [Fact]
    public void TheFilterPanelEditsWhatThePickerLeavesOpen()
    {
        using var camp = new HeroCamp();
        var ui = OnTop();
        var panel = InventoryFilterAndSortPanel.Build(ui, ui.Box("Picker", static () => { }).At(0, 0, 110, 38));
        (InventoryFilterClass filter, InventorySortType order) told = default;
        void StoreFilter(InventoryFilterClass? filter, InventorySortType order) => told = (filter!, order);
        string[] Ticked() => [.. panel.GetAllInChildren<Toggle>(inactive: true).Where(static box => box.IsOn).Select(static box => box.Name)];
        // The boxes form five groups with 22 in all. The panel is still closed, so inactive ones
        // have to be counted too.
        Assert.Equal(6 + 5 + 3 + 7 + 1, panel.GetAllInChildren<Toggle>(inactive: true).Count);

        panel.InitAndResetFilter(StoreFilter, null, true);
        // The second tap on Mage unticks it again, so the class filter must end up unused and not
        // merely empty.
        Tap("Picker/Filter", "Sort by/Power", "Rarity/Epic", "Class/Mage", "Class/Mage", "Show equipped items", "Show items");
        var mine = told.filter!;
        Assert.Equal((InventorySortType.Power, Rarity.Epic, false, true),
            (told.order, Assert.Single(mine.rarity), mine.useClassFilter, mine.showEquippedItems));

        panel.InitAndResetFilter(StoreFilter, null, true);
        Tap("Picker/Filter", "Show items");
        Assert.Equal(["Level"], Ticked());
        // Without any choice the equipped items are left out: that filter is on, and showing them
        // is off.
        Assert.Equal((InventorySortType.Level, false, true, false),
            (told.order, told.filter!.useRarityFilter, told.filter.useEquippedItemsFilter, told.filter.showEquippedItems));

        // With false the panel takes over the given filter and ticks Epic. The order isn't part of
        // the filter, so it falls back to Level.
        panel.InitAndResetFilter(StoreFilter, mine, false);
        Assert.Equal(["Level", "Epic"], Ticked());

        // With true the boxes start empty, but the given filter keeps its rarity and comes back as
        // the same object.
        panel.InitAndResetFilter(StoreFilter, mine, true);
        Assert.Equal(["Level"], Ticked());
        Tap("Picker/Filter", "Show items");
        Assert.Equal((mine, Rarity.Epic), (told.filter, Assert.Single(mine.rarity)));

        var weapons = new InventoryFilterClass();
        weapons.SetItemTypeFilter(ItemType.Weapon);
        panel.InitIgnoringFilters(StoreFilter, weapons);
        // The picker has fixed the item type, so the tick at Helm changes nothing. The rarity was
        // left open and is written into the given filter.
        Tap("Picker/Filter", "Item type/Helm", "Rarity/Rare", "Show items");
        Assert.Equal((weapons, ItemType.Weapon, Rarity.Rare), (told.filter, Assert.Single(weapons.itemType), Assert.Single(weapons.rarity)));
    }
}
