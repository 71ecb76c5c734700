namespace Game;

// What no map says: the things of the island, litter, and what stands where a doorway was walled up.
partial class Place
{
    /// <summary>One in so many free cells has litter.</summary>
    const int Tidiness = 7;

    /// <summary>What the landscape itself leaves lying around.</summary>
    protected abstract string[] Litter { get; }

    /// <summary>Letters for the cells before a doorway that leads nowhere: from west to east, and from north to south.</summary>
    protected abstract (string level, string upright) Nooks { get; }

    /// <summary>Maps keep all their doorways clear. Those that are walled up would leave the middle of a wall bare.</summary>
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

    /// <summary>The way stays clean: that is where most of the fighting is.</summary>
    void Strew(Site site, PlannedTile tile)
    {
        var way = new Way(tile, IsPaved);
        var random = site.Random;
        foreach (var (x, z) in tile.Cells)
        {
            if (MarkAt(tile, x, z) != '.' || way.Distance(x + .5f, z + .5f) < 1.6f || random.Next(Tidiness) > 0 || IsBesideAPool(x, z))
                continue;
            string model = random.Pick(random.Next(3) == 0 ? Litter : Climate.Litter);
            site.PutFlat(model, site.Near(At(x + .5f, 0, z + .5f), .15f), random.Next(360), random.Between(.85f, 1.2f));
        }

        bool IsBesideAPool(int x, int z) =>
            Marks.IsPool(tile[x - 1, z]) || Marks.IsPool(tile[x + 1, z]) || Marks.IsPool(tile[x, z - 1]) || Marks.IsPool(tile[x, z + 1]);
    }

    /// <summary>Turned more or less to the camera. Those that shine have a halo but no lamp: a room can't afford more of them.</summary>
    protected void AddRelic(Site site, Vector3 place, float size = 1)
    {
        string model = site.Random.Pick(Climate.Relics);
        site.Put(model, place, site.Random.Between(-15, 45), size * site.Random.Between(.95f, 1.1f));
        if (Model.Get(model) is var relic && relic.Note("halo") is [var height] && relic.Word("of") is { } paint)
            site.Glow(place + At(0, height * size, 0) + CameraInGame.ToCamera * .5f, 1.7f * size, relic.Paints[paint].Cover(.5f));
    }

    protected void AddGiant(Site site, Vector3 place, float size = 1) =>
        site.Put(site.Random.Pick(Climate.Giants), place, site.Random.Between(0, 40), size, lean: site.Random.Between(-4, 4));

    /// <summary>The surface of what fills a hollow.</summary>
    protected Colour Ripple(Vector3 place)
    {
        var flood = Attire.Flood;
        float light = Noise(place.X * .7f, place.Z * .7f);
        return Colour.Mix(flood.Dark, flood.Light, light * light * 1.2f + Jitter(place).X * .06f);
    }
}
