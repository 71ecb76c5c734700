namespace Game;

/// <summary>A chest may stand here.</summary>
public class ChestSpawnPosition : Component;
