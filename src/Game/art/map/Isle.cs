namespace Game;

/// <summary>A round piece of ground on the map, given by its middle and radius in map units.</summary>
public readonly record struct Disc(float X, float Z, float Radius)
{
    public Vector2 Middle => new(X, Z);

    public static implicit operator Disc((float x, float z, float radius) disc) => new(disc.x, disc.z, disc.radius);
}

/// <summary>
/// Land made of discs that run smoothly into each other: a level top with cliffs around, and below the cliffs a beach of varying width. A
/// terrace is an isle on top of another isle. It has cliffs, but no beach.
/// </summary>
public sealed record Isle(params Disc[] Discs)
{
    const float Step = .62f, Melting = 1.3f;

    /// <summary>Height of the top above the sea, in map units.</summary>
    public float Height { get; init; } = .7f;

    /// <summary>Height of the ground below the isle. If above 0, the isle is a terrace.</summary>
    public float Floor { get; init; }

    /// <summary>Approximate width of the beach where it is widest, in map units.</summary>
    public float Beach { get; init; } = .9f;

    public Colour Grass { get; init; } = Colour.Hex(0x68b044);

    /// <summary>Colour of large patches on the grass.</summary>
    public Colour Patches { get; init; } = Colour.Hex(0x84c048);

    public Colour Rock { get; init; } = Colour.Hex(0xa87c66);
    public Colour Sand { get; init; } = Colour.Hex(0xf0d498);
    public Colour Shallows { get; init; } = Colour.Hex(0x58dcd8);

    /// <summary>Smallest x and z that the discs reach.</summary>
    public Vector2 Low => new(Discs.Min(static disc => disc.X - disc.Radius), Discs.Min(static disc => disc.Z - disc.Radius));

    /// <summary>Greatest x and z that the discs reach.</summary>
    public Vector2 High => new(Discs.Max(static disc => disc.X + disc.Radius), Discs.Max(static disc => disc.Z + disc.Radius));

    /// <summary>Returns the distance from the edge of the top, in map units. Negative on the top itself.</summary>
    public float Beyond(Vector2 place)
    {
        float nearest = float.MaxValue;
        foreach (var disc in Discs)
        {
            float distance = Vector2.Distance(place, disc.Middle) - disc.Radius, melt = MathF.Max(0, 1 - MathF.Abs(distance - nearest) / Melting);
            nearest = MathF.Min(nearest, distance) - melt * melt * Melting / 4;
        }
        return nearest - (Noise(place.X * .9f, place.Y * .9f) - .5f) * MathF.Min(.45f, Discs[0].Radius * .4f);
    }

    /// <summary>Returns the distance from the water's edge, in map units. Negative on land.</summary>
    public float Offshore(Vector2 place) => Beyond(place) - Slope(place) - .12f - Beach * Gentleness(place);

    public Shape Land()
    {
        var land = new Shape();
        var cliffs = Around(1.2f, place => Beyond(place) / Slope(place));
        float foot = Floor > 0 ? Floor - .04f : .04f;
        Vector3 OnCliff(Vector2 place, float down)
        {
            float rough = Noise(place.X * 2.7f, place.Y * 2.7f) - .5f;
            float share = Math.Clamp(down, 0, 1);
            return At(place.X, float.Lerp(Height, foot, share + rough * (share * 2 + .1f) * (1 - share)), place.Y);
        }
        cliffs.Between(land, float.MinValue, 0, OnCliff, static _ => Colour.White);
        cliffs.Between(land, 0, .4f, OnCliff, static _ => Colour.White);
        cliffs.Between(land, .4f, 1, OnCliff, static _ => Colour.White);
        return land.Paint((place, normal, _) => Paint(place, normal));
    }

    /// <summary>Builds the sand, the foam and the shallow water around the isle.</summary>
    public Shape Shore()
    {
        var shore = new Shape();
        var coast = Around(Beach + 2, Offshore);
        var foam = Colour.Hex(0xeafcf8);
        coast.Between(shore, -Beach - .6f, 0, static (place, away) => At(place.X, .02f - MathF.Max(away, -1) * .09f, place.Y),
            place => Sand.Shade(1 + .04f * Jitter(place).X));
        coast.Between(shore, 0, .13f, Level, _ => foam);
        coast.Between(shore, .13f, .48f, Level, _ => Shallows);
        coast.Between(shore, .7f, .77f, Level, place => Noise(place.X * .7f + 9, place.Z * .7f) < .58f ? Shallows.Lighter(.5f) : null);
        return shore;

        static Vector3 Level(Vector2 place, float _) => At(place.X, .02f, place.Y);
    }

    Contours Around(float margin, Func<Vector2, float> value) =>
        new(Low - new Vector2(margin + .4f), High + new Vector2(margin + .4f), MathF.Min(Step, Discs[0].Radius * .7f), value);

    /// <summary>Returns 0 where cliffs fall straight into the sea, 1 where the land ends in a wide beach, or a value between.</summary>
    static float Gentleness(Vector2 place) => Smooth(Math.Clamp(Noise(place.X * .23f + 3, place.Y * .23f) * 2.2f - .5f, 0, 1));

    /// <summary>Returns the width of a cliff, seen from above: the distance from its upper edge to its foot.</summary>
    float Slope(Vector2 place) => Floor > 0 ? .26f : .3f + .3f * Beach * Gentleness(place);

    Colour Paint(Vector3 place, Vector3 normal)
    {
        float uneven = Jitter(place, 2).X;
        if (normal.Y >= .8f && place.Y > Height - .12f)
            return Colour.Mix(Grass, Patches, Noise(place.X * .5f, place.Z * .5f) * 2.4f - .8f).Shade(1 + .05f * uneven);
        // Cliffs darken towards their foot.
        float depth = Math.Clamp(1 - (place.Y - Floor) / (Height - Floor) * 1.4f, 0, 1);
        return Colour.Mix(Rock, Colour.Hex(0x5a4060), .36f * depth).Shade(1 + .1f * uneven);
    }
}
