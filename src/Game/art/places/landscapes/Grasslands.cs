/*
 * Gives the grasslands their look on top of OpenLand, which lays the ground and the path.
 * OpenLand.Lay calls Paint and Grow with the distance to the edge of the path; its Surround calls
 * them for the wilderness with a fixed distance of 9, and Plant for larger things. Wall builds the
 * borders of a tile and Stage the scenery around a boss, both chosen by the tile's name. Most
 * placement draws from the random numbers of the Site, so one more or one fewer draw changes
 * everything placed after it.
 */
namespace Game;

/// <summary>The grasslands: meadows with a trodden path, hedges and palisades, and the camp of the enemies.</summary>
public sealed partial class Grasslands : OpenLand
{
    /// <summary>
    /// Drawn has to be static, because arguments for a base constructor can't use the instance.
    /// </summary>
    public Grasslands(Climate climate) : base("Grasslands", Drawn(), new(climate, "Meadows")) { }

    public override Mood Mood => Climate.Meadows;

    protected override IReadOnlyDictionary<char, Thing> Things => Letters;

    /// <summary>
    /// Initialisers of properties run before the base constructor, so this array, Breakables and
    /// Litter already exist while that constructor runs.
    /// </summary>
    protected override Template[] Vases { get; } = [Furnishings.Amphora, Furnishings.RedVase, Furnishings.ClayPot];

    protected override Template[] Breakables { get; } = [Furnishings.Barrel, Furnishings.Crate, Furnishings.Basket];

    /// <summary>
    /// OpenLand.Lay lowers the ground by this much wherever the distance to the path's edge is
    /// below .1, so the step lies just outside the edge.
    /// </summary>
    protected override float Trodden => .05f;

    /// <summary>
    /// An average: Lay shifts the edge by up to .25 metres either way with noise, so half the width
    /// varies from .8 to 1.3.
    /// </summary>
    protected override float HalfWay => 1.05f;

    protected override (string level, string upright) Nooks => ("f&.r", ".&Ff");

    /// <summary>
    /// Names of models, not letters of the maps.
    /// </summary>
    protected override string[] Litter { get; } = ["Fern", "Rock2"];

    protected override Colour Paint(Vector3 place, float off)
    {
        var way = Attire["way"];
        if (off < .05f)
            return way.Shade(1.04f - .12f * Noise(place.X * .9f, place.Z * .9f));
        // The share of patches runs from -.15 to 1.15 as the noise goes from 0 to 1, so it reaches
        // both plain colours before the noise reaches its ends.
        var grass = Colour.Mix(Attire["grass"], Attire["patches"], Noise(place.X * .3f, place.Z * .3f) * 1.3f - .15f);
        // A strip beside the path takes 35% of its colour, which softens the border. The
        // wilderness, at distance 9, never gets this strip.
        return off < .42f ? Colour.Mix(grass, way, .35f) : grass;
    }

    protected override void Grow(Site site, Vector3 place, float off)
    {
        var random = site.Random;
        // Well inside the path there is at most a flat stone, with a chance of one in four. From
        // -.1 to .35 nothing grows, which keeps the edge clear.
        if (off < -.1f)
        {
            if (random.Next(4) == 0)
                Terrain.Slab(site.Ground, place, random.Between(.25f, .6f), 5, Attire.Any("slab", random, .16f), random);
            return;
        }
        // The order of the tests matters: GrowsGrass also adds the tufts, so it must not be called
        // near the path. At .5, for example, tufts may grow, but the next test rules out flowers.
        if (off < .35f || !GrowsGrass(site, place))
            return;
        // Flowers grow only in some areas, away from the path.
        if (off < .8f || Noise(place.X * .35f + 40, place.Z * .35f) < .68f)
            return;
        // Neighbouring flowers mostly share a colour, because slow noise picks it instead of a
        // random number. The offset of 90 samples another part of the noise than the test for
        // flowers does.
        var petals = Attire[Noise(place.X * .2f, place.Z * .2f + 90) < .5f ? "flower" : "bloom"];
        for (int i = 0; i < 3; i++)
            Terrain.Flower(site.Leaves, site.Near(place, .6f), petals, random);
    }

    protected override void Plant(Site site, Vector3 place, float fromTiles)
    {
        var random = site.Random;
        // Seven out of eight calls add nothing.
        if (random.Next(8) > 0)
            return;
        float size = random.Between(1.2f, 1.6f);
        // The limits for hiding the floor grow with the tree: size 1.4 gives 4.2 and 1.82. A place
        // that fails here can still get a low thing below, if it is more than .7 metres from the
        // tiles.
        if (fromTiles > 1.2f && !site.HidesFloor(place.X, place.Z, 3 * size, 1.3f * size))
        {
            site.Put(TreeAt(place), place, random.Next(360), size, lean: random.Between(-3, 3));
        }
        else if (fromTiles > .7f && random.Next(3) == 0)
        {
            site.Put(random.Pick("Bush", "Rock2", "Rock1", "Fern"), place, random.Next(360), random.Between(.8f, 1.1f));
        }
    }

    // ------------------------------------------------------------ borders of a meadow

    protected override void Wall(Site site, PlannedTile tile, Edge edge)
    {
        // A border this short, as at the steps of a cut corner, has room for one thing only.
        if (edge.Length == 1)
        {
            if (edge.IsHigh)
                Stake(site, edge.Place(edge.From + .5f, .4f), 1.1f);
            else
                site.Put("Rock1", edge.Place(edge.From + .5f, .5f), site.Random.Next(360), .75f);
            return;
        }
        // The palisade needs a high edge; low edges of that tile fall through to the hedge. Names
        // are compared as text, so a renamed tile gets a hedge without any error.
        if (edge.IsHigh && tile.Tile.Name == "Corner to the Side")
            Palisade(site, edge);
        else if (tile.Tile.Name is "Hayfield" or "Clearing" or "Woodcutters" or "Last Night's Camp" or "Ring of Stones")
            Rocks(site, edge);
        else
            Hedge(site, edge);
    }

    static void Stake(Site site, Vector3 place, float size) =>
        site.Put("Post", place, site.Random.Next(360), size * site.Random.Between(.92f, 1.08f), lean: site.Random.Between(-3, 3));

    static void Palisade(Site site, Edge edge)
    {
        // Rounds down and then spreads the stakes evenly, with one at each end. Length 4 gives 9
        // gaps of .44 metres, and so 10 stakes.
        int stakes = (int)(edge.Length / .42f);
        for (int i = 0; i <= stakes; i++)
            Stake(site, edge.Place(edge.From + (float)edge.Length * i / stakes, .45f), 1);
    }

    void Hedge(Site site, Edge edge)
    {
        // Stretches whole bushes to fill the edge. Length 5 gives 2 bushes of 2.5 metres, each
        // scaled by 1.19. Without the minimum of 1, a very short edge would divide by zero.
        int bushes = Math.Max(1, (int)MathF.Round(edge.Length / 2.1f));
        float length = (float)edge.Length / bushes;
        for (int i = 0; i < bushes; i++)
        {
            var place = edge.Place(edge.From + length * (i + .5f), .5f);
            // The scale comes before the turn, so that it stretches the bush along the edge. Every
            // second bush is turned round to hide the repetition.
            site.Things.Add(site.Prop(Climate.Hedge),
                Scale(length / 2.1f, edge.IsHigh ? 1.1f : .75f, 1) * TurnY(edge.Turn + (i % 2 * 180)) * Move(place));
        }
    }

    static void Rocks(Site site, Edge edge)
    {
        var random = site.Random;
        // The steps are random, so the last rock may stand up to 1.25 metres before the end of the
        // edge.
        for (float at = edge.From + .2f; at < edge.To; at += random.Between(.8f, 1.25f))
        {
            // Rock1 is listed twice, which gives it half of the picks.
            string model = random.Pick("Rock1", "Rock1", "Rock2", "Bush");
            site.Put(model, edge.Place(at, random.Between(.4f, .7f)), random.Next(360),
                (model == "Rock2" ? 1.3f : 1) * (edge.IsHigh ? random.Between(1, 1.5f) : random.Between(.7f, .95f)));
        }
    }

    protected override void Dress(Site site, PlannedTile tile)
    {
        // The shadow of a cloud.
        site.Patch(site.Near(tile.Middle + At(0, .5f, 0), 4), site.Random.Between(7, 10), Attire["mist"].Cover(.2f));
    }

    protected override void Stage(Site site, PlannedTile tile, Vector3 boss)
    {
        if (tile.Tile.Name == "Ring of Stones")
            AddStones(site, boss);
        else
            AddCamp(site, boss);
    }

    /// <summary>
    /// Adds a half circle of ancient stone gates behind the boss. A low stone replaces the gate that would be nearest to the camera.
    /// </summary>
    void AddStones(Site site, Vector3 boss)
    {
        // Angles start behind the boss, at negative z, and grow towards positive x. The stones
        // stand at -80, -40, 0, 40 and 80 degrees, and the low one is at 80.
        const float Radius = 5, Between = 40;
        Vector3 Around(float degrees, float radius) => boss + At(MathF.Sin(Radians(degrees)), 0, -MathF.Cos(Radians(degrees))) * radius;

        for (int i = -2; i <= 2; i++)
        {
            float degrees = i * Between;
            if (i < 2)
                site.Put("Trilithon", Around(degrees, Radius), -degrees, i == 0 ? 1.25f : 1.05f);
            else
                site.Put("Menhir", Around(degrees, Radius), -degrees, .8f);
            if (i != 0)
                AddGiant(site, Around(degrees * .8f, Radius + 2.4f), 1.1f);
        }
        // Flat stones in the shape of a wheel, with a shining ring in the middle.
        for (int i = 0; i < 24; i++)
        {
            // The rim has a stone every 15 degrees. Every fourth step also adds an inner one,
            // which makes six spokes 60 degrees apart.
            Terrain.Slab(site.Ground, boss + OnCircle(MathF.Tau * i / 24, 3.1f), 1.05f, 6, Attire.Any("slab", site.Random), site.Random);
            if (i % 4 == 0)
                Terrain.Slab(site.Ground, boss + OnCircle(MathF.Tau * i / 24, 1.9f), .9f, 6, Attire.Any("slab", site.Random), site.Random);
        }
        // The with expression changes a copy, so the lamp below still gets the full colour.
        site.Ground.Add(new Shape().Band(.86f, .98f, Attire["shine"] with { A = .3f }, .05f, 24), Move(boss));
        site.Lamp(Around(0, Radius - .8f) + At(0, 1.8f, 0), Attire["shine"], 1.1f, 3).HaloNearer = .5f;
    }

    /// <summary>
    /// Adds a half circle of stakes behind the boss, with a gate in the middle and a banner at each end. The side towards the party is
    /// open.
    /// </summary>
    void AddCamp(Site site, Vector3 boss)
    {
        // Degrees from the line behind the boss. The first stakes, at 19, leave about 3.2 metres
        // for the gate; an end beyond 90 brings the arms slightly around the boss.
        const float Radius = 4.9f, Gap = 19, End = 100;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Only x is mirrored, so both sides use the same angles.
            Vector3 Around(float degrees, float radius) => boss + At(side * MathF.Sin(Radians(degrees)), 0, -MathF.Cos(Radians(degrees))) * radius;

            // Makes 18 stakes on each side, about .4 metres apart, the last at 98.9 degrees.
            for (float degrees = Gap; degrees <= End; degrees += 4.7f)
            {
                // Stakes in the east stand between the camera and the fight, so they get lower and lower.
                Stake(site, Around(degrees, Radius), side < 0 ? 1.1f : float.Lerp(1.1f, .5f, (degrees - Gap) / (End - Gap)));
            }
            site.Tall("Banner", Around(End + 4, Radius - .2f), 15, 1.1f, 0);
            AddGiant(site, Around(46, Radius + 1.5f), 1.15f);
        }
        site.Put("Gate", boss - At(0, 0, Radius - .2f), 0, 1.05f);
    }

    protected override Shape Leaf(Random random)
    {
        var leaf = new Shape();
        for (int i = 0; i < 5; i++)
        {
            // Five planks at .2, .6, 1, 1.4 and 1.8 fill a leaf 2 metres wide that begins at x =
            // 0. Their uneven tops taper to points .35 higher.
            float x = .2f + i * .4f, top = 1.6f + random.Between(-.06f, .08f);
            var wood = Colour.Hex(random.Pick<uint>(0xa8733f, 0x9a6838, 0xb37d48));
            leaf.Add(new Shape().Loft(wood, 6, 2, (.08f, .18f, .14f), (top, .17f, .13f), (top + .35f, .01f, .01f)), Move(x, 0, 0));
        }
        // Two boards across the planks, which reach further forward than the wood behind them.
        foreach (float y in (ReadOnlySpan<float>)[.5f, 1.25f])
            leaf.Box(At(.03f, y - .08f, .1f), At(1.97f, y + .08f, .2f), Colour.Hex(0x7c5230));
        return leaf;
    }

    /// <summary>
    /// Each model is scaled before it is moved, so the offsets are in final metres.
    /// </summary>
    protected override Shape Doorpost(Site site) =>
        new Shape().Add(site.Prop("Post"), Scale(1.3f) * Move(.3f, 0, .1f)).Add(site.Prop("Banner"), Scale(.95f) * TurnY(8) * Move(1.2f, 0, .6f));
}
