/*
 * Presses the buttons of the debug panel that change the campaign, and checks the dungeons,
 * invasions, quests, contracts and tutorials afterwards. Each test starts a real game through
 * Developer, whose Do raises the buttons by name, lets the world run for a moment and fails if an
 * error was logged. The results are read from the shared game state, so the steps within a test
 * build on each other and their order matters.
 */
using static Game.Tests.Developer;

namespace Game.Tests;

public class CampaignCheatTests
{
    static List<DungeonData_SO> Dungeons => State.allDungeons;

    static List<DungeonData_SO> Invaded => Dungeons.FindAll(static dungeon => dungeon.InvasionModeData.IsInvadedInCurrentTier);

    [Fact]
    public void DungeonsAreWonOneByOneOrAllAtOnceAndNothingLiesBeyondTheLast()
    {
        using var developer = new Developer();
        developer.Do("CompleteNextDungeon");
        Assert.Equal([true, false], Dungeons[..2].Select(static dungeon => dungeon.isCompleted));
        Assert.True(EventManager.GetMainQuest()!.mainQuestData.isCompleted);
        developer.Do("CompleteNextDungeon");
        // A dungeon that has been won no longer counts as open, so the third is the single open
        // one.
        Assert.Equal((2, Dungeons[2]), (Dungeons.Count(static dungeon => dungeon.isCompleted), Dungeons.Single(Stages.IsOpen)));

        developer.Do("UnlockAllDungeons");
        // The two dungeons won before are open again, so unlocking also takes back their
        // completion.
        Assert.All(Dungeons, static dungeon => Assert.True(dungeon.IsOpen()));
        // With everything won there is no next dungeon, and the second button must do nothing
        // without an error.
        developer.Do("CompleteAllDungeons", "CompleteNextDungeon");
        Assert.All(Dungeons, static dungeon => Assert.True(dungeon.isCompleted));

        var ladder = OfflineEarningsManager.Instance.dungeons.ConvertAll(static step => step.dungeonSO);
        developer.Do("CompleteNextOfflineEarningsDungeon");
        Assert.True(ladder[0].isCompleted && ladder[1].IsOpen() && !ladder[2].isUnlocked);
        // The first step is already won, so as many presses as there are steps go one beyond the
        // end, which must be harmless.
        developer.Do([.. ladder.Select(static _ => "CompleteNextOfflineEarningsDungeon")]);
        Assert.All(ladder, static dungeon => Assert.True(dungeon.isCompleted));
    }

    [Fact]
    public void EachIslandIsWonAndOpensTheWayToTheNext()
    {
        using var developer = new Developer();
        for (int island = 0; island < 6; island++)
        {
            // The buttons count from 1 and the islands from 0.
            developer.Do($"UnlockIsland_{island + 1}");
            Assert.All(Dungeons, dungeon => Assert.Equal(dungeon.islandIndex <= island, dungeon.isCompleted));
            // The first dungeon of the next island is the single open one. Where there is no next
            // island both sides are null, so nothing may be open.
            Assert.Equal(Dungeons.Find(dungeon => dungeon.islandIndex == island + 1), Dungeons.SingleOrDefault(Stages.IsOpen));
            Assert.True(EventManager.IsIslandInInvasionMode(island));
        }
    }

    [Fact]
    public void InvasionsAreClearedAndCalled()
    {
        using var developer = new Developer();
        // Both islands must be won first, since winning them is what brings the invasions that are
        // cleared next.
        developer.Do("UnlockIsland_1", "UnlockIsland_2");
        Assert.NotEmpty(Invaded);
        developer.Do("ClearAllInvasionsOnThisTier");
        Assert.Empty(Invaded);

        // This index counts from 0, so 1 is the island that UnlockIsland_2 has won.
        Options.IslandIndexToInvade = 1;
        developer.Do("InvadeDungeonOnIsland");
        Assert.Equal(1, Assert.Single(Invaded.Select(static dungeon => dungeon.islandIndex).Distinct()));
        Options.DungeonIdToInvade = 3;
        developer.Do("InvadeSpecificDungeon");
        Assert.Contains(Dungeons[3], Invaded);
    }

    [Fact]
    public void QuestsAndContractsAreCompleted()
    {
        using var developer = new Developer();
        var contracts = EventManager.GetAllContracts();
        var (daily, bonus) = (contracts.FindAll(static one => !one.isBonusContract), contracts.Single(static one => one.isBonusContract));
        daily[0].isActive = daily[1].isActive = true;
        developer.Do("CompleteActiveContracts");
        Assert.Equal(daily[..2], contracts.FindAll(static one => one.isCompleted));
        // The bonus contract counts the other contracts, so completing the two active ones has to
        // raise it to 2.
        Assert.Equal(2, ((Contract_CompleteContracts_Data)bonus).currentContractCompletedAmount);
        developer.Do("CompleteAllContracts");
        Assert.All(contracts, static one => Assert.True(one.isCompleted));

        developer.Do("CompleteActiveMainQuest");
        // The quest is completed but not claimed, so the player can still collect its reward.
        Assert.True(EventManager.GetMainQuest()!.mainQuestData is { isCompleted: true, isClaimed: false });
        // After all quests are done there is no active one, and the second button must cope with
        // that.
        developer.Do("CompleteAllMainQuest", "CompleteActiveMainQuest");
        Assert.Null(EventManager.GetMainQuest());
    }

    /// <summary>
    /// The moments lie early and late in the first fight, because leaving must work at any stage of
    /// it. Both buttons finish the starting tutorial and leave the invasion one open, but
    /// SkipTutorial_1 also completes the one about retiring.
    /// </summary>
    [Theory]
    [InlineData("FinishTutorial", 1.5, false)]
    [InlineData("FinishTutorial", 16, false)]
    [InlineData("SkipTutorial_1", 6, true)]
    public void TheFirstFightIsLeftAtAnyMomentAndTheOwnHeroStandsInAFreeCamp(string action, double after, bool isLastOneSkipped)
    {
        using var developer = new Developer(isReturning: false);
        developer.Game.Until(static () => State.isFirstFightScene);
        World.Advance(after);
        developer.Do(action);
        developer.Game.WaitForCamp();
        // The fight's party is replaced by the player's own hero, alone in the middle place.
        Assert.Equal([null, State.allCharacters[0], null], State.selectedCharacterGroup);
        // The clock must run at normal speed again, whatever the fight had set.
        Assert.Equal((false, 1), (State.isFirstFightScene, Clock.Scale));
        Assert.Equal((true, false, isLastOneSkipped),
            (EventManager.IsTutorialCompleted(Tutorial.Starting), EventManager.IsTutorialCompleted(Tutorial.Invasion),
                EventManager.IsTutorialCompleted(Tutorial.Retire)));
        // A popup may lie over the camp. It is closed if it is there, because the button below it
        // could not be reached otherwise.
        if (Hand.Reach("Close") is { } gifts)
            Hand.Tap(gifts);
        World.Advance(seconds: 1);
        Assert.NotNull(Hand.Reach("Heroes"));
        Assert.Empty(developer.Game.Errors);
    }

    [Fact]
    public void TheExpeditionsPopupOpens()
    {
        using var developer = new Developer();
        developer.Do("OpenExpeditionClaimPanel");
        developer.Game.Until(static () => Scenes.Find<Popup_OfflineEarnings>() is not null, seconds: 3);
    }
}
