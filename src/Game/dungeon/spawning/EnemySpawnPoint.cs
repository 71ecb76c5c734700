namespace Game;

/// <summary>More about a place where an enemy may stand.</summary>
public class EnemySpawnPoint : Component
{
    /// <summary>Belongs to a group of elites: the points of one parent that share a number.</summary>
    public bool hasGroup;
    public int groupId;

    // For whoever builds tiles; no rule reads them.
    public bool isBoss;
    public List<SceneObject> otherBossSpawnPoints = [], minionSpawnPoints = [];

    public bool HasGroup => hasGroup;
    public int GroupId => groupId;
}
