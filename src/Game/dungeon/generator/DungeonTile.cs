namespace Game;

/// <summary>Marks the object of a generated tile. All of them lie below "[Dungeon]", in walking order from the start.</summary>
public sealed class DungeonTile : Component
{
    /// <summary>Where the generator put it. None on a tile that was set up by hand.</summary>
    public PlannedTile? placement;

    /// <summary>Corridors and corners are known by the name of their set.</summary>
    public string TileSet => placement?.Tile.Set ?? "";
}
