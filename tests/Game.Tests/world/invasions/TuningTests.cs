/*
 * Tests what an invasion makes of a dungeon: its difficulty, loot, enemies and resistance, which
 * follow from the seed, the tier and the player's victories. Tuned loads an invasion with a given
 * seed into dungeon 2 and lets one frame pass, in which the dungeon is built. Other tests call
 * Invade, TierChanged or SetDungeonValues to have it built. The expected values are tied to the
 * order in which random numbers are drawn from a seed, so an added or moved draw changes them.
 */
namespace Game.Tests;

public sealed class TuningTests : IDisposable
{
    readonly Realm _realm = new();

    public void Dispose() => _realm.Dispose();

    [Theory]
    [InlineData(1, Tutorial.None, 50.01728f, "1.3", 5, 500)]
    [InlineData(1, Tutorial.Invasion, 38.00432f, "1.2", 4, 400)]
    [InlineData(2, Tutorial.None, 4960.445f, "2.4", 87, 1500)]
    [InlineData(3, Tutorial.None, 25159.8f, "3.4", 98, 1000)]
    public void TheSeedSaysHowHardAnInvasionIsAndWhatItPays(int tier, int tutorial, float difficulty, string table, int itemLevel, double gold)
    {
        _realm.Tutorial = tutorial;
        var dungeon = Tuned(tier, seed: 42);
        // The tolerance grows with the value, as the precision of a float does: about .0001 at 50
        // and .05 at 25,159.8.
        Assert.Equal(difficulty, dungeon.DungeonDifficulty, difficulty * 2e-6f);
        Assert.Equal((table, itemLevel, gold), (dungeon.DropPercentageSO.Name, (int)dungeon.ItemLevelToDrop, dungeon.GoldDropAmount));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void AnInvasionOfTheLastDungeonNeverLowersTheLevelOfForgedItems(int tier)
    {
        _realm.Conquer(tier).Start();
        var last = _realm.Dungeons[^1];
        World.Step(0);
        double level = _realm.State.GetItemLevelOfProgress();
        List<double> loot = [];
        for (int i = 0; i < 20; i++)
        {
            _realm.Invade(last.id);
            loot.Add(last.ItemLevelToDrop);
            // The level of progress has to stay the same even when the last dungeon drops weaker
            // items for a time.
            Assert.Equal(level, _realm.State.GetItemLevelOfProgress());
        }
        // Without at least one invasion that dropped items below the level, the loop would have
        // shown nothing.
        Assert.True(loot.Min() < level);
    }

    /// <summary>At tier 2, an invasion of the hardest dungeon can't lead to a better drop table.</summary>
    [Theory]
    [InlineData(0, "2.1", true)]
    [InlineData(9, "2.5", false)]
    public void RarerLootIsOnlyPromisedWhereAnInvasionBringsIt(int id, string before, bool isRarer)
    {
        _realm.Conquer(tier: 2).Start();
        // This builds the dungeon for tier 2 without an invasion, which gives the table to compare
        // with.
        _realm[id].TierChanged();
        Assert.Equal(before, _realm[id].dropSo!.Name);
        _realm.Invade(id);
        // The tables are named by tier and step, as in 2.1 and 2.5, so at the same tier the
        // greater name is the better table.
        Assert.Equal((isRarer, isRarer), (_realm[id].HasRarerLoot, string.CompareOrdinal(_realm[id].dropSo!.Name, before) > 0));
    }

    [Fact]
    public void TheSeedChoosesTheTypesOfEachRarityAndSometimesAllOfThem()
    {
        var dungeon = Tuned(1, seed: 42);
        Assert.Equal(2630, dungeon.GetVisualDifficulty());
        Assert.Equal("Common: Helm Gloves Shield Chest, Rare: Shield Chest, Epic: Helm Gloves Shield Chest, Legendary: Weapon Chest",
            string.Join(", ", dungeon.ItemCategoriesToDropInDungeons.Select(one => $"{one.rarity}: {string.Join(' ', one.itemTypes)}")));

        // The first random number of this seed is so low that all seven types can drop.
        Assert.All(Tuned(1, seed: 12345).ItemCategoriesToDropInDungeons, one => Assert.Equal(7, one.itemTypes.Count));
        // The dungeon is the same object that both calls of Tuned changed. After Uninvade and a
        // rebuild it must show its ordinary difficulty and gold again, with two to four types for
        // each rarity.
        _realm[2].Uninvade();
        _realm[2].TierChanged();
        Assert.All(_realm[2].itemCategoriesToDropInDungeons, one => Assert.InRange(one.itemTypes.Count, 2, 4));
        Assert.Equal((30, 300), (dungeon.DungeonDifficulty, dungeon.GoldDropAmount));
    }

    [Theory]
    [InlineData(1, 20, "", "Goblin b1")]
    [InlineData(2, 30, ", Troll e1, Goblin mb", "Goblin b1")]
    [InlineData(3, 40, ", Troll e1, Skeleton mb", "Goblin b2")]
    public void TheSeedChoosesWhoComes(int tier, float resistance, string leaders, string boss)
    {
        var dungeon = Tuned(tier, seed: 12345);
        var data = dungeon.DungeonResistanceData;
        Assert.Equal((ElementType.Lightning, resistance), (data.dungeonResistanceElementType, data.GetResistanceForDifficulty(dungeon)));
        // The seed draws the same four minions at each tier. From tier 2 on, two leaders follow
        // them.
        Assert.Equal("Goblin m3, Goblin m2, Goblin m1, Skeleton m2" + leaders, string.Join(", ", dungeon.Enemies.Select(enemy => enemy.Name)));
        Assert.Equal(boss, Assert.Single(dungeon.Bosses).Name);
    }

    [Fact]
    public void MinionsOfAnElementStayOutOfDungeonsThatWithstandAnother()
    {
        var dungeon = Tuned(3, seed: 1);
        HashSet<ElementType> seenWith = [];
        // The seed in the data is itself the counter, and SetDungeonValues builds the dungeon from
        // it at once, without a frame in between.
        for (_realm[2].seed = 1; _realm[2].seed < 200; _realm[2].seed++)
        {
            _realm[2].SetDungeonValues();
            if (dungeon.Enemies.Exists(enemy => enemy.shouldOnlySpawnWhenDungeonElementIsMatching))
                seenWith.Add(dungeon.DungeonResistanceData.dungeonResistanceElementType);
        }
        // Such minions may also come to a dungeon without an element, so NA is left out. The check
        // also fails if they never appear with Fire.
        Assert.Equal([ElementType.Fire], seenWith.Except([ElementType.NA]));
    }

    /// <summary>
    /// The measure is the third hardest victory on the last island with at least seven victories. If
    /// there is no such island, it is the third hardest victory that isn't harder than the reference.
    /// </summary>
    [Theory]
    [InlineData(10, 9, 5)]
    [InlineData(7, 1, 4)]
    [InlineData(6, 4, 2)]
    [InlineData(6, 1, 0)]
    [InlineData(0, 3, 3)]
    public void AnInvasionIsMeasuredALittleBelowTheBestVictory(int won, int reference, int measure)
    {
        // With ten won, the second island has only two victories, so the first counts: 7, 6, 5
        // gives 5. With six won and reference 4, it is 4, 3, 2. Reference 1 leaves only two
        // victories, and the easiest, 0, is taken. Without a victory the reference itself is the
        // measure.
        foreach (var dungeon in _realm.Dungeons.Take(won))
            dungeon.InvasionModeData.highestCompletedTier = 1;
        Assert.Equal(measure, _realm[0].FindBestDungeonForDifficultyForTier(_realm.Dungeons[reference])!.id);
    }

    [Fact]
    public void ASavedInvasionComesBackTheSameHoweverFarThePlayerHasComeSince()
    {
        // Dungeons from 5 on are set back to not won, so that the player can get further after the
        // invasion is saved.
        _realm.Conquer().Start();
        foreach (var later in _realm.Dungeons.Skip(5))
            later.LoadDungeonData(true, true, false, null);
        _realm.Invade(2);
        string before = Describe(), saved = Json.Records.Write(_realm[2].CreateSaveData());

        _realm.Win(5);
        // The record holds the seed and how far the player had come when the invasion began. The
        // rebuild must use these and not the victory just added.
        _realm.Dungeons[2].LoadDungeonData(true, true, true, saved);
        World.Step(0);
        Assert.Equal(before, Describe());

        string Describe() => string.Join(' ', [_realm[2].difficulty, _realm[2].goldDropAmount, _realm[2].dropSo!.Name,
            .. _realm[2].enemies.Concat(_realm[2].bosses).Select(enemy => enemy.Name),
            .. _realm[2].itemCategoriesToDropInDungeons.SelectMany(one => one.itemTypes).Select(type => type.ToString())]);
    }

    [Fact]
    public void AskingForAnEmptyRosterFillsIt()
    {
        _realm.Conquer().Start();
        // No frame is run after Start, so the question itself has to fill the roster.
        Assert.NotEmpty(_realm.Dungeons[0].Enemies);
        Assert.Single(_realm.Dungeons[1].Bosses);
    }

    [Fact]
    public void AFailureIsKeptOnceForTheCrashReportAndTheGameGoesOn()
    {
        var dungeon = Tuned(1, seed: 42);
        // A copy is needed, since the list would otherwise be compared with itself.
        List<Enemy_SO> roster = [.. dungeon.Enemies];
        // Without spawn groups no dungeon can be built. TierChanged passes the failure on, while
        // Invade, the question for enemies and Load only report it. Dungeon 2 keeps its old roster
        // and dungeon 3 stays empty.
        _realm.Tables.enemySpawnGroups.Clear();

        Assert.Throws<ContentException>(_realm[2].TierChanged);
        _realm[2].Invade();
        Assert.Equal(roster, dungeon.Enemies);
        Assert.Empty(_realm.Dungeons[3].Enemies);
        _realm[4].Load(_realm[4].CreateSaveData());
        World.Step(0);

        // Each of the four failed builds is reported once, and the first report is the one kept in
        // the preferences.
        Assert.Equal(4, _realm.Smithy.Errors.Count);
        Assert.Equal(_realm.Smithy.Errors[0], Preferences.GetText("PendingInvasionBuildError"));
        Assert.StartsWith("SetDungeonValues failed. dungeon 2, tier 1, seed 42, frame 1, time 2026-01-05T12:00:00.0000000Z\n",
            _realm.Smithy.Errors[0]);
    }

    DungeonData_SO Tuned(int tier, int seed)
    {
        _realm.Conquer(tier);
        if (_realm.Invasions is null)
            _realm.Start();
        // All three ids are set to 9, the last dungeon, so the result doesn't depend on which tier
        // a test asks for.
        _realm[2].Load(new()
        {
            isInInvasionMode = true,
            isInvaded = true,
            seed = seed,
            highestCompletedTier = tier,
            highestCompletedDungeonIdAtTheTimeOfInvasionTier1 = 9,
            highestCompletedDungeonIdAtTheTimeOfInvasionTier2 = 9,
            highestCompletedDungeonIdAtTheTimeOfInvasionTier3 = 9,
        });
        // Load only marks the dungeon for building, and the next frame does it.
        World.Step(0);
        return _realm.Dungeons[2];
    }
}
