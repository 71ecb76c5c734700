/*
 * Stages the fight that a new game opens with and checks each way out of it. Begin starts a game
 * that isn't returning and waits until the fight's scene is up. A test then ends that fight in its
 * own way and calls AssertAtHome, which waits for the main scene and checks that the party is the
 * player's own hero in the middle place.
 */
using Tests;

namespace Game.Tests;

public sealed class FirstFightTests
{
    static RealGame Begin(int seed = 7, string? folder = null)
    {
        var game = new RealGame(folder, isReturning: false, seed);
        game.Until(() => game.State.gameState == GameState.InGameScene);
        return game;
    }

    static void AssertAtHome(RealGame game)
    {
        Assert.Empty(game.State.allCharacters[0].passiveSkillsFromOtherPartyMembers);
        game.Until(() => game.State.gameState == GameState.InMainScene);
        Assert.False(game.State.isFirstFightScene);
        Assert.Equal([null, game.State.allCharacters[0], null], game.State.selectedCharacterGroup);
        Assert.False(Scenes.Find<TutorialManager>()!.ShouldShowFirstScene());
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void ItLeadsPastWhatTheLessonsNeedAndIsLostAtTheBoss(int seed, bool playerHelps)
    {
        using var game = Begin(seed);
        Novice.FightUnguided();
        Assert.Equal(Scenes.FindAll<ChestSpawnPosition>().Count, Scenes.FindAll<ChestInGame>().Count);
        var fight = FirstFight.Watch(new(static () => World.Step(1 / 30.0)), playerHelps);
        Assert.True(fight.IsAsStaged, fight.ToString());

        // Listeners join only after the fight, so what they hear belongs to its ending.
        List<string> heard = [];
        EventManager.OnPlayInGameTimeline += index => heard.Add($"cut-scene {index}");
        EventManager.OnOpenEndGameUi += (_, _) => heard.Add("result");
        // The two advances bracket a pause of two seconds: silence at 1.9, the cut-scene by 2.05.
        // "result" must stay unheard, since this defeat opens no result screen.
        World.Advance(1.9);
        Assert.Empty(heard);
        World.Advance(.15);
        Assert.Equal(1, Clock.Scale);
        AssertAtHome(game);
        Assert.Equal(["cut-scene 2"], heard);
        Assert.Equal(0, game.State.dungeonsEnteredThisSession);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("won")]
    [InlineData("given up")]
    [InlineData("not generated")]
    public void HoweverElseItEndsTheBorrowedHeroesGoAndItNeverComesAgain(string end)
    {
        // A flow of two boss tiles yields no dungeon, which accounts for the one error expected
        // below.
        using var game = end != "not generated" ? Begin() : new(isReturning: false, prepare: static () =>
            GlobalVariables.Instance.firstGameStartDungeon.dungeonFlow =
                new() { steps = [new() { tiles = TileKind.Boss }, new() { tiles = TileKind.Boss }] });
        if (end == "won")
        {
            game.Win();
            game.WaitForResult();
        }
        // Run may be null when nothing was generated.
        game.Run?.EndDungeon();
        AssertAtHome(game);
        Assert.Equal(end == "not generated" ? 1 : 0, game.Errors.Count);
    }

    [Fact]
    public void WhoClosesTheWindowInItBeginsItAgainAndKeepsHisOwnHero()
    {
        using var folder = new SaveFolder();
        // Disposing in mid-fight stands for closing the window. The next game reads the same
        // folder and must start the fight again.
        Begin(folder: folder).Dispose();
        using (var game = Begin(folder: folder))
        {
            Assert.True(game.State.isFirstFightScene);
            game.Lose();
            AssertAtHome(game);
            Assert.NotNull(Assert.Single(game.State.allCharacters).equippedItems.GetItemBySlot(EquipmentSlotType.Weapon));
            Assert.Empty(game.Errors);
        }
    }
}
