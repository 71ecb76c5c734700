/*
 * Tests what the game reports about the player: analytics events, purchases, consents, statistics
 * and achievements. The simulated services record each call as text, and the properties at the top
 * read these records from the running scene. Most tests raise the same events as the game does and
 * compare the records, the saved preferences or the strips on the screen. The order matters in
 * several of them, because a milestone or an achievement counts only the first time.
 */
namespace Game.Tests;

public sealed class ReportingTests
{
    static AnalyticsManager Analytics => AnalyticsManager.Instance;

    /// <summary>
    /// Leaves out the first recorded call, so the tests compare only what came after it.
    /// </summary>
    static IEnumerable<string> Events => Scenes.Find<SimulatedGameAnalytics>()!.Calls.Skip(1);

    static IEnumerable<string> Milestones => Scenes.Find<SimulatedAppAnalytics>()!.Calls;

    static SimulatedAchievements Achievements => Scenes.Find<SimulatedAchievements>()!;

    [Fact]
    public void MilestonesComeOnceClicksOncePerDungeonAndNothingForNoMoney()
    {
        // The saved list has a single flag. The completed dungeon sets the second, so the list
        // must grow to [false,true] instead of failing on the short save.
        using var game = new Launch(prepare: static _ => Preferences.Set("AnalyticsSaveData", """{"isAnalyticsSent":[false]}"""));
        Analytics.DungeonFinished(new() { id = 10 }, false);
        // Only the completion unlocks the milestone, although the failed attempt was reported as
        // an event too.
        Analytics.DungeonFinished(new() { id = 10 }, true);
        Analytics.ResourceSink(CurrencyType.Gold, 0, "Item", "ItemUpgrade");
        // Four clicks in three dungeons leave just two events. The repeated 1 adds none.
        foreach (int id in (int[])[0, 1, 1, 2])
        {
            game.State.currentDungeon_SO = game.State.allDungeons[id];
            Analytics.ClickOnEnemy();
        }
        Assert.Equal(["Fail Dungeon 10", "Complete Dungeon 10", "InGame:Click:Enemy", "InGame:Click:Enemy"], Events);
        Assert.Equal(["unlock_achievement achievement_id=dungeon_10_completed"], Milestones);
        Assert.Equal("""{"isAnalyticsSent":[false,true]}""", Preferences.GetText("AnalyticsSaveData"));
    }

    [Theory]
    [InlineData("""{"Payload":"{\"json\":\"secret\",\"signature\":\"secret\"}"}""", 1, 1, 0)]
    [InlineData("""{"Payload":secret}""", 0, 1, 1)]
    [InlineData("", 0, 0, 0)]
    public void APurchaseIsReportedAsFarAsItsReceiptGoes(string receipt, int sent, int logged, int errors)
    {
        using var game = new Launch();
        World.Advance(.1);
        Analytics.InAppPurchased(new([new("gem_1", 4.999m, "SIM")], receipt));
        // The price of 4.999 becomes 499 cents: the fraction is cut off, not rounded up to 500. A
        // payload that can't be read keeps the purchase from this service but not from the social
        // one, and an empty receipt keeps it from both.
        Assert.Equal(Enumerable.Repeat("Business 499 SIM InApp gem_1 Store", sent), Events);
        Assert.Equal((logged, errors),
            (Scenes.Find<SimulatedSocial>()!.Calls.Count(static call => call.StartsWith("purchase")), game.Errors.Count));
        // The error about an unreadable receipt must not quote its content.
        Assert.DoesNotContain(game.Errors, static error => error.Contains("secret"));
    }

    [Fact]
    public void ARestoredSaveKeepsItsOwnTotalsAndMilestones()
    {
        using var game = new Launch();
        World.Advance(3);
        // Written while the game runs, so its own totals are already in memory. The reload has to
        // replace them: 900 and the 5 of gold below make 905. The saved flag keeps the milestone
        // from being sent again.
        Preferences.Set("GlobalStats_Data", """{"TotalGoldCollected":900.0}""");
        Preferences.Set("AnalyticsSaveData", """{"isAnalyticsSent":[false,true]}""");
        Launch.Manager<GameManager>().ReloadGame();
        EventManager.IncreaseCurrency(CurrencyType.Gold, 5);
        Analytics.ReachAndCompleteDungeon10();
        Assert.Contains("\"TotalGoldCollected\":905.0", Preferences.GetText("GlobalStats_Data"));
        Assert.Empty(Milestones);
    }

    [Fact]
    public void EachServiceFollowsItsOwnConsent()
    {
        using var game = new Launch(prepare: static _ => Simulation.Tell("consent.answer", "refuse"));
        World.Advance(.2);
        var attribution = Scenes.Find<SimulatedAttribution>()!;
        // The order of these four values must match that of the IDs below, as they are compared by
        // position.
        bool?[] Allowed() =>
            [Scenes.Find<SimulatedAppAnalytics>()!.Collects, attribution.IsTracking, Scenes.Find<SimulatedSocial>()!.LogsEvents,
                Scenes.Find<SimulatedOnlineCore>()!.AnalyticsConsent];
        Assert.False(attribution.IsInitialized);
        string[] ids = ["analytics", "attribution", "social", "online"];
        // Goes through the list twice, so that each service is also allowed again after it was
        // refused.
        foreach (string id in ids.Concat(ids))
        {
            EventManager.ConsentChanged(id, true);
            Assert.Equal(ids.Select(one => (bool?)(one == id)), Allowed());
            EventManager.ConsentChanged(id, false);
        }
    }

    [Fact]
    public void PlayingCountsAndEarnsEveryAchievementOnce()
    {
        using var game = RealGame.InDungeon(dungeon: static () => RealGame.SmallDungeon(TileKind.Room));
        game.Truce();
        var stats = GlobalStatsTracker.Instance!.Stats;
        // Taken before the win, while the enemies are still in the list. The boss counts apart, so
        // the monsters killed are one fewer than all enemies.
        var (boss, minion, enemies) = (game.Enemies.Find(static enemy => enemy is Enemy_Boss)!, game.Enemies[0], game.Enemies.Count);
        game.Win();
        World.Advance(.1);
        Assert.Equal((1, enemies - 1, 1), (stats.TotalBossesKilled, stats.TotalMonstersKilled, stats.TotalDungeonsEntered));
        Assert.Contains("Start Dungeon 0", Events);
        game.Until(static () => Hand.Texts().Contains("Giant Killer"), seconds: 4);

        var tracker = GlobalStatsTracker.Instance;
        // Leaves the tracker as the only listener. The same two enemies die again and again below,
        // and the rest of the game must not react to that. Single fails if the tracker listens
        // more than once or not at all.
        EventManager.OnEnemyDied =
            (EventManager.EnemyDiedAction)EventManager.OnEnemyDied!.GetInvocationList().Single(one => one.Target == (object)tracker);
        var legend = new Item(ItemDatabase.Definitions.First(static kind => kind.Get<Rarity>("Rarity") == Rarity.Legendary));
        var hero = new CharacterCreator().CreateCharacter(CharacterClass.Mage, Rarity.Legendary, -1);
        new PackOpener().OpenCharacterPack(hero);
        Assert.Equal(1, stats.HeroesCollected.Legendary);
        // With the boss of the run the 9 make 10 bosses. The monsters grow by 91 and 100, and the
        // gold by 100 times 100.7, which is 10070.
        for (int i = 0; i < 100; i++)
        {
            EventManager.EnemyDied(i < 9 ? boss : minion);
            EventManager.EnemyDied(minion);
            EventManager.AddItemNotification(legend);
            EventManager.AddNotification(InGameNotificationType.NewCharacter, 1, (uint)hero.characterId);
            EventManager.IncreaseCurrency(CurrencyType.Gold, 100.7);
            EventManager.ContractCompleted(EventManager.GetAllContracts()[0]);
        }
        EventManager.ItemCrafted(legend);
        World.Advance(.1);
        var manager = AchievmentsManager.Instance!;
        // A returning player already has the achievement for the first fight.
        Assert.Equal(["all_quests", "mimic", "surprise_boss", "mythic_item"],
            AchievmentsManager.All.Select(static one => one.GoogleId).Where(static id => !Achievements.IsEarned(id)));

        ((Action)manager.CompleteFirstTutorialStage
            + manager.CompleteAllMainQuests + manager.KillMimic + manager.KillSurpriseBoss + manager.DropMythicItemInDungeon)();
        // A strip stays visible for longer than one look, so the set makes sure that each object
        // is read once.
        HashSet<SceneObject> strips = [];
        List<string> names = [];
        for (int second = 0; second < 70; second++, World.Advance(seconds: 1, frame: .1))
        {
            if (SceneObject.Find("Strip") is { } strip && strips.Add(strip))
                names.Add(Hand.Read(strip));
        }
        // Fourteen different names mean that no achievement was shown twice. A name with
        // "Achievement_" would be a key without its text.
        Assert.Equal((14, 14), (names.Count, names.Distinct().Count()));
        Assert.DoesNotContain(names, static name => name.Contains("Achievement_"));
    }

    [Fact]
    public void AnAchievementLeavesTheLoadingScreenFreeAndComesAgain()
    {
        using var game = RealGame.InCamp();
        AchievmentsManager.Instance!.KillMimic();
        game.Until(static () => SceneObject.Find("Strip") is not null, seconds: 4);
        EventManager.StartDungeon(game.State.allDungeons[0]);
        // Short frames stop the clock inside the loading screen, where the strip must have gone.
        // It has to come back later, when the dungeon is on.
        World.Advance(seconds: .48, frame: .02);
        Assert.True(Scenes.Find<LoadingPanel>()!.obj.ActiveSelf);
        Assert.Null(SceneObject.Find("Strip"));
        game.Until(static () => SceneObject.Find("Strip") is not null, seconds: 20);
        Assert.Equal(GameState.InGameScene, game.State.gameState);
    }

    [Fact]
    public void TheLootOfTheSecondWorldTierEarnsTheAchievementForAMythic()
    {
        using var game = RealGame.BeforeDungeon();
        game.Conquer(islands: 6, tier: 2);
        // Chooses the dungeon whose drop table ends with the highest rarity, as the loot of other
        // dungeons may not reach a mythic.
        game.Enter(game.State.allDungeons.MaxBy(static dungeon => dungeon.DropPercentageSO.dropRateDict[^1].rarity)!);
        game.Truce();
        var drops = Scenes.Find<DropManager>()!;
        // Drops are random, so the loop runs until the first mythic is counted and gives up after
        // 2000. Without one, the expectation below fails.
        for (int drop = 0; drop < 2000 && GlobalStatsTracker.Instance!.Stats.ItemsCollected.Mythic == 0; drop++)
            drops.PickAnItemAndDrop(game.Heroes[0].Transform);
        game.ExpectAchievement(AchievmentsManager.MythicHunter);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void SignedOutStepsAreLostButAnUnlockWaits()
    {
        using var game = new Launch(prepare: static _ => Simulation.Tell("account.signedIn", "no"));
        // The player is signed out, so these 500 count in the statistics but never reach the
        // achievement.
        EventManager.IncreaseCurrency(CurrencyType.Gold, 500);
        AchievmentsManager.Instance!.KillMimic();
        World.Advance(seconds: 48, frame: .1);
        Simulation.Tell("account.signedIn", "yes");
        EventManager.IncreaseCurrency(CurrencyType.Gold, 250.7);
        EventManager.IncreaseCurrency(CurrencyType.Diamonds, 9);
        World.Advance(seconds: 4, frame: .1);
        // The statistics hold 500 and 250.7. The achievement got only the whole part of the second
        // sum, and the diamonds added nothing to either. The unlock of the mimic was kept until
        // the player signed in.
        Assert.Equal((750.7, 250, true),
            (GlobalStatsTracker.Instance!.Stats.TotalGoldCollected, Achievements.Progress("gold"), Achievements.IsEarned("mimic")));

        // The eleventh reveal sends the milestone, and the twelfth must not send it again.
        for (int reveal = 1; reveal <= 12; reveal++)
        {
            EventManager.OpenStoreItemClaimPanel(null, null, null, null);
            Assert.Equal(reveal > 10 ? 1 : 0, Milestones.Count());
        }
    }
}
