namespace Game;

/// <summary>Places under the sky: uneven ground with a trodden way, and wilderness all around.</summary>
public abstract class OpenLand : Place
{
    /// <summary>Metres from the nearest way, where there is none.</summary>
    const float Wild = 9;

    protected OpenLand(string name, IEnumerable<Tile> tiles) : base(name, tiles) { }

    /// <summary>Colour of the ground. Off is the distance from the edge of the way, negative on it.</summary>
    protected abstract Colour Paint(Vector3 place, float off);

    /// <summary>How deep the way is trodden.</summary>
    protected abstract float Trodden { get; }

    /// <summary>Half the width of the way.</summary>
    protected abstract float HalfWay { get; }

    protected abstract Pools.Liquid Water { get; }

    /// <summary>Small growth, about once per square metre.</summary>
    protected abstract void Grow(Site site, Vector3 place, float off);

    /// <summary>Something of the wilderness, now and then. It is asked once per square metre; nobody must be hidden by it.</summary>
    protected abstract void Plant(Site site, Vector3 place, float fromTiles);

    protected override void Lay(Site site, PlannedTile tile)
    {
        var way = new Way(tile, isPaved: false);
        float Off(float x, float z) => way.Distance(x, z) - HalfWay - .5f * (Noise(x * .7f, z * .7f) - .5f);

        site.Land.Join(Land(tile, (x, z) => Height(x, z) - (Off(x, z) < .1f ? Trodden : 0),
            place => Paint(place, Off(place.X, place.Z)), static mark => !Marks.IsPool(mark), ToEdge));

        // Corners near the edge of the way lie on it, or it would be a saw. Those at a pool stay where its rim hides them, or the ground has holes there.
        Vector2 ToEdge(Vector2 place)
        {
            const float Near = .5f, Step = .1f;
            int x = (int)MathF.Round(place.X), z = (int)MathF.Round(place.Y);
            if (Marks.IsPool(tile[x - 1, z - 1]) || Marks.IsPool(tile[x, z - 1]) || Marks.IsPool(tile[x - 1, z]) || Marks.IsPool(tile[x, z]))
                return new(x, z);
            float off = Off(place.X, place.Y);
            if (MathF.Abs(off) > Near)
                return place;
            var away = new Vector2(Off(place.X + Step, place.Y) - Off(place.X - Step, place.Y), Off(place.X, place.Y + Step) - Off(place.X, place.Y - Step));
            return away.LengthSquared() < 1e-4f ? place : place - Vector2.Normalize(away) * off;
        }

        foreach (var (x, z) in tile.Cells)
        {
            if (Marks.IsPool(tile[x, z]))
            {
                Pools.Add(site, tile, x, z, Water);
                continue;
            }
            var place = At(x + site.Random.NextSingle(), 0, z + site.Random.NextSingle());
            Grow(site, place, Off(place.X, place.Z));
        }
    }

    protected override IEnumerable<SceneObject> Surround(DungeonPlan plan, Transform parent, int seed) => new Surroundings
    {
        Reach = (16, 17, 9),
        Height = static (x, z, _) => Height(x, z),
        Paint = (place, _) => Paint(place, Wild),
        Grow = (site, place, fromTiles) =>
        {
            if (site.Random.Next(3) == 0)
                Grow(site, place, Wild);
            Plant(site, place, fromTiles);
        },
    }.Build(plan, parent, seed);

    static float Height(float x, float z) => Noise(x * .6f, z * .6f) * .12f - .09f;
}
