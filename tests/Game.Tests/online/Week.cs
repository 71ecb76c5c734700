namespace Game.Tests;

/// <summary>Controls the weekly events in tests.</summary>
static class Week
{
    /// <summary>The Monday on which the clock of every test begins.</summary>
    public static readonly DateTime First = new WorldSettings().Utc.Date;

    public static CommunityEventManager Events => CommunityEventManager.Instance!;

    public static CommunityEventRewardManager Rewards => Events.communityEventRewardManager;

    public static SimulatedLeaderboards Service => Scenes.Find<SimulatedLeaderboards>()!;

    /// <summary>Returns the version of the ranking that begins this many weeks after <see cref="First"/>.</summary>
    public static string Id(int week) => $"{First.AddDays(7 * week):yyyy-MM-dd}";

    /// <summary>Replaces the running event by the one with this id.</summary>
    /// <param name="subject">Index of the island, or number of the enemy race, that the event is about.</param>
    public static void Running(int id, int subject = 0)
    {
        Events.activeEventId = id;
        var running = Events.GetCommunityEventData()!;
        running.randomizedProgressionId = running.progressionId + subject;
    }

    /// <summary>Wins the first island, so that events count and the ranking is open.</summary>
    public static void OpenEvents(this RealGame game)
    {
        game.Conquer(islands: 1);
        EventManager.SaveGame(SaveType.SaveAll);
        EventManager.CloseMainMenu();
        EventManager.OpenMainMenu();
    }

    /// <summary>Sets the same target for every event.</summary>
    public static void Target(double total) => Simulation.Tell("value." + CommunityEventManager.TargetsName,
        Json.General.Write(Enumerable.Range(0, 8).Select(id => new RemoteConfig_CommunityEventRequiredAmountValues(id, total, 1))));

    /// <summary>Sets the server's clock and the game's copy of it.</summary>
    public static void JumpTo(DateTime utc)
    {
        Simulation.Tell("backend.hoursAhead", $"{(utc - Clock.UtcNow).TotalHours}");
        ServerTimeManager.Instance.serverTime = utc;
    }

    public static T Await<T>(this RealGame game, Task<T> task)
    {
        game.Until(() => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }
}
