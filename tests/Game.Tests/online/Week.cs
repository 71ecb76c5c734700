namespace Game.Tests;

/// <summary>The events of the calendar, for tests that need a certain one.</summary>
static class Week
{
    /// <summary>The Monday on which every test's clock begins.</summary>
    public static readonly DateTime First = new WorldSettings().Utc.Date;

    public static CommunityEventManager Events => CommunityEventManager.Instance!;

    public static CommunityEventRewardManager Rewards => Events.communityEventRewardManager;

    public static SimulatedLeaderboards Service => Scenes.Find<SimulatedLeaderboards>()!;

    /// <summary>Of the version that begins so many weeks after the first.</summary>
    public static string Id(int week) => $"{First.AddDays(7 * week):yyyy-MM-dd}";

    /// <summary>Takes the place of the running event.</summary>
    /// <param name="subject">Its island or its people.</param>
    public static void Running(int id, int subject = 0)
    {
        Events.activeEventId = id;
        var running = Events.GetCommunityEventData()!;
        running.randomizedProgressionId = running.progressionId + subject;
    }

    /// <summary>Frees the first island, so that events count and the ranking is open.</summary>
    public static void OpenEvents(this RealGame game)
    {
        game.Conquer(islands: 1);
        EventManager.SaveGame(SaveType.SaveAll);
        EventManager.CloseMainMenu();
        EventManager.OpenMainMenu();
    }

    /// <summary>Every event gets this target.</summary>
    public static void Target(double total) => Simulation.Tell("value." + CommunityEventManager.TargetsName,
        Json.General.Write(Enumerable.Range(0, 8).Select(id => new RemoteConfig_CommunityEventRequiredAmountValues(id, total, 1))));

    /// <summary>Both clocks, the service's and the game's.</summary>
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
