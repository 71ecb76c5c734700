/*
 * Checks the tester that walks through generated layouts and looks for a path in each. The tests
 * switch it on in the options before a dungeon starts, then follow its static counters. One test
 * visits each landscape and leaves in the usual way, the other makes a layout unsolvable and
 * compares the statistics shown on screen.
 */
using static Game.Tests.Developer;

namespace Game.Tests;

public class PathTesterTests
{
    [Fact]
    public void EveryLandscapeIsTestedLayoutAfterLayout()
    {
        using var developer = new Developer();
        Options.AutoNavMeshPathTesting = true;
        foreach (var dungeon in Delver.Tour(4))
        {
            EventManager.StartDungeon(dungeon);
            developer.Game.Until(() => State.currentDungeon_SO == dungeon);
            // The counter goes on from one dungeon to the next, so progress is measured from its
            // value at this point.
            float before = NavmeshPathTester.successfulCount;
            developer.Game.Until(() => NavmeshPathTester.successfulCount >= before + 2);
        }
        Assert.Single(Scenes.FindAll<NavmeshPathTester>());
        Traveller.Press("Pause");
        Traveller.Press("Leave");
        developer.Game.WaitForCamp();
        Assert.Empty(developer.Game.Errors);
    }

    [Theory]
    [InlineData(true, "Test Count : 2\nSuccess Count : 1\nFail Count : 1\nFail Percentage : 50.0%\nTest Time : ")]
    [InlineData(false, "Test Count : 8\nSuccess Count : 7\nFail Count : 1\nFail Percentage : 12.5%\nTest Time : ")]
    public void ALayoutWithoutAWayEndsTheTestOnlyIfThatIsWanted(bool stops, string shown)
    {
        using var developer = new Developer();
        (Options.AutoNavMeshPathTesting, Options.StopTestingWhenNavmeshFails) = (true, stops);
        EventManager.StartDungeon(RealGame.SmallDungeon());
        developer.Game.Until(static () => NavmeshPathTester.testCount == 1);
        // Waits until the first layout and its boss are gone and the second boss stands, so that
        // exactly the second test fails.
        developer.Game.Until(static () => SceneObject.FindWithTag(Marks.BossTag) is null);
        developer.Game.Until(static () => SceneObject.FindWithTag(Marks.BossTag) is not null);
        SceneObject.FindWithTag(Marks.BossTag)!.Transform.Position = At(500, 0, 500);
        // When the tester stops at the failure, 8 is never reached and the time limit ends the
        // loop. Otherwise one failure in 8 tests gives 12.5 percent.
        for (double end = Clock.Time + 12; Clock.Time < end && NavmeshPathTester.testCount < 8;)
            World.Advance(seconds: .1);
        World.Advance(seconds: .3);
        Assert.Contains(Hand.Texts(), text => text.StartsWith(shown));
        // After a stop the failed layout stays for inspection, with its boss. Otherwise the tester
        // has already cleared it away for the next one.
        Assert.Equal(stops, SceneObject.FindWithTag(Marks.BossTag) is not null);
        Assert.Equal(["Path cant be calculated"], developer.Game.Errors);
    }
}
