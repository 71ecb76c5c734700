/*
 * Decides a run, notes everything the player owns as text, and compares that with what he owns
 * later. The comparison is made in the same game, after a normal exit, and in saves copied at
 * moments when the process might be killed. Prepare and Choose set up the run, Decide ends it and
 * checks the first booking, and Belongings writes the snapshot. Only one game is open at a time,
 * and the static properties refer to that one, so the same snapshot works for a reloaded save.
 */
using Tests;
using static Game.Tests.Week;

namespace Game.Tests;

/// <summary>As soon as a run is won or lost, the player must own everything that it brings, however he leaves it.</summary>
public sealed class DecidedRunTests
{
    const string Pause = "Status Panel/Pause";

    /// <summary>
    /// Ways to leave a run: real seconds between its end and the first tap, and the taps. Without taps, the player closes the window.
    /// </summary>
    static readonly (double seconds, string[] taps)[] Ways =
    [
        (0, [Pause, "Leave"]),
        (1.5, [Pause, "Leave"]),
        (0, []),
        // At this time, the experience is being counted.
        (8, []),
        (6.5, ["Claim loot", "Again"]),
        (25, ["Claim loot", "Base Camp"]),
    ];

    static GlobalVariables State => GlobalVariables.Instance;

    static double Gold => Shortcut.Money(CurrencyType.Gold);

    static DropManager Drops => Scenes.Find<DropManager>()!;

    [Theory, Trait("Speed", "Slow")]
    [InlineData("invasion", CommunityEventId.Invasions)]
    [InlineData("invasion", CommunityEventId.RaceKills)]
    [InlineData("defeat", CommunityEventId.RaceKills)]
    [InlineData("expedition", CommunityEventId.RaceKills)]
    public void NothingOfItIsLostOrComesTwice(string run, int communityEvent)
    {
        List<string> problems = [];
        // Differences are collected over all ways, so one failure reports every way that loses
        // something. Each way gets a fresh folder, because the rewards of one would spoil the
        // next.
        foreach (var (seconds, taps) in Ways)
        {
            using var folder = new SaveFolder();
            List<(string when, SaveFolder left)> killed = [];
            string had;
            using (var game = RealGame.InDungeon(folder: folder, before: Prepare, dungeon: () => Choose(run)))
            {
                game.Truce();
                // Until now, the loading screen covers the buttons.
                World.Advance(3.2);
                // The race event gets the race of the first enemy, so that kills in this run count
                // for it. The other event gets 0.
                Running(communityEvent, communityEvent == CommunityEventId.RaceKills ? (int)game.Enemies[0].enemySO.enemyRacialType : 0);
                Decide(game, isWon: run != "defeat");
                // Only the expedition doesn't count for weekly events.
                Assert.Equal(run != "expedition", Events.GetContributionAmount() > 0);
                // Taken directly after the decision. Everything that follows is measured against
                // this text.
                had = Belongings();

                World.Advance(seconds);
                // Only takes a copy of what a kill would leave behind, and the game goes on. The
                // copies are opened later, once this game is closed.
                Kill("killed");
                World.Pause(true);
                Kill("killed while minimised");
                World.Pause(false);
                foreach (string tap in taps)
                {
                    Hand.Tap(tap);
                    World.Advance(.1);
                    Kill($"killed after {tap}");
                }
                if (taps.Length > 0)
                    game.Until(static () => Scenes.Find<DungeonManager>() is not { dungeonCompleted: true });
                Compare("still there");
                Assert.Empty(game.Errors);
            }
            // Copied after the game has been disposed, so it also contains what is saved on
            // closing.
            killed.Add(("closed", SaveFolder.CopyOf(folder)));
            foreach (var (when, left) in killed)
            {
                using (left)
                using (RealGame.BeforeDungeon(folder: left))
                    Compare(when);
            }

            void Kill(string when) => killed.Add((when, SaveFolder.AfterAKill()));

            // Compares line by line and reports just the lines that differ, with the old one above
            // the new one.
            void Compare(string when) => problems.AddRange(had.Split('\n').Zip(Belongings().Split('\n'))
                .Where(static pair => pair.First != pair.Second)
                .Select(pair => $"After {seconds} s {string.Join(", ", taps)}, {when}:\n{pair.First}\n{pair.Second}"));
        }
        Assert.True(problems.Count == 0, string.Join("\n\n", problems));
    }

    [Fact]
    public void WhatIsFoundWhileThePartyCheersIsKeptToo()
    {
        using var game = RealGame.InDungeon(before: Prepare, dungeon: static () => State.allDungeons[0]);
        game.Truce();
        Decide(game, isWon: true);
        // Measured after the run was decided, so any gain below comes from the vases, the chests
        // and the extra drop.
        var (gold, items) = (Gold, PlayerInventory.Items.Count);
        Scenes.FindAll<VaseBreak>().ForEach(static vase => vase.BreakVase(vase.Transform.Position, 1));
        Scenes.FindAll<ChestInGame>().ForEach(static chest => chest.OnClick());
        EventManager.CreateDrop(game.Heroes[0].Transform, CreateDropType.BossExtraDrop, DropFrom.Enemy_Boss);
        World.Step(1 / 60.0);
        Assert.True(Gold > gold && PlayerInventory.Items.Count > items);
        string had = Belongings();
        // The copy is taken before the 20 seconds pass. Neither the waiting nor a reload may
        // change anything, so loot that is still on its way must not be booked twice.
        using var left = SaveFolder.AfterAKill();
        World.Advance(20);
        Assert.Equal(had, Belongings());
        // Closed here, because the next game can't open beside it. The using at the top disposes
        // it once more at the end.
        game.Dispose();
        using (RealGame.BeforeDungeon(folder: left))
            Assert.Equal(had, Belongings());
    }

    /// <summary>A second boss or a mimic may drop his loot long before the run is over.</summary>
    [Theory]
    [InlineData("Leave")]
    [InlineData("Start over")]
    [InlineData("close")]
    public void WhoLeavesARunUndecidedTakesTheLootThatABossStillDrops(string way)
    {
        using var folder = new SaveFolder();
        int had;
        using (var game = RealGame.InDungeon(folder: folder))
        {
            game.Truce();
            World.Advance(3.2);
            had = PlayerInventory.Items.Count;
            // Only the boss's drop is left in the table, and 200 percent makes sure that it brings
            // loot.
            State.currentDungeon_SO!.dropPercentageSO.itemDropFromAndDropPercentages =
                [new() { itemDropFrom = DropFrom.Enemy_Boss, dropPercentage = 200 }];
            EventManager.CreateDrop(game.Heroes[0].Transform, CreateDropType.BossExtraDrop, DropFrom.Enemy_Boss);
            // The loot has been dropped for only a second when the player leaves.
            World.Advance(1);
            if (way != "close")
            {
                Hand.Tap(Pause);
                Hand.Tap(way);
                World.Advance(3);
            }
            Assert.Empty(game.Errors);
        }
        using (RealGame.BeforeDungeon(folder: folder))
            Assert.InRange(PlayerInventory.Items.Count - had, 20, 39);
    }

    /// <summary>
    /// Opens the events and activates all contracts, so that the run makes progress in them which
    /// could be lost.
    /// </summary>
    static void Prepare(RealGame game)
    {
        game.OpenEvents();
        Scenes.Find<ContractManager>()!.contracts.ForEach(static contract => contract.isActive = true);
    }

    /// <summary>
    /// A defeat takes place in an invaded dungeon as well; only the expedition uses another one.
    /// The invasion has to be started first, otherwise the search might find no dungeon.
    /// </summary>
    static DungeonData_SO Choose(string run)
    {
        if (run == "expedition")
            return Assets.All<DungeonData_SO>().First(static dungeon => dungeon.biome == Biome.OfflineEarnings);
        EventManager.InvadeRandomDungeon(0, true);
        return State.allDungeons.Find(static dungeon => dungeon.InvasionModeData.IsInvadedInCurrentTier)!;
    }

    /// <summary>Wins or loses the run. One frame later, the player must own all gold, items and experience.</summary>
    static void Decide(RealGame game, bool isWon)
    {
        var (gold, items, levels) = (Gold, PlayerInventory.Items.Count, State.allCharacters[0].levelData);
        // Level and experience are copied, because the level data is read again below, when it
        // must show the new values.
        float xp = levels.currentXpAmount;
        int level = levels.currentLevel;
        if (isWon)
        {
            game.Win();
        }
        else
        {
            // Half of the enemies fall first, so that a defeat brings gold and experience too. The
            // list is copied, since a death may change the original while it is being walked
            // through.
            game.Enemies.Take(game.Enemies.Count / 2).ToList().ForEach(static enemy => enemy.Die());
            game.Lose();
        }
        World.Step(1 / 60.0);
        // The manager's tally has to match the gain exactly: less means that something wasn't
        // booked yet, more that it was booked twice.
        Assert.Equal(Drops.currencyDroppedAmounts[(int)CurrencyType.Gold].amount, Gold - gold);
        Assert.Equal(Drops.DroppedItems.Count, PlayerInventory.Items.Count - items);
        // Tuples compare the level first, so a level-up counts as a gain even if less experience
        // remains: (2, 5) is more than (1, 90).
        Assert.True(Gold > gold && (levels.currentLevel, levels.currentXpAmount).CompareTo((level, xp)) > 0);
    }

    /// <summary>
    /// One line per kind of possession, which lets Compare name what differs. Items are sorted, so
    /// their order in the inventory doesn't matter, and amounts have two decimals at most, so tiny
    /// rounding differences don't count.
    /// </summary>
    static string Belongings() => string.Join('\n',
        string.Join(' ', Enum.GetValues<CurrencyType>().Select(static currency => $"{currency} {Shortcut.Money(currency):0.##}")),
        $"items {string.Join(' ', PlayerInventory.Items.Stacks.Select(static stack => stack.Item.Id).Order())}",
        $"heroes {string.Join(", ", State.allCharacters.Select(static hero =>
            $"{hero.levelData.currentLevel} {hero.levelData.currentXpAmount:0.##} {hero.skillPoints}"))}",
        $"dungeons {string.Join(' ', Assets.All<DungeonData_SO>().Where(static one => one.isCompleted).Select(static one =>
            $"{one.id} {one.InvasionModeData?.lastCompletedTier} {one.InvasionModeData?.isInvaded}"))}",
        $"quests {Scenes.Find<QuestManager>()!.mainQuestDatas.Count(static quest => quest.isCompleted)}",
        $"contracts {string.Join(' ', Scenes.Find<ContractManager>()!.contracts.Select(static contract =>
            $"{contract.CompletionPercentage():0.##}"))}",
        $"event {Events.GetContributionAmount()}",
        $"statistics {Json.Records.Write(GlobalStatsTracker.Instance!.Stats)}");
}
