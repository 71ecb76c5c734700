/*
 * Plays through the screens on which heroes put on, take off, compare and enhance items, mostly by
 * tapping as a player would. Most tests create a HeroCamp, prepare items with Gear, open a screen
 * and then compare the game's data with the texts and marks shown. The static shortcuts look the
 * screens up in the current game, so they need a running camp. The last two tests work
 * differently: one calls the text comparison directly, the other loads a save folder twice.
 */
using static Game.CharacterClass;
using static Game.EquipmentSlotType;
using static Game.Tests.HeroCamp;
using static Tests.Shortcut;

namespace Game.Tests;

public sealed class EquipmentScreenTests
{
    static ItemSelectPanel List => Screens.itemSelectPanelList;

    static EquippedItemPanel_ItemSelectionWithDetailsPanel Details => List.equippedItemPanel_ItemSelectionWithDetailsPanel!;

    /// <summary>
    /// Single fails if the item has no row or several, so a test can't go on with the wrong row.
    /// </summary>
    static ItemListUi RowOf(Item item) => List.GetAllInChildren<ItemListUi>().Single(row => row.item == item);

    static Item[] Selected => [.. List.GetAllInChildren<ItemListUi>().Where(static row => row.isSelected).Select(static row => row.item)];

    static Item? Worn(Character_Data hero, EquipmentSlotType slot = Weapon) => hero.equippedItems.GetItemBySlot(slot);

    [Fact]
    public void ARowPutsOnWhatNobodyWearsAndOnlyTheButtonTakesFromAnotherHero()
    {
        using var camp = new HeroCamp();
        var other = Hire(Warrior);
        var (old, taken, better) = (Worn(Starter)!, Worn(other)!, Gear(Warrior, ItemType.Weapon, Rarity.Epic, ("Damage", 500)));
        Open("SlotList");
        // The list starts with what this hero wears, goes on with what nobody wears and ends with
        // what another hero wears.
        Assert.Equal([old, better, taken], List.pooledItemsData.Select(static entry => entry.item));
        Assert.Equal([old], Selected);
        // Sprite 22 in this green marks a gain over the worn item. Sprite 21 in red, checked
        // below, marks a loss.
        Assert.EndsWith("500 <sprite=22 color=#91D85A> ", RowOf(better).statsText.Text);

        var model = Scenes.Find<PlayableCharacter_InMenu>()!.Get<CharacterItemSetter>()!;
        // Kept from before the tap, because the change of weapon must destroy this object and put
        // another one into mainHand.
        var held = model.mainHand;
        Tap(RowOf(better));
        Assert.Equal((false, true), (held.Exists(), model.mainHand.Exists()));
        Assert.Equal((better, false), (Worn(Starter), RowOf(old).equippedOnThisHero.ActiveSelf));
        Assert.Equal([better], Selected);
        Assert.EndsWith("<sprite=21 color=#DF112D> ", RowOf(old).statsText.Text);
        // The 1 stands for a rise, so the panel must show the new damage marked as better than
        // before.
        Assert.Equal(Writing.Compared(Writing.Short(Starter.GetStatValue(StatType.Damage)), 1),
            Screens.equipmentPanel.statsPanel.damageText.Text);
        Assert.True(Starter.GetStatValue(StatType.Damage) > 500);

        // Another hero wears this sword, so the tap only selects it and both heroes keep their
        // weapons. The button then moves it and leaves the other hero with nothing.
        Tap(RowOf(taken));
        Assert.Equal((better, taken), (Worn(Starter), Worn(other)));
        Tap("Buttons/Equip");
        Assert.Equal((taken, null), (Worn(Starter), Worn(other)));
        Assert.False(RowOf(better).equippedOnThisHero.ActiveSelf);

        // The sword is now worn by this hero and selected, so another tap takes it off. With
        // nothing selected, the details are hidden.
        Tap(RowOf(taken));
        Assert.Equal((null, false), (Worn(Starter), Details.panel.ActiveSelf));
        Assert.Empty(Selected);
    }

    /// <summary>The worn item is selected when the list opens, so a single tap takes it off. The player must notice that.</summary>
    [Fact]
    public void WhoDisarmsAHeroCannotOverlookIt()
    {
        using var camp = new HeroCamp();
        var sword = Worn(Starter)!;
        // Reads the number on the Heroes tab, which is the text right after its name. Parsing
        // fails if there is no number, so the tab must have a badge from the start.
        int Calls() => int.Parse(Hand.Texts().SkipWhile(static text => text != "Heroes").ElementAt(1));
        int before = Calls();
        Open("Equipment");
        var slot = Screens.equipmentPanel.weaponSlot;
        bool SlotCalls() => slot.Get<NotificationUI_Inventory>()!.notificationObj.ActiveInHierarchy;
        Assert.False(SlotCalls());
        Tap("Weapon Slot");
        Tap(RowOf(sword));
        Assert.Contains("Unequipped!", Hand.Read(RowOf(sword).Object));
        foreach (var number in (Label[])[List.heroStats!.totalPowerText, List.heroStats.damageText])
            Assert.Contains(Writing.DownArrow, number.Text);

        Tap("CloseButton");
        Assert.True(SlotCalls());
        Assert.Contains(Writing.DownArrow, Screens.equipmentPanel.statsPanel.damageText.Text);
        Tap("CloseButton");
        // The empty weapon slot adds exactly one to the number on the tab.
        Assert.Equal(before + 1, Calls());

        Open("SlotList");
        Tap(RowOf(sword));
        Assert.Contains(Writing.UpArrow, List.heroStats.damageText.Text);
        Tap(RowOf(sword));
        // The hero is as unarmed as when the list opened, yet the arrow points down. The
        // comparison is therefore with the value before the last tap, not with that at opening.
        Assert.Contains(Writing.DownArrow, List.heroStats.damageText.Text);
        // This third tap arms the hero again, which is why the slot's badge must be gone after
        // closing.
        Tap(RowOf(sword));
        Assert.DoesNotContain("Unequipped!", Hand.Read(RowOf(sword).Object));
        Tap("CloseButton");
        Assert.False(SlotCalls());
    }

    [Fact]
    public void ADaggerChangesHandsWithoutBeingInBoth()
    {
        using var camp = new HeroCamp();
        var rogue = Join(Hire(Rogue), 0);
        var dagger = Worn(rogue)!;
        Open("Equipment");
        Tap("Offhand Slot");
        // The list for the offhand also offers the dagger from the main hand, and its row names
        // the hand that holds it.
        Assert.Equal("Main Hand", Hand.Read(RowOf(dagger).equippedOnThisHero));
        Tap(RowOf(dagger));
        // The tap on the row only selects a dagger that is in the other hand. The button moves it,
        // and the main hand must end up empty.
        Tap("Buttons/Equip");
        Assert.Equal((null, dagger), (Worn(rogue), Worn(rogue, OffhandWeapon)));
    }

    [Fact]
    public void TheStashListsByClassOrAllAndClearsTheBadgesOfWhatWasSeen()
    {
        using var camp = new HeroCamp();
        // The starter is a warrior, so the hat for a mage shows whether the list is limited to his
        // class.
        var (helm, hat) = (Gear(Warrior, ItemType.Helm, Rarity.Epic), Gear(Mage, ItemType.Helm, Rarity.Legendary));
        EventManager.AddItemNotification(helm);
        EventManager.AddItemNotification(hat);
        var stash = Screens.itemSelectPanel;
        (int, int) News() => (EventManager.GetNotificationAmount(InGameNotificationType.Warrior_Helm),
            EventManager.GetNotificationAmount(InGameNotificationType.Mage_Helm));
        Open("Stash");
        // Three other items come before the helm, so it has index 3 and the count is 4. The stash
        // covers the whole camp, and meanwhile there is no main camera.
        Assert.Equal(("4", helm, null), (stash.itemCountText.Text, stash.pooledItemsData[3].item, Camera.Main));
        Assert.Equal([helm], stash.GetAllInChildren<ItemCardUi>().Where(static card => card.notification.ActiveSelf)
            .Select(static card => card.Item));
        Tap("CloseButton");
        // Closing clears only the badge of the helm, which was listed. The hat wasn't, so its
        // badge stays until all classes are shown.
        Assert.Equal((0, 1), News());
        Assert.NotNull(Camera.Main);

        Tap("Stash", "All items", "Head/Dropdown", "Option 1");
        Assert.Equal([helm, hat], stash.pooledItemsData[3..].Select(static entry => entry.item));
        Tap("CloseButton");
        Assert.Equal((0, 0), News());

        Tap("Unequip all");
        Assert.All(Starter.equippedItems.slotsAndItems, static slot => Assert.Null(slot.item));
        // Here -1 stands for a fall: the power must be marked as worse than before.
        Assert.Equal(Writing.Compared(Writing.Short(Starter.GetHeroPower()), -1), Screens.equipmentPanel.statsPanel.totalPowerText.Text);

        StoreOpenState? opened = null;
        EventManager.OnOpenInAppStorePanel += state => opened = state;
        // There are no gloves yet, so the empty list offers the way to the store instead.
        Tap("Gloves Slot", "To the store");
        Assert.True(Shows(Screens.inAppStorePanel));
        Assert.Equal((StoreOpenState.GearChest, "0"), (opened, List.itemCountText.Text));
        // The gloves arrive while the store lies over the list. The list must take them in without
        // being opened again.
        for (int bought = 0; bought < 4; bought++)
            EventManager.AddItemNotification(Gear(Warrior, ItemType.Gloves, Rarity.Rare));
        Assert.Equal(Theme.Better, Screens.equipmentPanel.equipmentButtons.Single(static slot => slot.itemType == Gloves).emptyIcon.Colour);
        Tap("CloseButton");
        // Only the store has closed. The list is still in front, so the tabs of the camp can't be
        // reached.
        Assert.Null(Hand.Reach("Heroes"));
        Assert.Equal(("4", false, 4), (List.itemCountText.Text, List.noItemsObj.ActiveSelf,
            List.GetAllInChildren<ItemListUi>().Count(static row => row.notification.ActiveInHierarchy)));
        Tap("Item Row(Clone)", "CloseButton");
        Assert.NotNull(Worn(Starter, Gloves));
        Tap("CloseButton", "Heroes");
    }

    [Fact]
    public void InTheStashNoNewItemHidesWhoWearsTheOneAboveIt()
    {
        using var camp = new HeroCamp();
        for (int i = 0; i < 4; i++)
            EventManager.AddItemNotification(Gear(Warrior, ItemType.Helm, Rarity.Epic));
        Open("Stash");
        // Sorted from top to bottom, so the first card is the highest and the last one the lowest.
        List<ItemCardUi> cards =
            [.. Screens.itemSelectPanel.GetAllInChildren<ItemCardUi>().Where(Shows).OrderByDescending(static card => card.Object.Rect.Middle.Y)];
        var (wearer, news) = (cards[0].selectionOverlay, cards[^1].notification);
        Assert.Equal((7, true, true), (cards.Count, wearer.ActiveSelf, news.ActiveSelf));
        // Two boxes don't overlap if their middles are at least half the sum of their heights
        // apart. With heights of 20 and 30 that is 25.
        Assert.True(wearer.Rect.Middle.Y - news.Rect.Middle.Y >= (wearer.Rect.Height + news.Rect.Height) / 2);
    }

    [Fact]
    public void EnhancingShowsEachStepAndIsSavedWhenTheListCloses()
    {
        using var camp = new HeroCamp();
        var item = Gear(Warrior, ItemType.Weapon, Rarity.Epic, ("Upgrade", 7));
        item.Set("StageMultiplier", 12.5f);
        item.Set("BaseDamage", 83.4f);
        item.Set("BaseHealth", 410f);
        // Setting attributes isn't enough: the stats must be worked out from them before the hero
        // puts the item on.
        EventManager.RecalculateItemStats(item);
        Starter.PutOn(item, Weapon);
        // Exactly the price of the step from 7 to 8, so one tap leaves no gold and the button
        // can't be reached any more.
        SetMoney(CurrencyType.Gold, 1110);
        Open("SlotList");
        var widget = Details.itemUpgradeUi;
        // Joins the level, then damage now and after the next step, then health in the same way.
        // At level 7 damage goes from 119 to 125 and health from 776 to 837.
        string Shown() => string.Join(' ', Hand.Read(widget.upgradeSlider.Object), Hand.Read(widget.statDamage), Hand.Read(widget.statHealth))
            .Replace("  ", " ");
        Assert.Equal(("7/40 119 125 776 837", false), (Shown(), widget.statDefence.ActiveSelf));

        double damage = Starter.GetStatValue(StatType.Damage);
        var saves = Saves();
        Tap("Enhance");
        Assert.Equal(("8/40 125 131 837 898", 0), (Shown(), Money(CurrencyType.Gold)));
        // The hero gains the same 6 that the widget promised, 125 - 119.
        Assert.Equal((damage + 6, false), (Starter.GetStatValue(StatType.Damage), Hand.Reach("Enhance") is not null));
        Assert.EndsWith("8/40", RowOf(item).upgrateText.Text);
        Tap("CloseButton");
        Assert.Equal([SaveType.SaveCurrencies, SaveType.SaveInventory], saves.Take(2));

        // In this step of the tutorial enhancing costs nothing, so the level can rise although
        // there is no gold left.
        InTutorialStep(Lesson.Enhance);
        Tap("Weapon Slot", "Buttons/Details");
        // Holding the button repeats the step. Five seconds are enough for the 32 steps from 8 to
        // 40, where it stops.
        Hand.Hold(Hand.Reach("Enhance")!.Value, seconds: 5);
        Assert.Equal((40, 0), (item.Get<int>("Upgrade"), Money(CurrencyType.Gold)));
        Assert.Equal("40/40 Maxed out", Hand.Read(Screens.itemDetailsPanel.itemUpgradeUi.Object));
    }

    [Fact]
    public void TheBreakdownJoinsStatsAffixesAndRetireUpgrades()
    {
        using var camp = new HeroCamp();
        var popup = Screens.equipmentPanel.heroStatDetailsPopUp;
        foreach (var (id, amount) in ((int, float)[])[(Affix.Healing, 20), (Affix.SkillCooldown, 70)])
            GameConstants.Instance.FindAffix(id)!.minBonusAmount = amount;
        // A roll of 0 gives an affix its least amount, which was set just above. This keeps the
        // expected percentages fixed.
        WithAffixes(Worn(Starter)!, (Affix.Healing, 0), (Affix.SkillCooldown, 0));
        (EventManager.GetRetireUpgrade(RetireBonus.Healing)!.level, EventManager.GetRetireUpgrade(RetireBonus.SkillCooldown)!.level) = (1, 1);
        // The two values are set after the screen has opened and before the popup reads them.
        // 1.256 is then shown as 1.26.
        Open("Equipment");
        (Starter.GetStat(StatType.Damage).value, Starter.GetStat(StatType.AttackSpeed).value) = (123, 1.256);
        Tap("All stats");

        Assert.Equal("123\n1.26\n2%\n50%\n0%\n0%\n0%\n0%", popup.damageDataText.Text);
        // The 32% joins the affix of 20 with the first level of the retire upgrade.
        Assert.EndsWith("\n0%\n0%\n0%\n32%", popup.healthDataText.Text);
        Assert.Equal("0\n0%\n0%\n0%\n54%\n0%", popup.utilityDataText.Text);
        Label[] blocks = [popup.damageDataText, popup.healthDataText, popup.defenceDataText, popup.utilityDataText];
        // Damage has eight lines and utility six, which leaves twelve for health and defence
        // together.
        Assert.Equal(26, blocks.Sum(static block => block.Lines.LineCount));
    }

    /// <summary>
    /// The last case differs only after the point: both numbers are shown as 123, so there is
    /// neither a colour nor an arrow.
    /// </summary>
    [Theory]
    [InlineData(1500, 1400, "<color=#91D85A>1.5<size=85%>K</size></color><sprite=22 color=#91D85A>")]
    [InlineData(90, 100, "<color=#DF112D>90</color><sprite=21 color=#DF112D>")]
    [InlineData(123.9, 123.2, "123")]
    public void AComparisonColoursWhatDiffersInItsWholePart(double next, double now, string shown) =>
        Assert.Equal(shown, StatsItemComparePanel.SetComparisonToStatText(next, now));

    /// <summary>Such numbers can only come from a damaged file. The other item has ordinary health.</summary>
    [Theory]
    [InlineData("StageMultiplier", 1e30f)]
    [InlineData("Upgrade", 9999)]
    public void NoNumberOfAWornItemMakesAHeroUnhealthy(string attribute, object value)
    {
        using var folder = new SaveFolder();
        // The first game puts on the damaged chest and an ordinary helm and saves them into the
        // folder. The second game has to cope with what it loads from there.
        using (RealGame.InCamp(folder))
        {
            foreach (var type in (ItemType[])[ItemType.Chest, ItemType.Helm])
            {
                var item = Gear(Warrior, type, Rarity.Mythic);
                if (type == ItemType.Chest)
                    item.Attributes.Single(one => one.Name == attribute).TrySet(value);
                Starter.PutOn(item, GameConstants.Instance.GetItemSlotTypeByItem(item));
            }
        }
        using var game = RealGame.InCamp(folder);
        // The upper bound shuts out infinity. NaN fails too, because it sorts below every number.
        Assert.InRange(Starter.GetStatValue(StatType.Health), 60, double.MaxValue);
    }
}
