namespace Game.Tests;

public sealed class RewardTests : IDisposable
{
    readonly CoreGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void GoldOfAPackFollowsTheLastVictory()
    {
        var pack = new Pack_Item_Random_SO { multiplier = 10 };
        EventManager.OnGetHighestClearedTierOfIsland += _ => 1;
        var dungeons = _game.Campaign(2, 6, 100);
        Assert.Equal(75, pack.GetGoldAmount());
        dungeons[1].isCompleted = true;
        Assert.Equal(150, pack.GetGoldAmount());
    }

    /// <summary>At higher world tiers, the gold depends on the 71st dungeon, or on the last one if the campaign is shorter.</summary>
    [Theory]
    [InlineData(2, 70, 1, 8256)]
    [InlineData(3, 70, 1, 39523)]
    [InlineData(3, 1, 0, 39523)]
    public void GoldOfAPackAtHigherTiersFollowsALateDungeon(int tier, int before, int after, double gold)
    {
        _game.Campaign([.. Enumerable.Repeat(1f, before), 92, .. Enumerable.Repeat(5000f, after)]);
        EventManager.OnGetHighestClearedTierOfIsland += _ => tier;
        Assert.Equal(gold, new Pack_Item_Random_SO { multiplier = 1 }.GetGoldAmount());
    }

    [Fact]
    public void AMainQuestPaysByTheDifficultyOfItsDungeon()
    {
        _game.Campaign(1, 2);
        var quest = new MainQuest_SO { dungeonId = 1 };
        Assert.Equal(450, quest.GoldAmount);
        _game.Remote("DungeonGoldDropMultiplier", "1.5");
        Assert.Equal(675, quest.GoldAmount);
    }

    [Theory]
    [InlineData("2.7", "long")]
    [InlineData("3", "normal")]
    [InlineData("rubbish", "normal")]
    public void TheLengthOfDungeonsIsDecidedRemotely(string length, string flow)
    {
        var biome = new Biome_SO { dungeonFlow = new() { Name = "normal" }, dungeonFlow_Long = new() { Name = "long" } };
        _game.Remote("DungeonLength", length);
        Assert.Equal(flow, biome.GetFlow().Name);
    }
}
