namespace Game;

/// <summary>Builds the scenery of the camp: a fire between logs and tents, and a gate behind them.</summary>
public sealed class Camp
{
    const float GateX = 1.4f, GateZ = -9.4f;

    /// <summary>Half the width of the meadow that a phone shows, in metres.</summary>
    const float Half = 18;

    /// <summary>North end (z) of the meadow, in metres.</summary>
    const float North = -30;

    /// <summary>South end (z) of the meadow, in metres.</summary>
    const float South = 11;

    /// <summary>Size of the meadow's triangles, in metres.</summary>
    const float Step = .75f;

    public static readonly Mood Mood = Mood.Night with
    {
        ShadowWidth = 30,
        Backdrop = new() { Top = Colour.Hex(0x12103a), Bottom = Colour.Hex(0x6e8cff), Stars = 90, Moon = new(.265f, .13f) },
    };

    /// <summary>The heroes' three seats around the fire: the place of each, and the hero's rotation in degrees.</summary>
    public static readonly (Vector3 place, float turn)[] Seats = [(At(-1.85f, 0, .3f), 46), (At(-.86f, 0, -2.2f), 14), (At(1.86f, 0, .1f), -50)];

    /// <summary>The middle of the gate's opening.</summary>
    public static readonly Vector3 Gateway = At(GateX, 1.7f, GateZ + .4f);

    readonly Site _site = new("Camp", parent: null, middle: default, new([]), new(5));

    Camp() { }

    public static SceneObject Build()
    {
        var camp = new Camp();
        camp._site.Cover(static () => Terrain.Field(-Half, North, Half, South, Step, Height, Paint));
        camp.Gate();
        camp.Tents();
        camp.Fire();
        camp.Forest();
        camp.Lights();
        camp.Floor();
        camp._site.Finish();
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            AddSide(camp._site, side);
        return camp._site.Object;
    }

    /// <summary>Adds meadow and forest on one side, for wide windows. This is a separate object, so that a phone doesn't draw it.</summary>
    static void AddSide(Site camp, int side)
    {
        const float Width = 27;
        float west = side < 0 ? -Half - Width : Half;
        var site = new Site("Aside", camp.Object.Transform, At(west + Width / 2, 0, (North + South) / 2), camp.Plan, new Random(side + 8));
        site.Cover(() => Terrain.Field(west, North, west + Width, South, Step, Height, Paint));
        // Trees are far apart beside the fire, and close together behind it.
        for (float z = -22; z < 2; z += 2.6f)
        {
            for (float away = 10.5f - z * .1f; away < Half + Width - 2; away += z < -8 ? 3.4f : 5.5f)
            {
                var place = site.Near(At(side * away, 0, z), 1.2f);
                place.Y = Height(place.X, place.Z) - .05f;
                site.Put("Pine", place, site.Random.Next(360), site.Random.Between(.85f, 1.3f));
            }
        }
        site.Finish();
    }

    // ------------------------------------------------------------ the ground

    static float Height(float x, float z)
    {
        float beyond = MathF.Max(0, MathF.Sqrt(x * x * .8f + z * z * .4f) - 5);
        return beyond * beyond * .006f + .05f * Jitter(At(x, 0, z), 3).Y * MathF.Min(1, beyond + .2f);
    }

    /// <summary>Adds an invisible flat floor, on which the heroes' shadows lie.</summary>
    void Floor()
    {
        var floor = _site.Child("Floor", At(0, -.5f, 0));
        floor.Layer = Marks.FloorLayer;
        floor.Add<BoxCollider>(static box => box.Size = At(9, 1, 9));
    }

    /// <summary>Returns the colour of the ground: earth around the fire and on the path to the gate, grass everywhere else.</summary>
    static Colour Paint(Vector3 place)
    {
        float uneven = Jitter(place, 7).X;
        float edge = MathF.Min(DistanceToPath(place), new Vector2(place.X, place.Z).Length() - 1.55f) + uneven * .3f;
        if (edge < 0)
            return Colour.Mix(Colour.Hex(0xa07a58), Colour.Hex(0x8c6a50), .5f + .5f * uneven);
        var grass = Colour.Mix(Colour.Hex(0x4c8f4e), Colour.Hex(0x6fae56), .5f + .5f * uneven);
        return edge < .35f ? Colour.Mix(grass, Colour.Hex(0x8a8452), .5f) : grass;
    }

    /// <summary>Returns the distance to the edge of the path to the gate, in metres. Negative on the path.</summary>
    static float DistanceToPath(Vector3 place)
    {
        Vector2 point = new(place.X, place.Z), bend = new(.9f, -4);
        return MathF.Min(DistanceToStretch(point, default, bend) - .75f, DistanceToStretch(point, bend, new(GateX, GateZ)) - .95f);
    }

    // ------------------------------------------------------------ things on the ground

    void Put(string prop, float x, float z, float turn = 0, float size = 1, float y = 0) =>
        _site.Put(prop, At(x, y, z), turn, size);

    void Gate()
    {
        Colour Stone() => _site.Pick(0x918aa6, 0x746d8a, 0xa39bb4, 0x7f7894);
        Colour OldStone() => _site.Random.Next(11) == 0 ? Colour.Hex(0x6f8a68) : Stone();
        void Add(Shape shape, float x, float y, float z, float size = 1) => _site.Things.Add(shape, Scale(size) * Move(GateX + x, y, GateZ + z));

        Add(Masonry.Arch(1.45f, 2.5f, 1.3f, Stone, _site.Random), 0, 0, 0);
        Add(Masonry.Portcullis(1.45f, 2.2f, static x => 2.76f + MathF.Sqrt(MathF.Max(.05f, 2.1f - x * x)), 7, Colour.Hex(0x5a5268)), 0, 0, -.1f);
        Add(Darkness(), 0, 0, -.62f);

        var brick = At(.9f, .5f, .8f);
        Add(Masonry.Wall(-8, -2.45f, static x => 3.1f + x * .22f + MathF.Sin(x * 2.3f) * .5f, brick, OldStone, _site.Random), 0, 0, 0);
        Add(Masonry.Wall(2.45f, 8, static x => 3.9f - x * .32f + MathF.Sin(x * 1.7f) * .5f, brick, OldStone, _site.Random), 0, 0, 0);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            Add(Props.Get("Pennant"), side * 1.97f, 2.35f, .82f);
            Add(Props.Get("Torch"), side * 1.97f, 3.2f, .98f, 1.2f);
        }
        Add(Props.Get("Column"), -2.5f, 0, 2.6f);
        ReadOnlySpan<(float, float, float, float)> ivies =
            [(-1.62f, 4.02f, .66f, 1), (1.35f, 4.3f, .66f, 1.1f), (-4, 2.05f, .42f, 1.5f), (-6.2f, 1.9f, .42f, 1.2f), (3.1f, 2.4f, .46f, 1.1f)];
        foreach (var (x, y, z, size) in ivies)
            Add(Props.Get("Ivy"), x, y, z, size);
    }

    /// <summary>Builds the darkness behind the gate, which glows violet at the bottom. Three pairs of eyes look out of the dark.</summary>
    static Shape Darkness()
    {
        const float Strip = .1f;
        var dark = new Shape();
        for (int i = 0; i < 42; i++)
        {
            float low = i * Strip;
            var colour = Colour.Mix(Colour.Hex(0x6a3fd0, .04f), Colour.Hex(0x130c28, .04f), MathF.Min(1, MathF.Pow(i / 32f, .6f)));
            dark.Quad(At(-1.5f, low, 0), At(1.5f, low, 0), At(1.5f, low + Strip, 0), At(-1.5f, low + Strip, 0), colour);
        }
        var eye = new Shape().Box(At(-.095f, -.06f, 0), At(.095f, .06f, .03f), Colour.Hex(0xffe060, 0));
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-.62f, 1.62f, 1.05f), (.7f, 1.72f, .85f), (.28f, 1.02f, .7f)])
        {
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
                dark.Add(eye, TurnZ(16 * side) * Move(.14f * side, 0, 0) * Scale(size) * Move(x, y, .06f));
        }
        return dark;
    }

    void Tents()
    {
        _site.Things.Add(Tent.Build(Colour.Hex(0xc8483c), Colour.Hex(0xf2dfb8)), Scale(1.12f) * TurnY(38) * Move(-3.35f, 0, -3.6f));
        _site.Things.Add(Tent.Build(Colour.Hex(0x4a62b8), Colour.Hex(0xd8dcf0)), TurnY(16) * Move(-1.55f, 0, -6.6f));
        Put("Forge", 3.75f, -4.3f, -34, .92f);
        Put("Stump", 2.95f, -2.35f);
        Put("Anvil", 2.95f, -2.35f, 12, .95f, .36f);
        Put("Barrel", 4.15f, -2.9f);
        Put("Chest", 2.95f, .75f, -28, .8f);
        Put("Crate", 3.6f, -.2f, 14, 1.03f);
        Put("Crate", 3.62f, -.2f, 40, .7f, .62f);
        _site.Things.Add(Props.Get("Shield"), TurnX(-22) * Scale(1.05f) * TurnY(12) * Move(-2.75f, .5f, .95f));
        _site.Things.Add(Props.Get("Sword"), Scale(1.1f) * TurnX(180) * TurnZ(-16) * Move(-3.12f, 1, .35f));
    }

    void Fire()
    {
        Put("Campfire", 0, 0);
        Put("Flame", 0, 0, 0, 1.12f, .1f);
        foreach (var (place, turn) in Seats)
            Put("Log", place.X, place.Z, turn, .9f);
        _site.Child("Embers", At(.1f, 1, .1f)).Add<ParticleSystem>(static embers =>
        {
            (embers.Loops, embers.IsPrewarmed, embers.Rate, embers.Lifetime, embers.StartSize) = (true, true, 12, (1.5f, 3), (.07f, .14f));
            (embers.Shape, embers.Radius, embers.Way, embers.StartSpeed, embers.Turbulence) =
                (ParticleShape.Disc, .4f, Vector3.UnitY, (.8f, 1.4f), .4f);
            (embers.StartColour, embers.StartColourTo) = (Colour.Hex(0xff8a38), Colour.Hex(0xfff0aa));
        });
        _site.Child("Fireflies", At(0, 1.2f, -2)).Add<ParticleSystem>(static flies =>
        {
            (flies.Loops, flies.IsPrewarmed, flies.Rate, flies.Lifetime, flies.StartSize) = (true, true, 4, (3, 6), .11f);
            (flies.Shape, flies.Box, flies.StartSpeed, flies.Turbulence) = (ParticleShape.Box, At(10, 1.6f, 8), .1f, .5f);
            (flies.StartColour, flies.ColourOverLife) = (Colour.Hex(0xb8ff7a), Gradient.FadeInOut);
        });
    }

    void Forest()
    {
        const float PineHeight = 3.54f;
        ReadOnlySpan<(float x, float z, float height)> pines =
        [
            (-6.2f, -5.5f, 4.6f), (-6.6f, -11, 5.2f), (-5, -10.6f, 4.4f), (5.9f, -6.8f, 5), (7.4f, -9, 5.8f), (-3.6f, -12.5f, 6),
            (5.2f, -13, 6.4f), (-7.5f, -13, 6.5f), (-.6f, -14, 5.6f), (8.6f, -13, 6), (3, -15, 6.5f), (-5.9f, -16, 4.6f),
            (-2.2f, -17, 4.2f), (-8.2f, -17, 5.4f), (-4.2f, -20, 4.6f), (-6.6f, -21, 5), (-9.5f, -21, 5.4f), (-1, -21, 4.6f),
            (6.5f, -19, 6), (9.5f, -20, 6.4f), (.4f, -18, 4.4f),
        ];
        for (int i = 0; i < pines.Length; i++)
            Put("Pine", pines[i].x, pines[i].z, i * 40, pines[i].height / PineHeight, Height(pines[i].x, pines[i].z) - .05f);
        Put("Tree", -5.6f, -1.9f, 0, .9f);
        Put("Tree", 6.2f, -1.6f, 80, .9f);

        for (int i = 0; i < 230; i++)
        {
            var place = At(_site.Random.Between(-6, 6), 0, _site.Random.Between(-8, 7));
            if (DistanceToPath(place) < .6f || place.LengthSquared() < 5.5f)
                continue;
            place.Y = Height(place.X, place.Z);
            if (i % 9 == 0)
                Terrain.Flower(_site.Ground, place, Colour.Hex(i % 2 == 0 ? 0xf2a0c8u : 0xfff0b0), _site.Random);
            else
                Terrain.Tuft(_site.Ground, place, .32f, Colour.Hex(0x6fae54, .85f), _site.Random);
        }
    }

    /// <summary>Adds the lights, of which the fire is the main one.</summary>
    void Lights()
    {
        // A larger halo would cover the hero behind the fire, and a stronger light would make steel look like gold.
        Lamp(At(0, 1, .25f), new(2.8f, 1.15f, .33f), 0xff7a24, 3.2f, .5f).HaloNearer = -.7f;
        // This lamp is nearly white, so that the heroes' armour keeps its colours.
        Lamp(At(0, 2.4f, 2.2f), new(1.25f, 1.1f, 1.1f));
        Lamp(At(3.4f, .9f, -3.5f), new(3.2f, 1.2f, .3f), 0xff8a30, 2.2f, .4f);
        Lamp(At(-3, .8f, -2.9f), new(1.6f, .8f, .25f));
        Lamp(At(GateX, 1.6f, GateZ + .9f), new(.7f, .35f, 2.2f));
        _site.Glow(At(GateX, 1.2f, GateZ + .5f), 5, 0x7a4aff, .18f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            Lamp(At(GateX + side * 1.97f, 3.4f, GateZ + .98f), new(2, .78f, .2f), 0xffb050, 2.2f, .5f);
    }

    /// <summary>Adds a lamp. If size is 0, the lamp has no halo.</summary>
    Lamp Lamp(Vector3 place, Vector3 light, uint halo = 0, float size = 0, float flicker = 0) => _site.Child("Lamp", place).Add<Lamp>(lamp =>
        (lamp.Colour, lamp.Halo, lamp.HaloSize, lamp.Flicker) =
            (new(light.X, light.Y, light.Z), Colour.Hex(halo, size > 0 ? .6f : 0), size, flicker));
}
