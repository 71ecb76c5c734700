namespace Game;

/// <summary>
/// Base class for cut-scenes in which something opens. The set and the timeline are built anew each time, because they depend on the
/// content. Movements must depend only on the time, so that skipping to the end shows everything in its place.
/// </summary>
public abstract class RevealFilm : Component
{
    protected const float Floor = -.38f;

    const float Lens = 35.5f;

    static readonly Colour Night = Colour.Hex(0x111f1f);
    static readonly Lazy<Shape> Terrace = new(PaveTerrace);

    public Camera eye;

    /// <summary>Called at the end of the cut-scene, unless it is skipped.</summary>
    public Action ended;

    SceneObject? _set;
    SignalTrack _signals;
    MoveTrack _camera;

    /// <summary>Time in seconds at which the chest or door opens. The sounds must match this time.</summary>
    public abstract float Opening { get; }

    public abstract float End { get; }

    /// <summary>Name of the sound before the opening. The sound of the opening itself has the same name, followed by "Opens".</summary>
    protected abstract string Sound { get; }

    /// <summary>Highest rarity among the heroes and items.</summary>
    protected Rarity Best { get; private set; }

    /// <summary>Colour of the light: gold if the best rarity is Common, otherwise the colour of that rarity.</summary>
    protected Tint Shine => Best == Rarity.Common ? Tint.Gold : Tint.Of(Best);

    protected Transform Set => _set!.Transform;

    Timeline Timeline => Get<Timeline>()!;

    /// <summary>Builds the set and the timeline. Must be called before the cut-scene is shown.</summary>
    public void Cast(Pack_Random_SO? pack, List<Character_Data> heroes, List<Item> items)
    {
        Best = heroes.Select(static hero => hero.characterRarity).Concat(items.Select(static item => item.Rarity())).DefaultIfEmpty().Max();
        _set = new("Set", Transform);
        Timeline.Tracks.Clear();
        Timeline.Duration = End;
        _signals = new("Signals");
        _camera = Moves(eye.Object);
        // A taller window shows more sky and floor, never less of the chest or door.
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

    /// <summary>Builds the set and the tracks. The heroes are sorted by rarity, the best one first.</summary>
    protected abstract void Write(Pack_Random_SO? pack, List<Character_Data> heroes);

    protected override void Disabled()
    {
        _set.OrNull()?.SetActive(false);
        Destroy(_set);
    }

    // ------------------------------------------------------------ objects

    protected SceneObject Put(string name, Vector3 place = default, Transform? parent = null) =>
        new(name, parent ?? Set) { Transform = { LocalPosition = place } };

    protected SceneObject Show(Shape shape, Vector3 place = default, Transform? parent = null) =>
        Put("Thing", place, parent).Add<MeshRenderer>(thing => thing.Shape = shape).Object;

    /// <summary>Creates an effect that is hidden at first.</summary>
    protected SceneObject Effect(Action<EffectKit> recipe)
    {
        var effect = Put("Effect");
        effect.SetActive(false);
        recipe(new(effect));
        return effect;
    }

    /// <summary>Creates a hero who cheers at this time. The caller must keep him out of the camera's view until his entrance.</summary>
    /// <param name="place">Index of the hero; 0 is the best one.</param>
    protected SceneObject Hero(Character_Data hero, int place, float cheersAt)
    {
        var figure = Instantiate(PlayableCharacter_InHeroDetailsPanel.Template, Set);
        figure.Get<PlayableCharacter_InHeroDetailsPanel>()!.Init(hero, CharacterAnimationType.Menu_Idle);
        // The hero's pose has a timeline of its own, which continues behind the cards when the cut-scene has ended.
        var pose = new AnimationTrack("Pose") { Binding = figure }.Clip(0, 1.5f, "Cheer")
            .Clip(1.5f, float.MaxValue, place == 0 ? "Triumph" : "Salute", 1 + .07f * place);
        From(cheersAt, Put("Greeting").Add<Timeline>(timeline => timeline.Add(pose)).Object);
        return figure;
    }

    /// <summary>Adds two fires, left and right, that light up at this time.</summary>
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

    /// <summary>Adds a torch's light. It is weak, because several torches can stand close together.</summary>
    protected static void Torch(SceneObject on, float halo)
    {
        var lamp = Lamp.Torch(on);
        (lamp.Range, lamp.Intensity, lamp.HaloSize) = (4, .3f, halo);
    }

    // ------------------------------------------------------------ time

    protected MoveTrack Moves(SceneObject thing) => Timeline.Add(new MoveTrack(thing.Name) { Binding = thing });

    protected NumberTrack Number(Action<float> set) => Timeline.Add(new NumberTrack("Number", set));

    protected AnimationTrack Poses(SceneObject figure) => Timeline.Add(new AnimationTrack(figure.Name) { Binding = figure });

    /// <summary>Shows an object from this time on. After the cut-scene, the object stays visible behind the cards.</summary>
    protected void From(float time, SceneObject thing) => During(time, End, thing);

    protected void During(float from, float until, SceneObject thing)
    {
        thing.SetActive(false);
        Timeline.Add(new ActivationTrack(thing.Name, new Span(from, until)) { Binding = thing });
    }

    /// <summary>Plays an effect once. If the player skips the cut-scene before this time, the effect isn't played.</summary>
    protected void Once(float time, Action<EffectKit> recipe)
    {
        var effect = Effect(recipe);
        _signals.Call(time, () => effect.SetActive(true));
    }

    /// <summary>Adds a lamp with a glow, and returns the track that sets the strength of both.</summary>
    protected NumberTrack Radiance(Vector3 lampAt, Vector3 glowAt, float size)
    {
        var lamp = Put("Radiance", lampAt).Add<Lamp>(made => (made.Colour, made.Range) = (Shine.Main, 6));
        var glow = Put("Glow", glowAt).Add<Glow>();
        return Number(strength =>
            (lamp.Intensity, glow.Size, glow.Colour) = (.9f * strength, size * strength, Shine.Main.Lighter(.2f).Cover(.45f))).Key(0, 0);
    }

    /// <summary>Adds a position to the camera's path. The camera reaches it at this time.</summary>
    /// <param name="focus">What the camera looks at.</param>
    /// <param name="share">Height of the focus in the picture: 0 is the upper edge, 1 the lower one.</param>
    /// <param name="turn">Degrees by which the camera moves around the focus, to the right.</param>
    /// <param name="down">Angle at which the camera looks down at the focus, in degrees. Negative if it looks up.</param>
    protected void Shot(float time, Vector3 focus, float distance, float share = .5f, float turn = 0, float down = 12, Ease ease = Ease.InOutSine)
    {
        var place = focus + Vector3.Transform(At(0, 0, distance), TurnX(-down) * TurnY(turn));
        float below = (.5f - share) * 2 * distance * MathF.Tan(Radians(Lens / 2));
        _camera.Key(time, place, LookRotation(focus - At(0, below, 0) - place), ease);
    }

    // ------------------------------------------------------------ particles that several cut-scenes use

    /// <summary>Returns the settings for particles that are solid objects, which fly up and fall down again.</summary>
    protected static Action<ParticleSystem> Tumbling(string model, float size) => things =>
    {
        (things.Look, things.Mesh, things.ColourOverLife) = (ParticleLook.Mesh, Props.Get(model), Gradient.White);
        (things.StartSize, things.Lifetime, things.Angle, things.Gravity, things.Nearer) = ((size * .7f, size), (1.1f, 1.5f), 24, 1.1f, 0);
    };

    /// <summary>Makes sparks fly towards one point, as if something were gaining strength there.</summary>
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
        // Wide enough for a desktop window.
        return Masonry.Floor(-11.2f, -3.5f, 32, 18, .7f, (_, _) => Stone(0x453d62), random)
            .Add(Masonry.Wall(-12, 12, static _ => .6f, At(.62f, .3f, .5f), () => Stone(0x514870), random), Move(0, 0, -3.65f));
    }
}
