/*
 * Plays the forge's craft tab by taps and checks the money, the inventory, the worn gear and the
 * screen afterwards. The rarity of the base in slot 0 decides what a craft does: below legendary,
 * four items are combined into a new one; a legendary base stays and uses up three others; a
 * mythic base takes only Darizavare. A test usually creates a RichPlayer, sets bonuses or odds,
 * brings a base into the forge and crafts with CraftAndSkip. The last tests let the animation run
 * instead, to check its timing and what taps do meanwhile.
 */
using static Game.CharacterClass;
using static Game.Tests.AtTheForge;
using static Game.Tests.HeroCamp;
using static Tests.Shortcut;

namespace Game.Tests;

public sealed class CraftTests
{
    const string Level = "ForgeLevelUpgradeLevel";

    static CraftingPanel Tab => Menu.craftingPanel;

    /// <summary>
    /// Hand.Reach returns the pixel at which the button can be pressed, or null if there is none.
    /// </summary>
    static bool IsOn => Hand.Reach("Craft Button") is not null;

    static Item[] Four(Rarity rarity) => [.. Enumerable.Range(0, 4).Select(_ => Helm(rarity))];

    /// <summary>
    /// Replaces the whole table with one row for epic bases. With 100 or 0 as the chance of the
    /// next rarity, the outcome of a combine no longer depends on luck.
    /// </summary>
    static void SetOdds(float next) => GameConstants.Instance.combinePercentages =
        [new() { baseItemRarity = Rarity.Epic, baseItemPercentage = 100 - next, nextItemPercentage = next }];

    [Fact]
    public void PricesFollowTheLastDungeonAndTheDiscountButWhatWasSpentDoesNot()
    {
        using var camp = RichPlayer();
        State.allDungeons.Single(static dungeon => dungeon.id == 12).isCompleted = true;
        // The amount spent counts full prices. Three legendary levels make 1560, or 520 each,
        // while 8% off 520 gives the price of 478. The mythic rows differ by 315 - 249 = 66, the
        // full price of the level between them, for which 57 is asked at 14% off.
        foreach (var (rarity, level, discount, price, spent) in ((Rarity, int, double, double, double)[])
            [(Rarity.Epic, 0, 8, 358, 0), (Rarity.Legendary, 3, 8, 478, 1560), (Rarity.Mythic, 5, 14, 57, 249), (Rarity.Mythic, 6, 0, 73, 315)])
        {
            Retired((RetireBonus.ForgeDiscount, discount));
            var item = Helm(rarity, stage: 37.5f, numbers: (Level, level));
            SendToForge(item);
            Assert.EndsWith($"{price}", Hand.Read("Craft Button"));
            Assert.Equal((price, spent), (Tab.craftButton.Get<BuyButton>()!.price, EventManager.GetTotalCurrencySpentOnAnItemForCrafting(item)));
        }
    }

    [Fact]
    public void ThePreviewShowsOddsTypeAndClass()
    {
        using var camp = RichPlayer();
        // Adds odds whose sums a float can't represent exactly.
        GameConstants.Instance.combinePercentages.Insert(0, new() { baseItemRarity = Rarity.Epic, baseItemPercentage = 70, nextItemPercentage = 30 });
        // The bonus is a percentage of the chance itself, not points added to it: 15 turns 30%
        // into 30 × 1.15 = 34.5%, and the base rarity gets the remaining 65.5%.
        foreach (var (bonus, shown) in ((double, string)[])
            [(0, "Epic 70% Legendary 30%"), (15, "Epic 65.5% Legendary 34.5%"), (12, "Epic 66.4% Legendary 33.6%")])
        {
            Retired((RetireBonus.CombineChance, bonus));
            SendToForge(Helm(Rarity.Epic, Mage));
            Assert.StartsWith(shown, Hand.Read("Odds"));
        }
        Assert.Equal("Mage", Hand.Read("Kind/Class"));
        SendToForge(Gear(NA, ItemType.Misc, Rarity.Legendary));
        Assert.Equal(("All classes", null), (Hand.Read("Kind/Class"), Hand.TryFind("Odds")));

        // Combining creates a new weapon, which may be of any type. A legendary weapon is forged and stays what it is.
        foreach (var (rarity, kind) in ((Rarity, string)[])[(Rarity.Epic, "Weapon"), (Rarity.Legendary, "Staff")])
        {
            SendToForge(Gear(Mage, ItemType.Weapon, rarity));
            Assert.Equal(kind, Hand.Read("Kind/Type"));
        }
    }

    [Theory]
    [InlineData(100, Rarity.Legendary)]
    [InlineData(0, Rarity.Epic)]
    public void ACombineTakesFourItemsAndThePriceAndGivesOneForGood(float odds, Rarity result)
    {
        using var camp = RichPlayer();
        SetOdds(odds);
        var before = Owned;
        var (locked, worn) = (Helm(Rarity.Epic).Locked(), Helm(Rarity.Epic));
        Starter.PutOn(worn, EquipmentSlotType.Helm);
        // Auto-fill must pass over each of these for a reason of its own: locked, worn, another
        // rarity, another type.
        Item[] others = [locked, worn, Helm(Rarity.Rare), Gear(Warrior, ItemType.Boots, Rarity.Epic)];
        // The classes differ because only rarity and type have to match. The result takes the
        // class of the base, here Rogue.
        Item[] used = [Helm(Rarity.Epic, Rogue), Helm(Rarity.Epic, Mage), Helm(Rarity.Epic)];
        List<(int, double)> counted = [];
        EventManager.OnContractRequirementIncreased += (kind, amount, _) => counted.Add((kind, amount));

        Tap("Forge", "Slot 0");
        Pick(used[0]);
        Tap("Auto-fill");
        // Only two spare helms fit beside the base, so the last slot stays empty and the craft
        // button off.
        Assert.Equal([.. used, null], Tab.selectedItems);
        Assert.Equal((false, "Not enough spare items of this rarity and type"), (IsOn, Hand.Read("Materials/Caption")));
        var last = Helm(Rarity.Epic);
        Tap("Slot 3");
        // The picker does offer the locked helm that Auto-fill left out. The worn helm and those
        // already in slots are missing.
        Assert.Equivalent(new[] { locked.Id, last.Id }, Picker.items.Select(static item => item.Id), strict: true);
        Pick(last);
        // The price has to be read now, because crafting empties the slots.
        double price = Tab.CalculateCraftPrice();
        CraftAndSkip();

        var made = Assert.Single(Owned.Except([.. before, .. others]));
        Assert.Equal((result, ItemType.Helm, Rogue),
            (made.Rarity(), MyTools.Instance.GetItemType(made.Category), made.Get<CharacterClass>("CharacterClass")));
        Assert.Equal((made, true, false), (Tab.itemDetailsPanelScript.item, Shows(Tab.itemDetailsPanelScript), Shows(Tab.resultsPanel)));
        // For a combine, the event carries the rarity of the result as its amount.
        Assert.Contains((ContractKind.CombinedItem, (int)result), counted);
        Assert.All(Tab.selectedItems, Assert.Null);

        // Ids are noted before the crash and compared after it, so the used items must stay gone,
        // the new one must stay owned and the price must be paid exactly once.
        uint[] owned = [.. before.Concat([.. others, made]).Select(static item => item.Id).Order()];
        camp.Crash();
        Assert.Equal(owned, Owned.Select(static item => item.Id).Order());
        Assert.Equal((100_000 - price, 1000), Purse);
    }

    /// <summary>The list of the forge doesn't offer locked items, but their own view has a button that leads to the forge.</summary>
    [Theory]
    [InlineData("Stash")]
    [InlineData("Helm Slot", "Details")]
    [InlineData("Helm Slot")]
    public void ALockedItemIsNoBaseForACombine(params string[] way)
    {
        using var camp = RichPlayer();
        // The other three helms are there for Auto-fill. With the slots full, the lock is what
        // keeps the button off.
        var helm = Four(Rarity.Common)[0];
        Starter.PutOn(helm, EquipmentSlotType.Helm);
        Open("Equipment");
        Tap("Helm Slot", "Details", "Lock", "CloseButton", "CloseButton");
        Tap(way);
        // The stash shows a list in which the helm has to be tapped first, while the other two
        // ways already lead to it.
        if (way is ["Stash"])
            Tap(CardIn(Screens.itemSelectPanel.ScrollRectController, helm));
        Tap("Forge");
        Assert.Equal((helm, true), (Tab.selectedItems[0], helm.IsLocked()));
        Tap("Auto-fill");
        Assert.Equal((true, false), (Tab.IsAllItemsSet(), IsOn));
        // Tapping the disabled button must explain itself and leave both the helm and the gold
        // alone.
        Hand.Tap("Craft Button");
        Assert.Equal("This item is locked", Hand.Read("Excuse"));
        Assert.Equal((helm, 100_000), (Starter.equippedItems.GetItemBySlot(EquipmentSlotType.Helm), Purse.gold));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheResultGoesToOneHeroWhoCanWearIt(bool isBaseWorn)
    {
        using var camp = RichPlayer();
        Character_Data[] heroes = [Starter, Hire(Mage), Hire(Warrior), Hire(Warrior)];
        var helms = heroes.Select(static hero => Helm(Rarity.Rare, hero.characterClass)).ToArray();
        // If the base isn't worn, the starter wears none of the four helms and so has no claim to
        // the result.
        for (int i = isBaseWorn ? 0 : 1; i < 4; i++)
            heroes[i].PutOn(helms[i], EquipmentSlotType.Helm);
        SendToForge(helms[0]);
        for (int slot = 1; slot < 4; slot++)
        {
            Tap($"Slot {slot}");
            // Worn items are hidden each time the picker opens, so they have to be switched on for
            // each slot.
            ShowWorn();
            Pick(helms[slot]);
        }
        Assert.Equal([isBaseWorn, true, true, true], Tab.wornMarks.Select(static mark => mark.ActiveSelf));
        CraftAndSkip();

        var made = Tab.itemDetailsPanelScript.item;
        // A worn base hands the result to its own wearer. Otherwise it goes to the first hero in
        // slot order who lost a helm and fits the class: the mage in slot 1 doesn't, the warrior
        // in slot 2 does, and the one in slot 3 is left without a helm.
        Assert.Equal([null, isBaseWorn ? null : made, null],
            heroes.Skip(1).Select(static hero => hero.equippedItems.GetItemBySlot(EquipmentSlotType.Helm)));
        Assert.Equal(heroes[isBaseWorn ? 0 : 2], made.Wearer());
    }

    [Theory]
    [InlineData(Rarity.Rare)]
    [InlineData(Rarity.Epic)]
    public void WithoutAnItemForEitherOutcomeNothingIsSold(Rarity missing)
    {
        using var camp = RichPlayer();
        // A rare base can end as rare or epic. If the drop list has no item for one of these, the
        // craft must be refused before the roll, or the player could pay and get nothing.
        Tab.dropListData.GetDefaultList().RemoveAll(item => item.Get<Rarity>("Rarity") == missing);
        SendToForge(Four(Rarity.Rare)[0]);
        Tap("Auto-fill");
        Assert.Equal((true, false), (Tab.IsAllItemsSet(), IsOn));
    }

    [Fact]
    public void ALegendaryBaseStaysAndEatsThreeOthersUpToLevelTwenty()
    {
        using var camp = RichPlayer();
        // A lock doesn't matter here, unlike in a combine, because the base survives.
        var item = Helm(Rarity.Legendary, numbers: (Level, 19)).Locked();
        var materials = Four(Rarity.Legendary).Concat(Four(Rarity.Legendary)).ToArray();
        // Taken before crafting, since reaching level 20 raises this cap by 5.
        int cap = GameConstants.Instance.GetItemMaxEnhanceLevel(item);
        Starter.PutOn(materials[0], EquipmentSlotType.Helm);
        Tap("Forge", "Slot 0");
        Pick(item);
        Assert.Equal($"{cap} <sprite=23 color=#91D85A> {cap + 5}", Tab.maxEnhancementLevelText.Text);
        Tap("Slot 2");
        ShowWorn();
        // A worn item is used only if the player picks it. Auto-fill then adds materials 1 and 2,
        // which is why those from index 3 on are left below.
        Pick(materials[0]);
        Tap("Auto-fill");
        CraftAndSkip();
        Tap("Continue");

        Assert.Equal([item, null, null, null], Tab.selectedItems);
        Assert.Equal(materials[3..], Owned.Intersect(materials));
        Assert.Equal((20, $"{cap + 5}", null),
            (item.ForgeLevel(), Tab.maxEnhancementLevelText.Text, Starter.equippedItems.GetItemBySlot(EquipmentSlotType.Helm)));
        // Five materials remain, enough to fill the slots, so only the level can be what stops the
        // craft.
        Tap("Auto-fill");
        Assert.Equal((false, "Maxed out"), (IsOn, Hand.Read("Craft Button")));
    }

    [Fact]
    public void AMythicBaseNeedsDarizavareAloneAndSaysWhyItCannotGoOn()
    {
        using var camp = RichPlayer(darizavare: 200);
        Retired((RetireBonus.MythicForgeLevels, 2));
        var item = Helm(Rarity.Mythic, stage: 10, numbers: (Level, 29));
        int owned = Owned.Count;
        SendToForge(item);
        Assert.Equal((null, null), (Hand.TryFind("Slot 1"), Hand.TryFind("Auto-fill")));
        Assert.Contains("You keep the base.", Hand.Texts());
        CraftAndSkip();
        Tap("Continue");
        // The step from 29 to 30 cost 200 - 26 = 174 Darizavare and no gold. The 26 left are too
        // few for the next one.
        Assert.Equal((30, (100_000d, 26d), false, "Not enough Darizavare"), (item.ForgeLevel(), Purse, IsOn, Hand.Read("Craft Button")));

        SetMoney(CurrencyType.Darizavare, 1000);
        CraftAndSkip();
        Tap("Continue");
        // With the bonus of 2, level 31 is the last. The unchanged item count shows that no
        // materials were taken.
        Assert.Equal((31, owned, false, "Maxed out"), (item.ForgeLevel(), Owned.Count, IsOn, Hand.Read("Craft Button")));

        // An item that isn't mythic needs materials again.
        SendToForge(Helm(Rarity.Legendary));
        Assert.Contains("You keep the base. The rest is used up.", Hand.Texts());
        SendToForge(Helm(Rarity.Rare));
        Assert.Equal((false, true), (IsOn, Hand.Reach("Slot 3") is not null));
    }

    [Fact]
    public void TheAnimationHidesTheInterfaceStrikesWithTheSoundAndShowsTheResultOnce()
    {
        // A mythic base costs no gold, so having none must not prevent the craft.
        using var camp = RichPlayer(gold: 0);
        SendToForge(Helm(Rarity.Mythic));
        var sounds = MainSceneAudioManager.Instance!;
        Tap("Craft Button");
        Assert.Empty(Hand.Texts());

        // Records the times of the blows and of the two sounds.
        var sparks = Menu.blacksimthGameobject.GetAllInChildren<FadingLamp>(inactive: true).Single(static lamp => lamp.Object.Path.Contains("Blow"));
        List<double> blows = [];
        double start = Clock.Time, heard = 0, announced = 0, light = 0;
        while (!Shows(Tab.itemDetailsPanelScript) && Clock.Time < start + 5)
        {
            World.Step(1 / 60.0);
            // A blow is a jump in brightness by more than 1 from one frame to the next. The fading
            // in between only lowers it, and a hidden lamp counts as dark, so its first flash is
            // found too.
            if (sparks.lamp.Intensity > light + 1 && Shows(sparks))
                blows.Add(Clock.Time);
            light = Shows(sparks) ? sparks.lamp.Intensity : 0;
            // Zero means not heard yet, so the first time is kept.
            heard = heard == 0 && sounds.craftingAudioSource.Clip?.Name == "Crafting" && sounds.craftingAudioSource.IsPlaying ? Clock.Time : heard;
            announced = announced == 0 && sounds.craftingRarityAudioSource.Clip?.Name == "CraftMythic" ? Clock.Time : announced;
        }
        // Three blows are due 0, .42 and .84 seconds after the sound begins. The tolerance of .04
        // is a little more than two frames.
        Assert.Equal([0, .42, .84], blows.Select(blow => blow - heard), static (wanted, seen) => Math.Abs(wanted - seen) < .04);
        // The rarity sound has to come after the third blow and at least half a second before the
        // result, which ended the loop.
        Assert.InRange(announced, blows[2], Clock.Time - .5);
        Assert.InRange(Clock.Time - start, 2.5, 3.5);

        Tap("Continue");
        // Leaves time for a second result to appear, which must not happen.
        World.Advance(seconds: 2);
        Assert.Equal((false, true, true), (Shows(Tab.itemDetailsPanelScript), Menu.idleTimeline.ActiveSelf, IsOn));
    }

    [Fact]
    public void UsedUpItemsCannotBeCraftedAgainWhileTheSmithWorks()
    {
        using var camp = RichPlayer();
        SendToForge(Four(Rarity.Common)[0]);
        Tap("Auto-fill", "Craft Button");
        // Noted after the tap, when the deal is already done. Nothing may change from here on,
        // neither during the animation nor after leaving it.
        var (purse, owned) = (Purse, Owned);
        // Brings the interface back early and then sets the same gold again, two events that might
        // turn the button on while the slots still hold used items.
        Menu.ShowCraftingMenuUiFromTimelineSignal();
        SetMoney(CurrencyType.Gold, purse.gold);
        Assert.False(IsOn);

        // A tap on the interface doesn't skip the animation. If the player leaves, he sees no result, not even later.
        Hand.Tap("Craft Button");
        Assert.False(Shows(Tab.itemDetailsPanelScript));
        Tap("CloseButton");
        // Longer than the 3.5 seconds that the animation may take at most.
        World.Advance(seconds: 4);
        Tap("Forge");
        Assert.Equal((false, false, purse), (Shows(Tab.itemDetailsPanelScript), Menu.craftTimeline!.ActiveSelf, Purse));
        Assert.Equal(owned, Owned);
    }

    [Fact]
    public void AClickThatIsOverWithinAFrameDoesNotSkipWhatItBegins()
    {
        using var camp = RichPlayer();
        SendToForge(Helm(Rarity.Mythic));
        var pixel = Hand.Reach("Craft Button")!.Value;
        // Press and release both arrive before the next frame. The click that starts the animation
        // must not also count as the one that skips it.
        Input.Feed(pixel, held: true);
        Input.Feed(pixel, held: false);
        World.Advance(seconds: .5);
        Assert.Equal((true, false), (Menu.craftTimeline!.ActiveSelf, Shows(Tab.itemDetailsPanelScript)));
    }
}
