/*
 * Tests how values from the remote configuration reach the game: which are accepted, when a change
 * takes effect and what happens while the service is late or fails. With tells the simulation its
 * values as the game is prepared and then lets the fetch finish. The tests read through the static
 * methods of RemoteConfigManager or look at the tables that it fills.
 */
using static Game.RemoteConfigManager;

namespace Game.Tests;

public sealed class RemoteValueTests
{
    static Launch With(string? folder = null, params (string name, string value)[] told)
    {
        var game = new Launch(folder, prepare: _ => Array.ForEach(told, static line => Simulation.Tell(line.name, line.value)));
        World.Advance(.2);
        return game;
    }

    [Fact]
    public void WhatCantBeUsedLeavesTheReadersOwnValue()
    {
        using var game = With(null, ("value.Good", "2.5"), ("value.Negative", "-1"), ("value.Endless", "Infinity"), ("value.Word", "many"),
            ("value.On", "true"),
            ("value.Rows", """[null,{"dungeonId":1,"difficulty":-4},{"dungeonId":2,"difficulty":4}]"""));
        // A negative, endless, unreadable or unknown value gives way to the reader's 9. The last
        // name was not told either but yields 60, so a default that the game knows itself goes
        // before the reader's.
        Assert.Equal([2.5, 9, 9, 9, 9, 60],
            ((string[])["Good", "Negative", "Endless", "Word", "Unknown", "EndGameGoldMultiplierAppearChance"])
                .Select(static name => GetRemoteValue(name, 9)));
        Assert.Equal((true, true, false),
            (GetRemoteValue("On", false), GetRemoteValue("Word", true), GetRemoteValue("IsInterstitialActive", true)));
        Assert.Equal("[]", GetRemoteValue("CommunityEventValuesData", "[]"));
        Assert.Empty(GetRemoteList<RemoteConfig_DungeonDifficultyClass>("Word"));
        // The null row and the row with the difficulty -4 are dropped, which leaves the one for
        // dungeon 2.
        Assert.Equal(2, Assert.Single(GetRemoteList<RemoteConfig_DungeonDifficultyClass>("Rows")).dungeonId);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AChangeOfTheFileActsAtOnceButDifficultiesALaunchLater()
    {
        using var folder = new SaveFolder();
        string file = Path.Combine(folder, Simulation.FileName);
        using (With(folder))
        {
            File.WriteAllText(file, "# Harder.\nvalue.DungeonLength = 2\nvalue.DungeonDifficulties = [{\"dungeonId\":1,\"difficulty\":40}]\n");
            // The file is read again while the game runs, so a little over a second is enough for
            // the new length. The difficulty stays 0 until the next launch.
            World.Advance(1.1);
            Assert.Equal((2, 0), (GetRemoteValue("DungeonLength", 0), EventManager.GetDungeonDifficultyFromRemote(1)));
        }
        // Difficulties lag one launch behind. The next launch still uses the 40 that the first one
        // read, although the list is broken now; the launch after it meets the broken list and
        // logs one error. The length has no line any more and returns to its default of 1.
        File.WriteAllText(file, "value.DungeonDifficulties = [{");
        using (With(folder))
            Assert.Equal((1, 40, 0), (GetRemoteValue("DungeonLength", 0), EventManager.GetDungeonDifficultyFromRemote(1),
                EventManager.GetDungeonDifficultyFromRemote(2)));
        using var game = With(folder);
        Assert.StartsWith("CRASH INSIDE FETCH LOGIC: ", Assert.Single(game.Errors));
    }

    [Theory]
    [InlineData("works", 0, true)]
    [InlineData("fail", 0, false)]
    [InlineData("late 5", 3, true)]
    public void TheStartWaitsAtMostThreeSecondsAndConsentWaitsForTheService(string start, double waited, bool isReady)
    {
        using var game = new Launch(prepare: _ =>
        {
            Simulation.Tell("remote.start", start);
            Preferences.Set("PendingInvasionBuildError", "No race fits.");
        });
        var waiting = Launch.Manager<RemoteConfigManager>().WaitForDefaultsReady(3);
        // Steps of .02 seconds keep the measured wait well within the tolerance of .15.
        while (!waiting.IsCompleted)
            World.Step(.02);
        Assert.Equal(waited, Clock.RealTime, .15);
        // At "late 5" the wait ends after 3 seconds without the service. These 6 more bring the
        // clock to about 9, so the service has started and the consent has reached the analytics.
        World.Advance(6);
        Assert.Equal((isReady, isReady, !isReady),
            (IsRemoteConfigReady, Scenes.Find<SimulatedAppAnalytics>()!.Collects == true, Preferences.Has("PendingInvasionBuildError")));
        // The stored error is sent and removed only once the service is ready. If the start fails,
        // it stays in the preferences.
        Assert.Equal(isReady ? ["No race fits."] : [], Scenes.Find<SimulatedCrashReports>()!.Calls);
    }

    [Fact]
    public void ANegativeChanceLeavesTheWrittenOne()
    {
        using var game = With(null, ("value.ControlledRandomValues",
            """[{"randomName":"Other"},{"randomName":"ItemAffixPerfectChance","increaseValue":-1,"successPercentage":8}]"""));
        var chance = game.Tables.controlledRandomValues[0];
        // The 3 differs from what the launch has set, so it shows that the second call leaves the
        // value alone at -1 while it still takes over the 8 from the same row.
        chance.increaseValue = 3;
        Instance!.SetControlledRandomValues();
        Assert.Equal((3, 8), (chance.increaseValue, chance.successPercentage));
    }
}
