/*
 * Drives the item details panel through taps in a test camp and checks both what it shows and what
 * the heroes wear afterwards. Most tests give heroes some gear, open the Stash and pick an item
 * with Look, which leaves its details in View for the taps and assertions that follow.
 * World.Advance lets moving parts and texts settle between a tap and the check that depends on it.
 * The affix form test asks AffixLines directly instead, and the forge test follows tap paths that
 * start at the Heroes screen.
 */
using Tests;
using static Game.CharacterClass;
using static Game.Tests.HeroCamp;

namespace Game.Tests;

public sealed class ItemViewTests
{
    /// <summary>
    /// It must be an id whose lines take the mythic forms, because the form test expects
    /// mythicAffixText and mythicAffixDuplicateText at the index where it puts this affix.
    /// </summary>
    const int Mythic = 131;

    static ItemDetailsPanel View => Screens.itemDetailsPanel;

    /// <summary>
    /// The stash must be open and its current list must contain the item. The cards are pooled, so
    /// the list is scrolled to the entry first and given a moment to build the card. Single then
    /// fails if there is no card for the item or more than one.
    /// </summary>
    static void Look(Item item)
    {
        var stash = Screens.itemSelectPanel;
        stash.ScrollRectController.SnapTo(stash.pooledItemsData.FindIndex(entry => entry.item == item));
        World.Advance(seconds: .05);
        Tap(stash.GetAllInChildren<ItemCardUi>().Single(card => card.Item == item));
        Assert.Equal(item, View.item);
    }

    [Fact]
    public void TheViewComparesAndItsPartsMoveWithWhoWearsTheItem()
    {
        using var camp = new HeroCamp();
        var other = Hire(Warrior);
        var worn = Gear(Warrior, ItemType.Helm, Rarity.Rare, ("Health", 100), ("Defence", 30), ("Damage", 0));
        var better = Gear(Warrior, ItemType.Helm, Rarity.Epic, ("Health", 1200), ("Defence", 20), ("Damage", 0));
        Starter.PutOn(worn, EquipmentSlotType.Helm);
        other.PutOn(better, EquipmentSlotType.Helm);
        Open("Stash");
        Look(better);
        // Starter wears 100 health and 30 defence, so 1,200 is a gain and turns green, while 20 is
        // a loss and turns red.
        Assert.Equal("<color=#91D85A>1,200</color> <sprite=22 color=#91D85A>", View.stat1ValueText.Text);
        Assert.Equal("<color=#DF112D>20</color> <sprite=21 color=#DF112D>", View.stat2ValueText.Text);
        // Zero comes back as bare text without colour or sprite, although the worn helm has 30
        // defence to compare with.
        Assert.Equal("0", View.SetComparisonToStatText(StatType.Defence, 0));
        // The panel stands aside at 62.9 while there is a comparison, and is back at 0 once the
        // item is worn.
        Assert.Equal((62.9f, "On another hero"), (View.thisItemPanel.Transform.LocalPosition.X, Hand.Read(View.equippedIndicator)));
        Assert.Equal(worn, View.compareItemPanel.GetInChildren<ItemCardUi>()!.Item);
        // Read before the tap, because the comparison disappears as soon as the item is put on.
        string promised = View.statsComparePanel.Get<StatsItemComparePanel>()!.totalPowerText.PlainText;

        List<Character_Data> changed = [];
        EventManager.OnCharacterEquippedItemsChanged += (hero, _) => changed.Add(hero);
        Tap("Wearing/Equip");
        World.Advance(seconds: .5);
        // Taking the helm from another hero raises the event twice, first for the hero who loses
        // it and then for the one who gets it.
        Assert.Equal([other, Starter], changed);
        // The second value has lost its colour, since the worn item has nothing left to be
        // compared with.
        Assert.Equal((promised, "1,200"), ($"{Starter.GetHeroPower()}", View.stat1ValueText.Text));
        Assert.Equal((0, false, false, true), (View.thisItemPanel.Transform.LocalPosition.X, View.compareItemPanel.ActiveSelf,
            View.statsComparePanel.ActiveSelf, View.equippedPanel.ActiveSelf));

        // The second tap comes while the parts of the view are still moving.
        Tap("Unequip", "Wearing/Equip", "CloseButton");
        Look(worn);
        World.Advance(seconds: .5);
        Tap("Wearing/Equip");
        World.Advance(seconds: .5);
        Tap("Unequip");
        World.Advance(seconds: .5);
        // With the helm slot empty, the stats comparison is back and the equipped panel is gone.
        Assert.Equal((null, true, false), (worn.Wearer(), View.statsComparePanel.ActiveSelf, View.equippedPanel.ActiveSelf));
        // Inactive parts are included and equal ids count once, so moving the same part repeatedly
        // doesn't raise the number. A new part whose tween id contains "Move" does, and then 14
        // has to change too.
        Assert.Equal(14, View.GetAllInChildren<TweenComponent>(inactive: true).Select(static tween => tween.id)
            .Where(static id => id.Contains("Move")).Distinct().Count());
    }

    [Fact]
    public void AnItemLikeTheWornOneChangesNoPowerWhateverSkillsAndUpgradesAdd()
    {
        using var camp = new HeroCamp();
        // Skill levels and Legacy upgrades raise power from outside the gear. They are set high
        // here, so a comparison that counted them on one side only would show a different power.
        Starter.skillDatas[0].skillLevel = 20;
        EventManager.GetRetireUpgrade(RetireBonus.SkillDamage)!.level = 30;
        // The twin copies the damage of the weapon Starter already wears, which makes the swap
        // neutral.
        int damage = Starter.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!.Stat(StatType.Damage);
        var twin = Gear(Warrior, ItemType.Weapon, Rarity.Common, ("Damage", damage));
        Open("Stash");
        Look(twin);
        // This compares Text and not PlainText, so colour markup around an unchanged power would
        // fail as well.
        Assert.Equal(Writing.Short(Starter.GetHeroPower()), View.statsComparePanel.Get<StatsItemComparePanel>()!.totalPowerText.Text);
    }

    /// <summary>The items have real affixes, one of them twice, and the heroes have passive skills and Legacy upgrades.</summary>
    [Theory]
    [InlineData(Warrior)]
    [InlineData(Mage)]
    [InlineData(Rogue)]
    public void WhatTheViewPromisesForTheHeroIsWhatHeHasAfterTheTap(CharacterClass characterClass)
    {
        using var camp = new HeroCamp();
        var hero = Join(Hire(characterClass, Rarity.Epic, 9), 0);
        hero.skillDatas.ForEach(skill => EventManager.UpgradeSkill(hero, skill));
        foreach (var upgrade in EventManager.GetRetireUpgrades())
            upgrade.level = 2;
        List<Item> items = [];
        // Most of these items are weak, because only small numbers are shown in full.
        foreach (var (place, type) in new[] { ItemType.Helm, ItemType.Chest, ItemType.Boots, ItemType.Weapon, ItemType.Misc }.Index())
        {
            // Only the helms, at place 0, come from stage 60. The other types come from stage 1.
            for (var rarity = Rarity.Rare; rarity <= Rarity.Mythic; rarity++)
                items.Add(HeroTour.Find(characterClass, type, rarity, stage: place == 0 ? 60 : 1));
        }
        // Misc is the last type and Mythic the last rarity, so items[^1] is the mythic Misc item.
        WithAffixes(items[^1], (Affix.Health, .5f), (Affix.Health, 1), (Affix.Defence, .8f), (Affix.CriticalDamage, 1));
        Open("Stash");
        foreach (var item in items)
        {
            Look(item);
            var promised = Promised();
            for (int times = 0; times < 2; times++)
            {
                Tap("Wearing/Equip");
                World.Advance(seconds: .3);
                Assert.Equal((item, promised), (hero.equippedItems.GetItemBySlot(View.slotType), Has()));
                Tap("Unequip");
                World.Advance(seconds: .3);
                // The promise is a total with the item on and not a difference. It therefore stays
                // the same whether the slot held another item before or is empty now.
                Assert.Equal(promised, Promised());
            }
            // The item stays on, so the next one of its type is compared with it.
            Tap("Wearing/Equip");
            Tap("CloseButton");
        }

        // The order of power, damage, health and defence must match Promised, because the two
        // strings are compared whole.
        string Has() => string.Join(' ', new[] { hero.GetHeroPower(), hero.GetStatValue(StatType.Damage), hero.GetStatValue(StatType.Health),
            hero.GetStatValue(StatType.Defence) }.Select(static value => RichText.Strip(Writing.Short(value))));

        // Without a comparison panel this gives an empty string, which can't equal the four
        // numbers of Has, so the test fails on the assertion and not on a null.
        static string Promised() => View.statsComparePanel.Get<StatsItemComparePanel>() is { } stats
            ? $"{stats.totalPowerText.PlainText} {stats.damageText.PlainText} {stats.healthText.PlainText} {stats.defenceText.PlainText}"
            : "";
    }

    [Fact]
    public void WhatIsTakenOffAndPutOnAgainIsWhereItWas()
    {
        using var camp = new HeroCamp();
        var rogue = Join(Hire(Rogue), 0);
        var worn = rogue.equippedItems;
        var (main, other) = (Gear(Rogue, ItemType.Weapon, Rarity.Rare), Gear(Rogue, ItemType.Weapon, Rarity.Epic));
        rogue.PutOn(main, EquipmentSlotType.Weapon);
        // Both items have the type Weapon, so the type alone doesn't tell which slot this one came
        // from. It must return to the offhand and leave the main weapon where it is.
        rogue.PutOn(other, EquipmentSlotType.OffhandWeapon);
        Open("Stash");
        Look(other);
        for (int times = 0; times < 2; times++)
        {
            Tap("Unequip", "Wearing/Equip");
            World.Advance(seconds: .3);
            Assert.Equal((main, other), (worn.GetItemBySlot(EquipmentSlotType.Weapon), worn.GetItemBySlot(EquipmentSlotType.OffhandWeapon)));
        }
    }

    /// <summary>If a hero wears the same mythic affix twice, only the first one counts, and the other one is shown faded.</summary>
    [Fact]
    public void AnAffixFadesWithWhoWearsTheItem()
    {
        using var camp = new HeroCamp();
        // Both pieces get the same roll of .5 for the mythic affix, so neither is higher and only
        // wearing the second one can fade it.
        Item Piece(ItemType type) => WithAffixes(Gear(Warrior, type, Rarity.Mythic),
            (Affix.Damage, .1f), (Affix.Health, .1f), (Affix.Defence, .1f), (Mythic, .5f));
        var (first, second) = (Piece(ItemType.Helm), Piece(ItemType.Boots));
        Starter.PutOn(first, EquipmentSlotType.Helm);
        Open("Stash");
        Look(second);
        string free = View.bonusLocalizedText.tmpUi!.Text;
        for (int times = 0; times < 2; times++)
        {
            Tap("Wearing/Equip");
            World.Advance(seconds: .3);
            Assert.NotEqual(free, View.bonusLocalizedText.tmpUi.Text);
            // There is no wait after this tap, so the text has to be right at once.
            Tap("Unequip");
            Assert.Equal(free, View.bonusLocalizedText.tmpUi.Text);
        }
    }

    [Fact]
    public void AnItemOfAnotherClassCanBeLockedButNotPutOn()
    {
        using var camp = new HeroCamp();
        var staff = Gear(Mage, ItemType.Weapon, Rarity.Rare);
        Open("Stash");
        // Look finds only what the current list holds, so the stash is switched to all items
        // before a Mage's staff is looked for.
        Tap("All items");
        Look(staff);
        Assert.Equal((null, false), (Hand.Reach("Wearing/Equip"), View.compareItemPanel.ActiveSelf));
        // The list collects saves that come after this call, so it has to be made before the tap.
        var saves = Saves();
        Tap("Lock Block/Lock");
        Assert.True(staff.IsLocked());
        Assert.Equal(SaveType.SaveInventory, saves[0]);
    }

    [Fact]
    public void EachAffixHasTheFormOfWhatItIs()
    {
        using var camp = new HeroCamp();
        const float Perfect = 1 / 1.3f;
        // The default of -1 matches no affix index, so no line counts as rerolled.
        Item Piece(ItemType type, float roll, int rerolled = -1) =>
            WithAffixes(Gear(Warrior, type, Rarity.Mythic, ("RerolledAffixIndex", rerolled)),
            (Affix.Damage, .1f), (Affix.Health, Perfect), (Affix.Defence, .1f), (Mythic, roll));
        var (first, second) = (Piece(ItemType.Helm, .5f), Piece(ItemType.Boots, .5f));
        Starter.PutOn(first, EquipmentSlotType.Helm);
        Starter.PutOn(second, EquipmentSlotType.Boots);
        // The unworn gloves show the limit: a roll of .5 equals the worn .5 and isn't faded, while
        // .4 is lower and is. A rerolled mythic affix keeps the plain mythic form at .5 and takes
        // the rerolled perfect form at 1.
        foreach (var (item, index, form) in ((Item, int, string)[])
        [
            (first, 0, AffixLines.affixText),
            (first, 1, AffixLines.perfectAffixText),
            (Piece(ItemType.Gloves, .5f, rerolled: 0), 0, AffixLines.rerolledAffixText),
            (Piece(ItemType.Gloves, .5f, rerolled: 1), 1, AffixLines.rerolledPerfectAffixText),
            (Piece(ItemType.Gloves, 1, rerolled: 3), 3, AffixLines.rerolledPerfectAffixText),
            // If several worn items have the same affix, the first one counts. On an
            // item that isn't worn, the affix is only faded if a worn one is higher.
            (first, 3, AffixLines.mythicAffixText),
            (second, 3, AffixLines.mythicAffixDuplicateText),
            (Piece(ItemType.Gloves, .5f, rerolled: 3), 3, AffixLines.mythicAffixText),
            (Piece(ItemType.Gloves, .4f), 3, AffixLines.mythicAffixDuplicateText),
        ])
            Assert.Equal(form, AffixLines.FormOf(item, index, Starter));

        // Three fillers keep the mythic affix at index 3. Both worn items now have a perfect roll
        // there, and the boots still come second, so their line is perfect and a duplicate at
        // once.
        WithAffixes(first, (1, 0), (2, 0), (3, 0), (Mythic, 1));
        WithAffixes(second, (1, 0), (2, 0), (3, 0), (Mythic, 1));
        Assert.Equal(AffixLines.perfectAffixMythicDuplicateText, AffixLines.FormOf(second, 3, Starter));
    }

    /// <summary>
    /// The rows reach the same weapon through different stacks of screens. The last row also closes
    /// two of them on the way, so a screen that was left open behind another would be found.
    /// </summary>
    [Theory]
    [InlineData("Heroes", "Tabs/Equipment", "Weapon Slot", "Buttons/Forge")]
    [InlineData("Heroes", "All heroes", "Hero Card(Clone)", "Weapon Slot", "Buttons/Details", "To the Forge/Forge")]
    [InlineData("Heroes", "All heroes", "Hero Card(Clone)", "CloseButton", "CloseButton", "Tabs/Equipment", "Weapon Slot", "Buttons/Forge")]
    public void TheWayToTheForgeClosesEveryScreenOnIt(params string[] way)
    {
        using var camp = new HeroCamp();
        Item? forged = null;
        EventManager.OnOpenCraftingPanel += (_, item) => forged = item;
        Tap(way);
        Assert.Equal(Starter.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon), forged);
        var screens = Screens;
        Assert.DoesNotContain((Component[])[screens.tabsPanel, screens.heroesPanel, screens.heroSelectPanel, screens.heroDetailsPanel,
            screens.equipmentPanel, screens.itemSelectPanelList, screens.itemDetailsPanel], Shows);
        Assert.True(Shows(screens.craftingMenu));
        Tap("CloseButton");
        Assert.NotNull(Camera.Main);
        Tap("Heroes", "Tabs/Equipment", "Tabs/Party", "All heroes");
    }
}
