namespace Game;

/// <summary>The places for enemies on one tile, and the enemies who live there.</summary>
public class EnemySpawnPoints : Component
{
    public Transform? bossSpawnPoint;

    /// <summary>Places for enemies that are still free, without the boss's place.</summary>
    public List<Transform> monsterSpawnPoints = [];

    /// <summary>Index of the tile in walking order.</summary>
    public int id;

    /// <summary>The living enemies of this tile.</summary>
    public List<SceneObject> enemies = [];

    /// <summary>Number of minions planned for the tile. Elites and minibosses on the tile reduce it by their weight.</summary>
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
