namespace Game;

/// <summary>
/// The hall of fame, with its camera: stands for the three heroes of a party, in front of a gate full of light.
/// Lights, flags and stands have the same colour.
/// </summary>
public sealed class HallOfFame : Component
{
    const float Floor = -.36f, Back = -3.2f, Half = 9, Opening = 1.5f, StandRadius = .66f;
    const int Beams = 36;

    /// <summary>Places of the heroes' feet, and the heroes' rotations in degrees. The middle stand is higher, behind the others.</summary>
    public static readonly (Vector3 place, float turn)[] Stands = [(At(-1.3f, 0, .6f), 12), (At(0, .52f, -.75f), 0), (At(1.3f, 0, .6f), -12)];

    public SceneObject eye;

    readonly List<Lamp> _lamps = [];
    Sunlight _sun;
    MeshRenderer _colouredParts, _beams;
    Glow _glow;

    /// <summary>
    /// Creates the hall, which is hidden at first, and its camera. The rest is built when the hall is first shown, because most visits to
    /// the camp never open it.
    /// </summary>
    public static HallOfFame Build(Vector3 place)
    {
        var hall = new SceneObject("Hall Of Fame") { Transform = { Position = place } }.Add<HallOfFame>();
        hall.eye = hall.Object.NewChild("Eye", At(0, 3.3f, 13));
        hall.eye.Transform.LookAt(place + At(0, .7f, 0));
        hall.eye.Add<Camera>(static camera => (camera.FieldOfView, camera.CullingMask, camera.Far) = (34.5f, 1 << SceneLayers.Stage, 40));
        hall.Object.SetActive(false);
        return hall;
    }

    /// <summary>Adds an effect to the hall. The effect is hidden at first.</summary>
    public SceneObject Celebration(Action<SceneObject> recipe)
    {
        var effect = Object.NewChild(recipe.Method.Name, default);
        effect.SetActive(false);
        recipe(effect);
        return effect;
    }

    public void Tint(Colour colour)
    {
        _sun.Mood = Mood.Stage with
        {
            Direction = new(.35f, -.9f, -.95f),
            Sun = new(1, .93f, .85f),
            Ground = new(.09f, .06f, .15f),
            Sky = new(.22f, .2f, .36f),
            FogColour = Colour.Mix(Colour.Hex(0x1c1238), colour, .1f),
            FogFrom = 14,
            FogTo = 18.6f,
            ShadowWidth = 14,
        };
        (_colouredParts.Shape, _beams.Shape, _glow.Colour) = (BuildColouredParts(colour), Sunburst(colour), colour.Cover(.26f));
        _lamps.ForEach(lamp => lamp.Colour = colour);
    }

    protected override void Created()
    {
        BuildWalls(new Random(11));
        _sun = Object.Add<Sunlight>();
        _colouredParts = Object.NewChild("Stands", default).Add<MeshRenderer>();
        _beams = Object.NewChild("Beams", At(0, 1.7f, Back - .9f)).Add<MeshRenderer>(static beams => beams.Shadows = ShadowMode.Off);
        _glow = Object.NewChild("Glow", At(0, 1.8f, Back + 1)).Add<Glow>(static glow => glow.Size = 4.4f);
        ReadOnlySpan<(Vector3, float)> lamps = [(At(-1.2f, 2, -1.2f), .9f), (At(1.2f, 2, -1.2f), .9f), (At(0, .5f, 2.4f), .45f)];
        foreach (var (place, strength) in lamps)
            _lamps.Add(Object.NewChild("Lamp", place).Add<Lamp>(lamp => lamp.Intensity = strength));
        Object.SetLayer(SceneLayers.Stage);
    }

    protected override void Frame() => _beams.Transform.Rotation = Euler(0, 0, (float)(Clock.RealTime * 4 % 360));

    void BuildWalls(Random random)
    {
        const float Spring = 2.3f;
        Colour Stone() => Colour.Hex(0x4a4068).Shade(random.Between(.85f, 1.15f));
        var walls = new Shape().Add(Masonry.Arch(Opening, Spring, .8f, () => Stone(), random), Move(0, Floor, Back));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            var (from, to) = side < 0 ? (-Half, -Opening - .4f) : (Opening + .4f, Half);
            walls.Add(Masonry.Wall(from, to, static _ => 6, new(.7f, .4f, .4f), Stone, random), Move(0, Floor, Back - .2f));
            for (float x = 3.6f; x < Half; x += 2.6f)
                walls.Add(Props.Get("Statue"), Move(side * x, Floor, Back + 1.3f));
        }
        walls.Add(Masonry.Wall(-Opening - .4f, Opening + .4f, static _ => 2.4f, new(.7f, .4f, .4f), Stone, random), Move(0, Floor + 4, Back - .2f));
        walls.Add(new Shape().Loft(Colour.Hex(0x50487a), 20, 2, (Floor, .9f, .9f), (.16f, .84f, .84f), (.16f, .01f, .01f)),
            Move(0, 0, Stands[1].place.Z));
        var floor = Masonry.Floor(-Half, -4.6f, 26, 18, .7f, (_, _) => Colour.Hex(0x453d62).Shade(random.Between(.85f, 1.1f)), random);
        Object.NewChild("Walls", default).Add<MeshRenderer>(renderer => (renderer.Shape, renderer.IsStill) = (walls, true));
        Object.NewChild("Floor", At(0, Floor, 0))
            .Add<MeshRenderer>(renderer => (renderer.Shape, renderer.IsStill, renderer.Shadows) = (floor, true, ShadowMode.Off));
    }

    static Shape BuildColouredParts(Colour colour)
    {
        var gold = Colour.Hex(0xe8b040);
        var flag = new Shape()
            .Plate(colour.Shade(.72f), gold, .02f, .03f, [new(-.3f, 0), new(.3f, 0), new(.3f, -1.5f), new(0, -1.2f), new(-.3f, -1.5f)])
            .Add(new Shape().Plate(gold, gold.Shade(.8f), .03f, .02f, [new(-.15f, 0), new(0, .22f), new(.15f, 0), new(0, -.22f)]),
                Move(0, -.55f, .03f))
            .Box(At(-.38f, -.03f, -.04f), At(.38f, .06f, .06f), gold);
        var parts = new Shape();
        foreach (var (place, _) in Stands)
            parts.Add(Masonry.Dais(StandRadius, colour), Move(place.X, place.Y, place.Z));
        foreach (float x in (ReadOnlySpan<float>)[-7.5f, -4.9f, -2.05f, 2.05f, 4.9f, 7.5f])
            parts.Add(flag, Move(x, 3.3f, Back + .62f));
        return parts;
    }

    /// <summary>Builds a circle of alternating bright and dim beams. Their alpha is 0, which makes them glow by themselves.</summary>
    static Shape Sunburst(Colour colour)
    {
        const float Radius = 3.1f;
        static Vector3 Rim(int beam) => At(Radius * MathF.Cos(MathF.Tau * beam / Beams), Radius * MathF.Sin(MathF.Tau * beam / Beams), 0);
        var burst = new Shape();
        for (int beam = 0; beam < Beams; beam++)
            burst.Triangle(default, Rim(beam), Rim(beam + 1), colour.Shade(beam % 2 == 0 ? .82f : .58f) with { A = 0 });
        return burst;
    }
}
