namespace Game.Tests;

public sealed class DungeonTests : IDisposable
{
    readonly CoreGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0, 1, 130)]
    [InlineData(2, 1.999f, 229)]
    [InlineData(34, 2.5f, 325)]
    [InlineData(35, 2.5f, 125)]
    [InlineData(500, 2, 300)]
    public void PlayersSeeAWholeNumberForTheDifficulty(int id, float difficulty, int shown) =>
        Assert.Equal(shown, new DungeonData_SO { id = id, dungeonDifficulty = difficulty }.GetVisualDifficulty());

    [Theory]
    [InlineData(7, 81, 1, 1050)]
    [InlineData(8, 81, 1, 750)]
    [InlineData(3, 81, 2, 500)]
    public void ExperienceFollowsTheDifficultyAndAboveTheFirstTierTheHardestDungeon(int id, float difficulty, int tier, float xp)
    {
        _game.Campaign(1, 16);
        EventManager.OnGetInvasionTier += () => tier;
        Assert.Equal(xp, new DungeonData_SO { id = id, dungeonDifficulty = difficulty }.GetEarnedXpAmount());
    }

    [Theory]
    [InlineData(2401, 0, 35)]
    [InlineData(.5f, 0, 5)]
    [InlineData(1e9f, 0, 80)]
    [InlineData(2401, 12, 12)]
    public void ResistanceGrowsWithTheDifficultyUnlessItIsSet(float difficulty, float custom, float resistance)
    {
        var dungeon = new DungeonData_SO { dungeonDifficulty = difficulty };
        dungeon.dungeonResistanceData.customResistanceAmountForDungeon = custom;
        Assert.Equal(resistance, dungeon.dungeonResistanceData.GetResistanceForDifficulty(dungeon), .0001f);
    }

    /// <summary>
    /// The remote multiplier doesn't change the first eight dungeons, unless they are invaded.
    /// At higher world tiers, it is enough that invasions have begun on their island.
    /// </summary>
    [Theory]
    [InlineData(8, 1, false, false, 20)]
    [InlineData(7, 1, false, false, 10)]
    [InlineData(7, 1, true, false, 30)]
    [InlineData(7, 1, true, true, 60)]
    [InlineData(7, 2, true, false, 60)]
    public void TheRemoteMultiplierSparesTheFirstDungeons(int index, int tier, bool isInInvasionMode, bool isInvaded, float difficulty)
    {
        DungeonData_SO Dungeon()
        {
            var dungeon = _game.Campaign([.. Enumerable.Repeat(10f, 9)])[index];
            (dungeon.InvasionModeData.isInInvasionMode, dungeon.InvasionModeData.isInvaded) = (isInInvasionMode, isInvaded);
            (dungeon.InvasionModeData.difficulty, dungeon.InvasionModeData.highestCompletedTier) = (30, 3);
            return dungeon;
        }
        EventManager.OnGetInvasionTier += () => tier;
        Assert.Equal(isInInvasionMode ? 30 : 10, Dungeon().DungeonDifficulty);

        _game.Campaign();
        _game.Remote("DifficultyMultiplier", "2");
        var dungeon = Dungeon();
        Assert.Equal(difficulty, dungeon.DungeonDifficulty);
        Assert.Equal(index == 8 ? 20 : 10, dungeon.GetRealDifficulty());
    }

    [Fact]
    public void ADifficultyFromOutsideReplacesTheWrittenOneUnlessItIsZero()
    {
        var dungeons = _game.Campaign(10, 10);
        EventManager.OnGetDungeonDifficultyFromRemote += id => id == 1 ? 4 : 0;
        Assert.Equal([10, 4], dungeons.Select(dungeon => dungeon.DungeonDifficulty));
    }

    [Fact]
    public void LootOfAnInvasionCountsAtTheFirstTierOnlyWhileTheDungeonIsInvaded()
    {
        var dungeon = new DungeonData_SO { dropPercentageSO = new() { Name = "written" } };
        var invasion = dungeon.InvasionModeData;
        (invasion.isInInvasionMode, invasion.highestCompletedTier, invasion.dropSo) = (true, 1, new() { Name = "invasion" });
        int tier = 1;
        EventManager.OnGetInvasionTier += () => tier;

        Assert.Equal("written", dungeon.DropPercentageSO.Name);
        invasion.isInvaded = true;
        Assert.Equal("invasion", dungeon.DropPercentageSO.Name);
        (invasion.isInvaded, tier) = (false, 2);
        Assert.Equal("invasion", dungeon.DropPercentageSO.Name);
    }

    [Fact]
    public void VictoryUnlocksWhatComesNextAndMarksWhatFollows()
    {
        var dungeons = _game.Campaign(1, 2, 3);
        dungeons[0].nextDungeons = [dungeons[1]];
        dungeons[1].nextDungeons = [dungeons[0], dungeons[2]];
        dungeons[0].DungeonCompleted();
        Assert.Equal((true, true), (dungeons[0].isCompleted, dungeons[1].isUnlocked));
        Assert.Equal((false, true), (dungeons[2].isUnlocked, dungeons[2].isBeforeDungeonUnlocked));
        Assert.Equal([dungeons[1], dungeons[1]], dungeons[0].GetNeighboringDungeons());
    }

    [Fact]
    public void SavedProgressComesBackAndADamagedInvasionStartsAnew()
    {
        var dungeon = new DungeonData_SO();
        dungeon.LoadDungeonData(true, false, true, """{"isInvaded":true,"seed":5,"lastCompletedTier":1,"highestCompletedTier":2}""");
        var invasion = dungeon.InvasionModeData;
        Assert.Equal((false, 5, 2, -1), (invasion.isInvaded, invasion.seed, invasion.lastCompletedTier,
            invasion.highestCompletedDungeonIdAtTheTimeOfInvasionTier1));

        dungeon.LoadDungeonData(true, false, true, "{\"seed\":5,");
        Assert.Equal((0, 1), (dungeon.InvasionModeData.seed, dungeon.InvasionModeData.highestCompletedTier));
    }

    /// <summary>
    /// GetDropList draws a number from 0 to 99 and returns the first list whose added-up
    /// percentage reaches it. If the percentages are below 100 in total, it may return null.
    /// </summary>
    [Fact]
    public void DropListsAreChosenByTheirPercentages()
    {
        List<ItemDropList_SO> lists = [new(), new()];
        var data = new DropListData { dropLists = lists, dropListUsagePercentages = [30, 30] };
        var dice = new Random(7);
        for (int i = 0; i < 500; i++)
        {
            int draw = dice.Next(0, 100);
            Assert.Same(draw <= 30 ? lists[0].items : draw <= 60 ? lists[1].items : null, data.GetDropList());
        }
        Assert.Same(lists[0].items, data.GetDefaultList());
        Assert.Empty(new DropListData().GetDefaultList());
    }
}
