namespace Game;

/// <summary>Fills a dungeon with enemies, and knows from then on who lives on which tile.</summary>
public sealed partial class EnemySpawner : Component
{
    public List<EnemySpawnPoints> enemySpawnPoints = [];
    public DungeonData_SO levelData;
    public EnemySpawnPoints? bossRoomSpawnPoints;
    public int numberOfEnemiesSpawned;
    public bool bossRoomGateOpen;

    public void EnemyInstantiated(Enemy_SO enemySO) => numberOfEnemiesSpawned++;

    public void EnemyDied(SceneObject enemy) { }

    public bool IsInBossRoom(SceneObject enemy) => bossRoomSpawnPoints?.enemies.Contains(enemy) == true;

    public bool IsBossRoomGateOpen() => bossRoomSpawnPoints is null || bossRoomGateOpen;

    public List<SceneObject>? GetEnemiesInSameTile(SceneObject enemy) => null;

    public SceneObject? SummonEnemy(SceneObject summoner, Enemy_SO enemySO, Vector3 position, Quaternion rotation) => null;
}
