/*
 * Tests when invasions begin, spread and end, how tiers affect them and how their state is saved.
 * A Realm is created with the number of dungeons on each island, prepared with Conquer, Win or
 * Invade, and run with Start and Fetch, after which EventManager is used to act on it and to query
 * it. Indexing a realm gives the invasion data of a dungeon, while Dungeons holds the dungeons
 * themselves. Without arguments, a realm has eight dungeons on its first island and two on its
 * second. The test of the boss's drops uses a RealGame instead, since it needs a fight that is
 * really won.
 */
namespace Game.Tests;

public sealed class InvasionTests
{
    /// <summary>
    /// An entry reads like "invasion at 1200", with the time the attempt was due. An attempt that
    /// makes no dungeon fall leaves no entry.
    /// </summary>
    static IEnumerable<string> Attempts(Realm realm) => realm.Heard.Where(heard => heard.StartsWith("invasion"));

    [Fact]
    public void TheLastVictoryOfAnIslandOpensItAndBringsTheFirstInvasionWhichEndsWhenItIsDrivenOut()
    {
        using var realm = new Realm().Start().Fetch();
        realm.Win(Enumerable.Range(0, 7));
        // Neither a defeat in the last dungeon nor a victory in a dungeon that doesn't exist may
        // open the island.
        EventManager.DungeonCompleted(false, 7);
        EventManager.DungeonCompleted(true, 500);
        Assert.False(EventManager.IsIslandInInvasionMode(0));

        realm.Win(7);
        int invaded = realm.Invaded.Count();
        // The dungeon picked falls together with one or two neighbours, so the exact number
        // depends on the choice.
        Assert.InRange(invaded, 2, 3);
        Assert.Equal([true, false], [realm[0].isInInvasionMode, realm[8].isInInvasionMode]);
        Assert.Equal((true, Realm.Noon, 1),
            (EventManager.IsIslandInvaded(0), EventManager.GetFirstInvadedTime(0), EventManager.GetHighestClearedTierOfIsland(0)));
        Assert.Equal((invaded, 8 - invaded), (EventManager.GetNumberOfInvadedDungeonsTotal(), EventManager.GetNumberOfDungeonsCompletedTotal()));

        // The list is copied first because each victory changes which dungeons are invaded.
        realm.Win(realm.Invaded.ToList());
        Assert.Equal((false, default), (EventManager.IsIslandInvaded(0), EventManager.GetFirstInvadedTime(0)));
        // The hour runs from the attempt at noon, not from the victory. One second before its end
        // nothing has fallen yet, and two seconds later the next attempt has been made.
        Realm.Play(3599);
        Assert.Empty(realm.Invaded);
        Realm.Play(2);
        Assert.Equal(["invasion at 1200", "invasion at 1300"], Attempts(realm));
    }

    /// <summary>
    /// A boss drops his items one after the other. The victory ends the invasion before
    /// the second one drops, but all of them must come from the invasion's drop table.
    /// </summary>
    [Fact]
    public void AllThatABossDropsComesFromTheTableThatHeldWhenItDied()
    {
        using var game = RealGame.InDungeon(before: static game =>
        {
            game.Conquer(islands: 1);
            var (dungeon, invasion) = (game.State.allDungeons[0], game.State.allDungeons[0].InvasionModeData);
            // Invade chooses a drop table itself, so the table may only be replaced afterwards.
            // With one rarity in each table, the rarity of an item tells which table it came from.
            invasion.Invade();
            invasion.dropSo = Only(invasion.dropSo!, Rarity.Rare);
            dungeon.dropPercentageSO = Only(dungeon.dropPercentageSO, Rarity.Common);
        });
        game.Truce();
        game.Win();
        game.WaitForResult();
        var drops = Scenes.Find<DropManager>()!.DroppedItems;
        // A single item would prove nothing, because only the later ones drop after the invasion
        // has ended.
        Assert.True(drops.Count > 1);
        Assert.All(drops, static item => Assert.Equal(Rarity.Rare, item.Rarity()));
        Assert.False(game.State.allDungeons[0].InvasionModeData.isInvaded);
        Assert.Empty(game.Errors);

        static DropPercentage_SO Only(DropPercentage_SO table, Rarity rarity) => new()
        {
            dropRateDict = [new() { rarity = rarity, dropPercentage = 100 }],
            itemDropFromAndDropPercentages = table.itemDropFromAndDropPercentages,
        };
    }

    [Fact]
    public void AttemptsOfTheTimeAwayAreMadeUpFor()
    {
        using var realm = new Realm(30).Conquer(lastAttempt: Realm.Noon.AddHours(2)).Start();
        // Without links no neighbours fall, so each attempt takes one dungeon and the island has
        // room for all three.
        realm.Dungeons.ForEach(dungeon => dungeon.nextDungeons.Clear());
        // The clock says 17:10 and the last attempt was at 14:00, so those of 15:00, 16:00 and
        // 17:00 are due. The next is 50 minutes away, and the island counts as invaded since
        // 15:00, not since the fetch.
        realm.Fetch(5 + 1 / 6.0);
        Assert.Equal(["invasion at 1500", "invasion at 1600", "invasion at 1700"], Attempts(realm));
        Assert.Equal((TimeSpan.FromMinutes(50), Realm.Noon.AddHours(3)),
            (EventManager.GetInvasionRemaningTime(), EventManager.GetFirstInvadedTime(0)));

        // The restart must take up the attempt of 17:00 as the last one. At 17:30 nothing is due
        // and half an hour remains.
        realm.Start().Fetch(5.5);
        Assert.Equal((0, TimeSpan.FromMinutes(30)), (Attempts(realm).Count(), EventManager.GetInvasionRemaningTime()));
    }

    [Fact]
    public void AnIslandOpenedBeforeTheClockIsKnownBringsNoAttemptsOfTwoThousandYears()
    {
        using var realm = new Realm();
        // The dungeons are loaded as won before Start, so the island is open but has no time of a
        // last attempt. Counting hours from an empty date would make millions of attempts due.
        // Instead one is made, and the fetch starts a full hour.
        realm.Dungeons.Take(8).ToList().ForEach(dungeon => dungeon.LoadDungeonData(true, true, true, null));
        realm.Start();
        World.Advance(seconds: 2);
        Assert.Single(Attempts(realm));
        realm.Fetch();
        Assert.Equal((1, TimeSpan.FromHours(1)), (Attempts(realm).Count(), EventManager.GetInvasionRemaningTime()));
    }

    [Fact]
    public void InvasionsGoOnAfterARestore()
    {
        using var realm = new Realm(8).Start().Fetch();
        // The last attempt was at 10:01, so Init has to make up for the one of 11:01. The next is
        // due at 12:01, which 62 seconds of play reach.
        realm.Conquer(lastAttempt: Realm.Noon.AddMinutes(-119)).Invasions.Init();
        Assert.Equal(["invasion at 1101"], Attempts(realm));
        Realm.Play(62);
        Assert.Equal(["invasion at 1101", "invasion at 1201"], Attempts(realm));
    }

    /// <summary>Even if the limits allow no invasion, the time until the next attempt starts again.</summary>
    [Theory]
    [InlineData(new int[0], false, Tutorial.None, 3)]
    [InlineData(new int[0], false, Tutorial.Invasion, 3)]
    [InlineData(new[] { 8 }, false, Tutorial.Invasion, 1)]
    [InlineData(new[] { 0, 1 }, false, Tutorial.None, 2)]
    [InlineData(new[] { 0, 1, 6, 7 }, false, Tutorial.None, 0)]
    [InlineData(new[] { 0, 1, 6, 7 }, true, Tutorial.None, 3)]
    [InlineData(new[] { 8, 9, 10, 11, 12, 13, 14, 15, 16 }, false, Tutorial.None, 3)]
    [InlineData(new[] { 8, 9, 10, 11, 12, 13, 14, 15, 16, 17 }, false, Tutorial.None, 0)]
    public void NeighboursFallTooAsFarAsTheLimitsAllow(int[] before, bool isForced, int tutorial, int falling)
    {
        // The last attempt was five minutes ago, so 55 minutes remain. The full hour at the end
        // shows that the call itself started the time again.
        using var realm = new Realm(8, 4, 4, 4).Conquer(lastAttempt: Realm.Noon.AddMinutes(-5)).Start().Fetch();
        realm.Tutorial = tutorial;
        // An island takes four invasions: with two before, only two of three can fall, and with
        // four none, unless the attempt is forced. Over all islands, ten stop an attempt, but this
        // is checked before the pick, so nine can still become twelve. During the invasion
        // tutorial, one invasion elsewhere keeps the neighbours from falling.
        realm.Invade(before);
        // The free dungeons form a ring. So whichever is chosen has two free neighbours on its island, and one on another island.
        var free = realm.Dungeons.Take(8).Where(dungeon => !before.Contains(dungeon.id)).ToList();
        realm.Dungeons.ForEach(dungeon => dungeon.nextDungeons.Clear());
        foreach (var (dungeon, next) in free.Zip([.. free.Skip(1), free[0]]))
            dungeon.nextDungeons = [realm.Dungeons[19], next];

        EventManager.InvadeRandomDungeon(0, isForced);
        Assert.Equal((falling, Math.Min(falling, 1)), (realm.Invaded.Count() - before.Length, Attempts(realm).Count()));
        Assert.Equal(TimeSpan.FromHours(1), EventManager.GetInvasionRemaningTime());
    }

    [Fact]
    public void TheDungeonOfARunIsNeverPicked()
    {
        using var realm = new Realm().Conquer().Start().Fetch();
        realm.Invade(8);
        // Island 1 has only dungeons 8 and 9. One is invaded and the other is being played, so
        // even a forced attempt finds nothing.
        realm.State.currentDungeon_SO = realm.Dungeons[9];
        EventManager.InvadeRandomDungeon(1, true);
        Assert.Equal([8], realm.Invaded);
    }

    [Fact]
    public void AStartEndsWhatIsBeyondTheLimitsFromTheFullestIslandsLastDungeons()
    {
        using var realm = new Realm(8, 4, 4).Conquer().Start();
        // The islands hold 6, 4 and 4 invasions, and the limits are four on an island and ten in
        // all. Island 0 first loses 7 and 5. Of the 12 left, two more must go from the fullest
        // island, the first one if they are equal: 3 from island 0, then 11 from island 1.
        realm.Invade(0, 1, 2, 3, 5, 7, 8, 9, 10, 11, 12, 13, 14, 15);
        realm.Start();
        Assert.Equal([0, 1, 2, 8, 9, 10, 12, 13, 14, 15], realm.Invaded);
    }

    [Fact]
    public void AnInvasionCountsOnlyInTiersAtWhichTheDungeonWasWon()
    {
        using var realm = new Realm().Conquer().Start().Fetch();
        var dungeon = realm[2];
        realm.Invade(2);
        // The dungeon was won only at tier 1, so at tier 2 its invasion doesn't count until it is
        // won there as well.
        EventManager.SetInvasionTier(2);
        Assert.Equal((false, 0), (dungeon.IsInvadedInCurrentTier, EventManager.GetNumberOfInvadedDungeonsTotal()));
        realm.Win(2);
        Assert.Equal((false, 2, 2), (dungeon.isInvaded, dungeon.lastCompletedTier, dungeon.highestCompletedTier));

        realm.Invade(2);
        EventManager.SetInvasionTier(1);
        Assert.True(EventManager.IsIslandInvadedInTier(0));
        // A victory drives an invasion out only up to the tier it was won at. This one at tier 1
        // leaves the invasion of tier 2 in place, so isInvaded stays true.
        realm.Win(2);
        Assert.Equal((true, 1, 2), (dungeon.isInvaded, dungeon.lastCompletedTier, dungeon.highestCompletedTier));
        Assert.Equal([false, true, false],
            [IslandsMineManager.IsTierInvaded(0, 1), IslandsMineManager.IsTierInvaded(0, 2), EventManager.IsIslandInvadedInTier(0)]);
    }

    [Fact]
    public void ANewTierRebuildsFourDungeonsInAFrameAndSavesAfterTheLast()
    {
        using var realm = new Realm().Start().Fetch();
        // Tier 2 is still locked here, so the call changes nothing and raises no event.
        EventManager.SetInvasionTier(2);
        Assert.Equal((1, 0), (EventManager.GetInvasionTier(), realm.Heard.Count(heard => heard.StartsWith("tier"))));

        realm.Conquer().Invasions.Init();
        realm.Heard.Clear();
        EventManager.SetInvasionTier(2);
        List<(int, int)> seen = [];
        // The step runs after each look, so the first look shows what the call did at once: four
        // of ten dungeons rebuilt, and the change of tier announced and saved. The second save
        // waits until the tenth is done. A difficulty above 1000 tells a rebuilt dungeon from one
        // of tier 1.
        for (int frame = 0; frame < 3; frame++, World.Step(0))
            seen.Add((realm.Dungeons.Count(dungeon => dungeon.DungeonDifficulty > 1000), realm.Heard.Count));
        Assert.Equal([(4, 2), (8, 2), (10, 3)], seen);
        Assert.Equal(["tier 2", "SaveAll", "SaveAll"], realm.Heard);
    }

    [Fact]
    public void HigherTiersWaitForTheLastMainQuest()
    {
        using var realm = new Realm().Conquer(tier: 3).Start();
        Assert.Equal((3, true), (EventManager.GetInvasionTier(), EventManager.IsTierUnlocked(3)));
        // The saved tier is 3, but an open main quest brings the restarted game back to tier 1.
        realm.HasMainQuest = true;
        realm.Start();
        Assert.Equal((1, true, false), (EventManager.GetInvasionTier(), EventManager.IsTierUnlocked(1), EventManager.IsTierUnlocked(2)));
    }

    [Fact]
    public void TheSavedFormStays()
    {
        using var realm = new Realm(8).Conquer().Start().Fetch();
        EventManager.AssignCharacterToIslandMine(12, 0, 1);
        EventManager.IncreaseDarizavareAmount(0, 3.5);
        EventManager.SaveGame(SaveType.SaveInvasion);
        // Players' saves hold these names and this form, so a renamed field would lose its value
        // on loading. The line breaks only make the text readable here and are taken out before
        // comparing.
        Assert.Equal("""
            {"islandDatas":[{"islandIndex":0,"isInInvasionMode":true,"isInvasionActive":false,"lastInvasionTime":null,
            "firstInvadedTime":"0001-01-01T00:00:00","currentHighestClearedTier":1,"highestClearedTierBeforeCurrentInvasion":0,
            "highestClearedTier":0,"darizavareAmount":3.5,"mineAssignedCharacterIds":[-1,12,-1]}],"lastInvasionTime":"2026-03-01T12:00:00Z","tier":1}
            """.ReplaceLineEndings(""), Preferences.GetText("InvasionGeneralSaveData"));
    }

    [Theory]
    [InlineData("""{"islandDatas":[null,{"islandIndex":7},{"islandIndex":1,"mineAssignedCharacterIds":[4]}],"tier":9}""", 3, "4 -1 -1", false)]
    [InlineData("""{"islandDatas":[{"islandIndex":1,"mineAssignedCharacterIds":[1,2,3,4]}],"tier":-2}""", 1, "1 2 3", false)]
    [InlineData("""{"islandDatas":[{"islandIndex":1,"mineAssignedCharacterIds":null}],"tier":2}""", 2, "-1 -1 -1", false)]
    [InlineData("""{"islandDatas":null}""", 1, "-1 -1 -1", false)]
    [InlineData("""{"tier":2,"islandDatas":[{""", 1, "-1 -1 -1", true)]
    public void AStrangeRecordIsBroughtIntoShapeAndAnUnreadableOneKeptAside(string text, int tier, string slots, bool isKeptAside)
    {
        using var realm = new Realm();
        // A null entry and an island that doesn't exist are dropped, and missing islands are
        // added, so there are always two. The tier is brought into 1 to 3, and the slots are cut
        // or filled with -1 to three. Text that can't be read gives a new record at tier 1,
        // whatever tier it names.
        Preferences.Set(InvasionManager.Key, text);
        realm.Start();
        // The slots are 0 to 2, so both calls must leave the list as it is.
        EventManager.AssignCharacterToIslandMine(9, 1, -1);
        EventManager.AssignCharacterToIslandMine(9, 1, 3);
        Assert.Equal((tier, slots), (EventManager.GetInvasionTier(), string.Join(' ', EventManager.GetIslandMineAssignedCharacterIds(1))));
        Assert.Equal((2, isKeptAside),
            (realm.Invasions.invasionGeneralData.islandDatas.Count, Preferences.GetText(InvasionManager.Key + ".corrupt") == text));
    }
}
