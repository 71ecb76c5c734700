namespace Game;

/// <summary>
/// Builds an effect from parts. Every part is a direct child of the effect's object, because other code looks for parts there. Calls such
/// as <see cref="At"/> and <see cref="After"/> apply to all parts that follow. Effects face +z, as figures do.
/// </summary>
/// <param name="height">Metres above the ground at which the effect will be placed. Recipes still count heights from the ground.</param>
public sealed partial class EffectKit(SceneObject root, float height = 0)
{
    /// <summary>Height of a fighter's chest, in metres.</summary>
    public const float Chest = .9f;

    /// <summary>Height of the middle of a fighter's head, in metres.</summary>
    public const float Head = 1.25f;

    /// <summary>Metres by which particles are drawn nearer to the camera, so that the fighter's body doesn't hide them.</summary>
    const float InFront = 1.1f;

    Vector3 _place = new(0, -height, 0);
    Quaternion _turn = Quaternion.Identity;
    float _delay, _seconds, _every, _end;
    bool _goesOn;
    string _tag = SceneObject.Untagged;

    // ------------------------------------------------------------ settings for the parts that follow

    /// <summary>Places the parts that follow, in metres: x to the side, y above the ground, z to the front.</summary>
    public EffectKit At(float x, float y, float z = 0)
    {
        _place = new(x, y - height, z);
        return this;
    }

    /// <summary>Turns the parts that follow, in degrees: x tips them forward, y turns them left or right, z leans them to a side.</summary>
    public EffectKit Turned(float x, float y, float z = 0)
    {
        _turn = Euler(x, y, z);
        return this;
    }

    /// <summary>Delays the particles that follow, and lamps that fade, by this many seconds.</summary>
    public EffectKit After(float seconds)
    {
        _delay = seconds;
        return this;
    }

    /// <summary>
    /// Makes the following parts create particles at an even rate for this many seconds. A part's count is then its particles per second.
    /// A part with a single large particle shows the particle for this long instead.
    /// </summary>
    public EffectKit For(float seconds)
    {
        _seconds = seconds;
        return this;
    }

    /// <summary>Plays the parts that follow until the effect is removed. A part's count is then its particles per second.</summary>
    public EffectKit GoesOn()
    {
        _goesOn = true;
        return this;
    }

    /// <summary>Repeats the parts that follow at this interval, in seconds, until the effect is removed.</summary>
    public EffectKit Every(float seconds)
    {
        (_goesOn, _every) = (true, seconds);
        return this;
    }

    public EffectKit Tagged(string tag)
    {
        _tag = tag;
        return this;
    }

    // ------------------------------------------------------------ parts without particles

    /// <summary>
    /// Adds a lamp, which fades within the given seconds unless the effect goes on. Best for large effects, because only a few lamps can
    /// light the same object.
    /// </summary>
    public EffectKit Lamp(Tint tint, float range, float seconds = .4f, float strength = 3)
    {
        var lamp = Child("Lamp").Add<Lamp>(lamp => (lamp.Colour, lamp.Range, lamp.Intensity) = (tint.Main, range, strength));
        if (!_goesOn)
            lamp.Object.Add<FadingLamp>(fade => (fade.lamp, fade.delay, fade.seconds, fade.strength) = (lamp, _delay, seconds, strength));
        return this;
    }

    /// <summary>Adds a ribbon that follows a flying effect.</summary>
    public EffectKit Trail(Tint tint, float width, float seconds = .25f)
    {
        Child("Trail").Add<TrailRenderer>(trail => (trail.Width, trail.Lifetime, trail.ColourOverLength) = (width, seconds, tint.Light));
        return this;
    }

    public EffectKit Thing(Shape shape, float size = 1)
    {
        Child("Thing").Add<MeshRenderer>(thing => thing.Shape = shape).Transform.LocalScale = new(size);
        return this;
    }

    // ------------------------------------------------------------ how an effect ends

    /// <summary>
    /// Adds an invisible particle system that lasts as long as the effect, with a component that reacts to its end. Returns this component.
    /// Does nothing and returns null if the effect goes on until it is removed.
    /// </summary>
    internal TEnd? Finish<TEnd>() where TEnd : Component, new()
    {
        if (_goesOn || _stays)
            return null;
        var end = ParticleParts.New("End", root.Transform);
        (end.Transform.SiblingIndex, end.Rate, end.Duration) = (0, 0, _waits ? Impact.Patience : _end);
        if (_waits)
            (Impact.end, Impact.seconds) = (end, _end);
        return end.Object.Add<TEnd>();
    }

    // ------------------------------------------------------------ helpers for all parts

    static readonly string[] LookNames = Enum.GetNames<ParticleLook>();

    static readonly Curve
        Shrink = new((0, 1), (.6f, .9f), (1, .2f)),
        Swell = new((0, .45f), (.35f, .9f), (1, 1)),
        Flare = new((0, .35f), (.3f, 1), (1, .3f)),
        Pop = new((0, .2f), (.14f, 1), (.3f, .85f), (1, .75f)),
        Sprout = new((0, 0), (.1f, 1), (.2f, .9f), (.75f, .9f), (1, 0)),
        Burst = new((0, .5f), (.25f, 1), (1, .8f)),
        Spread = new((0, .1f), (.45f, .8f), (1, 1)),
        Widen = new((0, .86f), (1, 1)),
        Rip = new((0, .3f), (.3f, 1), (1, 1.1f));

    SceneObject Child(string name) => Arrange(new(name, root.Transform));

    /// <summary>Creates a part with a particle system. Parts with a tag aren't pooled, because other code finds and keeps them.</summary>
    ParticleSystem Part(string name)
    {
        if (_tag != SceneObject.Untagged)
            return Child(name).Add<ParticleSystem>();
        var system = ParticleParts.New(name, root.Transform);
        Arrange(system.Object);
        return system;
    }

    SceneObject Arrange(SceneObject child)
    {
        (child.Tag, child.Transform.LocalPosition, child.Transform.LocalRotation) = (_tag, _place, _turn);
        if (_waits)
        {
            child.SetActive(false);
            Impact.parts.Add(child);
        }
        return child;
    }

    EffectKit Add(ParticleLook look, Gradient colours, float count, Spread life, Spread size,
        Action<ParticleSystem> kind, Action<ParticleSystem>? more)
    {
        var system = Part(LookNames[(int)look]);
        (system.Look, system.ColourOverLife, system.Lifetime, system.StartSize, system.Delay) = (look, colours, life, size, _delay);
        if (_seconds > 0 || _goesOn && _every == 0)
            (system.Rate, system.Duration) = (count, _seconds > 0 ? _seconds : 1);
        else
            (system.Rate, system.Duration, system.Bursts) = (0, Math.Max(_every, .02f), [new(0, count)]);
        system.Loops = _goesOn;
        kind(system);
        more?.Invoke(system);
        _end = Math.Max(_end, system.Delay + system.Duration + system.Lifetime.Most);
        return this;
    }

    /// <summary>Adds one large particle that moves with the effect. If the effect goes on, new particles keep replacing it.</summary>
    EffectKit One(ParticleLook look, Gradient colours, float seconds, float size, Action<ParticleSystem> kind, Action<ParticleSystem>? more = null)
    {
        var (lasts, streams) = (_seconds, _goesOn && _every == 0);
        _seconds = 0;
        Add(look, colours, streams ? 1.6f / seconds : 1, lasts > 0 ? lasts : seconds, size, system =>
        {
            (system.IsLocal, system.StartSpeed, system.Shape, system.Shines) = (true, 0, ParticleShape.Point, false);
            kind(system);
        }, more);
        _seconds = lasts;
        return this;
    }
}
