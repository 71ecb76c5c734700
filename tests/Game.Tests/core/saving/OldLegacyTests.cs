namespace Game.Tests;

/// <summary>Medals once bought many small levels; a level is larger now. Whoever has bought small ones loses nothing.</summary>
public sealed class OldLegacyTests
{
    const int Medals = 37;

    /// <summary>Levels of then, what they gave together, and what they had cost.</summary>
    static readonly (int id, int level, double worth, int paid)[] Bought =
    [
        (0, 7, 14, 341), (3, 40, 120, 18108), (6, 1, 0.4, 59), (7, 16, 40, 1061), (8, 3, 1.5, 283), (9, 7, 3.5, 560), (10, 9, 27, 622),
        (11, 50, 250, 26567), (12, 4, 8, 169), (13, 11, 55, 506), (14, 1, 0.75, 69), (15, 20, 30, 2255), (16, 30, 24, 20765),
        (17, 2, 1, 79), (18, 13, 52, 739), (19, 5, 15, 310), (20, 10, 10, 4019), (21, 8, 12, 1487), (22, 30, 60, 34438),
    ];

    static string OldRecord =>
        "{\"retireUpgradeSaveDatas\":[" + string.Join(',', Bought.Select(static one => $"{{\"ID\":{one.id},\"level\":{one.level}}}")) + "]}";

    static double Purse => EventManager.GetCurrency(CurrencyType.Medal).amount;

    [Fact]
    public void SmallLevelsKeepTheirWorthOnceWheneverTheGameIsKilled()
    {
        using var folder = new SaveFolder();
        using (var before = RealGame.InCamp(folder))
            EventManager.IncreaseCurrency(CurrencyType.Medal, Medals - (float)Purse);

        List<SaveFolder> left = [];
        double purse;
        using (var updated = new RealGame(folder, prepare: static () =>
        {
            Preferences.Set("retireUpgradeSaveDatas", OldRecord);
            Assert.True(Preferences.Flush());
        }))
        {
            left.Add(SaveFolder.AfterAKill());
            purse = ExpectAllWorth();
            updated.WaitForCamp();
            left.Add(SaveFolder.AfterAKill());
            Assert.Empty(updated.Errors);
        }
        left.Add(SaveFolder.CopyOf(folder));
        foreach (var one in left)
        {
            using (one)
            using (new RealGame(one))
                Assert.Equal(purse, ExpectAllWorth());
        }
    }

    [Fact]
    public void ACopyFromBeforeTheUpdateKeepsItsWorthToo()
    {
        using var game = RealGame.InCamp();
        EventManager.IncreaseCurrency(CurrencyType.Medal, Medals - (float)Purse);
        EventManager.SaveGame(SaveType.SaveAll);
        var copy = Cloud.Members();
        copy["retireUpgradeSaveDatas"] = OldRecord;
        Cloud.Hold(copy);
        Assert.Equal(Status.Success, Cloud.Restore());
        game.WaitForCamp();
        double purse = ExpectAllWorth();

        Cloud.Hold(Cloud.Members());
        Assert.Equal(Status.Success, Cloud.Restore());
        game.WaitForCamp();
        Assert.Equal(purse, ExpectAllWorth());
        Assert.Empty(game.Errors);
    }

    /// <summary>Answers what is in the purse.</summary>
    static double ExpectAllWorth()
    {
        double spent = 0;
        Assert.All(Bought, one =>
        {
            Assert.True(RetireBonus.Get(one.id) >= one.worth - 1e-9, $"{one.id}: {RetireBonus.Get(one.id)} instead of {one.worth}");
            double price = Enumerable.Range(0, EventManager.GetRetireUpgrade(one.id)!.level)
                .Sum(level => EventManager.GetRetireUpgradeCost(one.id, level));
            spent += Math.Min(price, one.paid);
        });
        Assert.Equal(Medals + Bought.Sum(static one => one.paid), Purse + spent);
        return Purse;
    }
}
