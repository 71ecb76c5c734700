/*
 * Turns the planned tiles of a dungeon into stone: floors, pools, walls, doors and the rock
 * outside. Lay paves a tile cell by cell, and Wall makes a post, a low wall or a high wall from an
 * Edge, then passes high walls on to Decorate for torches and cloth. Lay and Surround both take
 * heights from Rock and colours from RockColour, so a change to either function alters the ground
 * inside and outside together. Paving and masonry are gathered in site.Ground and site.Walls.
 */
namespace Game;

/// <summary>Halls under the keep: cold violet stone, few warm fires, and a carpet of paler stone towards the boss.</summary>
public sealed partial class DeepDungeons : Place
{
    /// <summary>Metres: how high walls are away from the camera and in front of it, and how far behind the edge of the floor they stand.</summary>
    const float High = 2.5f, Low = .5f, Behind = .3f;

    /// <summary>
    /// Length, height and depth of a brick. High is five rows of .5 m and Low is one, so a change
    /// of the height here affects both.
    /// </summary>
    static readonly Vector3 Brick = At(1, .5f, .6f);

    /// <summary>Colours of a floor, and of the way across it.</summary>
    sealed record Floor(uint[] Stones, uint[] Way, bool IsChequered = false);

    /// <summary>
    /// Used for a tile whose name has no entry in Floors.
    /// </summary>
    static readonly Floor Slabs = new([0x59566b, 0x625f74, 0x514e63, 0x5d5a6c, 0x67627a], [0x86736a, 0x8f7b70, 0x7d6b64]);

    /// <summary>Rooms that were laid out for something.</summary>
    static readonly Dictionary<string, Floor> Floors = new()
    {
        ["Library"] = new([0x6b4f48, 0x735650, 0x624842, 0x6f5148], [0xa88a6a, 0xb09272, 0x9c8064]),
        ["Vault of the Kings"] = new([0x46536b, 0x4e5c74, 0x3f4b62], [0x8e8a78, 0x98937f, 0x848070]),
        ["Chapel"] = new([0x6a6384, 0x4a4668], [0x9c8a86, 0xa6938e], IsChequered: true),
        ["Deep Forge"] = new([0x574c58, 0x61535c, 0x4d4450], [0x8f7466, 0x997c6c]),
        ["Glowing Cave"] = new([0x45566c, 0x4c6076, 0x3e4c62, 0x52667a], [0x7d7f84, 0x878a8c]),
        ["Throne Room"] = new([0x5c5478, 0x4c4568], [0x94786a, 0x9e8272], IsChequered: true),
    };

    public DeepDungeons() : base("Deep Dungeons", Drawn()) { }

    public override Mood Mood => Mood.Dungeon;

    protected override IReadOnlyDictionary<char, Thing> Things => Letters;

    protected override Template[] Vases { get; } = [Furnishings.BlueVase, Furnishings.RedVase, Furnishings.Amphora];

    protected override Template[] Breakables { get; } = [Furnishings.Barrel, Furnishings.Barrel, Furnishings.Crate];

    // ------------------------------------------------------------ stone by stone

    protected override void Lay(Site site, PlannedTile tile)
    {
        site.Land.Join(Land(tile, (x, z) => Rock(x, z, site.Plan.DistanceTo(x, z)), static place => RockColour(place, 0), static mark => mark == Tile.Wall));
        var floor = Floors.GetValueOrDefault(tile.Tile.Name, Slabs);
        var way = new Way(tile, isPaved: true);
        foreach (var (x, z) in tile.Cells)
        {
            char mark = tile[x, z];
            if (mark == Tile.Wall)
                continue;
            if (Marks.IsPool(mark))
            {
                Pools.Add(site, tile, x, z, mark == Marks.Fire ? Pools.Lava : Pools.DarkWater);
                continue;
            }
            float far = way.Distance(x + .5f, z + .5f);
            // Near the way, its own stones win over the room's pattern. On a chequered floor the
            // lowest bit of x + z picks stone 0 or 1, also for negative sums (-3 gives 1), so such
            // a floor needs two colours in Stones.
            var stone = far < 1.1f ? site.Pick(floor.Way) : floor.IsChequered ? Colour.Hex(floor.Stones[(x + z) & 1]) : site.Pick(floor.Stones);
            // The next metre outwards is shaded, so that the way has a border.
            if (far is > 1.1f and < 2.1f)
                stone = stone.Shade(.9f);
            Masonry.Paver(site.Ground, x, z, 1, stone, site.Random);
        }
    }

    /// <summary>The rock that the halls were cut from falls away into the dark.</summary>
    protected override IEnumerable<SceneObject> Surround(DungeonPlan plan, Transform parent, int seed) => new Surroundings
    {
        Reach = (7, 6, 8),
        Height = Rock,
        Paint = RockColour,
        Grow = static (site, place, far) =>
        {
            var random = site.Random;
            // One spot in twelve within 4 m gets something, and one in ten of those is a crystal:
            // about 1 in 120.
            if (far > 4 || random.Next(12) > 0)
                return;
            // Sunk by .1 m, so that nothing hovers where the rock slopes.
            place.Y = Rock(place.X, place.Z, far) - .1f;
            if (random.Next(10) == 0)
                site.Copy(Furnishings.Crystal, place, random.Next(360));
            else
                site.Put(random.Pick("Stalagmite", "Rubble", "Rubble", "Mushrooms"), place, random.Next(360), random.Between(.8f, 1.2f), far > 2 ? "DarkRock" : null);
        },
    }.Build(plan, parent, seed);

    /// <summary>
    /// At distance 0 the noise is multiplied by 0, so the rock lies flat at -.35, under the paving.
    /// At distance 4 it is at -2.55, less 1.6 times the noise.
    /// </summary>
    static float Rock(float x, float z, float far) => -.35f - far * .55f - Noise(x * .55f, z * .55f) * MathF.Min(far, 2) * .8f;

    /// <summary>
    /// Noise mixes two violets, then distance blends them into near black: half at 3 m, wholly at 6
    /// m.
    /// </summary>
    static Colour RockColour(Vector3 place, float far) =>
        Colour.Mix(Colour.Mix(Colour.Hex(0x4a4460), Colour.Hex(0x38334c), Noise(place.X * .8f, place.Z * .8f)), Colour.Hex(0x08070f), far / 6);

    protected override void Wall(Site site, PlannedTile tile, Edge edge)
    {
        var random = site.Random;
        // A function, because Masonry.Wall calls it for each brick and so gets a fresh colour each
        // time.
        Colour Stone() => site.Pick(0x6c6880, 0x757189, 0x615d75);
        if (edge.Length == 1)
        {
            // As wide as the corner that it fills, or light falls in beside it.
            Post(site.Walls, edge.Place(edge.From + .5f, .5f), edge.IsHigh ? High + .25f : Low + .35f, .5f);
            return;
        }

        // Walls reach into corners, so that no gap is left there.
        float from = edge.From - (edge.StartsInCorner ? .6f : 0), to = edge.To + (edge.EndsInCorner ? .6f : 0), middle = (from + to) / 2;
        float height = edge.IsHigh ? High : Low;
        // Built around x = 0, so that it turns about its own middle before it is moved. An edge
        // from 4 to 9 with a corner at both ends reaches from 3.4 to 9.6, and is built from -3.1
        // to 3.1.
        var wall = Masonry.Wall(from - middle, to - middle, _ => height + .1f, Brick, Stone, random);
        // Capstones are stretched to fit a whole number of them: 6.2 m gives 6 stones of 1.03 m.
        float stones = MathF.Max(1, MathF.Round(to - from)), length = (to - from) / stones;
        for (int i = 0; i < stones; i++)
        {
            // Worn capstones catch the light.
            float left = from + i * length - middle;
            wall.Box(At(left + .015f, height, -.4f), At(left + length - .015f, height + .13f + random.Between(0, .04f), .4f), site.Pick(0x8d869c, 0x968fa5, 0x857e95));
        }
        var place = edge.Place(middle, Behind);
        var turn = edge.IsLevel ? Matrix4x4.Identity : TurnY(90);
        // Such a wall is handed over as a separate thing on WallLayer instead of being merged into
        // site.Walls. It returns before Decorate, so it carries no torches or cloth.
        if (edge.IsHigh && edge.Side == Compass.North && site.HidesFloor(middle, place.Z - .5f, High))
        {
            site.Tall("High Wall", new Shape().Add(wall, turn), place, Marks.WallLayer);
            return;
        }
        // Turn first, then move. The other way round, the wall would swing around the origin of
        // the world.
        site.Walls.Add(wall, turn * Move(place));
        if (edge.IsHigh)
            Decorate(site, edge);
    }

    /// <summary>
    /// Builds a foot, a shaft and a head. Foot and head take .42 m together, so the height must be
    /// greater than that. The lowest post, in a low wall, is .85 m.
    /// </summary>
    static void Post(Shape into, Vector3 place, float height, float half = .36f)
    {
        void Part(float wider, float from, float to, uint colour) =>
            into.Box(place + At(-half - wider, from, -half - wider), place + At(half + wider, to, half + wider), Colour.Hex(colour));
        Part(.08f, 0, .22f, 0x77708a);
        Part(0, .22f, height - .2f, 0x8a8298);
        Part(.09f, height - .2f, height, 0x9f97ae);
    }

    /// <summary>Torches at even distances, and cloth between them.</summary>
    static void Decorate(Site site, Edge edge)
    {
        // An edge of 11 m gets two torches, 2.75 and 8.25 m from its start, with a pennant between
        // them at 5.5.
        int torches = Math.Max(1, (int)MathF.Round(edge.Length / 5.5f));
        float step = (float)edge.Length / torches;
        for (int i = 0; i < torches; i++)
        {
            float at = edge.From + step * (i + .5f);
            site.Copy(Furnishings.Torch, edge.Place(at, -.16f, 1.75f), edge.Turn);
            float beside = at + step / 2;
            // After the last torch, the pennant would hang at the very end of the edge. Only edges
            // shorter than 4 m, which have a single torch, get one there.
            if (i < torches - 1 || edge.Length < 4)
                site.Walls.Add(Props.Get("Pennant"), TurnY(edge.Turn) * Move(edge.Place(beside, -.08f, 2.25f)));
        }
    }

    protected override void Dress(Site site, PlannedTile tile)
    {
        // Small stones, and webs of cracks, where nobody swept.
        for (int i = 0; i < tile.Tile.Width * tile.Tile.Depth / 14; i++)
        {
            float x = tile.X + site.Random.Between(1.5f, tile.Tile.Width - 1.5f), z = tile.Z + site.Random.Between(1.5f, tile.Tile.Depth - 1.5f);
            // MathF.Floor is needed because the cast alone would turn -.5 into 0, the wrong cell.
            // A spot that is not plain floor is dropped without another try.
            if (tile[(int)MathF.Floor(x), (int)MathF.Floor(z)] == '.')
                Terrain.Slab(site.Ground, At(x, 0, z), site.Random.Between(.2f, .5f), 5, site.Pick(0x77728c, 0x4a465a), site.Random);
        }
    }

    protected override Shape Leaf(Random random)
    {
        // Planks with iron bands, and a ring.
        var leaf = new Shape();
        // Planks are .47 m wide with gaps of .02. Each is .08 taller than the one before, so the
        // top climbs from 2.2 to 2.44 m.
        for (int i = 0; i < 4; i++)
            leaf.Box(At(.03f + i * .49f, .06f, -.07f), At(.5f + i * .49f, 2.2f + i * .08f, .07f), Colour.Hex(random.Pick<uint>(0x6b4630, 0x744d35, 0x604029)));
        foreach (float y in (ReadOnlySpan<float>)[.45f, 1.2f, 1.95f])
            leaf.Box(At(0, y - .07f, -.1f), At(1.97f, y + .07f, .1f), Colour.Hex(0x4a4658));
        return leaf.Box(At(1.62f, 1.1f, .08f), At(1.8f, 1.32f, .16f), Colour.Hex(0xf0c050));
    }

    protected override void Doorposts(Site site, Vector3 door, float half)
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Foot and head of a post reach at most .45 m from its middle, which leaves .05 m free
            // beside the opening.
            var place = door + At(side * (half + .5f), 0, 0);
            Post(site.Walls, place, 2.9f);
            site.Copy(Furnishings.Torch, place + At(0, 1.9f, .5f), 0);
            site.Walls.Add(Props.Get("Skulls"), Scale(.9f) * Move(place + At(.05f, 2.9f, 0)));
        }
    }
}
