namespace Game;

/// <summary>The order in which rooms and corridors follow each other, for the generator.</summary>
public class DungeonFlow : DataAsset;
