namespace Game;

// The ground that fighters can walk on.
partial class Place
{
    /// <summary>Adds the walkable ground of a tile. Cells are merged into rectangles, to have fewer areas.</summary>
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
    /// Returns the cells that can be walked on: those that a square of 2 by 2 cells can reach from a doorway. Narrower gaps are closed,
    /// because an enemy who is pushed through one might be out of reach for good.
    /// </summary>
    bool[,] Walkable(PlannedTile tile)
    {
        var walkable = new bool[tile.Tile.Width, tile.Tile.Depth];
        var seen = new HashSet<(int, int)>();
        // A square is stored as its north-west corner. For a doorway in the south or east, that corner is one cell further inside the tile.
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
