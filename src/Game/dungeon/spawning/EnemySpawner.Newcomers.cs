namespace Game;

// Enemies who join a running fight: summons, mimics, the surprise boss.
partial class EnemySpawner
{
    /// <summary>Nobody may stand this close to a newcomer's place.</summary>
    const float RuntimeSpawnOccupancyRadius = .6f;

    /// <summary>How far from a wanted place the ground is looked for.</summary>
    internal const float RuntimeSpawnNavMeshSampleDistance = 2;
    const int RuntimeSpawnMaxAttempts = 8;

    const int characterLayerMask = 1 << Marks.CharacterLayer;

    readonly List<Collider> _near = [];

    /// <summary>Near the position, on the summoner's tile. None when there is no room.</summary>
    public SceneObject? SummonEnemy(SceneObject summoner, Enemy_SO enemySO, Vector3 position, Quaternion rotation)
    {
        CustomDebug.Log($"EnemySpawner: summoner {summoner.Name} is summoning {enemySO.Name} at {position}");
        return SpawnRuntimeEnemy(enemySO, position, rotation, TileOf(summoner) ?? ClosestTile(position), exact: false, summoner.Transform.Position);
    }

    /// <summary>Half a body's width in the world.</summary>
    internal static float BodyRadius(SceneObject body, float withoutAgent = RuntimeSpawnOccupancyRadius) =>
        body.Get<WalkAgent>() is { } agent ? agent.Radius * MathF.Max(body.Transform.Scale.X, body.Transform.Scale.Z) : withoutAgent;

    SceneObject? SpawnSurpriseEnemy(Enemy_SO enemySO, Vector3 position, Quaternion rotation, bool exactPosition, EnemySpawnPoints? owningTile) =>
        SpawnRuntimeEnemy(enemySO, position, rotation, owningTile ?? ClosestTile(position), exactPosition, position);

    /// <param name="origin">A way must lead from here to the newcomer's place.</param>
    SceneObject? SpawnRuntimeEnemy(Enemy_SO enemySO, Vector3 position, Quaternion rotation, EnemySpawnPoints? tile, bool exact, Vector3 origin)
    {
        // The fight goes on for a moment after the player has left, but there is no dungeon any more to say how strong anybody is.
        if (tile == null || GlobalVariables.Instance.currentDungeon_SO is null)
            return null;
        // Only a copy can tell how wide it is. It is made out of sight, and leaves the hiding place when there is room for it.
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

    /// <summary>
    /// The tile that the point lies on, else the nearest. The middle of a corridor may be nearer than that of the room around the point,
    /// and whoever is listed on the wrong side of the boss's gate keeps it shut.
    /// </summary>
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
                // Behind the shut gate, nobody could ever reach him.
                && !(Ground.FindPath(origin, place, _path) && _path.Status == PathStatus.Partial);
        }
    }
}
