namespace Game;

/// <summary>Where enemies stand on one tile, and who does.</summary>
public class EnemySpawnPoints : Component
{
    public Transform? bossSpawnPoint;

    /// <summary>Those that are still free.</summary>
    public List<Transform> monsterSpawnPoints = [];

    /// <summary>The tile's place in walking order.</summary>
    public int id;

    /// <summary>The living ones.</summary>
    public List<SceneObject> enemies = [];

    /// <summary>How many minions the tile gets. Elites and minibosses take their weight off it.</summary>
    public int numberOfEnemiesToSpawn;

    public Transform? BossSpawnPoint => bossSpawnPoint;
    public List<Transform> MonsterSpawnPoints => monsterSpawnPoints;

    public bool Covers(Vector3 place) => Get<DungeonTile>()?.placement?.Covers((int)MathF.Floor(place.X), (int)MathF.Floor(place.Z)) == true;

    protected override void Created() => Collect(Transform);

    void Collect(Transform top)
    {
        foreach (var child in top.Children)
        {
            if (!child.Object.ActiveSelf)
                continue;
            if (child.Object.Tag == Marks.MonsterTag)
                monsterSpawnPoints.Add(child);
            else if (child.Object.Tag == Marks.BossTag)
                bossSpawnPoint = child;
            Collect(child);
        }
    }
}
