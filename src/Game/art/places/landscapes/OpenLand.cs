namespace Game;

/// <summary>Base of all outdoor places: uneven ground with a trodden path, and wilderness all around.</summary>
public abstract class OpenLand : Place
{
    /// <summary>Distance to the path, in metres, that is assumed in the wilderness, where there is no path.</summary>
    const float FarFromPath = 9;

    /// <summary>Height of the liquid in hollows, in metres.</summary>
    const float LiquidHeight = -.32f;

    protected OpenLand(string name, IEnumerable<Tile> tiles, Attire attire) : base(name, tiles, attire) { }

    protected override bool IsPaved => false;

    /// <summary>Returns the colour of the ground at a place.</summary>
    /// <param name="off">Distance to the edge of the path, in metres. Negative on the path.</param>
    protected abstract Colour Paint(Vector3 place, float off);

    /// <summary>Depth of the path below the rest of the ground, in metres.</summary>
    protected abstract float Trodden { get; }

    /// <summary>Half the width of the path, in metres.</summary>
    protected abstract float HalfWay { get; }

    /// <summary>Adds small things, such as grass or flat stones, near a place.</summary>
    /// <param name="off">Distance to the edge of the path, in metres. Negative on the path.</param>
    protected abstract void Grow(Site site, Vector3 place, float off);

    /// <summary>Adds a tree or another large thing outside the rooms, or nothing. The thing mustn't hide fighters.</summary>
    /// <param name="fromTiles">Distance to the nearest tile, in metres.</param>
    protected abstract void Plant(Site site, Vector3 place, float fromTiles);

    protected override void Lay(Site site, PlannedTile tile)
    {
        var way = new Way(tile, IsPaved);
        float Off(float x, float z) => way.Distance(x, z) - HalfWay - .5f * (Noise(x * .7f, z * .7f) - .5f);

        site.Land.Join(Land(tile, (x, z) => Height(x, z) - (Off(x, z) < .1f ? Trodden : 0),
            place => Paint(place, Off(place.X, place.Z)), static mark => !Marks.IsPool(mark), ToEdge));

        // Moves corners near the edge of the path onto that edge, so that it isn't jagged. Corners at a pool are moved to whole metres, so
        // that there is no gap between the ground and the pool.
        Vector2 ToEdge(Vector2 place)
        {
            const float Near = .5f, Step = .1f;
            int x = (int)MathF.Round(place.X), z = (int)MathF.Round(place.Y);
            if (Marks.IsPool(tile[x - 1, z - 1]) || Marks.IsPool(tile[x, z - 1]) || Marks.IsPool(tile[x - 1, z]) || Marks.IsPool(tile[x, z]))
                return new(x, z);
            float off = Off(place.X, place.Y);
            if (MathF.Abs(off) > Near)
                return place;
            var away = new Vector2(Off(place.X + Step, place.Y) - Off(place.X - Step, place.Y),
                Off(place.X, place.Y + Step) - Off(place.X, place.Y - Step));
            return away.LengthSquared() < 1e-4f ? place : place - Vector2.Normalize(away) * off;
        }

        foreach (var (x, z) in tile.Cells)
        {
            if (Marks.IsPool(tile[x, z]))
            {
                Pools.Add(site, tile, x, z, Attire.Flood);
                continue;
            }
            var place = At(x + site.Random.NextSingle(), 0, z + site.Random.NextSingle());
            Grow(site, place, Off(place.X, place.Z));
        }
    }

    protected override IEnumerable<SceneObject> Surround(DungeonPlan plan, Transform parent, int seed) => new Surroundings
    {
        Attire = Attire,
        Reach = (16, 17, 9),
        Height = WildHeight,
        Paint = (place, _) => place.Y < LiquidHeight + .03f ? Ripple(place) : Paint(place, FarFromPath).Shade(place.Y < -.15f ? .75f : 1),
        Grow = (site, place, fromTiles) =>
        {
            if (WildHeight(place.X, place.Z, fromTiles) < -.12f)
                return;
            if (site.Random.Next(3) == 0)
                Grow(site, place, FarFromPath);
            if (site.Random.Next(70) == 0 && fromTiles is > 1.2f and < 7 && !site.HidesFloor(place.X, place.Z, 4.2f, 1.3f))
                AddGiant(site, place, site.Random.Between(1, 1.2f));
            else if (site.Random.Next(30) == 0 && fromTiles is > .6f and < 6)
                AddRelic(site, place, 1.1f);
            else
                Plant(site, place, fromTiles);
        },
    }.Build(plan, parent, seed);

    /// <summary>Returns the model from <see cref="Climate.Woods"/> for a place. Models of one kind stand together.</summary>
    protected string TreeAt(Vector3 place) => Climate.Woods[(int)(Noise(place.X * .12f, place.Z * .12f) * .999f * Climate.Woods.Length)];

    /// <summary>Adds tufts of grass, unless the ground is bare at this place. Returns whether there is grass.</summary>
    protected bool GrowsGrass(Site site, Vector3 place)
    {
        if (Noise(place.X * .5f + 17, place.Z * .5f) > Climate.Growth)
            return false;
        for (int i = 0; i < 2; i++)
            Terrain.Tuft(site.Leaves, site.Near(place, .55f), .3f, Attire.Any("tuft", site.Random, .25f), site.Random);
        return true;
    }

    /// <summary>Returns the height of the wilderness. Some islands have hollows there, but never right beside a tile.</summary>
    float WildHeight(float x, float z, float fromTiles)
    {
        float hollow = Climate.Flood is null ? 0 : Math.Clamp(fromTiles - .4f, 0, 1) * Math.Clamp((Noise(x * .17f + 5, z * .17f) - .46f) * 9, 0, 1);
        return MathF.Max(LiquidHeight, Height(x, z) - hollow * .5f);
    }

    static float Height(float x, float z) => Noise(x * .6f, z * .6f) * .12f - .09f;
}
