namespace Game;

/// <summary>
/// Knows which enemy lives on which tile: whom heroes attack next, when the boss's gate opens, and when the run is won.
/// EnemySpawner.Placement.cs fills a new dungeon, EnemySpawner.Newcomers.cs brings those who join the fight.
/// </summary>
public sealed partial class EnemySpawner : Component
{
    /// <summary>Every tile, in walking order.</summary>
    public List<EnemySpawnPoints> enemySpawnPoints = [];

    /// <summary>None in a dungeon without a place for a boss.</summary>
    public EnemySpawnPoints? bossRoomSpawnPoints;
    public bool bossRoomGateOpen;

    /// <summary>Those whose models are in, whenever they came.</summary>
    public int numberOfEnemiesSpawned;

    /// <summary>The tile that the last question for a target was answered from.</summary>
    public int currentActiveEnemySpawnPointsIndex;

    readonly WalkPath _path = new();

    bool IsWon => bossRoomSpawnPoints is { } room ? room.enemies.Count == 0 : LivingCount == 0;

    int LivingCount => enemySpawnPoints.Sum(static tile => tile.enemies.Count);

    /// <summary>To be told once, by whoever dies.</summary>
    public void EnemyDied(SceneObject enemy)
    {
        TileOf(enemy)?.enemies.Remove(enemy);
        UpdateGate();
        // A last hero who falls in the same frame comes first.
        if (IsWon)
            MyTools.Instance.WaitOneFrameToCallAction(static () => EventManager.OnAllEnemiesDied?.Invoke());
        EventManager.EnemyDied(enemy.Get<Enemy_Base>()!);
    }

    public bool IsInBossRoom(SceneObject enemy) => bossRoomSpawnPoints?.enemies.Contains(enemy) == true;

    public bool IsBossRoomGateOpen() => bossRoomSpawnPoints is null || bossRoomGateOpen;

    /// <summary>The tile's own list, the enemy included.</summary>
    public List<SceneObject>? GetEnemiesInSameTile(SceneObject enemy) => TileOf(enemy)?.enemies;

    /// <summary>Of the tile that is being cleared, the one with the shortest way. Whom no way leads to counts as closest.</summary>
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

    // ------------------------------------------------------------ questions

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

    /// <summary>Heroes clear one tile after the other, the boss's room last.</summary>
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

    /// <summary>Shut while anybody lives outside the boss's room.</summary>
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
    /// A mimic may wake outside while the party is with the boss. Behind a shut gate, a hero or that mimic would be out of reach for good.
    /// </summary>
    bool WouldLockIn(EnemySpawnPoints room) =>
        CharacterInstantiator.LivingHeroes().Exists(hero => room.Covers(hero.Transform.Position))
        || enemySpawnPoints.Exists(tile => tile != room && tile.enemies.Exists(enemy => room.Covers(enemy.Transform.Position)));
}
