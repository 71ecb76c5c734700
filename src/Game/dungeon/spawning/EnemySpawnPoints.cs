namespace Game;

/// <summary>Where enemies stand on one tile, and who does.</summary>
public class EnemySpawnPoints : Component;
