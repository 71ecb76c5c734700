namespace Game;

// Decoration that differs between islands, litter, and things in front of closed doorways.
partial class Place
{
    /// <summary>On average, one in this many free cells away from the path has litter.</summary>
    const int CellsPerLitter = 7;

    /// <summary>Models of litter that belong to the landscape. The island adds litter of its own.</summary>
    protected abstract string[] Litter { get; }

    /// <summary>
    /// Marks for the cells in front of a closed doorway. The first text is used from west to east, the second one from north to south.
    /// </summary>
    protected abstract (string level, string upright) Nooks { get; }

    /// <summary>
    /// Returns the mark of a cell. Maps leave the cells in front of doorways empty. Where a doorway is closed, these cells get marks from
    /// <see cref="Nooks"/>, so that the wall isn't bare.
    /// </summary>
    char MarkAt(PlannedTile tile, int x, int z)
    {
        char mark = tile[x, z];
        if (mark != '.')
            return mark;
        (x, z) = (x - tile.X, z - tile.Z);
        foreach (var door in tile.Tile.Doorways)
        {
            var (along, inside, letters) = door.Side switch
            {
                Compass.North => (x, z, Nooks.level),
                Compass.South => (x, tile.Tile.Depth - 1 - z, Nooks.level),
                Compass.West => (z, x, Nooks.upright),
                _ => (z, tile.Tile.Width - 1 - x, Nooks.upright),
            };
            if (inside == 1 && (uint)(along - door.From) < letters.Length && !tile.Open.Contains(door))
                return letters[along - door.From];
        }
        return mark;
    }

    /// <summary>Scatters litter over a tile, but not on the path or beside pools.</summary>
    void Strew(Site site, PlannedTile tile)
    {
        var way = new Way(tile, IsPaved);
        var random = site.Random;
        foreach (var (x, z) in tile.Cells)
        {
            if (MarkAt(tile, x, z) != '.' || way.Distance(x + .5f, z + .5f) < 1.6f || random.Next(CellsPerLitter) > 0 || IsBesideAPool(x, z))
                continue;
            string model = random.Pick(random.Next(3) == 0 ? Litter : Climate.Litter);
            site.PutFlat(model, site.Near(At(x + .5f, 0, z + .5f), .15f), random.Next(360), random.Between(.85f, 1.2f));
        }

        bool IsBesideAPool(int x, int z) =>
            Marks.IsPool(tile[x - 1, z]) || Marks.IsPool(tile[x + 1, z]) || Marks.IsPool(tile[x, z - 1]) || Marks.IsPool(tile[x, z + 1]);
    }

    /// <summary>
    /// Adds one of the island's relics, roughly facing the camera. A shining relic has a halo but no lamp, because lamps are slow.
    /// </summary>
    protected void AddRelic(Site site, Vector3 place, float size = 1)
    {
        string model = site.Random.Pick(Climate.Relics);
        site.Put(model, place, site.Random.Between(-15, 45), size * site.Random.Between(.95f, 1.1f));
        if (Model.Get(model) is var relic && relic.Note("halo") is [var height] && relic.Word("of") is { } paint)
            site.Glow(place + At(0, height * size, 0) + CameraInGame.ToCamera * .5f, 1.7f * size, relic.Paints[paint].Cover(.5f));
    }

    protected void AddGiant(Site site, Vector3 place, float size = 1) =>
        site.Put(site.Random.Pick(Climate.Giants), place, site.Random.Between(0, 40), size, lean: site.Random.Between(-4, 4));

    /// <summary>Returns the colour of the liquid in hollows at this place.</summary>
    protected Colour Ripple(Vector3 place)
    {
        var flood = Attire.Flood;
        float light = Noise(place.X * .7f, place.Z * .7f);
        return Colour.Mix(flood.Dark, flood.Light, light * light * 1.2f + Jitter(place).X * .06f);
    }
}
