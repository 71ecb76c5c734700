namespace Game;

/// <summary>
/// Lists the living enemies of each tile, and decides whom heroes attack next, when the boss's gate opens and when the run is won.
/// </summary>
public sealed partial class EnemySpawner : Component
{
    /// <summary>All tiles, in walking order.</summary>
    public List<EnemySpawnPoints> enemySpawnPoints = [];

    /// <summary>The boss's room, or null in a dungeon without a place for a boss.</summary>
    public EnemySpawnPoints? bossRoomSpawnPoints;
    public bool bossRoomGateOpen;

    /// <summary>Number of enemies whose models were loaded, including those who joined the fight later.</summary>
    public int numberOfEnemiesSpawned;

    /// <summary>Index of the tile on which heroes last looked for targets.</summary>
    public int currentActiveEnemySpawnPointsIndex;

    readonly WalkPath _path = new();

    bool IsWon => bossRoomSpawnPoints is { } room ? room.enemies.Count == 0 : LivingCount == 0;

    int LivingCount => enemySpawnPoints.Sum(static tile => tile.enemies.Count);

    /// <summary>
    /// Removes a dead enemy, and announces the victory if this decides the run. Each enemy must call this once when he dies.
    /// </summary>
    public void EnemyDied(SceneObject enemy)
    {
        TileOf(enemy)?.enemies.Remove(enemy);
        UpdateGate();
        // Waits until the end of the frame, so that the death of the last hero in this frame is handled first.
        if (IsWon)
            MyTools.Instance.WaitOneFrameToCallAction(static () => EventManager.OnAllEnemiesDied?.Invoke());
        EventManager.EnemyDied(enemy.Get<Enemy_Base>()!);
    }

    public bool IsInBossRoom(SceneObject enemy) => bossRoomSpawnPoints?.enemies.Contains(enemy) == true;

    public bool IsBossRoomGateOpen() => bossRoomSpawnPoints is null || bossRoomGateOpen;

    /// <summary>
    /// Returns the list of enemies on the same tile, including the given one.
    /// This is the tile's own list, which changes whenever an enemy dies.
    /// </summary>
    public List<SceneObject>? GetEnemiesInSameTile(SceneObject enemy) => TileOf(enemy)?.enemies;

    /// <summary>
    /// Returns the enemy with the shortest path, on the tile that the heroes are clearing. An enemy without a path counts as the closest.
    /// </summary>
    public Enemy_Base? CalculateClosestEnemy(WalkAgent agent)
    {
        if (agent == null || ActiveTile() is not { } tile)
            return null;
        Enemy_Base? closest = null;
        float shortest = 0;
        foreach (var listed in tile.enemies)
        {
            if (AsTarget(listed) is not { } enemy)
                continue;
            float way = WayTo(agent, enemy);
            if (closest is null || way < shortest)
                (closest, shortest) = (enemy, way);
        }
        return closest;
    }

    protected override void Enabled()
    {
        EventManager.OnInstantiateEnemiesInGame += SpawnEnemyAtStart;
        EventManager.OnGetClosestEnemy += CalculateClosestEnemy;
        EventManager.OnGetEnemiesByRange += GetEnemiesByRange;
        EventManager.OnGetSpawnedEnemyCount += GetSpawnedEnemyCount;
        EventManager.OnGetKilledEnemyAmount += GetKilledEnemyAmount;
        EventManager.OnGetBossObject += GetBossObject;
        EventManager.OnSpawnSurpriseEnemy += SpawnSurpriseEnemy;
        CharacterModelInstantiator.Failed += ModelFailed;
    }

    protected override void Disabled()
    {
        EventManager.OnInstantiateEnemiesInGame -= SpawnEnemyAtStart;
        EventManager.OnGetClosestEnemy -= CalculateClosestEnemy;
        EventManager.OnGetEnemiesByRange -= GetEnemiesByRange;
        EventManager.OnGetSpawnedEnemyCount -= GetSpawnedEnemyCount;
        EventManager.OnGetKilledEnemyAmount -= GetKilledEnemyAmount;
        EventManager.OnGetBossObject -= GetBossObject;
        EventManager.OnSpawnSurpriseEnemy -= SpawnSurpriseEnemy;
        CharacterModelInstantiator.Failed -= ModelFailed;
    }

    // ------------------------------------------------------------ answers to events

    List<Enemy_Base> GetEnemiesByRange(WalkAgent agent, float range, bool useRealDistance)
    {
        List<Enemy_Base> found = [];
        if (agent == null || ActiveTile() is not { } tile)
            return found;
        foreach (var listed in tile.enemies)
        {
            if (AsTarget(listed) is { } enemy
                && (useRealDistance ? Vector3.Distance(agent.Transform.Position, enemy.Transform.Position) : WayTo(agent, enemy)) <= range)
            {
                found.Add(enemy);
            }
        }
        return found;
    }

    int GetSpawnedEnemyCount() => numberOfEnemiesSpawned;

    int GetKilledEnemyAmount() => numberOfEnemiesSpawned - LivingCount;

    SceneObject? GetBossObject() =>
        enemySpawnPoints.SelectMany(static tile => tile.enemies).FirstOrDefault(static enemy => enemy.Get<Enemy_Base>()?.enemySO.IsBoss == true);

    /// <summary>
    /// Returns the tile that the heroes have to clear next, or null if no enemy can be attacked. The boss's room comes last.
    /// </summary>
    EnemySpawnPoints? ActiveTile()
    {
        var active = HasTarget(bossRoomSpawnPoints) ? bossRoomSpawnPoints : null;
        foreach (var tile in enemySpawnPoints)
        {
            if (ReferenceEquals(tile, bossRoomSpawnPoints) || !HasTarget(tile))
                continue;
            active = tile;
            break;
        }
        if (active is not null)
            currentActiveEnemySpawnPointsIndex = active.id;
        return active;

        static bool HasTarget(EnemySpawnPoints? tile) => tile is not null && tile.enemies.Exists(static enemy => AsTarget(enemy) is not null);
    }

    static Enemy_Base? AsTarget(SceneObject enemy) => enemy.Get<Enemy_Base>() is { isTargetable: true } target ? target : null;

    float WayTo(WalkAgent agent, Enemy_Base enemy)
    {
        agent.CalculatePath(enemy.Transform.Position, _path);
        return _path.Length;
    }

    EnemySpawnPoints? TileOf(SceneObject enemy)
    {
        foreach (var tile in enemySpawnPoints)
        {
            if (tile.enemies.Contains(enemy))
                return tile;
        }
        return null;
    }

    // ------------------------------------------------------------ the gate

    /// <summary>
    /// Opens the boss's gate when no enemy is left outside his room, and shuts it when another enemy appears outside. An open gate stays
    /// open if shutting it would separate fighters for ever.
    /// </summary>
    void UpdateGate()
    {
        if (bossRoomSpawnPoints is not { } room)
            return;
        bool isOpen = LivingCount == room.enemies.Count || bossRoomGateOpen && WouldLockIn(room);
        if (isOpen == bossRoomGateOpen)
            return;
        bossRoomGateOpen = isOpen;
        EventManager.BossRoomGateStateChanged(isOpen);
    }

    /// <summary>
    /// Whether a shut gate would separate fighters for ever, because a hero or an enemy from outside is in the boss's room.
    /// </summary>
    bool WouldLockIn(EnemySpawnPoints room) =>
        CharacterInstantiator.LivingHeroes().Exists(hero => room.Covers(hero.Transform.Position))
        || enemySpawnPoints.Exists(tile => tile != room && tile.enemies.Exists(enemy => room.Covers(enemy.Transform.Position)));
}
