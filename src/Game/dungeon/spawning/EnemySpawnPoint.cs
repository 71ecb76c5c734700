namespace Game;

/// <summary>Optional settings for a place where an enemy may stand.</summary>
public class EnemySpawnPoint : Component
{
    /// <summary>Whether the place belongs to a group of elites.</summary>
    public bool hasGroup;

    /// <summary>Number of the group. Places with the same parent and the same number form a group.</summary>
    public int groupId;

    // Notes for designers of tiles. The game doesn't use them.
    public bool isBoss;
    public List<SceneObject> otherBossSpawnPoints = [], minionSpawnPoints = [];

    public bool HasGroup => hasGroup;
    public int GroupId => groupId;
}
