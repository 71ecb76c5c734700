using Game;

namespace Desktop.Tests;

/// <summary>The real game with the debug panel open at one of its pages.</summary>
public abstract class DebugPage(string category) : Visit
{
    protected override bool WithTools => true;

    protected override void Play()
    {
        Hand.Tap("Debug");
        Hand.Tap($"Categories/{category}");
    }
}

public sealed class DebugUtilities() : DebugPage(DebugCategory.Utilities)
{
    protected override void Play()
    {
        base.Play();
        Hand.Tap(nameof(DebugOptions.CompleteNextDungeon));
    }
}

public sealed class DebugDungeon() : DebugPage(DebugCategory.Dungeon);

public sealed class DebugTestFight() : DebugPage(DebugCategory.TestDungeon)
{
    protected override void Play()
    {
        base.Play();
        Hand.Tap(nameof(DebugOptions.EnterTestDungeon));
    }
}

public sealed class DebugVideos() : DebugPage(DebugCategory.Ads)
{
    protected override void Play()
    {
        base.Play();
        Hand.Tap(nameof(DebugOptions.OpenTestSuite));
        Hand.Tap("Load");
    }
}

/// <summary>A test fight that plays by itself, with the counters of the test and the monitor for frame times and memory.</summary>
public sealed class DebugAutoPlay : Visit
{
    protected override bool WithTools => true;

    protected override void Play()
    {
        var options = DebugOptions.Current;
        options.AutoPlay = options.TapOnEnemies = options.GodMode = true;
        options.CreateTeam();
        options.EnableStatsMonitor();
        options.EnterTestDungeon();
        Hand.Tap("Start the fight");
        World.Advance(seconds: 13);
    }
}

/// <summary>The automated test of paths. It has stopped at a dungeon in which the party can't walk to the boss.</summary>
public sealed class DebugPaths : Visit
{
    protected override bool WithTools => true;

    protected override void Play()
    {
        DebugOptions.Current.AutoNavMeshPathTesting = true;
        EventManager.StartDungeon(State.allDungeons[0]);
        for (int frame = 0; frame < 600 && NavmeshPathTester.failCount == 0; frame++)
        {
            World.Step(1 / 60.0);
            SceneObject.FindWithTag(Game.Marks.BossTag)?.Transform.LocalPosition = new(500, 0, 500);
        }
    }
}
