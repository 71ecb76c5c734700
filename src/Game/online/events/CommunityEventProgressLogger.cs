using static Game.CommunityEventId;

namespace Game;

/// <summary>Turns what happens in a run into contributions to the running event. Most of them are multiplied by the world tier.</summary>
public sealed class CommunityEventProgressLogger
{
    /// <summary>
    /// Version of the event's leaderboard when the last run began. A run only counts for the event in which it began. Null if no run has
    /// begun since the save was loaded.
    /// </summary>
    public string? leaderboardVersionWhenDungeonStarted;

    public static CommunityEventProgressLogger? Instance => CommunityEventManager.Instance?.communityEventProgressLogger;

    /// <summary>The event that the player can contribute to right now, or null.</summary>
    CommunityEvent? CurrentEvent => CommunityEventManager.Instance is { } events && !LeaderboardManager.Instance.IsLeaderboardBeingReset()
        && CommunityEventManager.IsOpen && leaderboardVersionWhenDungeonStarted == events.Version
            ? events.GetCommunityEventData()
            : null;

    CommunityEvent? CurrentEventInRun => GlobalVariables.Instance.gameState == GameState.InGameScene ? CurrentEvent : null;

    public void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnStartDungeon, DungeonStarted, listens);
        EventManager.Listen(ref EventManager.OnDungeonCompleted, DungeonCompleted, listens);
        EventManager.Listen(ref EventManager.OnClearedInvasionDungeon, DungeonCompleted, listens);
        EventManager.Listen(ref EventManager.OnReturnToMainMenuFromPauseMenu, ReturnToMainMenuFromPauseMenu, listens);
    }

    public void DungeonStarted(DungeonData_SO dungeonData) => leaderboardVersionWhenDungeonStarted = CommunityEventManager.Instance?.Version;

    /// <summary>If the event is about hero levels, counts the levels that the party has gained in a run.</summary>
    public void HeroLeveledUp(int levelCount)
    {
        if (CurrentEvent is { eventId: Levels })
            Add(Levels, levelCount);
    }

    void DungeonCompleted(bool isSuccesfull, int dungeonId)
    {
        // Finished runs in the expedition's dungeons are ignored.
        if (dungeonId >= Expedition.FirstId || CurrentEventInRun is not { } running)
            return;
        int wins = isSuccesfull ? 1 : 0, kills = InGameStats.Instance?.killedEnemyCount ?? 0;
        bool isOnIsland = Find(dungeonId)?.islandIndex == running.GetIslandIndex();
        Add(running.eventId, EventManager.GetInvasionTier() * running.eventId switch
        {
            Wins => wins,
            Kills => kills,
            IslandWins when isOnIsland => wins,
            IslandKills when isOnIsland => kills,
            RaceKills => Slain(running).Count(),
            RaceBosses => Slain(running).Count(static enemy => enemy.enemyType == EnemyType.Boss),
            _ => 0,
        });
    }

    /// <summary>If the event is about invasions, counts a cleared invasion on the event's island.</summary>
    void DungeonCompleted(int dungeonId)
    {
        if (CurrentEventInRun is { eventId: Invasions } running && Find(dungeonId) is { InvasionModeData.isInInvasionMode: true } dungeon
            && dungeon.islandIndex == running.GetIslandIndex())
            Add(Invasions, EventManager.GetInvasionTier());
    }

    /// <summary>
    /// If the event is about killing an enemy race, counts the kills of a run that the player gives up. They aren't multiplied by the world
    /// tier. Finished runs are ignored, because their kills are already counted.
    /// </summary>
    void ReturnToMainMenuFromPauseMenu()
    {
        if (InGameStats.Instance is { dungeonCompleted: false } && CurrentEventInRun is { eventId: RaceKills } running)
            Add(RaceKills, Slain(running).Count());
    }

    static DungeonData_SO? Find(int id) => GlobalVariables.Instance.allDungeons.Find(dungeon => dungeon.id == id);

    static IEnumerable<Enemy_SO> Slain(CommunityEvent running) =>
        InGameStats.Instance?.killedEnemies.Where(enemy => enemy.enemyRacialType == running.GetEnemyRace()) ?? [];

    static void Add(int eventId, int amount)
    {
        if (amount > 0)
            CommunityEventManager.Instance!.AddContribution(eventId, amount);
    }
}
