namespace Game;

/// <summary>A straight stretch of the border between floor and wall, in world coordinates.</summary>
/// <param name="Side">Side of the floor on which the wall stands.</param>
/// <param name="From">West or north end of the stretch.</param>
/// <param name="To">East or south end of the stretch.</param>
/// <param name="At">Position of the border on the other axis: z for a wall in the north or south, otherwise x.</param>
/// <param name="IsHigh">Whether the wall may be high: it is on the side away from the camera, and no floor is right behind it.</param>
/// <param name="StartsInCorner">Whether the west or north end is in a corner of the room. If not, the floor goes on there.</param>
/// <param name="EndsInCorner">Whether the east or south end is in a corner of the room. If not, the floor goes on there.</param>
public readonly record struct Edge(Compass Side, int From, int To, int At, bool IsHigh, bool StartsInCorner, bool EndsInCorner)
{
    public bool IsLevel => Side is Compass.North or Compass.South;

    public int Length => To - From;

    /// <summary>Returns a place along the wall, at this distance behind the edge of the floor.</summary>
    public Vector3 Place(float along, float behind, float y = 0) => Side switch
    {
        Compass.North => new(along, y, At - behind),
        Compass.South => new(along, y, At + behind),
        Compass.West => new(At - behind, y, along),
        _ => new(At + behind, y, along),
    };

    /// <summary>Rotation of a thing that stands with its back to the wall, in degrees.</summary>
    public float Turn => Side switch { Compass.North => 0, Compass.South => 180, Compass.West => 90, _ => -90 };

    /// <summary>Returns all edges of a tile, in world coordinates. There are none at open doorways.</summary>
    public static IEnumerable<Edge> Of(PlannedTile tile)
    {
        for (int z = tile.Z; z < tile.Z + tile.Tile.Depth; z++)
        {
            foreach (var side in (Compass[])[Compass.North, Compass.South])
            {
                int behind = side == Compass.North ? -1 : 1;
                var runs = Runs(tile.X, tile.X + tile.Tile.Width, x => IsFloor(x, z) && IsWall(x, z + behind), x => IsFloor(x, z + behind * 2));
                foreach (var (from, to) in runs)
                    yield return new(side, from, to, side == Compass.North ? z : z + 1,
                        side == Compass.North && !IsFloor(from, z - 2), !IsFloor(from - 1, z), !IsFloor(to, z));
            }
        }
        for (int x = tile.X; x < tile.X + tile.Tile.Width; x++)
        {
            foreach (var side in (Compass[])[Compass.West, Compass.East])
            {
                int behind = side == Compass.West ? -1 : 1;
                var runs = Runs(tile.Z, tile.Z + tile.Tile.Depth, z => IsFloor(x, z) && IsWall(x + behind, z), z => IsFloor(x + behind * 2, z));
                foreach (var (from, to) in runs)
                    yield return new(side, from, to, side == Compass.West ? x : x + 1,
                        side == Compass.West && !IsFloor(x - 2, from), !IsFloor(x, from - 1), !IsFloor(x, to));
            }
        }

        bool IsFloor(int x, int z) => tile.Covers(x, z) && tile[x, z] != Tile.Wall;

        bool IsWall(int x, int z) => tile.Covers(x, z) && tile[x, z] == Tile.Wall;
    }

    /// <summary>
    /// Returns the ranges of neighbouring cells that are all wanted and all of the same kind. The end of a range is exclusive.
    /// </summary>
    static IEnumerable<(int from, int to)> Runs(int from, int to, Func<int, bool> isWanted, Func<int, bool> kind)
    {
        for (int i = from; i < to; i++)
        {
            if (!isWanted(i))
                continue;
            int start = i;
            while (i + 1 < to && isWanted(i + 1) && kind(i + 1) == kind(start))
                i++;
            yield return (start, i + 1);
        }
    }
}
