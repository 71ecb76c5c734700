namespace Game;

// Adds enemies to a running fight: summoned enemies, mimics and the surprise boss.
partial class EnemySpawner
{
    /// <summary>Radius, in units, of the free space that is looked for around a new enemy.</summary>
    const float RuntimeSpawnOccupancyRadius = .6f;

    /// <summary>Distance in units within which walkable ground is looked for around a wanted place.</summary>
    internal const float RuntimeSpawnNavMeshSampleDistance = 2;
    const int RuntimeSpawnMaxAttempts = 8;

    const int characterLayerMask = 1 << Marks.CharacterLayer;

    readonly List<Collider> _near = [];

    /// <summary>Creates an enemy near the position, who belongs to the summoner's tile. Returns null if he can't be placed.</summary>
    public SceneObject? SummonEnemy(SceneObject summoner, Enemy_SO enemySO, Vector3 position, Quaternion rotation)
    {
        CustomDebug.Log($"EnemySpawner: summoner {summoner.Name} is summoning {enemySO.Name} at {position}");
        return SpawnRuntimeEnemy(enemySO, position, rotation, TileOf(summoner) ?? ClosestTile(position), exact: false, summoner.Transform.Position);
    }

    /// <summary>Returns half the width of a body in units, or the given value for a body without an agent.</summary>
    internal static float BodyRadius(SceneObject body, float withoutAgent = RuntimeSpawnOccupancyRadius) =>
        body.Get<WalkAgent>() is { } agent ? agent.Radius * MathF.Max(body.Transform.Scale.X, body.Transform.Scale.Z) : withoutAgent;

    SceneObject? SpawnSurpriseEnemy(Enemy_SO enemySO, Vector3 position, Quaternion rotation, bool exactPosition, EnemySpawnPoints? owningTile) =>
        SpawnRuntimeEnemy(enemySO, position, rotation, owningTile ?? ClosestTile(position), exactPosition, position);

    /// <param name="origin">Position from which the new enemy should be reachable. Ignored if <paramref name="exact"/> is true.</param>
    SceneObject? SpawnRuntimeEnemy(Enemy_SO enemySO, Vector3 position, Quaternion rotation, EnemySpawnPoints? tile, bool exact, Vector3 origin)
    {
        // An enemy's strength depends on the current dungeon, which may already be null while the player is leaving.
        if (tile == null || GlobalVariables.Instance.currentDungeon_SO is null)
            return null;
        // An enemy's width is only known once he exists. So he is created as a child of an inactive object, and only moved out of it if
        // there is room.
        var hidingPlace = new SceneObject("Newcomer", Transform);
        hidingPlace.SetActive(false);
        var enemy = Instantiate(enemySO.enemyInGame, position, rotation, hidingPlace.Transform);
        var place = position;
        bool hasRoom = exact || TryFindFreePosition(position, BodyRadius(enemy), origin, out place);
        if (hasRoom)
        {
            enemy.Transform.Position = place;
            enemy.Transform.SetParent(tile.Transform);
        }
        Destroy(hidingPlace);
        if (!hasRoom)
        {
            CustomDebug.LogWarning($"EnemySpawner: couldn't find a free, walkable spot near {position} to spawn {enemySO.Name}; skipping.");
            return null;
        }
        SpawnSequenceRequest.Add(enemy, null);
        tile.enemies.Add(enemy);
        enemy.Get<Enemy_Base>()!.Init(this, enemySO, true);
        UpdateGate();
        return enemy;
    }

    /// <summary>Returns the tile that covers this position, or else the nearest tile.</summary>
    EnemySpawnPoints? ClosestTile(Vector3 position) =>
        enemySpawnPoints.Find(tile => tile.Covers(position))
        ?? enemySpawnPoints.Where(static tile => tile != null).MinBy(tile => Vector3.Distance(tile.Transform.Position, position));

    bool TryFindFreePosition(Vector3 wanted, float radius, Vector3 origin, out Vector3 found)
    {
        List<SceneObject> others =
            [.. enemySpawnPoints.SelectMany(static tile => tile.enemies), .. CharacterInstantiator.LivingHeroes().Select(static hero => hero.Object)];
        for (int attempt = 0; attempt < RuntimeSpawnMaxAttempts; attempt++)
        {
            var aside = attempt == 0 ? default : Dice.InDisc() * (attempt + 2);
            if (Ground.Nearest(wanted + At(aside.X, 0, aside.Y), RuntimeSpawnNavMeshSampleDistance, out found) && IsFree(found))
                return true;
        }
        found = default;
        return false;

        bool IsFree(Vector3 place)
        {
            Space.Overlap(place, RuntimeSpawnOccupancyRadius, characterLayerMask, _near);
            return _near.Count == 0
                && others.TrueForAll(other => FlatDistance(other.Transform.Position, place) >= radius + BodyRadius(other))
                // A partial path means that the place can't be reached, for example because the boss's gate is shut.
                && !(Ground.FindPath(origin, place, _path) && _path.Status == PathStatus.Partial);
        }
    }
}
