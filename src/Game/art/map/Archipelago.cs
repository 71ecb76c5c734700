namespace Game;

/// <summary>
/// The sea of the campaign map, with the campaign's islands and landmarks. The shapes are kept until the program ends.
/// </summary>
public sealed class Archipelago : Component
{
    /// <summary>Height of a landmark's plinth above the ground, in map units.</summary>
    public const float Plinth = .17f;

    static readonly Mood Day = Mood.Day with
    {
        Direction = new(.62f, -1, -.42f),
        Sun = new(1.12f, .98f, .74f),
        Ground = new(.16f, .18f, .30f),
        Sky = new(.25f, .33f, .50f),
        FogColour = Sea.Haze,
        Rim = .2f,
        Foot = .85f,
        Backdrop = new() { Top = Sea.Backdrop, Bottom = Sea.Backdrop },
    };

    static readonly Lazy<List<(Shape shape, ShadowMode shadows)>> Scenery = new(MakeScenery);
    static readonly Lazy<Shape[]> LandmarkShapes =
        new(static () => [.. Islands.Stops.AsParallel().AsOrdered().Select(static stop => MakeLandmark(stop.landmark))]);

    /// <summary>Place, size and rotation of every ship.</summary>
    static readonly Spot[] Ships =
        [new("Ship", 8.6f, 4.9f, .8f, -32), new("Ship", 3.4f, -12.4f, .8f, 50), new("Ship", 4.4f, -31.6f, .75f, -60),
            new("Ship", -6.6f, -8.8f, .7f, 20)];

    readonly List<MeshRenderer> _landmarks = [];
    Sunlight _sun;
    int _reach;

    /// <summary>Shapes of the sea, the islands and the landmarks. Builds all that aren't built yet, which takes time.</summary>
    public static IEnumerable<Shape> Shapes => Scenery.Value.Select(static piece => piece.shape).Concat(LandmarkShapes.Value);

    /// <summary>The landmarks of the campaign's dungeons. The index is the dungeon's id.</summary>
    public IReadOnlyList<MeshRenderer> Landmarks => _landmarks;

    /// <summary>Returns the height of a dungeon's landmark, including the plinth, in map units.</summary>
    public static float HeightOf(int dungeonId) => LandmarkOf(dungeonId).Bounds(Matrix4x4.Identity).high.Y;

    /// <summary>Returns the shape of a dungeon's landmark, including the plinth.</summary>
    public static Shape LandmarkOf(int dungeonId) => LandmarkShapes.Value[dungeonId];

    protected override void Created()
    {
        _sun = Object.Add<Sunlight>(static sun => sun.Mood = Day);
        foreach (var (shape, shadows) in Scenery.Value)
            Add("Scenery", shape, default).Shadows = shadows;
        for (int id = 0; id < Islands.Stops.Length; id++)
        {
            var (island, landmark) = Islands.Stops[id];
            _landmarks.Add(Add(landmark.Model, LandmarkOf(id), island.Stand(landmark.Place)));
        }
        StartRoutine(MakeClouds());
        foreach (var ship in Ships)
            Float(ship);
        foreach (var island in Islands.All)
        {
            foreach (var volcano in island.Sights.Where(static sight => sight.Model == "MapVolcano"))
                Smoke(island.Stand(volcano.Place) + At(0, volcano.Size * 1.5f, 0));
        }
    }

    /// <summary>Adapts shadows and haze to the camera's distance, so that shadows are sharp when the camera is near.</summary>
    protected override void LateFrame()
    {
        const int Step = 4;
        if (Camera.Main is not { } camera || !camera.Draws(Object.Layer))
            return;
        float distance = camera.Transform.Position.Y / -camera.Transform.Forward.Y;
        int reach = (int)MathF.Ceiling(distance * MathF.Max(1.05f, camera.Aspect * .95f) / Step) * Step;
        if (reach != _reach)
            (_reach, _sun.Mood) = (reach, Day with { ShadowWidth = reach, FogFrom = reach * 1.3f, FogTo = reach * 3 });
    }

    /// <summary>
    /// Makes the clouds of the islands in advance, one island in each frame. Making them all at once would freeze the game for a moment.
    /// The first island has no clouds.
    /// </summary>
    static IEnumerator<Wait> MakeClouds()
    {
        foreach (var island in Islands.All.Skip(1))
        {
            yield return Wait.NextFrame;
            CloudBank.Over(island);
        }
    }

    MeshRenderer Add(string name, Shape shape, Vector3 place, bool isStill = true) =>
        Object.NewChild(name, place).Add<MeshRenderer>(renderer => (renderer.Shape, renderer.IsStill) = (shape, isStill));

    void Float(Spot spot)
    {
        var ship = Add(spot.Model, Props.Get(spot.Model), At(spot.X, -.08f, spot.Z), isStill: false).Object;
        ship.Transform.LocalScale = new(spot.Size);
        ship.Sways(TweenTarget.Rotate, At(2, spot.Turn - 3, -5), At(-2, spot.Turn + 3, 5), 1.5f + spot.Size);
    }

    void Smoke(Vector3 crater) => Object.NewChild("Smoke", crater).Add<ParticleSystem>(static smoke =>
    {
        (smoke.Look, smoke.Loops, smoke.IsPrewarmed, smoke.Duration, smoke.Rate, smoke.Lifetime) = (ParticleLook.Smoke, true, true, 4, 2.5f, (3, 4));
        (smoke.Shape, smoke.Radius, smoke.Way, smoke.StartSpeed, smoke.StartSize) = (ParticleShape.Disc, .3f, At(.3f, 1, 0), (.6f, .9f), (1.4f, 2));
        (smoke.Shines, smoke.StartColour, smoke.ColourOverLife) = (false, Colour.Hex(0x5c4c60, .7f), Gradient.FadeInOut);
        (smoke.StartTurn, smoke.SizeOverLife) = ((0, 360), new((0, .35f), (1, 1)));
    });

    static List<(Shape, ShadowMode)> MakeScenery()
    {
        var roads = Islands.Stops.Zip(Islands.Stops.Skip(1), static (from, to) => (from.landmark.Place, to.landmark.Place)).ToList();
        // Islands are built in parallel, because the player may have to wait for them.
        var islands = Islands.All.AsParallel().AsOrdered().Select(island => new IslandShapes(island, roads)).ToList();
        return
        [
            .. islands.Select(static island => (island.Things.Trim(), ShadowMode.On)),
            .. islands.Select(static island => (island.Flats.Trim(), ShadowMode.Off)),
            .. Sea.Build().Select(static water => (water.Trim(), ShadowMode.Off)),
        ];
    }

    /// <summary>Builds a landmark on its plinth. Each model is scaled to fit the plinth, because models differ in size.</summary>
    static Shape MakeLandmark(Spot spot)
    {
        const float HalfWidth = .7f, Height = 1.95f;
        var model = Model.Get(spot.Model).Build();
        var (low, high) = model.Bounds(Matrix4x4.Identity);
        float wide = MathF.Max(MathF.Max(-low.X, high.X), MathF.Max(-low.Z, high.Z));
        var plinth = new Shape()
            .Loft(Colour.Hex(0x6c6580), 6, 2, (-.1f, .74f, .74f), (.06f, .76f, .76f))
            .Loft(Colour.Hex(0xb4aac0), 6, 2, (.06f, .66f, .66f), (Plinth, .64f, .64f));
        return new Shape().Add(plinth, TurnY(30) * Scale(spot.Size, 1, spot.Size))
            .Add(model, Scale(MathF.Min(HalfWidth / wide, Height / high.Y) * spot.Size) * TurnY(spot.Turn - 12) * Move(0, Plinth, 0)).Trim();
    }
}
