namespace Game;

/// <summary>Builds pools: sunken cells filled with water or lava, with a rim of stone.</summary>
public static class Pools
{
    const float Depth = .32f;

    /// <summary>
    /// What a pool looks like: two colours of the liquid, which mix and may glow, and the colour of the stones around the pool.
    /// </summary>
    public readonly record struct Liquid(Colour Dark, Colour Light, Colour Rim);

    public static readonly Liquid Lava = new(Colour.Hex(0xd8401c, 0), Colour.Hex(0xffb23c, 0), Colour.Hex(0x4c4456));

    public static void Add(Site site, PlannedTile tile, int x, int z, Liquid liquid)
    {
        const int Parts = 2;
        const float Size = 1f / Parts;
        Vector3 Corner(float x, float z) => At(x, -Depth, z) + Jitter(At(x, 0, z)) * At(.08f, .02f, .08f);
        Colour Ripple(Vector3 place)
        {
            float light = Noise(place.X * 1.1f, place.Z * 1.1f);
            return Colour.Mix(liquid.Dark, liquid.Light, light * light * 1.5f + site.Random.Between(-.06f, .06f));
        }
        for (int i = 0; i < Parts * Parts; i++)
        {
            float left = x + i % Parts * Size, top = z + i / Parts * Size;
            Vector3 a = Corner(left, top), b = Corner(left, top + Size), c = Corner(left + Size, top + Size), d = Corner(left + Size, top);
            site.Ground.Triangle(a, b, c, Ripple((a + b + c) / 3)).Triangle(a, c, d, Ripple((a + c + d) / 3));
        }

        // Stones go around the whole pool, but not between two of its cells.
        ReadOnlySpan<(Vector2, float)> sides = [(-Vector2.UnitY, 180), (Vector2.UnitX, 90), (Vector2.UnitY, 0), (-Vector2.UnitX, -90)];
        foreach (var (way, turn) in sides)
        {
            if (Marks.IsPool(tile[x + (int)way.X, z + (int)way.Y]))
                continue;
            float shade = site.Random.Between(.85f, 1.1f);
            var stone = new Shape().Box(At(-.52f, -Depth, .4f), At(.52f, site.Random.Between(.05f, .09f), .58f), liquid.Rim.Shade(shade));
            site.Ground.Add(stone, TurnY(turn) * Move(x + .5f, 0, z + .5f));
        }
        if (liquid == Lava && (x + z) % 3 == 0)
            site.Lamp(At(x + .5f, .5f, z + .5f), new(1.5f, .5f, .12f), 0xff7a30, 1.6f, .3f, 5);
    }
}
