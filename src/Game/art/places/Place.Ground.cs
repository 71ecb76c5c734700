namespace Game;

// The ground to walk on.
partial class Place
{
    /// <summary>As few rectangles as come easily.</summary>
    void AddGround(SceneObject floor, PlannedTile tile)
    {
        var left = Walkable(tile);
        for (int z = 0; z < tile.Tile.Depth; z++)
        {
            for (int x = 0; x < tile.Tile.Width; x++)
            {
                if (!left[x, z])
                    continue;
                int width = 1, depth = 1;
                while (x + width < tile.Tile.Width && left[x + width, z])
                    width++;
                while (z + depth < tile.Tile.Depth && Enumerable.Range(x, width).All(column => left[column, z + depth]))
                    depth++;
                for (int i = 0; i < width * depth; i++)
                    left[x + i % width, z + i / width] = false;
                var middle = At(x + width / 2f - tile.Tile.Width / 2f, 0, z + depth / 2f - tile.Tile.Depth / 2f);
                floor.Add<WalkArea>(area => (area.Centre, area.Size) = (middle, new(width, depth)));
            }
        }
    }

    /// <summary>
    /// The cells that a square of two by two can be pushed over from a doorway. Whether a body fits through a gap of one cell depends on where
    /// the tile lies in the world, and an enemy who is pushed into a corner behind such a gap could never be reached.
    /// </summary>
    bool[,] Walkable(PlannedTile tile)
    {
        var walkable = new bool[tile.Tile.Width, tile.Tile.Depth];
        var seen = new HashSet<(int, int)>();
        // Squares are known by their corner in the north-west, which for a doorway in the south or east lies a cell further in.
        var doorways = tile.Cells.Where(cell => tile[cell.x, cell.z] == Tile.Door || tile[cell.x + 1, cell.z + 1] == Tile.Door);
        var ahead = new Stack<(int x, int z)>(doorways);
        while (ahead.TryPop(out var corner))
        {
            var (x, z) = corner;
            if (!seen.Add(corner) || !IsFree(x, z) || !IsFree(x + 1, z) || !IsFree(x, z + 1) || !IsFree(x + 1, z + 1))
                continue;
            for (int i = 0; i < 4; i++)
                walkable[x - tile.X + i % 2, z - tile.Z + i / 2] = true;
            foreach (var next in (ReadOnlySpan<(int, int)>)[(x + 1, z), (x - 1, z), (x, z + 1), (x, z - 1)])
                ahead.Push(next);
        }
        return walkable;

        bool IsFree(int x, int z) => MarkAt(tile, x, z) switch
        {
            Tile.Wall or Marks.Taken or Marks.Water or Marks.Fire or Marks.Vase or Marks.Breakable or Marks.Cage or Marks.Relic => false,
            var mark => !Things.TryGetValue(mark, out var thing) || !thing.IsSolid || thing.Only is not null,
        };
    }
}
