/*
 * Checks the automatic player: how hard it taps, what it regards as visible, and how it plays
 * dungeons over and over. The small cases call AutoPlayTest directly, while the long ones run the
 * real game through Developer, set switches in its options and wait until the static counters of
 * AutoPlayTest reach a number. Those counters are also what the text on screen is compared with.
 */
using static Game.Tests.Developer;

namespace Game.Tests;

public class AutoPlayTests
{
    /// <summary>
    /// The fraction is cut off: 12345 / 50 = 246.9 gives 246, and 99 / 50 = 1.98 gives 1.
    /// </summary>
    [Theory]
    [InlineData(12_345, 246)]
    [InlineData(99, 1)]
    public void ATapDealsAFiftiethOfTheRating(double rating, int damage) => Assert.Equal(damage, AutoPlayTest.TapDamageAt(rating));

    /// <summary>
    /// A box behind the camera counts as well. At 2.6 a corner still reaches into the picture, at 4
    /// nothing does.
    /// </summary>
    [Theory]
    [InlineData(0, 10, true)]
    [InlineData(0, -10, true)]
    [InlineData(2.6f, 10, true)]
    [InlineData(4, 10, false)]
    public void OnScreenIsWhatHasItsPlaceOrACornerInThePictureAtAnyDepth(float x, float z, bool isOnScreen)
    {
        using var world = World.Start();
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        var box = new SceneObject("Box") { Transform = { Position = At(x, 0, z) } }.Add<Crate>();
        Assert.Equal(isOnScreen, AutoPlayTest.IsOnScreen(box));
    }

    [Fact]
    public void ItPlaysEveryLandscapeAgainAndAgainWithEverythingThatAPlayerDoes()
    {
        using var developer = new Developer();
        var game = developer.Game;
        Delver.HireVeterans();
        Options.AutoPlay = Options.UseUltimateWhileAutoPlaying = Options.BreakVases = Options.OpenChests = Options.TapOnEnemies = true;
        Options.RandomizeSkillEveryDungeon = true;
        int ultimates = 0;
        (int vases, int chests, double taps) done = default;
        EventManager.OnUltimateUsed += (_, _) => ultimates++;
        // The statistics belong to a single run, so they are added up whenever a dungeon is
        // completed.
        EventManager.OnDungeonCompleted += (_, _) => done = InGameStats.Instance is { } run
            ? (done.vases + run.VaseBrokenAmount, done.chests + run.ChestOpenedAmount, done.taps + run.tapDamage)
            : done;
        var skills = Party[0].selectedSkills.ToList();
        foreach (var (round, dungeon) in Delver.Tour(4).Index())
        {
            Delver.MatchStrength(dungeon);
            game.Enter(dungeon);
            // Each round enters a dungeon twice: once through the test, and once when the player
            // starts the same one again after winning. The first round therefore ends at 2 and the
            // fourth at 8.
            game.Until(() => AutoPlayTest.dungeonsEntered == 2 * round + 2, seconds: 400);
            Assert.Same(dungeon, State.currentDungeon_SO);
        }
        World.Advance(seconds: .5);
        Assert.Empty(game.Errors);
        Assert.True(ultimates > 0 && done is { vases: > 0, chests: > 0, taps: > 0 }, $"{ultimates} ultimates, {done}");
        Assert.True(AutoPlayTest.enemiesKilled > 40 && AutoPlayTest.itemsCollected > 0 && AutoPlayTest.goldCollected > 0);
        Assert.NotEqual(skills, Party[0].selectedSkills);
        // Without repeats, each hero must have three ordinary skills followed by one ultimate,
        // however they were shuffled.
        Assert.All(Party, static hero =>
            Assert.Equal([false, false, false, true], hero.selectedSkills.Distinct().Select(static skill => skill!.isUltimate)));
        Assert.Contains(Hand.Texts(), static text => text.StartsWith("Dungeons Entered : 8\nDungeons Completed : 4\nDungeons Failed : 0\n"));
    }

    [Fact]
    public void WithoutItsSwitchesItOnlyCountsAndStartsAgainSevenSecondsAfterADefeat()
    {
        using var developer = new Developer();
        var game = developer.Game;
        Options.AutoPlay = true;
        game.Enter(RealGame.SmallDungeon());
        game.Truce();
        World.Advance(seconds: 3);
        Assert.Equal((0, 0), (InGameStats.Instance!.tapDamage, InGameStats.Instance.VaseBrokenAmount));
        game.Lose();
        double lost = Clock.Time, left = 0;
        // Subscribed after the first entry, so it records the loading panel of the restart and not
        // that of the test's own entry.
        EventManager.OnOpenLoadingPanel += (_, _) => left = Clock.Time;
        game.Until(static () => AutoPlayTest.dungeonsEntered == 2);
        Assert.Equal(7, left - lost, .05);
        Assert.Equal((0, 1), (AutoPlayTest.dungeonsCompleted, AutoPlayTest.dungeonsFailed));
    }

    /// <summary>
    /// A renderer with fixed bounds around its position, so that visibility can be checked without
    /// a model.
    /// </summary>
    sealed class Crate : Renderer
    {
        public override Bounds Bounds => new(Transform.Position, new(.5f));
    }
}
