namespace Game;

/// <summary>
/// A straight stretch where the floor ends. Side says on which side of the floor the wall stands, At where the floor ends there.
/// </summary>
/// <param name="IsHigh">There is room for a high wall: it stands away from the camera, and nobody walks right behind it.</param>
/// <param name="StartsInCorner">Another wall meets this one at its west or north end; otherwise the wall turns away from the floor there.</param>
public readonly record struct Edge(Compass Side, int From, int To, int At, bool IsHigh, bool StartsInCorner, bool EndsInCorner)
{
    public bool IsLevel => Side is Compass.North or Compass.South;

    public int Length => To - From;

    /// <summary>A place along the wall, this far behind the edge of the floor.</summary>
    public Vector3 Place(float along, float behind, float y = 0) => Side switch
    {
        Compass.North => new(along, y, At - behind),
        Compass.South => new(along, y, At + behind),
        Compass.West => new(At - behind, y, along),
        _ => new(At + behind, y, along),
    };

    /// <summary>Turn of a thing whose back is to the wall.</summary>
    public float Turn => Side switch { Compass.North => 0, Compass.South => 180, Compass.West => 90, _ => -90 };

    /// <summary>All edges of a tile, in world coordinates. Open doorways have none.</summary>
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

    /// <summary>Stretches that are wanted, cut where their kind changes.</summary>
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
