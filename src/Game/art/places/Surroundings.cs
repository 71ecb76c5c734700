namespace Game;

/// <summary>Builds the land around the tiles of a dungeon, in square blocks.</summary>
public sealed class Surroundings
{
    const int Block = 12;

    public required Attire Attire { get; init; }

    /// <summary>Metres of land around the tiles: to the west and east, away from the camera, and towards the camera.</summary>
    public required (int sideways, int behind, int inFront) Reach { get; init; }

    /// <summary>Returns the height of the ground at x and z. The last parameter is the distance to the nearest tile, in metres.</summary>
    public required Func<float, float, float, float> Height { get; init; }

    /// <summary>Returns the colour of the ground at a place. The last parameter is the distance to the nearest tile, in metres.</summary>
    public required Func<Vector3, float, Colour> Paint { get; init; }

    /// <summary>Adds things to the land at a place. Called about once per square metre, with the distance to the nearest tile.</summary>
    public required Action<Site, Vector3, float> Grow { get; init; }

    /// <summary>Builds the land. Each returned object is one row of blocks.</summary>
    public IEnumerable<SceneObject> Build(DungeonPlan plan, Transform parent, int seed)
    {
        var random = new Random(seed);
        int west = plan.Tiles.Min(static tile => tile.X) - Reach.sideways,
            east = plan.Tiles.Max(static tile => tile.X + tile.Tile.Width) + Reach.sideways;
        int north = plan.Tiles.Min(static tile => tile.Z) - Reach.behind,
            south = plan.Tiles.Max(static tile => tile.Z + tile.Tile.Depth) + Reach.inFront;
        for (int z = north; z < south; z += Block)
        {
            var row = new SceneObject("Surroundings", parent);
            for (int x = west; x < east; x += Block)
                Build(plan, row.Transform, x, z, random);
            yield return row;
        }
    }

    void Build(DungeonPlan plan, Transform parent, int west, int north, Random random)
    {
        PlannedTile[] near = [.. plan.Tiles.Where(tile => IsSeen(tile, west, north, west + Block, north + Block))];
        if (near.Length == 0)
            return;
        var site = new Site("Square", parent, At(west + Block / 2f, 0, north + Block / 2f), plan, random) { Attire = Attire };
        site.Cover(() => Terrain.Field(west, north, west + Block, north + Block, 1,
            (x, z) => Height(x, z, Distance(x, z)), place => Paint(place, Distance(place.X, place.Z)), place => IsOutside(place.X, place.Z)));
        for (int i = 0; i < Block * Block; i++)
        {
            var place = At(west + i % Block + random.NextSingle(), 0, north + i / Block + random.NextSingle());
            if (IsOutside(place.X, place.Z))
                Grow(site, place, Distance(place.X, place.Z));
        }
        site.Finish();

        bool IsOutside(float x, float z) =>
            plan.TileAt((int)MathF.Floor(x), (int)MathF.Floor(z)) is null && Array.Exists(near, tile => IsSeen(tile, x, z, x, z));

        float Distance(float x, float z) => DungeonPlan.Distance(near, x, z);
    }

    bool IsSeen(PlannedTile tile, float west, float north, float east, float south) =>
        east >= tile.X - Reach.sideways && west <= tile.X + tile.Tile.Width + Reach.sideways
        && south >= tile.Z - Reach.behind && north <= tile.Z + tile.Tile.Depth + Reach.inFront;
}
