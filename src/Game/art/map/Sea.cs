namespace Game;

/// <summary>Builds the water of the map. Near an island, the water has that island's own colour; far from land, it is deep blue.</summary>
static class Sea
{
    /// <summary>Colour of the background beyond the water. Looks like deep water on the screen.</summary>
    public static readonly Colour Backdrop = Colour.Hex(0x1d86d7);

    /// <summary>Colour of the haze over distant water.</summary>
    public static readonly Colour Haze = Colour.Hex(0x1768c4);

    /// <summary>Colour of deep water. Not affected by light, so that deep water looks like the background.</summary>
    static readonly Colour Deep = Colour.Hex(0x1459a8, 0);

    /// <summary>North-west corner (x, z) of the area that has waves.</summary>
    static readonly Vector2 Low = new(-24, -72);

    /// <summary>South-east corner (x, z) of the area that has waves.</summary>
    static readonly Vector2 High = new(32, 24);

    /// <summary>Builds the water and the bright strokes on it. The water consists of strips, which are built in parallel.</summary>
    public static IEnumerable<Shape> Build()
    {
        const int Strips = 4;
        float strip = (High.Y - Low.Y) / Strips;
        return ParallelEnumerable.Range(0, Strips).AsOrdered()
            .Select(i => Terrain.Field(Low.X, Low.Y + i * strip, High.X, Low.Y + (i + 1) * strip, 1, Height, Paint)).AsSequential().Append(Glints());

        static float Height(float x, float z) => -.07f + .05f * Jitter(At(x, 0, z), 4).Y;
    }

    static Colour Paint(Vector3 place)
    {
        var (island, distance) = Nearest(new(place.X, place.Z));
        float uneven = Jitter(place, 3).X;
        float toEnd = MathF.Min(MathF.Min(place.X - Low.X, High.X - place.X), MathF.Min(place.Z - Low.Y, High.Y - place.Z));
        return Colour.Mix(island.Water, Deep, (distance - .8f + uneven * .35f) / 4.2f).Shade(1 + .035f * uneven * Math.Clamp(toEnd / 8, 0, 1));
    }

    /// <summary>
    /// Returns the nearest island and roughly the distance to its land, in map units. Near the expedition's island, returns the first
    /// island of the campaign instead, because the water around both has the same colour.
    /// </summary>
    static (IslandArt island, float distance) Nearest(Vector2 place)
    {
        (IslandArt island, float distance) nearest =
            (Islands.All[0], Vector2.Distance(place, new(Islands.Expedition.X, Islands.Expedition.Z)) - 1.5f);
        foreach (var island in Islands.All)
        {
            foreach (var disc in island.Land.Discs)
                Try(island, disc, 0);
            foreach (var disc in island.Islets)
                Try(island, disc, 1);
        }
        return nearest;

        void Try(IslandArt island, Disc disc, float more)
        {
            float distance = Vector2.Distance(place, disc.Middle) - disc.Radius + more;
            if (distance < nearest.distance)
                nearest = (island, distance);
        }
    }

    /// <summary>Builds short bright strokes on open water.</summary>
    static Shape Glints()
    {
        var (glints, random, colour) = (new Shape(), new Random(5), Colour.Hex(0x9fe4f4));
        for (int i = 0; i < 1300; i++)
        {
            // The strokes reach far beyond the waves in the east and west, because wide windows show more. They get sparser there.
            float x = (Low.X + High.X) / 2 + random.Between(-1, 1) * random.Between(25, 100), z = random.Between(Low.Y, High.Y);
            if (Nearest(new(x, z)).distance < 2.6f)
                continue;
            glints.Quad(At(x - .24f, 0, z), At(x - .24f, 0, z + .06f), At(x, 0, z), At(x, 0, z - .06f), colour);
            glints.Quad(At(x, 0, z - .06f), At(x, 0, z), At(x + .24f, 0, z + .06f), At(x + .24f, 0, z), colour);
        }
        return glints;
    }
}
