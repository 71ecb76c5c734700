namespace Game;

/// <summary>The deep dungeons: dark halls with torches, and a path of paving stones that leads to the boss.</summary>
public sealed partial class DeepDungeons : Place
{
    /// <summary>Height of walls for which <see cref="Edge.IsHigh"/> is true, in metres.</summary>
    const float High = 2.5f;

    /// <summary>Height of walls for which <see cref="Edge.IsHigh"/> is false, in metres.</summary>
    const float Low = .5f;

    /// <summary>Distance from the edge of the floor to the middle of a wall, in metres.</summary>
    const float Behind = .3f;

    static readonly Vector3 Brick = At(1, .5f, .6f);

    /// <summary>Height of the liquid around the halls of some islands, in metres.</summary>
    const float LiquidHeight = -1.15f;

    /// <summary>Special floors, by room: a colour that is mixed into the island's own, and whether the floor is chequered.</summary>
    static readonly Dictionary<string, (uint tint, bool isChequered)> Floors = new()
    {
        ["Library"] = (0x7c4c30, false),
        ["Vault of the Kings"] = (0x30506c, false),
        ["Chapel"] = (0x5c5488, true),
        ["Deep Forge"] = (0x504044, false),
        ["Glowing Cave"] = (0x385c74, false),
        ["Throne Room"] = (0x484068, true),
        ["Guardroom"] = (0x7c4838, false),
        ["Gaol"] = (0x3c5058, false),
        ["Stone Mouth"] = (0x405860, false),
    };

    public DeepDungeons(Climate climate) : base("Deep Dungeons", Drawn(), new(climate, "Halls")) { }

    public override Mood Mood => Climate.Halls;

    protected override bool IsPaved => true;

    protected override (string level, string upright) Nooks => (".&.R", "R.&.");

    protected override string[] Litter { get; } = ["LooseBricks", "LooseBricks", "Bones"];

    protected override IReadOnlyDictionary<char, Thing> Things => Letters;

    protected override Template[] Vases { get; } = [Furnishings.BlueVase, Furnishings.RedVase, Furnishings.Amphora];

    protected override Template[] Breakables { get; } = [Furnishings.Barrel, Furnishings.Barrel, Furnishings.Crate];

    // ------------------------------------------------------------ floors and walls

    protected override void Lay(Site site, PlannedTile tile)
    {
        site.Land.Join(Land(tile, (x, z) => Rock(x, z, site.Plan.DistanceTo(x, z)), place => RockColour(place, 0), static mark => mark == Tile.Wall));
        bool isSpecial = Floors.TryGetValue(tile.Tile.Name, out var own);
        var floor = Colour.Mix(Attire["floor"], Colour.Hex(own.tint), isSpecial ? .25f : 0);
        var way = new Way(tile, IsPaved);
        foreach (var (x, z) in tile.Cells)
        {
            char mark = tile[x, z];
            if (mark == Tile.Wall)
                continue;
            if (Marks.IsPool(mark))
            {
                Pools.Add(site, tile, x, z, mark == Marks.Fire ? Pools.Lava : Attire.Flood);
                continue;
            }
            float far = way.Distance(x + .5f, z + .5f);
            float shade = own.isChequered ? ((x + z) & 1) * .24f - .12f : site.Random.Between(-.11f, .11f);
            var stone = far < 1.1f && tile.Tile.Kind != TileKind.Boss ? Attire.Any("way", site.Random, .07f) : floor.Shade(1 + shade);
            if (far is > 1.1f and < 2.1f)
                stone = stone.Shade(.9f);
            Masonry.Paver(site.Land, x, z, 1, stone, site.Random);
            if (mark == '.' && far > 1.6f && site.Random.Next(70) == 0)
                site.PutFlat("Grate", At(x + .5f, 0, z + .5f));
        }
    }

    /// <summary>Builds the rock around the halls, which slopes down into the dark.</summary>
    protected override IEnumerable<SceneObject> Surround(DungeonPlan plan, Transform parent, int seed) => new Surroundings
    {
        Attire = Attire,
        Reach = (7, 6, 8),
        Height = Rock,
        Paint = RockColour,
        Grow = (site, place, far) =>
        {
            var random = site.Random;
            if (far > 4 || random.Next(11) > 0)
                return;
            place.Y = Rock(place.X, place.Z, far) - .1f;
            int luck = random.Next(10);
            if (luck == 0)
                Fixture.Crystal.Put(site, place, random.Next(360));
            else if (luck < 3 && far > 1 && !site.HidesFloor(place.X, place.Z, 3.6f + place.Y, 1))
                AddGiant(site, place);
            else if (luck < 5 && far < 2.5f)
                AddRelic(site, place, 1.1f);
            else
                site.Put(random.Pick("Stalagmite", "Rubble", "Rubble", "Mushrooms"), place, random.Next(360),
                    random.Between(.8f, 1.2f), far > 2 ? "DarkRock" : null);
        },
    }.Build(plan, parent, seed);

    float Rock(float x, float z, float far)
    {
        float rock = -.35f - far * .55f - Noise(x * .55f, z * .55f) * MathF.Min(far, 2) * .8f;
        return Climate.Flood is null ? rock : MathF.Max(rock, LiquidHeight);
    }

    Colour RockColour(Vector3 place, float far)
    {
        bool isFlooded = Climate.Flood is not null && place.Y < LiquidHeight + .05f;
        var near = isFlooded ? Ripple(place) : Attire["rock"].Shade(1.08f - .26f * Noise(place.X * .8f, place.Z * .8f));
        return Colour.Mix(near, Mood.FogColour with { A = near.A }, far / 6);
    }

    protected override void Wall(Site site, PlannedTile tile, Edge edge)
    {
        var random = site.Random;
        Colour Stone() => Attire.Any("brick", random);
        if (edge.Length == 1)
        {
            // The post fills its cell. Otherwise there would be a gap beside it.
            var corner = edge.Place(edge.From + .5f, .5f);
            site.Post(Post(edge.IsHigh ? High + .25f : Low + .35f, .5f, corner), corner);
            return;
        }

        // Walls reach into corners, so that no gap is left there.
        float from = edge.From - (edge.StartsInCorner ? .6f : 0), to = edge.To + (edge.EndsInCorner ? .6f : 0), middle = (from + to) / 2;
        float height = edge.IsHigh ? High : Low;
        var wall = Masonry.Wall(from - middle, to - middle, _ => height + .1f, Brick, Stone, random);
        var caps = new Shape();
        float stones = MathF.Max(1, MathF.Round(to - from)), length = (to - from) / stones;
        for (int i = 0; i < stones; i++)
        {
            // The stones on top of the wall are lighter than the others.
            float left = from + i * length - middle;
            caps.Box(At(left + .015f, height, -.4f), At(left + length - .015f, height + .13f + random.Between(0, .04f), .4f), Stone().Shade(1.28f));
        }
        var place = edge.Place(middle, Behind);
        wall.Join(Attire.Settle(caps, place));
        var turn = edge.IsLevel ? Matrix4x4.Identity : TurnY(90);
        if (edge.IsHigh && edge.Side == Compass.North && site.HidesFloor(middle, place.Z - .5f, High))
        {
            site.Tall("High Wall", new Shape().Add(wall, turn), place, Marks.WallLayer);
            return;
        }
        site.Walls.Add(wall, turn * Move(place));
        // The high wall behind the boss has no torches, because the throne or the stone mouth is there.
        if (edge.IsHigh && !(tile.Tile.Kind == TileKind.Boss && edge.IsLevel))
            Decorate(site, edge);
    }

    /// <summary>
    /// Builds a post from blocks, with a foot and a cap. Its colours depend only on the place, because two walls may build the same post.
    /// </summary>
    Shape Post(float height, float half, Vector3 place)
    {
        const float Foot = .22f, Cap = .2f;
        var post = new Shape();
        Shape Part(float wider, float from, float to, float shade) => new Shape().Box(At(-half - wider, from, -half - wider),
            At(half + wider, to, half + wider), Attire["brick"].Shade(shade + .06f * Jitter(place, from).X));

        int blocks = Math.Max(1, (int)MathF.Round((height - Foot - Cap) / .58f));
        float block = (height - Foot - Cap) / blocks;
        post.Join(Part(.08f, 0, Foot, 1.05f));
        for (int i = 0; i < blocks; i++)
            post.Join(Part(i % 2 * .03f, Foot + i * block, Foot + (i + 1) * block, i % 2 == 0 ? 1.22f : 1.08f));
        return post.Join(Attire.Settle(Part(.09f, height - Cap, height, 1.4f), place));
    }

    /// <summary>
    /// Adds torches to a wall at equal distances. If there is room, adds a pennant and the island's own decoration beside each torch.
    /// </summary>
    void Decorate(Site site, Edge edge)
    {
        int torches = Math.Max(1, (int)MathF.Round(edge.Length / 5.5f));
        float step = (float)edge.Length / torches, side = site.Random.Pick(-1, 1) * step * .28f;
        for (int i = 0; i < torches; i++)
        {
            float at = edge.From + step * (i + .5f);
            Fixture.Torch.Put(site, edge.Place(at, -.16f, 1.75f), edge.Turn);
            if (step < 3.5f)
                continue;
            site.Walls.Add(site.Prop("Pennant"), TurnY(edge.Turn) * Move(edge.Place(at + side, -.08f, 2.25f)));
            site.Walls.Add(site.Prop(Climate.Hanging), TurnY(edge.Turn) * Move(edge.Place(at - side, -.02f, High)));
        }
    }

    protected override void Stage(Site site, PlannedTile tile, Vector3 boss)
    {
        if (tile.Tile.Name == "Stone Mouth")
            AddMouth(site, tile, boss);
        else
            AddThrone(site, tile, boss);
    }

    /// <summary>
    /// Adds a stone head with fire in its mouth. Two glowing lines lead from the head to the star on which the boss stands.
    /// </summary>
    void AddMouth(Site site, PlannedTile tile, Vector3 boss)
    {
        const float Half = 2.5f, Line = .09f;
        Colour stone = Attire["way"], glow = Attire["glow"] with { A = .3f };
        var star = new Shape();
        foreach (int turn in (ReadOnlySpan<int>)[0, 45])
        {
            // The star is made of two squares, each with a glowing outline.
            star.Add(new Shape().Quad(At(-Half, .02f, -Half), At(-Half, .02f, Half), At(Half, .02f, Half), At(Half, .02f, -Half),
                stone.Shade(.78f)), TurnY(turn));
            for (int side = 0; side < 4; side++)
                star.Add(new Shape().Box(At(-Half, 0, Half - Line), At(Half, .04f, Half), glow), TurnY(turn + side * 90));
        }
        star.Band(1.55f, 1.65f, glow, .04f).Band(0, 1.55f, stone.Shade(1.1f), .035f, 8);
        site.Ground.Add(star, Move(boss));

        var mouth = At(boss.X, 0, tile.Z + 1.9f);
        for (float side = -.3f; side <= .3f; side += .6f)
            site.Ground.Box(At(boss.X + side - .06f, 0, mouth.Z + 1.5f), At(boss.X + side + .06f, .03f, boss.Z - Half), glow);
        site.Put("StoneMouth", mouth);
        site.Lamp(mouth + At(0, 1, 2), Attire["glow"], 1.6f, 2.4f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            AddGiant(site, At(boss.X + side * 5.4f, 0, tile.Z + 1.9f), .95f);
    }

    /// <summary>Adds a throne between two glowing windows, a round pattern on the floor, and a carpet from there to the door.</summary>
    void AddThrone(Site site, PlannedTile tile, Vector3 boss)
    {
        const float Radius = 3, Half = 1.15f;
        Colour gold = Colour.Hex(0xc8984a), carpet = Attire["carpet"], stone = Attire["way"];
        var inlay = new Shape().Band(Radius - .12f, Radius, gold, .04f).Band(1.9f, 2, Attire["glow"] with { A = .45f }, .04f)
            .Band(0, 1.9f, stone.Shade(.8f), .03f, 12);
        const int Wedges = 16;
        for (int i = 0; i < Wedges; i++)
        {
            float from = MathF.Tau * i / Wedges, to = MathF.Tau * (i + 1) / Wedges;
            inlay.Quad(OnCircle(from, Radius, .025f), OnCircle(from, 1.8f, .025f), OnCircle(to, 1.8f, .025f),
                OnCircle(to, Radius, .025f), stone.Shade(i % 2 == 0 ? 1.05f : .88f));
            if (i % 2 == 0)
                inlay.Triangle(OnCircle(from - .39f, .6f, .04f), OnCircle(from + .39f, .6f, .04f),
                    OnCircle(from, i % 4 == 0 ? 1.8f : 1.3f, .04f), stone.Shade(1.1f));
        }
        site.Ground.Add(inlay, Move(boss));

        for (float z = boss.Z + Radius - .5f; z < tile.Z + tile.Tile.Depth - .5f; z++)
        {
            void Strip(float from, float to, Colour colour) =>
                site.Ground.Quad(At(boss.X + from, .015f, z), At(boss.X + from, .015f, z + 1),
                    At(boss.X + to, .015f, z + 1), At(boss.X + to, .015f, z), colour);
            Strip(-Half, 0, carpet);
            Strip(0, Half, carpet);
            Strip(-Half - .12f, -Half, gold);
            Strip(Half, Half + .12f, gold);
        }

        var steps = At(boss.X, 0, tile.Z + 2.5f);
        site.Put("ThroneSteps", steps);
        site.Put("Throne", steps + At(0, .3f, -.75f), 0, 1.15f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            var window = At(boss.X + side * 2.9f, 0, tile.Z + .95f);
            site.Put("GreatWindow", window);
            site.Glow(window + At(0, 2.2f, .4f) + CameraInGame.ToCamera * 2, 3.4f, Attire["glow"].Cover(.3f));
            site.Put("Hoard", steps + At(side * 1.85f, .42f, -.1f), side * 40, .9f);
            AddGiant(site, At(boss.X + side * 6, 0, tile.Z + 1.9f), .95f);
        }
    }

    protected override void Dress(Site site, PlannedTile tile)
    {
        // Small stones that lie around on the floor.
        for (int i = 0; i < tile.Tile.Width * tile.Tile.Depth / 14; i++)
        {
            float x = tile.X + site.Random.Between(1.5f, tile.Tile.Width - 1.5f), z = tile.Z + site.Random.Between(1.5f, tile.Tile.Depth - 1.5f);
            if (tile[(int)MathF.Floor(x), (int)MathF.Floor(z)] == '.')
                Terrain.Slab(site.Ground, At(x, 0, z), site.Random.Between(.2f, .5f), 5,
                    Attire["floor"].Shade(site.Random.Pick(1.3f, .8f)), site.Random);
        }
    }

    protected override Shape Leaf(Random random)
    {
        // Each leaf of the door is made of planks, with iron bands and a golden handle.
        var leaf = new Shape();
        for (int i = 0; i < 4; i++)
            leaf.Box(At(.03f + i * .49f, .06f, -.07f), At(.5f + i * .49f, 2.2f + i * .08f, .07f),
                Colour.Hex(random.Pick<uint>(0x6b4630, 0x744d35, 0x604029)));
        foreach (float y in (ReadOnlySpan<float>)[.45f, 1.2f, 1.95f])
            leaf.Box(At(0, y - .07f, -.1f), At(1.97f, y + .07f, .1f), Colour.Hex(0x4a4658));
        return leaf.Box(At(1.62f, 1.1f, .08f), At(1.8f, 1.32f, .16f), Colour.Hex(0xf0c050));
    }

    protected override Shape Doorpost(Site site) => new Shape()
        .Add(Post(2.9f, .36f, default), Move(.5f, 0, 0))
        .Add(site.Prop("Skulls"), Scale(.9f) * Move(.55f, 2.9f, 0))
        .Add(site.Prop("Pennant"), Scale(.85f) * Move(.5f, 2.5f, .44f));
}
