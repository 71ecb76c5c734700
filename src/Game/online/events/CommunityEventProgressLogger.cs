using static Game.CommunityEventId;

namespace Game;

/// <summary>Turns what happens in a run into contributions to the running event. A higher world tier counts for more.</summary>
public sealed class CommunityEventProgressLogger
{
    /// <summary>A run counts only for the event that it began in. None until the first run.</summary>
    public string? leaderboardVersionWhenDungeonStarted;

    public static CommunityEventProgressLogger? Instance => CommunityEventManager.Instance?.communityEventProgressLogger;

    /// <summary>The event that counts now, if any does.</summary>
    CommunityEvent? Counting => CommunityEventManager.Instance is { } events && !LeaderboardManager.Instance.IsLeaderboardBeingReset()
        && CommunityEventManager.IsOpen && leaderboardVersionWhenDungeonStarted == events.Version
            ? events.GetCommunityEventData()
            : null;

    CommunityEvent? CountingInRun => GlobalVariables.Instance.gameState == GameState.InGameScene ? Counting : null;

    public void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnStartDungeon, DungeonStarted, listens);
        EventManager.Listen(ref EventManager.OnDungeonCompleted, DungeonCompleted, listens);
        EventManager.Listen(ref EventManager.OnClearedInvasionDungeon, DungeonCompleted, listens);
        EventManager.Listen(ref EventManager.OnReturnToMainMenuFromPauseMenu, ReturnToMainMenuFromPauseMenu, listens);
    }

    public void DungeonStarted(DungeonData_SO dungeonData) => leaderboardVersionWhenDungeonStarted = CommunityEventManager.Instance?.Version;

    /// <summary>By all heroes of the party together.</summary>
    public void HeroLeveledUp(int levelCount)
    {
        if (Counting is { eventId: Levels })
            Add(Levels, levelCount);
    }

    void DungeonCompleted(bool isSuccesfull, int dungeonId)
    {
        // The expedition never counts.
        if (dungeonId >= Expedition.FirstId || CountingInRun is not { } running)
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

    /// <summary>Its invasion was cleared.</summary>
    void DungeonCompleted(int dungeonId)
    {
        if (CountingInRun is { eventId: Invasions } running && Find(dungeonId) is { InvasionModeData.isInInvasionMode: true } dungeon
            && dungeon.islandIndex == running.GetIslandIndex())
            Add(Invasions, EventManager.GetInvasionTier());
    }

    /// <summary>Whoever gives up gets nothing for the tier. A run that is decided has been counted.</summary>
    void ReturnToMainMenuFromPauseMenu()
    {
        if (InGameStats.Instance is { dungeonCompleted: false } && CountingInRun is { eventId: RaceKills } running)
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
