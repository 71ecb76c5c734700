namespace Game;

/// <summary>The cemetery: graves in the moonlight, with pale stones, lanterns, ghostly lights and mist.</summary>
public sealed partial class Cemetery : OpenLand
{
    /// <summary>Radius of the paved plaza around the boss, in metres.</summary>
    const float Plaza = 2.9f;

    public Cemetery(Climate climate) : base("Cemetery", Drawn(), new(climate, "Graves")) { }

    public override Mood Mood => Climate.Graves;

    protected override IReadOnlyDictionary<char, Thing> Things => Letters;

    protected override Template[] Vases { get; } = [Furnishings.Urn, Furnishings.ClayPot];

    protected override Template[] Breakables { get; } = [Furnishings.Coffin, Furnishings.Barrel, Furnishings.Crate];

    protected override float Trodden => 0;

    protected override float HalfWay => 1.1f;

    protected override (string level, string upright) Nooks => ("t&.t", "tgtg");

    protected override string[] Litter { get; } = ["Ledger", "Ledger", "Wreath", "Bones"];

    protected override Colour Paint(Vector3 place, float off)
    {
        var grass = Colour.Mix(Attire["grass"], Attire["patches"], Noise(place.X * .35f, place.Z * .35f) * 1.4f - .2f);
        return Colour.Mix(grass, Attire["way"], .5f - off * 1.5f);
    }

    protected override void Grow(Site site, Vector3 place, float off)
    {
        if (off < .05f || !GrowsGrass(site, place))
            return;
        // Groups of glowing flowers in a few areas, and single stones elsewhere.
        if (off > .8f && Noise(place.X * .4f + 40, place.Z * .4f) > .8f)
        {
            for (int i = 0; i < 3; i++)
            {
                var petals = Attire[Noise(place.X * .1f, place.Z * .1f) > .5f ? "flower" : "bloom"] with { A = .6f };
                Terrain.Flower(site.Leaves, site.Near(place, .5f), petals, site.Random);
            }
        }
        else if (site.Random.Next(9) == 0)
            Terrain.Slab(site.Ground, place, site.Random.Between(.25f, .5f), 5, Attire.Any("slab", site.Random).Shade(.72f), site.Random);
    }

    protected override void Plant(Site site, Vector3 place, float fromTiles)
    {
        var random = site.Random;
        int luck = random.Next(60);
        int x = (int)MathF.Floor(place.X), z = (int)MathF.Floor(place.Z);
        if (luck < 2 && fromTiles > 1.5f && !site.HidesFloor(place.X, place.Z, 4.5f, 1.5f))
        {
            site.Put(luck == 0 ? "DeadTree" : TreeAt(place), place, random.Next(360), random.Between(1.1f, 1.45f));
        }
        else if (x % (fromTiles < 5 ? 2 : 4) == 0 && z % 3 == 0 && luck > 12 && fromTiles is > .7f and < 11 && !site.HidesFloor(place.X, place.Z, 1))
        {
            // Graves are in rows. Near the tiles, where the camera passes, they are closer together.
            var head = At(x + .5f + random.Between(-.2f, .2f), 0, z + .5f);
            site.Put(random.Pick("Tomb1", "Tomb1", "Tomb2", "Tomb3", "Tomb4"), head, random.Between(-8, 8), 1.1f, lean: random.Between(-6, 6));
            if (luck > 30 && site.Plan.TileAt(x, z + 2) is null)
                site.Put("Grave", head + At(0, 0, 1.15f));
        }
        if (luck == 3)
            site.Patch(place + At(0, random.Between(.3f, .8f), 0), random.Between(3.5f, 6.5f), Attire["mist"].Cover(.2f));
    }

    protected override void Wall(Site site, PlannedTile tile, Edge edge)
    {
        var random = site.Random;
        if (edge.Length == 1)
        {
            // A border of a single cell gets a pillar instead of a fence.
            site.Put("Pillar", edge.Place(edge.From + .5f, .4f), 0, edge.IsHigh ? 1.05f : .8f);
            return;
        }
        if (edge.IsHigh && edge.Length > 5 && tile.Tile.Kind == TileKind.Passage)
            Fixture.Lantern.Put(site, edge.Place(edge.From + edge.Length * random.Between(.35f, .65f), .15f), edge.Turn - 90);
        int parts = Math.Max(1, (int)MathF.Round(edge.Length / 2.3f));
        float length = (float)edge.Length / parts, height = edge.IsHigh ? 1.15f : .55f;
        for (int i = 0; i < parts; i++)
        {
            var place = edge.Place(edge.From + length * (i + .5f), .42f);
            float turn = edge.IsLevel ? 0 : 90;
            // A few parts of the fence have collapsed.
            if (random.Next(9) == 0)
                site.Put("Rubble", place, random.Next(360), .7f);
            else
                site.Things.Add(site.Prop("Fence"), Scale(length / 2, height, 1) * TurnZ(random.Between(-1.5f, 1.5f)) * TurnY(turn) * Move(place));
            if (i > 0)
                site.Things.Add(site.Prop("Pillar"), Scale(.85f, edge.IsHigh ? 1 : .6f, .85f) * Move(edge.Place(edge.From + length * i, .42f)));
        }
    }

    protected override void Dress(Site site, PlannedTile tile)
    {
        Pave(site, tile);
        var random = site.Random;
        for (int i = 0; i < tile.Tile.Width * tile.Tile.Depth / 30; i++)
        {
            // Ghostly lights and mist stay away from the middle of the tile.
            float side = i % 2 == 0 ? -1 : 1;
            var place = tile.Middle + At(side * random.Between(.2f, .45f) * tile.Tile.Width, 0, random.Between(-.45f, .45f) * tile.Tile.Depth);
            if (i < 3)
                site.Patch(place + At(0, random.Between(.3f, .8f), 0), random.Between(3.5f, 5.5f), Attire["mist"].Cover(.2f));
            var wisp = place + At(0, random.Between(.9f, 1.7f), 0);
            site.Glow(wisp, 1.3f, Attire["glow"].Cover(.4f));
            site.Glow(wisp, .36f, Attire["shine"]);
        }
    }

    protected override void Stage(Site site, PlannedTile tile, Vector3 boss)
    {
        if (tile.Tile.Name == "Lantern Yew")
            AddPetals(site, boss);
        else
            AddPlaza(site, boss);
    }

    /// <summary>Adds grave slabs around the boss, arranged like the petals of a flower, and candles around them.</summary>
    void AddPetals(Site site, Vector3 boss)
    {
        foreach (var (petals, radius, size) in (ReadOnlySpan<(int, float, float)>)[(7, 1.2f, 1), (13, 2.5f, 1.15f)])
        {
            for (int i = 0; i < petals; i++)
            {
                float angle = MathF.Tau * (i + .5f) / petals;
                site.PutFlat("Ledger", boss + OnCircle(angle, radius), 90 - Degrees(angle), size);
            }
        }
        for (int i = 0; i < 13; i += 2)
            site.PutFlat("Candles", boss + OnCircle(MathF.Tau * i / 13, 3.3f), i * 50, .9f);
        site.Lamp(boss + At(0, 1.2f, -3.3f), Attire["glow"], 1.2f, 3).HaloNearer = 1.2f;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            AddGiant(site, boss + At(side * 5.6f, 0, -5.4f), 1.15f);
    }

    /// <summary>Adds a round plaza in front of the crypt. Light falls on it from the crypt's open door.</summary>
    void AddPlaza(Site site, Vector3 boss)
    {
        const float Step = .68f;
        for (int ring = 0; ring * Step < Plaza; ring++)
        {
            int stones = Math.Max(1, ring * 7);
            for (int i = 0; i < stones; i++)
            {
                var place = boss + OnCircle(MathF.Tau * (i + ring * .3f) / stones, ring * Step);
                Terrain.Slab(site.Ground, place, 1, 5, Attire.Any("slab", site.Random).Shade(ring % 2 == 0 ? 1.12f : .98f), site.Random);
            }
        }
        site.Lamp(boss + At(0, 1.3f, -3), Attire["glow"], 1.2f, 3.4f).HaloNearer = 1.5f;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            site.Put("Fence", boss + At(side * 4.2f, 0, -4.2f), 0, 1.2f);
            site.Put("Pillar", boss + At(side * 5.5f, 0, -4.2f), 0, 1.15f);
            AddGiant(site, boss + At(side * 4.6f, 0, -5.6f), 1.15f);
        }
    }

    /// <summary>Adds paving stones on the path.</summary>
    void Pave(Site site, PlannedTile tile)
    {
        const float Room = .58f;
        var way = new Way(tile, IsPaved);
        float plaza = tile.Tile.Kind == TileKind.Boss ? Plaza + .45f : 0;
        var stones = new List<Vector3>();
        for (int i = 0; i < tile.Tile.Width * tile.Tile.Depth * 4; i++)
        {
            var place = At(tile.X + site.Random.NextSingle() * tile.Tile.Width, 0, tile.Z + site.Random.NextSingle() * tile.Tile.Depth);
            if (way.Distance(place.X, place.Z) > 1.15f || Marks.IsPool(tile[(int)MathF.Floor(place.X), (int)MathF.Floor(place.Z)])
                || Vector2.Distance(way.Crossing, new(place.X, place.Z)) < plaza
                || stones.Exists(stone => Vector3.DistanceSquared(stone, place) < Room * Room))
                continue;
            stones.Add(place);
            Terrain.Slab(site.Ground, place, site.Random.Between(.65f, 1), 6, Attire.Any("slab", site.Random, .11f), site.Random);
        }
    }

    protected override Shape Leaf(Random random)
    {
        var iron = Colour.Hex(0x3c4d62);
        var leaf = Masonry.Portcullis(.98f, .12f, x => 1.7f + .35f * (x + 1) / 2, 6, iron);
        return new Shape().Add(leaf, Move(1, 0, 0)).Box(At(0, .1f, -.07f), At(.1f, 1.8f, .07f), iron.Shade(1.3f))
            .Box(At(1.88f, .1f, -.07f), At(1.98f, 2.1f, .07f), iron.Shade(1.3f));
    }

    protected override Shape Doorpost(Site site) => new Shape().Add(site.Prop("Pillar"), Scale(1.45f) * Move(.45f, 0, 0));
}
