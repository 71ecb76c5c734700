using static Game.CommunityEventId;

namespace Game;

/// <summary>Finds the dungeons and islands that count for the running community event.</summary>
static class EventTargets
{
    static CommunityEvent? Running => CommunityEventManager.Instance?.GetCommunityEventData();

    /// <summary>
    /// Whether the dungeon's marker shows the event's icon. If the event is about invasions, only invaded dungeons have the icon.
    /// </summary>
    public static bool Marks(DungeonData_SO dungeon)
    {
        if (Running is not { } running)
            return false;
        if (!running.RandomizeIsland)
            return HasEventRace(running, dungeon);
        return running.GetIslandIndex() == dungeon.islandIndex
            && (running.eventId != Invasions || dungeon.InvasionModeData.IsInvadedInCurrentTier);
    }

    /// <summary>Whether the dungeon's card mentions the event.</summary>
    public static bool Concerns(DungeonData_SO dungeon) => Running is { } running && EventManager.IsIslandInInvasionMode(0)
        && (running.RandomizeIsland && running.GetIslandIndex() == dungeon.islandIndex || HasEventRace(running, dungeon));

    public static bool MarksIsland(int islandIndex)
    {
        if (Running is not { } running)
            return false;
        if (running.RandomizeIsland)
            return running.GetIslandIndex() == islandIndex;
        return running.RandomizeEnemyRace && GlobalVariables.Instance.allDungeons.Exists(dungeon => dungeon.islandIndex == islandIndex
            && (HasEventRace(running, dungeon.Bosses) || running.eventId != RaceBosses && HasEventRace(running, dungeon.Enemies)));
    }

    static bool HasEventRace(CommunityEvent running, DungeonData_SO dungeon) => running.RandomizeEnemyRace && running.eventId switch
    {
        RaceKills => HasEventRace(running, dungeon.Enemies),
        RaceBosses => HasEventRace(running, dungeon.Bosses),
        _ => false,
    };

    static bool HasEventRace(CommunityEvent running, List<Enemy_SO> enemies) =>
        enemies.Exists(enemy => enemy.enemyRacialType == running.GetEnemyRace());
}
