namespace Game;

/// <summary>
/// A cut-scene in which something opens. Set and timeline are made anew for each showing, because the light has the colour of the best thing
/// inside. All that moves is a function of the time, so a jump to the end leaves everything open and in its place.
/// </summary>
public abstract class RevealFilm : Component
{
    protected const float Floor = -.38f;

    const float Lens = 35.5f;

    static readonly Colour Night = Colour.Hex(0x111f1f);
    static readonly Lazy<Shape> Terrace = new(PaveTerrace);

    public Camera eye;

    /// <summary>Hears of the end, unless the film is skipped.</summary>
    public Action ended;

    SceneObject? _set;
    SignalTrack _signals;
    MoveTrack _camera;

    /// <summary>Seconds: when it opens, and when the cards come. Its two sounds keep this time.</summary>
    public abstract float Opening { get; }

    public abstract float End { get; }

    /// <summary>The name of the sound that leads up to the opening; with "Opens" behind it, that of the opening.</summary>
    protected abstract string Sound { get; }

    /// <summary>Of the best thing inside.</summary>
    protected Rarity Best { get; private set; }

    /// <summary>Plain things shine like gold.</summary>
    protected Tint Shine => Best == Rarity.Common ? Tint.Gold : Tint.Of(Best);

    protected Transform Set => _set!.Transform;

    Timeline Timeline => Get<Timeline>()!;

    /// <summary>Before it is shown.</summary>
    public void Cast(Pack_Random_SO? pack, List<Character_Data> heroes, List<Item> items)
    {
        Best = heroes.Select(static hero => hero.characterRarity).Concat(items.Select(static item => item.Rarity())).DefaultIfEmpty().Max();
        _set = new("Set", Transform);
        Timeline.Tracks.Clear();
        Timeline.Duration = End;
        _signals = new("Signals");
        _camera = Moves(eye.Object);
        // A taller window shows more sky and floor, never less of what opens.
        eye.FieldOfView = Lens * PhoneFrame.Size.Y / PhoneFrame.LeastHeight;

        Show(Terrace.Value, At(0, Floor, 0)).Get<MeshRenderer>()!.Shadows = ShadowMode.Off;
        During(0, Opening, Put("Dusk").Add<Sunlight>(sun => sun.Mood = MoodOf(isOpen: false)).Object);
        From(Opening, Put("Dawn").Add<Sunlight>(sun => sun.Mood = MoodOf(isOpen: true)).Object);
        During(0, Opening, Heard(Sound));
        From(Opening, Heard(Sound + "Opens"));
        Write(pack, [.. heroes.OrderByDescending(static hero => hero.characterRarity)]);
        Timeline.Add(_signals.Call(End, ended));
        _set.SetLayer(SceneLayers.Stage);
    }

    /// <summary>Builds the set and says what happens when. The best hero comes first.</summary>
    protected abstract void Write(Pack_Random_SO? pack, List<Character_Data> heroes);

    protected override void Disabled()
    {
        _set.OrNull()?.SetActive(false);
        Destroy(_set);
    }

    // ------------------------------------------------------------ things

    protected SceneObject Put(string name, Vector3 place = default, Transform? parent = null) =>
        new(name, parent ?? Set) { Transform = { LocalPosition = place } };

    protected SceneObject Show(Shape shape, Vector3 place = default, Transform? parent = null) =>
        Put("Thing", place, parent).Add<MeshRenderer>(thing => thing.Shape = shape).Object;

    /// <summary>Hidden until a track shows it.</summary>
    protected SceneObject Effect(Action<EffectKit> recipe)
    {
        var effect = Put("Effect");
        effect.SetActive(false);
        recipe(new(effect));
        return effect;
    }

    /// <summary>A hidden hero can't be dressed: until his turn, let him wait where the camera doesn't see him.</summary>
    /// <param name="place">0 for the best one.</param>
    protected SceneObject Hero(Character_Data hero, int place, float cheersAt)
    {
        var figure = Instantiate(PlayableCharacter_InHeroDetailsPanel.Template, Set);
        figure.Get<PlayableCharacter_InHeroDetailsPanel>()!.Init(hero, CharacterAnimationType.Menu_Idle);
        // A timeline of his own goes on behind the cards, when the film's tracks have let go.
        var pose = new AnimationTrack("Pose") { Binding = figure }.Clip(0, 1.5f, "Cheer")
            .Clip(1.5f, float.MaxValue, place == 0 ? "Triumph" : "Salute", 1 + .07f * place);
        From(cheersAt, Put("Greeting").Add<Timeline>(timeline => timeline.Add(pose)).Object);
        return figure;
    }

    /// <summary>Two fires, left and right, that catch at this moment.</summary>
    protected void Fires(float time, Vector3 right, float size = 1)
    {
        foreach (var place in (Vector3[])[right, right with { X = -right.X }])
        {
            var fire = Effect(it => it.At(place.X, place.Y, place.Z).Thing(Props.Get("Flame"), .55f * size)
                .Sparks(Tint.Fire, time > 0 ? 12 : 0, 4)
                .GoesOn().Flames(Tint.Gold, 9, .1f * size, .36f * size).Embers(Tint.Fire, 4, .2f));
            Torch(Put("Light", place + At(0, .3f, .3f), fire.Transform), halo: 2.2f * size);
            From(time, fire);
        }
    }

    /// <summary>Weaker than those of a dungeon: several stand close together here, beside gold.</summary>
    protected static void Torch(SceneObject on, float halo)
    {
        var lamp = Lamp.Torch(on);
        (lamp.Range, lamp.Intensity, lamp.HaloSize) = (4, .3f, halo);
    }

    // ------------------------------------------------------------ time

    protected MoveTrack Moves(SceneObject thing) => Timeline.Add(new MoveTrack(thing.Name) { Binding = thing });

    protected NumberTrack Number(Action<float> set) => Timeline.Add(new NumberTrack("Number", set));

    protected AnimationTrack Poses(SceneObject figure) => Timeline.Add(new AnimationTrack(figure.Name) { Binding = figure });

    /// <summary>It stays behind the cards.</summary>
    protected void From(float time, SceneObject thing) => During(time, End, thing);

    protected void During(float from, float until, SceneObject thing)
    {
        thing.SetActive(false);
        Timeline.Add(new ActivationTrack(thing.Name, new Span(from, until)) { Binding = thing });
    }

    /// <summary>Whoever skips the film never sees it.</summary>
    protected void Once(float time, Action<EffectKit> recipe)
    {
        var effect = Effect(recipe);
        _signals.Call(time, () => effect.SetActive(true));
    }

    /// <summary>A lamp with its glow, as strong as the track says: 1 is the light of what stands open.</summary>
    protected NumberTrack Radiance(Vector3 lampAt, Vector3 glowAt, float size)
    {
        var lamp = Put("Radiance", lampAt).Add<Lamp>(made => (made.Colour, made.Range) = (Shine.Main, 6));
        var glow = Put("Glow", glowAt).Add<Glow>();
        return Number(strength =>
            (lamp.Intensity, glow.Size, glow.Colour) = (.9f * strength, size * strength, Shine.Main.Lighter(.2f).Cover(.45f))).Key(0, 0);
    }

    /// <summary>Where the camera is at this moment.</summary>
    /// <param name="focus">What it looks at.</param>
    /// <param name="share">Where that stands in the picture, from the upper edge.</param>
    /// <param name="turn">Degrees around it, to the right.</param>
    /// <param name="down">Degrees that it looks down.</param>
    protected void Shot(float time, Vector3 focus, float distance, float share = .5f, float turn = 0, float down = 12, Ease ease = Ease.InOutSine)
    {
        var place = focus + Vector3.Transform(At(0, 0, distance), TurnX(-down) * TurnY(turn));
        float below = (.5f - share) * 2 * distance * MathF.Tan(Radians(Lens / 2));
        _camera.Key(time, place, LookRotation(focus - At(0, below, 0) - place), ease);
    }

    // ------------------------------------------------------------ what several films throw into the air

    /// <summary>Solid things that spring up and fall.</summary>
    protected static Action<ParticleSystem> Tumbling(string model, float size) => things =>
    {
        (things.Look, things.Mesh, things.ColourOverLife) = (ParticleLook.Mesh, Props.Get(model), Gradient.White);
        (things.StartSize, things.Lifetime, things.Angle, things.Gravity, things.Nearer) = ((size * .7f, size), (1.1f, 1.5f), 24, 1.1f, 0);
    };

    /// <summary>Sparks that are drawn into a place, while something gathers its strength.</summary>
    protected static void Inwards(ParticleSystem sparks) =>
        (sparks.Radius, sparks.Hollow, sparks.StartSpeed, sparks.Drag, sparks.Gravity, sparks.Lifetime) = (2.6f, .9f, (-7, -5), 0, 0, .35f);

    protected SceneObject Confetti(float time)
    {
        var papers = StageAir.Confetti(Set);
        From(time, papers);
        return papers;
    }

    SceneObject Heard(string sound) =>
        Put(sound).Add<AudioSource>(source => (source.Group, source.Clip) = (Mixing.Effects, Sounds.Get(sound))).Object;

    Mood MoodOf(bool isOpen)
    {
        var horizon = Colour.Mix(Colour.Hex(0x2a1c58), Shine.Main, isOpen ? .3f : 0);
        return Mood.Stage with
        {
            Direction = At(.45f, -1, -.85f),
            Sun = isOpen ? At(.95f, .86f, .76f) : At(.5f, .5f, .7f),
            Ground = At(.09f, .06f, .15f),
            Sky = At(.2f, .18f, .34f),
            FogColour = horizon,
            FogFrom = 15,
            FogTo = 26,
            ShadowWidth = 12,
            Backdrop = new()
            {
                Top = isOpen ? Colour.Mix(Colour.Hex(0x1c1238), Shine.Main, .14f) : Night,
                Bottom = horizon,
                Stars = isOpen ? 0 : 60,
                Rays = isOpen ? 20 : 0,
                RayColour = Shine.Main.Lighter(.2f).Cover(.6f),
                RayMiddle = new(.5f, .38f),
            },
        };
    }

    static Shape PaveTerrace()
    {
        var random = new Random(12);
        Colour Stone(uint colour) => Colour.Hex(colour).Shade(random.Between(.85f, 1.15f));
        // Wide enough for a window that isn't a phone's.
        return Masonry.Floor(-11.2f, -3.5f, 32, 18, .7f, (_, _) => Stone(0x453d62), random)
            .Add(Masonry.Wall(-12, 12, static _ => .6f, At(.62f, .3f, .5f), () => Stone(0x514870), random), Move(0, 0, -3.65f));
    }
}
