namespace Game.Tests;

public sealed class RetireTests : IDisposable
{
    readonly Guild _guild = new();

    public void Dispose() => _guild.Dispose();

    void Load(params (int id, int level)[] saved) =>
        _guild.Retired.Load([.. saved.Select(upgrade => new RetireUpgradeSaveData { ID = upgrade.id, level = upgrade.level })]);

    [Fact]
    public void LoadingStartsFromNothingAndSkipsWhatIsDamaged()
    {
        foreach (int id in new[] { 5, 3, 8, 9 })
            _guild.OfferUpgrade(id, 2);
        Preferences.Set("retireUpgradeSaveDatas", "as it was");
        Load((3, 4), (77, 1), (8, -1), (9, 2_000_000_000));
        Assert.Equal([(5, 0), (3, 4), (8, 0), (9, 100)], EventManager.GetRetireUpgrades().Select(upgrade => (upgrade.id, upgrade.level)));
        Assert.Equal(2, _guild.Smithy.Errors.Count);
        Assert.Equal("as it was", Preferences.GetText("retireUpgradeSaveDatas.corrupt"));

        Assert.Equal((8, 10, 0, 0), (Value(3, -1), Value(3, 5), Value(3, 0), Value(77, -1)));
        Assert.Equal([true, false, false], new[] { 3, 5, 77 }.Select(EventManager.IsRetireUpgradeUnlocked));
        Load();
        Assert.Equal(0, Value(3, -1));

        static double Value(int id, int level) => EventManager.GetRetireUpgradeValue(id, level);
    }

    [Fact]
    public void ALevelCostsMedalsAndTheLastOneIsTheLast()
    {
        var offer = _guild.OfferUpgrade(1, 1, maxLevel: 2);
        (offer.basePrice, offer.priceIncrease) = (2.5, 1);
        Load();
        Assert.Equal((3, 4), (EventManager.GetRetireUpgradeCost(1, -1), EventManager.GetRetireUpgradeCost(1, 1)));
        EventManager.IncreaseCurrency(CurrencyType.Medal, 3);
        Assert.True(EventManager.IsRetireUpgradeUpgradable(1));
        EventManager.IncreaseRetireUpgradeLevel(1);
        Assert.False(EventManager.IsRetireUpgradeUpgradable(1));
        EventManager.IncreaseCurrency(CurrencyType.Medal, 1000);
        Assert.True(EventManager.IsRetireUpgradeUpgradable(1));
        EventManager.IncreaseRetireUpgradeLevel(1);
        EventManager.IncreaseRetireUpgradeLevel(1);
        EventManager.IncreaseRetireUpgradeLevel(77);
        Assert.Equal(2, EventManager.GetRetireUpgrade(1)!.level);
        Assert.Equal((false, false), (EventManager.IsRetireUpgradeUpgradable(1), EventManager.IsRetireUpgradeUpgradable(77)));
    }

    [Fact]
    public void UpgradesOpenWithTheStoryOrWithWonDungeons()
    {
        var chapter = _guild.OfferUpgrade(1, 1);
        (chapter.unlockWithChapter, chapter.unlockChapter) = (true, 5);
        var dungeons = _guild.OfferUpgrade(2, 1);
        (dungeons.unlockTier, dungeons.unlockTierDungeonCompletionCount) = (2, 3);
        Load();
        Assert.Equal([false, true, true], new[] { 4, 5, 999 }.Select(index =>
        {
            _guild.Quest = index == 999 ? null : new(new() { index = index }, new());
            return EventManager.IsRetireUpgradeUnlockable(1);
        }));

        var campaign = _guild.Smithy.Game.Campaign(1, 1, 1, 1);
        campaign[0].InvasionModeData.highestCompletedTier = 1;
        campaign[1].InvasionModeData.highestCompletedTier = campaign[2].InvasionModeData.highestCompletedTier = 2;
        Assert.False(EventManager.IsRetireUpgradeUnlockable(2));
        campaign[3].InvasionModeData.highestCompletedTier = 3;
        Assert.True(EventManager.IsRetireUpgradeUnlockable(2));
        Assert.False(EventManager.IsRetireUpgradeUnlockable(77));
    }

    [Fact]
    public void OldProgressBecomesUpgradesOnceAndIsSavedFirst()
    {
        foreach (int id in new[] { 1, 2, 3, 4, 5 })
            _guild.OfferUpgrade(id, 1);
        Load((1, 50), (3, 7));
        foreach (float stage in new[] { 10, 25, 30, 20f })
            _guild.State.allCharacters.Add(new() { stageCharacterCreatedAt = stage });
        bool wasMarkedTooEarly = false;
        EventManager.OnSaveGame += _ => wasMarkedTooEarly |= Preferences.Has("top3HeroesAvgMigration_done");

        _guild.Retired.Init();
        Assert.Equal([13, 13, 7, 13, 13], _guild.Retired.retireUpgrades.Select(upgrade => upgrade.level));
        Assert.Equal([SaveType.SaveRetire], _guild.Saves);
        Assert.False(wasMarkedTooEarly);

        _guild.Retired.retireUpgrades[0].level = 14;
        _guild.Retired.Init();
        Assert.Equal(14, _guild.Retired.retireUpgrades[0].level);
    }

    [Fact]
    public void WhoPaidTheOldPriceGetsTheDifferenceOnce()
    {
        var offer = _guild.OfferUpgrade(13, 1);
        (offer.basePrice, offer.priceIncrease) = (4, 1);
        _guild.Retired.Init();
        Assert.False(Preferences.Has("retire_refund_done_0"));

        Load((13, 3));
        bool wasMarkedTooEarly = false;
        EventManager.OnSaveGame += _ => wasMarkedTooEarly |= Preferences.Has("retire_refund_done_0");
        _guild.Retired.Init();
        _guild.Retired.Init();
        Assert.Equal(15 + 20 + 25 - (5 + 6 + 7), EventManager.GetCurrency(CurrencyType.Medal).amount);
        Assert.Equal([SaveType.SaveCurrencies], _guild.Saves);
        Assert.False(wasMarkedTooEarly);
    }
}
