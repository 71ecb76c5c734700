namespace Game.Tests;

/// <summary>Loads items as earlier versions saved them, and checks how they are corrected.</summary>
public sealed class OldItemTests : IDisposable
{
    readonly Launch _game = new();

    public OldItemTests()
    {
        World.Advance(3);
        _game.Tables.itemStatBonusSO_Bases =
        [
            new ItemStatBonusSO { id = 5, minBonusAmount = 4, maxBonusAmount = 12 },
            new ItemStatBonusSO { id = 6, minBonusAmount = 3, maxBonusAmount = 3 },
            new ItemStatBonusMythicSO { id = 103, maxBonusAmount = 10 },
        ];
    }

    public void Dispose() => _game.Dispose();

    static Item Load(Rarity rarity, params (string name, object value)[] values)
    {
        PlayerInventory.Items.Clear();
        new InventorySaverCustom().LoadData(Saved(rarity, values));
        return PlayerInventory.Items.Find(7)!;
    }

    static string Saved(Rarity rarity, params (string name, object value)[] values) => Json.General.Write(new[]
    {
        new ItemSaveData
        {
            itemDefinitionId = 100 + (uint)rarity,
            itemId = 7,
            attributes = [.. values.Select(one => new ItemAttributeSaveData { name = one.name, value = one.value })],
        },
    });

    static float Roll(Rarity rarity, int affix, float value) => ItemBonusStats.Of(
        Load(rarity, ("ItemBonusStats", new ItemBonusStats { statids = [affix], statValues = [value] }.ToJson()))).statValues[0];

    [Theory]
    [InlineData(Rarity.Rare, 5, .6f, .5f)]
    [InlineData(Rarity.Rare, 5, .5005f, .5005f)]
    [InlineData(Rarity.Rare, 5, -.2f, 0)]
    [InlineData(Rarity.Epic, 5, .9f, .588235f)]
    [InlineData(Rarity.Epic, 77, .9f, .588235f)]
    [InlineData(Rarity.Mythic, 103, .9f, .9f)]
    public void NoRollIsBetterThanItsRarityAllows(Rarity rarity, int affix, float saved, float loaded) =>
        Assert.Equal(loaded, Roll(rarity, affix, saved), 1e-6f);

    [Fact]
    public void AmountsOfTheFirstVersionsBecomeRollsOnce()
    {
        Preferences.Delete("IsAffixValuesChangedForUpdate");
        Assert.Equal(.25f, Roll(Rarity.Rare, 5, 6));
        Assert.Equal(0, Roll(Rarity.Rare, 6, 3));
        // Only a save marks the amounts as converted. Without it, the next load would convert them again.
        EventManager.SaveGame(SaveType.SaveInventory);
        Assert.Equal(.25f, Roll(Rarity.Rare, 5, .25f));
    }

    /// <summary>
    /// The refund must be paid while the items are loaded. One frame later,
    /// the weaker items could already be on the disk without the refund.
    /// </summary>
    [Theory]
    [InlineData(0, 32, 29)]
    [InlineData(1.6, 32, 30)]
    [InlineData(0, 29, 29)]
    [InlineData(0, 600, 0)]
    public void MythicItemsForgedTooFarAreRefunded(double upgrade, int level, int left)
    {
        EventManager.OnGetRetireUpgradeValue = (id, _) => id == 23 ? upgrade : 0;
        EventManager.IncreaseCurrency(CurrencyType.Darizavare, 5);
        EventManager.SaveGame(SaveType.SaveCurrencies);
        var saves = Launch.Manager<SaveManager>();
        saves.SaveToDisk(Saved(Rarity.Mythic, ("ForgeLevelUpgradeLevel", level), ("StageMultiplier", 10f)), SaveManager.InventoryName);
        PlayerInventory.Items.Clear();
        saves.Load();
        Assert.Equal(left, PlayerInventory.Items.Find(7)!.Get<int>("ForgeLevelUpgradeLevel"));
        double refund = left == 0 ? 0 : Enumerable.Range(left + 1, level - left).Sum(lost => Math.Pow(1.1, lost) * 10);
        Assert.Equal(5 + refund, EventManager.GetCurrency(CurrencyType.Darizavare).amount, .001);
    }

    /// <summary>Each forge level allows five more enhancements. Without any, an item may have twenty.</summary>
    [Theory]
    [InlineData(25, 140, 20, 120)]
    [InlineData(25, 90, 20, 90)]
    [InlineData(20, 140, 20, 140)]
    public void LegendaryItemsForgedTooFarLoseWhatThatAllowed(int forged, int enhanced, int forgedLeft, int enhancedLeft)
    {
        var item = Load(Rarity.Legendary, ("ForgeLevelUpgradeLevel", forged), ("Upgrade", enhanced));
        Assert.Equal((forgedLeft, enhancedLeft), (item.Get<int>("ForgeLevelUpgradeLevel"), item.Get<int>("Upgrade")));
    }

    [Fact]
    public void WhatTheGameNoLongerKnowsIsLeftOutAndKeptAside()
    {
        PlayerInventory.Items.Clear();
        const string saved =
            """[{"attributes":[],"itemDefinitionId":4242,"itemId":1},"""
            + """{"attributes":[{"name":"Upgrade","value":"much"}],"itemDefinitionId":101,"itemId":2}]""";
        new InventorySaverCustom().LoadData(saved);
        Assert.Equal(1, Assert.Single(PlayerInventory.Items.Stacks).Item.Get<int>("Upgrade"));
        Assert.Equal(saved, Preferences.GetText("InventorySaveData.corrupt"));
        Assert.Equal(2, _game.Errors.Count);
    }
}
