/*
 * Tests how packs choose rarities, items and currencies. PackOpener first decides how many items
 * of each rarity a pack gives and then draws them from the drop lists; the tests call the whole
 * path through OpenRandomItemPack or one of its steps directly. Most packs here use chances of 100
 * percent, so their results are exact, while the others are drawn often enough for a wide range to
 * hold. The number of packs bought is kept in the game's state and carries over from call to call,
 * so the order of the calls matters.
 */
namespace Game.Tests;

public sealed class PackTests : IDisposable
{
    readonly Smithy _smithy = new();
    readonly PackOpener _opener = new();
    readonly List<SaveType> _saves = [];
    readonly List<Item> _news = [];

    public PackTests()
    {
        // The currencies of a pack are paid out through events, and the wallet must be there to
        // answer them.
        new SceneObject("Wallet").Add<CurrencyManager>();
        EventManager.OnSaveGame += _saves.Add;
        EventManager.OnAddItemNotification += _news.Add;
    }

    public void Dispose() => _smithy.Dispose();

    /// <summary>Returns a drop list with one item of each of these rarities. Each item has the name of its rarity.</summary>
    ItemDropList_SO Drops(params Rarity[] rarities) => new()
    {
        items = [.. rarities.Select(rarity => Assets.Find<ItemDefinition>(rarity.ToString()) ?? _smithy.Define(rarity.ToString(), rarity))],
    };

    static RarityDropChance Chance(Rarity rarity, float chance) => new() { rarity = rarity, dropChance = chance };

    /// <summary>
    /// Writes the counts from the lowest rarity to the highest, for example "4 Common 1 Epic",
    /// whatever the order of the items.
    /// </summary>
    static string Count(IEnumerable<Item> items) =>
        string.Join(' ', items.CountBy(item => item.Get<Rarity>("Rarity")).OrderBy(count => count.Key).Select(count => $"{count.Value} {count.Key}"));

    [Fact]
    public void TheLastItemIsGuaranteedAndEveryTenthPackIsBetter()
    {
        var pack = new Pack_Item_Random_SO
        {
            packId = 3,
            rarityDropChances = [Chance(Rarity.Common, 100)],
            dropAmount = 5,
            guaranteeRarity = true,
            guaranteedRarity = Rarity.Epic,
            guaranteeHigherRarityAfterXBuys = true,
            buysRequiredForHigherRarity = 10,
            guaranteedRarityAfterXBuys = Rarity.Legendary,
            dropData = new() { dropLists = [Drops(Rarity.Common, Rarity.Epic, Rarity.Legendary)] },
            currencyDropAmounts = [new() { currencyType = CurrencyType.Gold, amount = 100 }],
        };
        // Four of the five items are rolled as Common and the last is raised to Epic. Eight such
        // packs leave 40 items and a count of 8.
        for (int i = 0; i < 8; i++)
            Assert.Equal("4 Common 1 Epic", Count(_opener.OpenRandomItemPack(pack, 1).selectedItems));
        // What the first eight packs caused is dropped, so that the checks below see the next call
        // alone.
        _news.Clear();
        _saves.Clear();

        var result = _opener.OpenRandomItemPack(pack, 3);
        // These are the packs 9, 10 and 11. Each rolls four Common items; the tenth ends with a
        // Legendary one and the other two with an Epic one.
        Assert.Equal("12 Common 2 Epic 1 Legendary", Count(result.selectedItems));
        Assert.Equal(result.selectedItems, _news);
        // The first eight packs left 40 stacks, and everything after them must be what this call
        // returned, in the same order.
        Assert.Equal(result.selectedItems, PlayerInventory.Items.Stacks.Skip(40).Select(stack => stack.Item));
        Assert.Equal([(3, 11)], _smithy.Game.State.packBoughtCounts.Select(count => (count.packId, count.boughtCount)));
        Assert.Equal([300], result.currencyDroppedAmounts.Select(currency => currency.amount));
        // All eleven packs paid 100 gold each, while the result above holds just the 300 of the
        // last call.
        Assert.Equal(1100, EventManager.GetCurrency(CurrencyType.Gold).amount);
        // Three packs opened together cause one save of each type, not three.
        Assert.Equal([SaveType.SaveCurrencies, SaveType.SaveGeneral, SaveType.SaveInventory], _saves);
    }

    [Fact]
    public void ASingleItemIsOnlyRaisedByPatience()
    {
        var pack = new Pack_Random_SO
        {
            rarityDropChances = [Chance(Rarity.Common, 100)],
            dropAmount = 1,
            guaranteeRarity = true,
            guaranteedRarity = Rarity.Epic,
            guaranteeHigherRarityAfterXBuys = true,
            buysRequiredForHigherRarity = 2,
            guaranteedRarityAfterXBuys = Rarity.Rare,
        };
        var rarities = new List<Rarity>();
        for (int i = 0; i < 4; i++)
        {
            // The count must be raised before the rarity is decided. It runs from 1 to 4, and at 2
            // and 4 the better rarity is due. With a single item per pack, the normal guarantee of
            // Epic must not apply, or no Common item could ever appear.
            _opener.IncreasePackBoughtCount(pack);
            rarities.Add(Assert.Single(_opener.DecideRarityDropAmounts(pack)).Key);
        }
        Assert.Equal([Rarity.Common, Rarity.Rare, Rarity.Common, Rarity.Rare], rarities);
    }

    [Fact]
    public void ChancesDecideAndMissingOnesGiveCommonItemsAndAnError()
    {
        // The chances add up to 90. A roll up to 30 gives Rare, one up to 90 gives Epic, and the
        // remaining tenth finds no entry.
        var pack = new Pack_Random_SO { rarityDropChances = [Chance(Rarity.Rare, 30), Chance(Rarity.Epic, 60)], dropAmount = 2000 };
        var amounts = _opener.DecideRarityDropAmounts(pack);
        // About 600 Rare and 1200 Epic items are expected. The margin of 100 is more than four
        // standard deviations, so chance will hardly ever break the test.
        Assert.InRange(amounts[Rarity.Rare], 500, 700);
        Assert.InRange(amounts[Rarity.Epic], 1100, 1300);
        Assert.Equal(2000, amounts.Values.Sum());
        // Each slot without a matching entry becomes Common and logs one error, so the two numbers
        // must agree.
        Assert.Equal(amounts[Rarity.Common], _smithy.Errors.Count);
        Assert.All(_smithy.Errors,
            error => Assert.Matches(@"^\[Pack Drop\] Slot \d+: Rolled (9\d|100)\.\d\d%, but .* reached 90\.00%\. Check if", error));
    }

    /// <summary>
    /// The second list is always chosen here. If it lacks the wanted rarity, the
    /// item comes from the first list. If both lack it, the nearest rarity is taken.
    /// </summary>
    [Theory]
    [InlineData(Rarity.Epic, Rarity.Epic)]
    [InlineData(Rarity.Legendary, Rarity.Legendary)]
    [InlineData(Rarity.Mythic, Rarity.Legendary)]
    [InlineData(Rarity.Common, Rarity.Rare)]
    public void APackIsNeverShortOfAnItem(Rarity wanted, Rarity given)
    {
        var drops = new DropListData
        {
            dropLists = [Drops(Rarity.Rare, Rarity.Legendary), Drops(Rarity.Epic)],
            dropListUsagePercentages = [-1, 101],
        };
        // Legendary is missing from the second list and comes from the first. Mythic is in
        // neither, so it falls to Legendary, and Common rises to Rare.
        Assert.Equal(given, _opener.GetRandomItemFromRarity(wanted, drops).Get<Rarity>("Rarity"));
    }

    [Fact]
    public void DiamondsMayDependOnLuck()
    {
        var pack = new Pack_Item_Random_SO
        {
            currencyDropAmounts = [new() { currencyType = CurrencyType.Diamonds, amount = 7 }],
            giveDiamondByChance = true,
            diamondChance = [50, 90],
            diamondAmount = [5, 10],
        };
        // A pack without luck still returns an entry for the currency, with the amount 0, so
        // reading the first entry works for every draw.
        var drawn = Enumerable.Range(0, 300).Select(_ => _opener.OpenRandomItemPack(pack, 1).currencyDroppedAmounts[0].amount).ToList();
        Assert.Equal([0, 5, 10], drawn.Distinct().Order());
        // The chances are limits on one scale: a roll up to 50 gives 5 diamonds, one up to 90
        // gives 10, and the rest give none. Half of 300 draws is 150.
        Assert.InRange(drawn.Count(amount => amount == 5), 120, 180);
        // A pack is worth 0.5 * 5 + 0.4 * 10 = 6.5 diamonds on average, so 100 packs give about
        // 650.
        Assert.InRange(_opener.OpenRandomItemPack(pack, 100).currencyDroppedAmounts[0].amount, 450, 850);

        pack.giveDiamondByChance = false;
        // Without the chance, the fixed amount counts again: 3 * 7 = 21.
        Assert.Equal(21, _opener.OpenRandomItemPack(pack, 3).currencyDroppedAmounts[0].amount);
    }
}
