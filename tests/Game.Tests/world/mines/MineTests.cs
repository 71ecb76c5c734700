namespace Game.Tests;

public sealed class MineTests : IDisposable
{
    const int NoInvasions = 100_000;

    readonly Realm _realm = new() { MineUpgrade = 20 };

    static double Mined => EventManager.GetDarizavareAmount(0);

    public void Dispose() => _realm.Dispose();

    [Theory]
    [InlineData(30, 288)]
    [InlineData(59 / 3600.0, 0)]
    [InlineData(119 / 3600.0, .2)]
    [InlineData(-5, 0)]
    public void WholeMinutesAwayArePaidOnceAndForADayAtMost(double hours, double amount)
    {
        Work(tier: 1, heroes: 1);
        Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("East", TimeSpan.FromHours(9), "East", "East");
        _realm.Start(NoInvasions).Fetch(hours);
        Assert.Equal(amount, Mined, 9);
        _realm.Start(NoInvasions).Fetch(hours);
        Assert.Equal(amount, Mined, 9);
    }

    [Fact]
    public void EachClearedTierLetsOneSlotWorkEveryMinuteAndAnEventRaisesTheYield()
    {
        Work(tier: 2, heroes: 3);
        Realm.Play(59);
        Assert.Equal(0, Mined);
        Realm.Play(1);
        _realm.EventBonus = .5;
        Realm.Play(60);
        Assert.Equal((1, 12), (Math.Round(Mined, 9), EventManager.GetAmountToEarnFromMineForCharacter(0, 0)));

        _realm.Start(NoInvasions).Fetch(2 / 60.0);
        Assert.Equal(1, Mined, 9);
    }

    [Fact]
    public void ABlockedSlotHasWorkedUntilTheInvasionCame()
    {
        Work(tier: 1, heroes: 1);
        _realm.Dungeons[8].InvasionModeData.isInInvasionMode = _realm.Invasions.invasionGeneralData.islandDatas[1].isInInvasionMode = false;
        EventManager.SaveGame(SaveType.SaveInvasion);
        _realm.Start(minutesBetweenInvasions: 600).Fetch(15);
        Assert.Equal(120, Mined, 9);
        Realm.Play(60);
        Assert.Equal(120, Mined, 9);

        _realm.Win(_realm.Invaded.ToList());
        Realm.Play(60);
        Assert.Equal(120.2, Mined, 9);
    }

    [Fact]
    public void LeavingOrReloadingBeforeTheClockIsKnownLosesNothing()
    {
        Work(tier: 1, heroes: 1);
        _realm.Start(NoInvasions).Mines.Init();
        Realm.Play(90);
        _realm.Start(NoInvasions).Fetch(2);
        Assert.Equal(24, Mined, 9);
    }

    [Fact]
    public void AnUnreadableCloseTimeBringsNothing()
    {
        Work(tier: 1, heroes: 1);
        _realm.Start(NoInvasions);
        Preferences.Set("islandStoneManagerLastCloseTime", "yesterday");
        _realm.Fetch(2);
        Assert.Equal(0, Mined);
    }

    [Fact]
    public void AHeroWhoIsGoneLeavesTheSlot()
    {
        Work(tier: 1, heroes: 1);
        int id = _realm.State.allCharacters[0].characterId;
        Assert.Equal((true, 0), (EventManager.IsCharacterAssignedToIslandMine(id), EventManager.GetAssignedIslandMineIndexOfCharacter(id)));
        _realm.State.allCharacters.Clear();
        Realm.Play(60);
        Assert.Equal((0, -1), (Mined, EventManager.GetAssignedIslandMineIndexOfCharacter(id)));
    }

    [Theory]
    [InlineData(-1, 5.5, 0)]
    [InlineData(1, 2, 3.5)]
    public void AClaimPaysOnce(int island, double paid, double left)
    {
        Work(tier: 1, heroes: 0);
        EventManager.IncreaseDarizavareAmount(0, 3.5);
        EventManager.IncreaseDarizavareAmount(1, 2);
        _realm.Heard.Clear();
        EventManager.ClaimDarizavare(island);
        Assert.Equal(["SaveCurrencies", "SaveInvasion"], _realm.Heard);

        _realm.Start(NoInvasions);
        Assert.Equal((paid, left, 0),
            (_realm.Paid[CurrencyType.Darizavare], EventManager.GetDarizavareAmount(-1), EventManager.GetDarizavareAmount(7)));
    }

    /// <summary>Sends this many heroes into the mine at noon. Each of them mines 12 Darizavare an hour.</summary>
    void Work(int tier, int heroes)
    {
        _realm.Conquer(tier).Start(NoInvasions).Fetch();
        for (int slot = 0; slot < heroes; slot++)
            EventManager.AssignCharacterToIslandMine(_realm.Hero(10_000).characterId, 0, slot);
        EventManager.SaveGame(SaveType.SaveInvasion);
    }
}
