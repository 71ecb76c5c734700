/*
 * Checks how drops become gold in the wallet and items in the inventory, in a real dungeon with
 * three heroes. Most tests raise CreateDrop at _place and compare Dropped, which counts a pile at
 * once, with Wallet, which grows when the pile is paid, or count the entries of DroppedItems.
 * Bonuses and chances are set by overwriting the dungeon's data, the game constants or the event
 * callbacks before the drop is made. The last two tests ask the chance formula and the item picker
 * directly.
 */
using Tests;
using static Game.CharacterClass;

namespace Game.Tests;

public sealed class DropManagerTests : IDisposable
{
    /// <summary>
    /// The game must be the first field: initialisers run in this order, and the next two need its
    /// scene.
    /// </summary>
    readonly RealGame _game = RealGame.InDungeon([Warrior, Mage, Rogue]);
    readonly DropManager _drops = Scenes.Find<DropManager>()!;
    readonly Transform _place = new SceneObject("Place").Transform;

    public DropManagerTests()
    {
        _game.Truce();
        _place.Position = _game.Heroes[0].Transform.Position + new Vector3(0, 0, -3);
    }

    public void Dispose() => _game.Dispose();

    static double Wallet => Shortcut.Money(CurrencyType.Gold);

    double Dropped => _drops.currencyDroppedAmounts[(int)CurrencyType.Gold].amount;

    DungeonData_SO Dungeon => _game.State.currentDungeon_SO!;

    /// <summary>Gives the hero's weapon this affix with this value, and removes all others.</summary>
    static void GiveAffix(Character_Data hero, int affix, float percent)
    {
        // Changes the shared definition of the affix, so the value holds for whoever carries it.
        // Equal minimum and maximum leave no range for the item's roll to matter.
        var kind = GameConstants.Instance.itemStatBonusSO_Bases.Single(one => one.id == affix);
        kind.minBonusAmount = kind.maxBonusAmount = percent;
        // The whole bonus entry of the weapon is replaced, which is how the other affixes
        // disappear.
        hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!.Set("ItemBonusStats",
            new ItemBonusStats { statids = [affix], statValues = [1] }.ToJson());
        Assert.Equal(percent, hero.equippedItems.GetBonusStatValue(affix, 0, false));
    }

    [Fact]
    public void APileCountsAtOnceAndIsPaidWhenItsCoinsHaveReachedTheHeroes()
    {
        Dungeon.goldDropAmount = 37.5;
        _game.Remote("DungeonGoldDropMultiplier", "1.5");
        GiveAffix(_game.Heroes[0].characterData!, Affix.GoldOfPiles, 12);
        GiveAffix(_game.Heroes[1].characterData!, Affix.Gold, 7.5f);
        EventManager.OnGetCommunityEventRewardBonusAmount = static id => id == 0 ? .1 : 0;
        EventManager.OnGetRetireUpgradeValue = static (id, _) => id == RetireBonus.GoldAmount ? 25 : 0;
        double before = Wallet;

        // The bonuses come from five places: the remote multiplier, the affixes of two different
        // heroes, the community event and the retire upgrade.
        EventManager.CreateDrop(_place, CreateDropType.GoldOnly, DropFrom.Enemy_Boss);
        Assert.Equal(183, Dropped);
        var pile = Scenes.Find<Drop_Gold>()!;
        _game.Until(() => pile.goldObj.ActiveSelf);
        World.Advance(1.55);
        // The text already shows the sum while the wallet is unchanged, because the coins are
        // still on their way.
        Assert.Equal(before, Wallet);
        Assert.Equal("+ 183 Gold", Scenes.Find<Gold_3D_Text>()!.text.Text);

        _game.Until(() => pile == null, seconds: 1);
        Assert.Equal(before + 183, Wallet);
        // Of 20 arrival effects, 18 belong to the first hero and one to each of the others.
        Assert.Equal([18, 1, 1], _game.Heroes.Select(static hero =>
            hero.characterLimbs.chest.Transform.Children.Count(static child => child.Object.Name.StartsWith("Gold Arrival"))));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void WithNobodyToFlyToGoldIsPaidAtOnceAndManyPilesShareTheirTexts()
    {
        double before = Wallet;
        for (int i = 0; i < 25; i++)
            _drops.DropGoldAndInstantiate(2, true, _place);
        // The heroes die after the piles were made, so the piles find no target when they want to
        // fly. The 25 piles of 2 must still pay 50.
        _game.Heroes.ForEach(static hero => hero.isDead = true);
        _game.Until(static () => Scenes.Find<Drop_Gold>() is null, seconds: 4);
        Assert.Equal(before + 50, Wallet);
        Assert.Equal(25, Scenes.Find<GoldPickupTextManager>()!.goldAmountTexts.Count);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void EverySourceHasItsChanceOfGoldAndEveryKindItsCountOfItems()
    {
        // The loop below makes up to 5000 piles, so this one has only the parts that are set up
        // here.
        _drops.gold_obj_small = new("Pile", static pile => pile.Add<Drop_Gold>(drop => drop.particleStopListener = pile.Add<ParticleStopListener>()));
        Dungeon.goldDropAmount = .5;
        foreach (var (from, chance) in new[]
        {
            (DropFrom.General, 20),
            (DropFrom.Chest, 70),
            (DropFrom.Enemy_Elite, 30),
            (DropFrom.Enemy_MiniBoss, 40),
            (DropFrom.Enemy_Boss, 100),
        })
        {
            double before = Dropped;
            for (int i = 0; i < 1000; i++)
                EventManager.CreateDrop(_place, CreateDropType.GoldOnly, from);
            // Each pile counts as one piece of gold at this amount, so 1000 tries divided by 10
            // give a percentage: 700 gold from chests means 70. Chance may move it by 4 points.
            Assert.Equal(chance, (Dropped - before) / 10, 4.0);
        }
        Assert.Empty(_drops.DroppedItems);

        double gold = Dropped;
        // Even a chance of 0 in the table leaves a few items in 1000 tries, and ItemOnly must not
        // add gold.
        Assert.InRange(Items(CreateDropType.ItemOnly, chance: 0, times: 1000).Sum(), 4, 20);
        Assert.Equal(gold, Dropped);
        // Tries without any item are left out here, so this only says that a successful Boss drop
        // gives 1 to 4 items. BossInvadedT3 below gives at least 4 each time, even at chance 0.
        Assert.Equal([1, 2, 3, 4], Items(CreateDropType.Boss, chance: 100, times: 60).Where(static count => count > 0).Distinct().Order());
        Assert.Equal([4, 5, 6], Items(CreateDropType.BossInvadedT3, chance: 0, times: 30, seconds: 2).Distinct().Order());

        // The object that drops the loot is destroyed long before the last item has fallen.
        (gold, int items, int piles) = (Dropped, _drops.DroppedItems.Count, Scenes.FindAll<Drop_Gold>().Count);
        // Counts the items announced as fallen, starting from those made so far, so that it can be
        // compared with DroppedItems.
        int shown = items;
        EventManager.OnItemDropInGame += _ => shown++;
        Items(CreateDropType.BossExtraDrop, chance: 200, times: 1);
        EngineObject.Destroy(_place.Object);
        World.Advance(.3);
        // Soon after the source is gone, two piles and one item have appeared; the rest is still
        // to come.
        Assert.Equal((2, items + 1), (Scenes.FindAll<Drop_Gold>().Count - piles, shown));
        // The player owns all items at once, before they have fallen.
        int made = _drops.DroppedItems.Count;
        World.Advance(15);
        Assert.InRange(Dropped - gold, 3, 5);
        Assert.InRange(made - items, 20, 39);
        // No item was added while the loot fell, and each one was announced.
        Assert.Equal((made, made), (_drops.DroppedItems.Count, shown));
        Assert.All(_drops.DroppedItems, static item => Assert.True(PlayerInventory.Items.Contains(item)));
        Assert.Empty(_game.Errors);

        // Leaves one row in the dungeon's table, for the boss, and returns how many items each
        // drop made. The list is built before the return, so the drops have happened even if the
        // caller ignores the result. With 0 seconds, only items made at once are counted.
        List<int> Items(CreateDropType kind, float chance, int times, double seconds = 0)
        {
            Dungeon.dropPercentageSO.itemDropFromAndDropPercentages = [new() { itemDropFrom = DropFrom.Enemy_Boss, dropPercentage = chance }];
            return [.. Enumerable.Range(0, times).Select(_ =>
            {
                int before = _drops.DroppedItems.Count;
                EventManager.CreateDrop(_place, kind, DropFrom.Enemy_Boss);
                World.Advance(seconds, frame: .05);
                return _drops.DroppedItems.Count - before;
            })];
        }
    }

    [Fact]
    public void RetiringAndTheWorldTierRaiseTheChanceOfAnItem()
    {
        var table = new DropPercentage_SO { itemDropFromAndDropPercentages = [new() { itemDropFrom = DropFrom.Chest, dropPercentage = 20 }] };
        GameConstants.Instance.tierModifiers = [new() { tier = 2, tierModifiers = [new() { id = 1, modifier = 26 }] }];
        EventManager.OnGetRetireUpgradeValue = static (id, _) => id == RetireBonus.ItemChance ? 50 : 0;
        // The retire bonus of 50 raises the 20 of the table by half, to 30. World tier 2 then
        // lifts it to 36.
        Assert.Equal(30, DropManager.ItemChance(table, DropFrom.Chest), .001f);
        EventManager.OnGetInvasionTier = static () => 2;
        Assert.Equal(36, DropManager.ItemChance(table, DropFrom.Chest), .001f);
        // A source without a row in the table stays at 0, whatever the bonuses are.
        Assert.Equal(0, DropManager.ItemChance(table, DropFrom.Enemy_Elite));
    }

    [Fact]
    public void EveryDungeonHasAnItemForWhateverCanBeDrawnInIt()
    {
        var picker = new RandomItemPicker();
        foreach (var dungeon in Assets.All<DungeonData_SO>())
        {
            _game.State.currentDungeon_SO = dungeon;
            // Gold is counted as a 32-bit number. This limit leaves room for all bonuses.
            Assert.InRange(dungeon.GoldDropAmount, 1, 50e6);
            // Sorting makes the order of the rows irrelevant, but a missing or doubled source
            // fails.
            Assert.Equal(Enum.GetValues<DropFrom>(),
                dungeon.DropPercentageSO.itemDropFromAndDropPercentages.Select(static row => row.itemDropFrom).Order());
            foreach (var rarity in dungeon.DropPercentageSO.dropRateDict.Where(static row => row.dropPercentage > 0).Select(static row => row.rarity))
            {
                // Only the wanted rarity is given a percentage and only one type is allowed, so
                // the draw has a single possible outcome. A pair without a matching item shows up
                // here.
                var only = new DropPercentage_SO { dropRateDict = [new() { rarity = Rarity.Mythic }, new() { rarity = rarity, dropPercentage = 5 }] };
                foreach (var type in dungeon.ItemCategoriesToDropInDungeons.Single(row => row.rarity == rarity).itemTypes)
                {
                    var item = picker.PickRandomItem(only, [new() { rarity = rarity, itemTypes = [type] }]);
                    Assert.Equal((rarity, type), (item!.Get<Rarity>("Rarity"), MyTools.Instance.GetItemType(item.Category)));
                }
            }
        }
        Assert.Empty(_game.Errors);
    }
}
