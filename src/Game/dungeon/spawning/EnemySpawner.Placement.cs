namespace Game;

// Fills a new dungeon with groups of elites, minibosses, minions and the boss.
partial class EnemySpawner
{
    /// <summary>Largest number of minions on a tile, unless the debug options multiply it.</summary>
    const int MostMinions = 7;

    /// <summary>Number of enemies in a group of elites.</summary>
    const int EliteGroup = 3;

    /// <summary>Game seconds after which the party comes, even if models of enemies are still missing.</summary>
    const float ModelTimeout = 10;

    public DungeonData_SO levelData;

    /// <summary>Number of minions planned for all tiles, plus one for each place of a boss.</summary>
    public int numberOfEnemiesToSpawn;

    /// <summary>Total weight of the enemies whose models must be loaded before the party comes.</summary>
    public int numberOfEnemiesToSpawnToStart;

    /// <summary>Total weight of the enemies whose models are loaded.</summary>
    public int numberOfEnemiesSpawnedStart;

    /// <summary>Enemies who were placed before the fight began.</summary>
    readonly HashSet<SceneObject> _placed = [];
    Routine? _waitForModels;
    bool _isBossLost;

    /// <summary>Counts an enemy whose model is loaded. Must also be called for enemies who join a running fight.</summary>
    public void EnemyInstantiated(Enemy_SO enemySO)
    {
        numberOfEnemiesSpawned++;
        numberOfEnemiesSpawnedStart += enemySO.weight;
        ReportWhenComplete();
    }

    public void AllEnemiesInstantiated() => EventManager.AllEnemiesInstantiated();

    public void SpawnEnemyAtStart()
    {
        levelData = GlobalVariables.Instance.currentDungeon_SO!;
        foreach (var tile in SceneObject.Find(RuntimeDungeon.RootName)?.GetAllInChildren<DungeonTile>() ?? [])
            enemySpawnPoints.Add(tile.Object.Add<EnemySpawnPoints>(points => points.id = enemySpawnPoints.Count));
        bossRoomSpawnPoints = enemySpawnPoints.Find(static tile => tile.bossSpawnPoint is not null);
        DecideHowManyEnemiesToSpawn();
        SpawnElites();
        SpawnMinibosses();
        foreach (var tile in enemySpawnPoints)
        {
            SpawnMinions(tile);
            SpawnBoss(tile);
        }
        ReportMissingMinions();

        bossRoomGateOpen = true;
        UpdateGate();
        StartRoutine(AnnounceOpenGate());
        _waitForModels = CallLater(ModelTimeout, StopWaiting);
        ReportWhenAnybodyIsLeft();
    }

    public void DecideHowManyEnemiesToSpawn()
    {
        foreach (var tile in enemySpawnPoints)
        {
            tile.numberOfEnemiesToSpawn = BudgetOf(levelData, tile.monsterSpawnPoints.Count);
            numberOfEnemiesToSpawn += tile.numberOfEnemiesToSpawn + (tile.bossSpawnPoint is null ? 0 : 1);
        }
        CustomDebug.Log("Total Enemies to Spawn: " + numberOfEnemiesToSpawn);
    }

    /// <summary>
    /// Creates an enemy at a place on a tile. The place then counts as taken. Returns null if the enemy can't be created.
    /// </summary>
    public SceneObject? SpawnEnemy(Enemy_SO enemySO, Transform point, EnemySpawnPoints tile)
    {
        tile.monsterSpawnPoints.Remove(point);
        SceneObject? enemy = null;
        try
        {
            enemy = Instantiate(enemySO.enemyInGame, point);
            enemy.Get<Enemy_Base>()!.Init(this, enemySO, false);
        }
        catch (Exception error)
        {
            CustomDebug.LogError($"{enemySO.Name} stays away: {error}", point.Object);
            NoteLoss(point);
            PutAway(enemy);
            return null;
        }
        tile.enemies.Add(enemy);
        _placed.Add(enemy);
        numberOfEnemiesToSpawnToStart += enemySO.weight;
        return enemy;
    }

    /// <summary>
    /// Places the boss, if the tile has a place for one. In a dungeon without a boss, the first of its other enemies is used.
    /// </summary>
    public void SpawnBoss(EnemySpawnPoints tile)
    {
        if (tile.bossSpawnPoint is not { } point)
            return;
        if (levelData.Bosses.Concat(levelData.Enemies).FirstOrDefault() is { } boss)
            SpawnEnemy(boss, point, tile);
        else
            _isBossLost = true;
    }

    // ------------------------------------------------------------ which enemies and how many

    /// <summary>Returns the number of minions for a tile with the given number of places.</summary>
    internal static int BudgetOf(DungeonData_SO dungeon, int points)
    {
        bool isLeftToChance = dungeon.enemyToSpawnPercentage == 1;
        int budget = dungeon.biome == Biome.Grasslands && isLeftToChance ? Dice.Range(points / 4, points / 2)
            : dungeon.customDungeon && !isLeftToChance ? (int)(dungeon.enemyToSpawnPercentage * points / 100)
            : Dice.Range(points / 2, points + 1);
        budget = Math.Clamp(budget, 0, MostMinions);
        var debug = DebugOptions.Current;
        return debug.MobCountMultiplierEnabled ? Math.Clamp((int)(budget * debug.MobCountMultiplier), 0, points) : budget;
    }

    List<Enemy_SO> Ranked(EnemyType rank) => levelData.Enemies.FindAll(enemy => enemy?.enemyType == rank);

    int EliteGroups(int kinds)
    {
        var invasion = levelData.InvasionModeData;
        if (!invasion.isInInvasionMode)
            return levelData.CustomizeDifficulty ? levelData.numberOfEliteGroupsToSpawn : 0;
        int wanted = kinds == 1 ? MyTools.Instance.Random(1, 3, invasion.seed, true) : kinds;
        int tier = EventManager.GetInvasionTier();
        return Math.Min(wanted, tier is 2 or 3 ? tier : 1);
    }

    void SpawnElites()
    {
        var kinds = Ranked(EnemyType.Elite);
        var pool = FreePoints().FindAll(static free => free.point.Object.Get<EnemySpawnPoint>() is { hasGroup: true });
        for (int left = EliteGroups(kinds.Count); left > 0 && kinds.Count > 0 && pool.Count > 0; left--)
        {
            var elite = Draw(kinds);
            var (picked, tile) = Dice.Pick(pool);
            var group = pool.FindAll(free => free.point.Parent == picked.Parent && GroupOf(free.point) == GroupOf(picked));
            pool.RemoveAll(group.Contains);
            if (group.Count < EliteGroup)
                continue;
            foreach (var free in group.Take(EliteGroup))
                SpawnEnemy(elite, free.point, free.tile);
            tile.numberOfEnemiesToSpawn -= EliteGroup * elite.weight;
        }

        static int GroupOf(Transform point) => point.Object.Get<EnemySpawnPoint>()!.groupId;
    }

    void SpawnMinibosses()
    {
        var kinds = Ranked(EnemyType.MiniBoss);
        int wanted = levelData.InvasionModeData.isInInvasionMode ? 1 : levelData.CustomizeDifficulty ? levelData.numberOfMiniBossesToSpawn : 0;
        for (; wanted > 0 && kinds.Count > 0 && FreePoints() is { Count: > 0 } pool; wanted--)
        {
            var miniboss = Draw(kinds);
            var (point, tile) = Dice.Pick(pool);
            SpawnEnemy(miniboss, point, tile);
            tile.numberOfEnemiesToSpawn -= miniboss.weight;
        }
    }

    void SpawnMinions(EnemySpawnPoints tile)
    {
        var kinds = Ranked(EnemyType.Minion);
        for (int left = tile.numberOfEnemiesToSpawn; left > 0 && kinds.Count > 0 && tile.monsterSpawnPoints.Count > 0; left--)
            SpawnEnemy(Dice.Pick(kinds), Dice.Pick(tile.monsterSpawnPoints), tile);
    }

    List<(Transform point, EnemySpawnPoints tile)> FreePoints() =>
        [.. enemySpawnPoints.SelectMany(static tile => tile.monsterSpawnPoints.Select(point => (point, tile)))];

    /// <summary>Returns a random kind and removes it from the list, unless it is the only one left.</summary>
    static Enemy_SO Draw(List<Enemy_SO> kinds)
    {
        var drawn = Dice.Pick(kinds);
        if (kinds.Count > 1)
            kinds.Remove(drawn);
        return drawn;
    }

    // ------------------------------------------------------------ waiting for the models

    void ModelFailed(Transform parent, string reason)
    {
        if (parent.Object.GetInParents<Enemy_Base>(inactive: true) is not { } enemy)
            return;
        CustomDebug.LogError($"{enemy.enemySO.Name} can't be seen: {reason}.", enemy.Object);
        // Enemies who join a running fight aren't removed: their SpawnSequenceRequest lets them fight after a timeout.
        if (!_placed.Remove(enemy.Object))
            return;
        TileOf(enemy.Object)?.enemies.Remove(enemy.Object);
        numberOfEnemiesToSpawnToStart -= enemy.enemySO.weight;
        NoteLoss(enemy.Transform.Parent);
        PutAway(enemy.Object);
        UpdateGate();
        ReportWhenAnybodyIsLeft();
    }

    /// <summary>Records that the boss is missing, if this was his place. The run is then given up.</summary>
    void NoteLoss(Transform? point) => _isBossLost |= bossRoomSpawnPoints is { } room && room.bossSpawnPoint == point;

    static void PutAway(SceneObject? enemy)
    {
        enemy?.SetActive(false);
        Destroy(enemy);
    }

    void ReportWhenAnybodyIsLeft()
    {
        if (_isBossLost || LivingCount == 0)
            DungeonManager.GiveUp($"{levelData.Name} has {(_isBossLost ? "no boss" : "no enemy")} to fight.");
        else
            ReportWhenComplete();
    }

    void ReportWhenComplete()
    {
        if (_isBossLost || numberOfEnemiesSpawnedStart < numberOfEnemiesToSpawnToStart)
            return;
        StopRoutine(_waitForModels);
        AllEnemiesInstantiated();
    }

    void StopWaiting()
    {
        numberOfEnemiesToSpawnToStart = numberOfEnemiesSpawnedStart;
        ReportWhenComplete();
    }

    /// <summary>
    /// If the boss's gate is open from the start, announces this at the end of the frame, after gate and door have closed themselves.
    /// </summary>
    IEnumerator<Wait> AnnounceOpenGate()
    {
        yield return Wait.EndOfFrame;
        if (bossRoomSpawnPoints is not null && bossRoomGateOpen)
            EventManager.BossRoomGateStateChanged(true);
    }

    void ReportMissingMinions()
    {
        if (levelData.biome == Biome.OfflineEarnings || levelData.isForTests
            || _placed.Any(static enemy => enemy.Get<Enemy_Base>()!.enemySO.enemyType == EnemyType.Minion))
            return;
        var invasion = levelData.InvasionModeData;
        string report = $"No minions spawned. dungeon {levelData.id}, tier {EventManager.GetInvasionTier()}, "
            + $"invasionMode {invasion.isInInvasionMode}, invaded {invasion.isInvaded}, seed {invasion.seed}\n"
            + $"enemies: {string.Join(", ", levelData.Enemies.Select(static enemy => enemy is null ? "null" : $"{enemy.Name}({enemy.enemyType})"))}"
            + $"\nbosses: {string.Join(", ", levelData.Bosses.Select(static boss => boss?.Name ?? "null"))}\ntiles: "
            + string.Concat(enemySpawnPoints.Select(static tile => $"[{tile.Name} pointsLeft {tile.monsterSpawnPoints.Count} "
                + $"toSpawn {tile.numberOfEnemiesToSpawn} spawned {tile.enemies.Count} boss {tile.bossSpawnPoint is not null}] "));
        CustomDebug.LogError(report);
        if (RemoteConfigManager.IsRemoteConfigReady)
            CrashReports.Report(new InvalidOperationException(report));
    }
}
