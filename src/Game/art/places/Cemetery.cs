/*
 * Gives the graveyard its colours, plants, fences, paving and doors by overriding what OpenLand
 * asks for. The overrides mostly work on a Site: they put props, slabs and glows into it and draw
 * from its random generator. That generator is shared, so one more or one fewer draw changes
 * everything drawn after it. Dress calls Pave before it draws anything itself.
 */
namespace Game;

/// <summary>Graves under the moon: cold stone and moss, warm lanterns, green fire, and mist where nobody fights.</summary>
public sealed partial class Cemetery : OpenLand
{
    public Cemetery() : base("Cemetery", Drawn()) { }

    /// <summary>
    /// The fog and both ends of the backdrop have the same colour, so that distant ground fades
    /// into the background without a visible border. Change the three together.
    /// </summary>
    public override Mood Mood { get; } = Mood.Night with
    {
        Direction = new(.40f, -1, -.42f),
        Sun = new(.36f, .58f, .78f),
        Ground = new(.03f, .06f, .10f),
        Sky = new(.07f, .14f, .21f),
        FogColour = Colour.Hex(0x0d2430),
        FogFrom = 20,
        FogTo = 42,
        Mist = Colour.Hex(0x3d858c, .25f),
        Rim = .9f,
        Backdrop = new() { Top = Colour.Hex(0x0d2430), Bottom = Colour.Hex(0x0d2430) },
    };

    protected override IReadOnlyDictionary<char, Thing> Things => Letters;

    protected override Template[] Vases { get; } = [Furnishings.Urn, Furnishings.ClayPot];

    protected override Template[] Breakables { get; } = [Furnishings.Coffin, Furnishings.Barrel, Furnishings.Crate];

    protected override float Trodden => 0;

    protected override float HalfWay => 1.1f;

    protected override Pools.Liquid Water => Pools.Swamp;

    /// <summary>
    /// The share of grey falls as off grows: .5 at off 0, .35 at .1, and none from a third onwards.
    /// The grass noise is stretched to run from -.2 to 1.2, which widens the areas of pure colour.
    /// </summary>
    protected override Colour Paint(Vector3 place, float off)
    {
        var grass = Colour.Mix(Colour.Hex(0x1f4542), Colour.Hex(0x376656), Noise(place.X * .35f, place.Z * .35f) * 1.4f - .2f);
        return Colour.Mix(grass, Colour.Hex(0x4a5a60), .5f - off * 1.5f);
    }

    protected override void Grow(Site site, Vector3 place, float off)
    {
        if (off < .05f)
            return;
        for (int i = 0; i < 2; i++)
        {
            Terrain.Tuft(site.Leaves, site.Near(place, .5f), .3f, site.Pick(0x5a9f80, 0x4f8f74, 0x3d7560), site.Random);
        }
        // Flowers that shine by themselves, in families; elsewhere lost stones.
        if (off > .8f && Noise(place.X * .4f + 40, place.Z * .4f) > .8f)
        {
            for (int i = 0; i < 3; i++)
            {
                // The colour noise changes four times more slowly than the noise that places the
                // flowers, so neighbouring families tend to match. It is read at place, not at
                // each flower, so the three always share a colour.
                var petals = Colour.Hex(Noise(place.X * .1f, place.Z * .1f) > .5f ? 0x4f9ccfu : 0x8468c8u, .6f);
                Terrain.Flower(site.Leaves, site.Near(place, .5f), petals, site.Random);
            }
        }
        else if (site.Random.Next(9) == 0)
            Terrain.Slab(site.Ground, place, site.Random.Between(.25f, .5f), 5, site.Pick(0x5f7480, 0x4c606c), site.Random);
    }

    protected override void Plant(Site site, Vector3 place, float fromTiles)
    {
        var random = site.Random;
        // One draw from 0 to 59 decides everything, so the cases exclude each other: 0 and 1 are
        // trees, 3 is mist, 13 and above a tombstone, and 31 and above also a grave.
        int luck = random.Next(60);
        // Floor, because a plain cast rounds towards zero and would merge the cells on both sides
        // of 0.
        int x = (int)MathF.Floor(place.X), z = (int)MathF.Floor(place.Z);
        if (luck < 2 && fromTiles > 1.5f && !site.HidesFloor(place.X, place.Z, 4.5f, 1.5f))
        {
            if (luck == 0)
                site.Put("DeadTree", place, random.Next(360), random.Between(1.1f, 1.4f));
            else
                site.Put("WoodsPine", place, random.Next(360), random.Between(1.2f, 1.6f), "NightPine");
        }
        else if (x % 3 == 0 && z % 4 == 0 && luck > 12 && fromTiles > .9f && !site.HidesFloor(place.X, place.Z, 1.3f))
        {
            // The dead lie in rows.
            var head = At(x + .5f + random.Between(-.2f, .2f), 0, z + .5f);
            site.Put(random.Pick("Tomb1", "Tomb1", "Tomb2", "Tomb3", "Tomb4"), head, random.Between(-8, 8), 1.1f, lean: random.Between(-6, 6));
            // The grave's middle is at z + 1.65, so its far end can reach the cell at z + 2, which
            // must not belong to a tile.
            if (luck > 30 && site.Plan.TileAt(x, z + 2) is null)
                site.Put("Grave", head + At(0, 0, 1.15f));
        }
        if (luck == 3)
            site.Patch(place + At(0, random.Between(.3f, .8f), 0), random.Between(3.5f, 6.5f), 0x86c8cc, .2f);
    }

    protected override void Wall(Site site, PlannedTile tile, Edge edge)
    {
        var random = site.Random;
        if (edge.Length == 1)
        {
            // Higher than the fences that end in it.
            site.Put("Pillar", edge.Place(edge.From + .5f, .4f), 0, edge.IsHigh ? 1.2f : 1.05f);
            return;
        }
        if (edge.IsHigh && edge.Length > 5)
            site.Copy(Furnishings.Lantern, edge.Place(edge.From + edge.Length * random.Between(.35f, .65f), .15f), edge.Turn);
        // Pieces are about 2.3 long, then stretched to fill the edge exactly: length 8 gives 3
        // pieces of 2.67.
        int parts = Math.Max(1, (int)MathF.Round(edge.Length / 2.3f));
        float length = (float)edge.Length / parts, height = edge.IsHigh ? 1.15f : .55f;
        for (int i = 0; i < parts; i++)
        {
            var place = edge.Place(edge.From + length * (i + .5f), .42f);
            float turn = edge.IsLevel ? 0 : 90;
            // Here and there the fence has fallen.
            if (random.Next(9) == 0)
                site.Put("Rubble", place, random.Next(360), .7f);
            else
                site.Things.Add(Props.Get("Fence"), Scale(length / 2, height, 1) * TurnZ(random.Between(-1.5f, 1.5f)) * TurnY(turn) * Move(place));
            // Pillars stand only at the joints between pieces, so 3 pieces get 2, even beside a
            // fallen one.
            if (i > 0)
                site.Things.Add(Props.Get("Pillar"), Scale(.85f, edge.IsHigh ? 1 : .6f, .85f) * Move(edge.Place(edge.From + length * i, .42f)));
        }
    }

    protected override void Dress(Site site, PlannedTile tile)
    {
        Pave(site, tile);
        var random = site.Random;
        if (tile.Tile.Kind == TileKind.Boss)
            site.Lamp(tile.Middle + At(0, 1.3f, -3.2f), new(.2f, 1.5f, 1.15f), 0x30c090, 3.4f, .15f);
        for (int i = 0; i < 5; i++)
        {
            // Wisps and mist keep to the sides.
            float side = i % 2 == 0 ? -1 : 1;
            // At most .48 of the width from the middle, so the centre of the mist stays inside the
            // tile.
            var place = tile.Middle + At(side * random.Between(.3f, .48f) * tile.Tile.Width, 0, random.Between(-.45f, .45f) * tile.Tile.Depth);
            site.Patch(place + At(0, random.Between(.3f, .8f), 0), random.Between(3.5f, 5.5f), 0x86c8cc, .2f);
            // All five rounds leave mist, but only the first three add a wisp.
            if (i > 2)
                continue;
            var wisp = place + At(0, random.Between(.9f, 1.7f), 0);
            site.Glow(wisp, 1.2f, 0x20b8b0, .47f);
            site.Glow(wisp, .36f, 0xc8fff0);
        }
    }

    /// <summary>Slabs along the way, each with grass around it.</summary>
    static void Pave(Site site, PlannedTile tile)
    {
        const float Room = .58f;
        var way = new Way(tile, isPaved: false);
        var stones = new List<Vector3>();
        // Throws random points and keeps those that fit, four tries per cell: 576 for a tile of 12
        // by 12. The fixed number ends the loop even when no room is left.
        for (int i = 0; i < tile.Tile.Width * tile.Tile.Depth * 4; i++)
        {
            var place = At(tile.X + site.Random.NextSingle() * tile.Tile.Width, 0, tile.Z + site.Random.NextSingle() * tile.Tile.Depth);
            if (way.Distance(place.X, place.Z) > 1.15f || Marks.IsPool(tile[(int)MathF.Floor(place.X), (int)MathF.Floor(place.Z)])
                || stones.Exists(stone => Vector3.DistanceSquared(stone, place) < Room * Room))
                continue;
            stones.Add(place);
            Terrain.Slab(site.Ground, place, site.Random.Between(.65f, 1), 6, site.Pick(0x7f93a0, 0x708596, 0x8b9faa), site.Random);
        }
    }

    protected override Shape Leaf(Random random)
    {
        var iron = Colour.Hex(0x3c4d62);
        // The top rises from 1.7 at x = -1 to 2.05 at x = 1. Moving the grille by 1 puts one side
        // of the leaf at x = 0, with the shorter post there and the taller one at the far side.
        var leaf = Masonry.Portcullis(.98f, .12f, x => 1.7f + .35f * (x + 1) / 2, 6, iron);
        return new Shape().Add(leaf, Move(1, 0, 0)).Box(At(0, .1f, -.07f), At(.1f, 1.8f, .07f), iron.Shade(1.3f)).Box(At(1.88f, .1f, -.07f), At(1.98f, 2.1f, .07f), iron.Shade(1.3f));
    }

    protected override void Doorposts(Site site, Vector3 door, float half)
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // For a half width of 2, the pillars stand 2.45 from the middle of the door, clear of
            // the opening.
            var place = door + At(side * (half + .45f), 0, 0);
            site.Put("Pillar", place, 0, 1.45f);
            site.Copy(Furnishings.Brazier, place + At(side * .2f, 0, 1.1f), 0);
        }
    }
}
