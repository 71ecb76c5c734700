namespace Game;

/// <summary>Marks the object of a generated tile. All tiles are children of "[Dungeon]", in walking order from the start.</summary>
public sealed class DungeonTile : Component
{
    /// <summary>Where the generator put the tile. Null for a tile that was set up by hand.</summary>
    public PlannedTile? placement;

    /// <summary>Name of the tile's set, which tells corridors and corners from rooms.</summary>
    public string TileSet => placement?.Tile.Set ?? "";
}
