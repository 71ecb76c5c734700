namespace Game;

/// <summary>A tile with its position in the dungeon. X and Z are its north-west corner, in metres.</summary>
public sealed class PlannedTile(Tile tile, int x, int z, bool isOnMainPath, int pathDepth)
{
    public Tile Tile { get; } = tile;

    public int X { get; } = x;

    public int Z { get; } = z;

    public bool IsOnMainPath { get; } = isOnMainPath;

    /// <summary>Number of tiles before this one on the path from the start. The start itself has 0.</summary>
    public int PathDepth { get; } = pathDepth;

    /// <summary>Doorways that lead to another tile. The tile's other doorways are walled up.</summary>
    public HashSet<Doorway> Open { get; } = [];

    public Vector3 Middle => new(X + Tile.Width / 2f, 0, Z + Tile.Depth / 2f);

    /// <summary>Returns a single tile with all doorways open, for tests.</summary>
    public static PlannedTile Alone(Tile tile, int x = 0, int z = 0)
    {
        var alone = new PlannedTile(tile, x, z, isOnMainPath: true, pathDepth: 0);
        alone.Open.UnionWith(tile.Doorways);
        return alone;
    }

    /// <summary>All cells that the tile covers, in coordinates of the world, row by row from the north-west.</summary>
    public IEnumerable<(int x, int z)> Cells
    {
        get
        {
            for (int z = Z; z < Z + Tile.Depth; z++)
            {
                for (int x = X; x < X + Tile.Width; x++)
                    yield return (x, z);
            }
        }
    }

    public bool Covers(int x, int z) => x >= X && z >= Z && x < X + Tile.Width && z < Z + Tile.Depth;

    public bool Overlaps(PlannedTile other) =>
        X < other.X + other.Tile.Width && other.X < X + Tile.Width && Z < other.Z + other.Tile.Depth && other.Z < Z + Tile.Depth;

    /// <summary>
    /// The letter on the tile's map for a cell. The cell is given in coordinates of the world. Closed doorways count as walls.
    /// </summary>
    public char this[int x, int z]
    {
        get
        {
            char mark = Tile[x - X, z - Z];
            return mark == Tile.Door && !IsOpen(x - X, z - Z) ? Tile.Wall : mark;
        }
    }

    bool IsOpen(int x, int z)
    {
        foreach (var door in Open)
        {
            int along = (door.Side is Compass.North or Compass.South ? x : z) - door.From;
            bool isEdge = door.Side switch
            {
                Compass.North => z == 0,
                Compass.South => z == Tile.Depth - 1,
                Compass.West => x == 0,
                _ => x == Tile.Width - 1,
            };
            if (isEdge && along >= 0 && along < door.Width)
                return true;
        }
        return false;
    }
}

/// <summary>An opening between two tiles, with its middle, the direction through it and its width in metres.</summary>
public readonly record struct Door(Vector3 Position, Vector3 Forward, float Width)
{
    public Vector3 Right => Vector3.Cross(Forward, Vector3.UnitY);
}

/// <summary>The layout of a dungeon: its tiles in walking order, with side arms right after the tile that they branch off.</summary>
public sealed class DungeonPlan(IReadOnlyList<PlannedTile> tiles)
{
    /// <summary>The layout of the current dungeon. Null outside a dungeon, and until the layout is planned.</summary>
    public static DungeonPlan? Current { get; internal set; }

    public IReadOnlyList<PlannedTile> Tiles { get; } = tiles;

    /// <summary>All openings between tiles. Each opening is listed only once, for the tile that has it at its north or west edge.</summary>
    public IReadOnlyList<Door> Doors => field ??=
    [
        .. from tile in Tiles
           from way in tile.Tile.Doorways
           where tile.Open.Contains(way) && way.Side is Compass.North or Compass.West
           let along = way.From + way.Width / 2f
           select way.Side == Compass.North
               ? new Door(At(tile.X + along, 0, tile.Z), -Vector3.UnitZ, way.Width)
               : new Door(At(tile.X, 0, tile.Z + along), -Vector3.UnitX, way.Width),
    ];

    /// <summary>Returns the tile that covers this cell of the world, or null.</summary>
    public PlannedTile? TileAt(int x, int z)
    {
        foreach (var tile in Tiles)
        {
            if (tile.Covers(x, z))
                return tile;
        }
        return null;
    }

    /// <summary>Returns the distance to the nearest tile in metres. On a tile it is 0.</summary>
    public float DistanceTo(float x, float z) => Distance(Tiles, x, z);

    public static float Distance(IReadOnlyList<PlannedTile> tiles, float x, float z)
    {
        float nearest = float.MaxValue;
        foreach (var tile in tiles)
        {
            float sideways = MathF.Max(MathF.Max(tile.X - x, x - tile.X - tile.Tile.Width), 0);
            float along = MathF.Max(MathF.Max(tile.Z - z, z - tile.Z - tile.Tile.Depth), 0);
            nearest = MathF.Min(nearest, sideways * sideways + along * along);
        }
        return MathF.Sqrt(nearest);
    }

    /// <summary>Whether this cell of the world belongs to a tile and isn't a wall. Water and fire count as floor, too.</summary>
    public bool IsFloor(int x, int z) => TileAt(x, z) is { } tile && tile[x, z] != Tile.Wall;
}
