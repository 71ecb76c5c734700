using static Game.Tests.Developer;
using static Game.Tests.Traveller;

namespace Game.Tests;

/// <summary>
/// Checks the test dungeon's panel, from choosing an enemy and the two invulnerability toggles to
/// the fight and the way back to the camp. It also shows that such a fight leaves no trace in the
/// progress or in later dungeons.
/// </summary>
public class TestSceneTests
{
    /// <summary>
    /// A null name keeps the one already in the field, which must be "Sir Stabs-a-Lot".
    /// </summary>
    [Theory]
    [InlineData(null, true, false)]
    [InlineData("Rattler", false, true)]
    [InlineData("Deep Guard", true, true)]
    [InlineData("Sir Hollow", false, false)]
    public void AnEnemyOfAnyRankIsFoughtByName(string? name, bool isEnemySafe, bool isHeroSafe)
    {
        using var developer = new Developer();
        var game = developer.Game;
        developer.Do("EnterTestDungeon");
        var panel = Find<TestScenePanel>();
        panel.enemyName.Text = name ?? panel.enemyName.Text;
        (panel.bossInvulnerableToggle.IsOn, panel.heroInvulnerableToggle.IsOn) = (isEnemySafe, isHeroSafe);
        Press("Start the fight");
        game.Until(static () => State.gameState == GameState.InGameScene);
        // `Distinct` folds equal enemies into one entry, so `Single` proves that they share the
        // name and the flag.
        Assert.Equal((name ?? "Sir Stabs-a-Lot", isEnemySafe),
            Assert.Single(game.Enemies.Select(static enemy => (enemy.enemySO.monsterName, enemy.testInvulnerable)).Distinct()));
        Assert.Equal(isHeroSafe, game.Heroes.Single().testInvulnerable);

        World.Advance(seconds: 5);
        game.Win();
        game.WaitForResult();
        game.Run.EndDungeon();
        game.WaitForCamp();
        Assert.DoesNotContain(State.allDungeons, static dungeon => dungeon.isCompleted);
        game.Enter(RealGame.SmallDungeon());
        // Fighters of the next, ordinary dungeon must not inherit the test mode.
        Assert.DoesNotContain(Scenes.FindAll<Character_InGame>(), static fighter => fighter.testMode);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void TheNameMustBeExactAndTheSamePanelLeadsToFreeTraining()
    {
        using var developer = new Developer();
        developer.Do("CreateTeam", "EnterTestDungeon");
        // A lone space matches no enemy. The panel must survive the error, since the next press
        // uses it again.
        Hand.Type("The enemy's exact name", " ");
        Press("Start the fight");
        Assert.Equal(["No enemy found!"], developer.Game.Errors);
        Press("Free training");
        Press("Window/Train");
        Assert.Equal(2, Training.Level(Party[0]));
    }
}
