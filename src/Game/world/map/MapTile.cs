namespace Game;

/// <summary>A dungeon's place on the island map.</summary>
public class MapTile : Component;
