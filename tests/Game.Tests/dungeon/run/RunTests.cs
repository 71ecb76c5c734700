/*
 * Follows a run from its decision to the result screen, the camp or the next run, and checks what
 * is reported, saved and uploaded on the way. Most tests start a real dungeon, decide it with Win,
 * Lose or deaths, and move the clock by hand to just before and just after an expected moment.
 * Where the order of events matters, handlers write them as text into _heard, which is compared
 * with the expected list. ListenToTheEnd has to be called once the dungeon is up, or the loading
 * of the dungeon could be recorded too.
 */
using static Game.CharacterClass;

namespace Game.Tests;

public sealed class RunTests
{
    readonly List<string> _heard = [];

    void ListenToTheEnd()
    {
        EventManager.OnContractRequirementIncreased += (id, amount, text) =>
        {
            // Other contracts may advance during a run as well; the tests compare only these four.
            if (id is >= 2 and <= 5)
                _heard.Add($"contract {id} x{amount} {text}");
        };
        EventManager.OnDungeonCompleted += (isWon, id) => _heard.Add($"completed {isWon} {id}");
        EventManager.OnOpenEndGameUi += (isWon, _) => _heard.Add($"result {isWon}");
        EventManager.OnSaveGame += type => _heard.Add(type.ToString());
        EventManager.OnOpenLoadingPanel += (scene, _) => _heard.Add(scene);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AVictoryIsReportedAtOnceAndShownFiveRealSecondsLater(bool hasBoss)
    {
        // The predicate ignores its argument, so the dungeon loses all of its bosses or none.
        using var game = RealGame.InDungeon(before: game => game.State.allDungeons[0].bosses.RemoveAll(_ => !hasBoss));
        var dungeon = game.State.currentDungeon_SO!;
        ListenToTheEnd();
        game.Win();
        // With the clock stopped, the result can only come if its delay counts real time. Raising
        // AllEnemiesDied by hand after Win must not report the victory twice: the list below holds
        // each contract and the completion once.
        Clock.Scale = 0;
        EventManager.AllEnemiesDied();

        string name = dungeon.locationNameKey + dungeon.dungeonNameKey;
        string[] boss = hasBoss ? ["contract 5 x1 " + dungeon.bosses[0].monsterName] : [];
        // Saves are left out because their number and place among the other news don't matter
        // here.
        Assert.Equal([$"contract 2 x1 {name}", $"contract 3 x1 {name}", "contract 4 x1 ", .. boss, $"completed True {dungeon.id}"],
            _heard.Where(static news => !news.StartsWith("Save")));
        Assert.True(dungeon.isCompleted && dungeon.nextDungeons.TrueForAll(static next => next.isUnlocked));

        // 4.95 and then .1 more bracket the five seconds: no result at 4.95, but one by 5.05.
        World.Advance(4.95);
        Assert.DoesNotContain("result True", _heard);
        _heard.Clear();
        World.Advance(.1);
        // Distinct allows several saves, but the first must follow the result.
        Assert.Equal(["result True", "SaveAll"], _heard.Where(static news => news is "result True" or "SaveAll").Distinct());
        Assert.Null(SceneObject.Find("[Dungeon]"));
        Assert.Empty(game.Heroes);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void TheLastHeroFallingWithTheBossIsADefeatButOneAboutToRiseIsNone()
    {
        using var game = RealGame.InDungeon([Warrior, Mage, Rogue]);
        ListenToTheEnd();
        // The third hero is dead but being revived, so the deaths of the other two must leave the
        // run undecided.
        var (first, second, rising) = (game.Heroes[0], game.Heroes[1], game.Heroes[2]);
        (rising.isDead, rising.isRessing) = (true, true);
        first.Die();
        second.Die();
        Assert.False(game.Run.IsDungeonCompleted());

        (rising.isDead, rising.isRessing) = (false, false);
        // No time passes between the last enemy's death and the last hero's, so both sides fall in
        // the same frame. The defeat has to win over the victory.
        game.Enemies.ForEach(static enemy => enemy.Die());
        rising.Die();
        // A defeat is shown after two seconds, not five: only the completion is known at 1.95, and
        // the result is there by 2.05.
        World.Advance(1.95);
        Assert.Equal(["completed False 0"], _heard.Where(static news => !news.StartsWith("Save")));
        World.Advance(.1);
        Assert.Contains("result False", _heard);
        Assert.False(game.State.allDungeons[0].isCompleted);
        // Setting isDead by hand counted nothing; three calls of Die make three deaths.
        Assert.Equal(3, InGameStats.Instance!.HeroesDied);
        Assert.Empty(game.Heroes);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void EverySecondResultAsksForAnInterstitialHoweverTheRunsEnd()
    {
        using var game = RealGame.InDungeon();
        game.Remote("IsInterstitialActive", "true");
        List<int> shown = [];
        // This is assigned, not added, so it replaces any handler set before. It notes the number
        // of the run at whose result the ad is asked for.
        EventManager.OnShowInterstitialAd = () => shown.Add(game.State.dungeonsEnteredThisSession);
        for (int run = 1; run <= 4; run++)
        {
            // One victory among defeats shows that both kinds of ending count towards the same
            // rhythm, which gives runs 2 and 4.
            if (run == 2)
                game.Win();
            else
                game.Lose();
            game.WaitForResult();
            game.Restart();
            Assert.Same(game.State.allDungeons[0], game.State.currentDungeon_SO);
        }
        Assert.Equal([2, 4], shown);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void WhoLeavesBeforeTheResultLeavesOnceAndUploadsWhenTheDiskHasEverything()
    {
        using var game = RealGame.InDungeon();
        game.Win();
        // This stops a tenth of a second before the result would open, so leaving has to cancel
        // it.
        World.Advance(4.9);
        ListenToTheEnd();
        // The task stays open until SetResult, which keeps the save unfinished for as long as the
        // test wants.
        var disk = new TaskCompletionSource();
        EventManager.OnSaveGameAsync += _ => disk.Task;
        int uploads = 0;
        EventManager.OnSaveToCloud = _ => uploads++;

        // Only the first call may take effect. A second EndDungeon or the restart would add
        // another scene to the list.
        game.Run.EndDungeon();
        game.Run.EndDungeon();
        game.Run.RestartDungeon();
        game.WaitForCamp();
        Assert.Equal(["MainScene"], _heard.Where(static news => !news.StartsWith("Save")));
        // The camp is reached while the disk is still writing, and the upload must wait for it.
        Assert.Equal(0, uploads);

        disk.SetResult();
        World.Advance(.1);
        Assert.Equal(1, uploads);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void EveryResultReachesTheCloudAlsoWhenNobodyGoesHome()
    {
        const string Purse = CurrencySaveDatas.Key;
        using var game = RealGame.InDungeon();
        for (int run = 0; run < 2; run++)
        {
            if (run > 0)
                game.Restart();
            // New gold changes the purse in each run, so the copy uploaded after the first can't
            // pass for that of the second.
            EventManager.IncreaseCurrency(CurrencyType.Gold, 77);
            game.Win();
            game.WaitForResult();
            Cloud.Until(static () => Cloud.Copy()?[Purse] == Preferences.GetText(Purse));
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AFightThatGoesOnBehindTheLoadingScreenDecidesNothing()
    {
        using var game = RealGame.InDungeon();
        ListenToTheEnd();
        var summoner = game.Enemies[0];
        // From here on the run is over, though its enemies and heroes still exist until the camp
        // has loaded. A summon gets null, and neither the enemies' deaths nor the defeat may be
        // reported.
        game.Run.EndDungeon();
        Assert.Null(summoner.SummonEnemy(summoner.enemySO, summoner.Transform.Position, Quaternion.Identity));
        game.Enemies.ForEach(static enemy => enemy.Die());
        game.Lose();
        game.WaitForCamp();
        Assert.Equal(["MainScene"], _heard.Where(static news => !news.StartsWith("Save")));
        Assert.False(game.State.allDungeons[0].isCompleted);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AnInvasionBringsElitesAndAMinibossAndIsClearedByTheFirstVictory()
    {
        using var game = RealGame.InDungeon(dungeon: static () => GlobalVariables.Instance.allDungeons[0],
            before: static game => Delver.Invade(game.State.allDungeons[0]));
        var dungeon = game.State.currentDungeon_SO!;
        // The kinds are exchanged after the first start, so it takes the restart to spawn from
        // them. Up to three of each rank are offered.
        dungeon.InvasionModeData.enemies = [.. new[] { EnemyType.Minion, EnemyType.Elite, EnemyType.MiniBoss }
            .SelectMany(static rank => Assets.All<Enemy_SO>().Where(enemy => enemy.enemyType == rank).Take(3))];
        game.Restart();
        // At the first world tier, there is only one group of elites.
        Assert.Equal((3, 1), (game.Enemies.Count(static enemy => enemy is Enemy_Elite), game.Enemies.Count(static enemy => enemy is Enemy_Miniboss)));

        EventManager.OnOpenEndGameUi += (_, isInvaded) => _heard.Add($"invaded {isInvaded}");
        EventManager.OnClearedInvasionDungeon += id => _heard.Add($"cleared {id}");
        // The first victory clears the invasion before its result opens, yet that result still
        // counts as invaded. The second run is an ordinary one and clears nothing.
        for (int run = 0; run < 2; run++)
        {
            game.Win();
            game.WaitForResult();
            if (run == 0)
                game.Restart();
        }
        Assert.Equal(["cleared 0", "invaded True", "invaded False"], _heard);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void WhilePathsAreTestedOneLayoutFollowsTheOtherAndNoFightBegins()
    {
        using var game = RealGame.BeforeDungeon();
        DebugOptions.Current.AutoNavMeshPathTesting = true;
        // The counter is static and may hold successes of earlier tests, so only the difference
        // counts. Two more mean that a second layout followed the first.
        float before = NavmeshPathTester.successfulCount;
        EventManager.StartDungeon(RealGame.SmallDungeon());
        game.Until(() => NavmeshPathTester.successfulCount == before + 2);
        Assert.Empty(game.Enemies);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AListenerThatStumblesDoesNotKeepThePlayerFromHisResult()
    {
        using var game = RealGame.InDungeon();
        // The exception must end up as the one logged error, without stopping the steps that lead
        // to the result.
        EventManager.OnDungeonCompleted += static (_, _) => throw new InvalidOperationException("stumbled");
        game.Win();
        game.WaitForResult();
        Assert.Contains("stumbled", Assert.Single(game.Errors));
    }

    [Fact]
    public void ClosingTheWindowInAFightKeepsWhatWasWon()
    {
        using var folder = new SaveFolder();
        double gold;
        uint item;
        using (var game = RealGame.InDungeon(folder: folder))
        {
            // The truce keeps the fight from being decided, so no result screen can have saved the
            // drops.
            game.Truce();
            var drops = Scenes.Find<DropManager>()!;
            gold = EventManager.GetCurrency(CurrencyType.Gold).amount + 77;
            drops.DropGoldAndInstantiate(77, false, game.Heroes[0].Transform);
            drops.PickAnItemAndDrop(game.Heroes[0].Transform);
            // The id is noted while the drop is still listed. Four seconds then pass before the
            // window closes.
            item = drops.DroppedItems[0].Id;
            World.Advance(4);
        }
        // A second game on the same folder can know the gold and the item only from what was
        // saved.
        using (RealGame.BeforeDungeon(folder: folder))
        {
            Assert.Equal(gold, EventManager.GetCurrency(CurrencyType.Gold).amount);
            Assert.Contains(PlayerInventory.Items.Stacks, stack => stack.Item.Id == item);
        }
    }

    [Fact]
    public void AMachinePlaysAWholeRunInEveryLandscape()
    {
        using var game = RealGame.BeforeDungeon();
        Delver.HireVeterans();
        // The delver moves the world himself through this function, a thirtieth of a second at a
        // time.
        var delver = new Delver(static () => World.Step(1 / 30.0));
        List<Delver.Outcome> runs = [];
        foreach (var dungeon in Delver.Tour(4))
        {
            // Strength is matched before each run, because one party has to cope with different
            // dungeons.
            Delver.MatchStrength(dungeon);
            runs.Add(delver.Play(dungeon));
        }
        Assert.Empty(game.Errors);
        Assert.Contains(runs, static run => run.IsWon);
        // Chests and vases are summed over all runs, so a single run may find none. On failure the
        // message lists the runs.
        Assert.True(runs.Sum(static run => run.Chests) >= 4 && runs.Sum(static run => run.Vases) >= 8, string.Join('\n', runs));
    }
}
