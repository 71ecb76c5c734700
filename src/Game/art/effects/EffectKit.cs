namespace Game;

/// <summary>
/// Puts an effect together, part by part, in the order of drawing. Every part is a direct child of the effect and holds its own particles, so the
/// whole can hang on a fighter and be removed as one. Words such as <see cref="At"/> and <see cref="After"/> hold for all parts that follow.
/// Effects look along +z, as figures do.
/// </summary>
/// <param name="height">How high above the ground the effect will be put. Recipes count every height from the ground.</param>
public sealed partial class EffectKit(SceneObject root, float height = 0)
{
    /// <summary>How high a fighter's chest and the middle of the head are.</summary>
    public const float Chest = .9f, Head = 1.25f;

    /// <summary>Units towards the camera that bring a thing in front of the body it happens to.</summary>
    const float InFront = 1.1f;

    Vector3 _place = new(0, -height, 0);
    Quaternion _turn = Quaternion.Identity;
    float _delay, _seconds, _every, _end;
    bool _goesOn;
    string _tag = SceneObject.Untagged;

    // ------------------------------------------------------------ words for the parts that follow

    /// <summary>To the side, above the ground, to the front.</summary>
    public EffectKit At(float x, float y, float z = 0)
    {
        _place = new(x, y - height, z);
        return this;
    }

    /// <summary>In degrees: tipped forward, turned, leaned to a side.</summary>
    public EffectKit Turned(float x, float y, float z = 0)
    {
        _turn = Euler(x, y, z);
        return this;
    }

    /// <summary>Seconds after the start of the effect.</summary>
    public EffectKit After(float seconds)
    {
        _delay = seconds;
        return this;
    }

    /// <summary>Not all at once but evenly over this time. Counts are per second then.</summary>
    public EffectKit For(float seconds)
    {
        _seconds = seconds;
        return this;
    }

    /// <summary>Until somebody removes the effect. Counts are per second then.</summary>
    public EffectKit GoesOn()
    {
        _goesOn = true;
        return this;
    }

    /// <summary>Everything at once, and again after every so many seconds, until somebody removes the effect.</summary>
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

    // ------------------------------------------------------------ what isn't made of particles

    /// <summary>Lights the place for a moment. Few lamps are seen at once, so this is for large effects.</summary>
    public EffectKit Lamp(Tint tint, float range, float seconds = .4f, float strength = 3)
    {
        var lamp = Child("Lamp").Add<Lamp>(lamp => (lamp.Colour, lamp.Range, lamp.Intensity) = (tint.Main, range, strength));
        if (!_goesOn)
            lamp.Object.Add<FadingLamp>(fade => (fade.lamp, fade.delay, fade.seconds, fade.strength) = (lamp, _delay, seconds, strength));
        return this;
    }

    /// <summary>A ribbon behind an effect that flies.</summary>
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

    // ------------------------------------------------------------ the end

    /// <summary>
    /// An effect that ends by itself begins with a part that shows nothing and lasts as long as the whole: whoever waits for the end of an
    /// effect asks its first particles.
    /// </summary>
    internal TEnd? Finish<TEnd>() where TEnd : Component, new()
    {
        if (_goesOn || _stays)
            return null;
        var end = ParticleParts.New("End", root.Transform);
        (end.Transform.SiblingIndex, end.Rate, end.Duration) = (0, 0, _waits ? Impact.Patience : _end);
        if (_waits)
            (Blow.end, Blow.seconds) = (end, _end);
        return end.Object.Add<TEnd>();
    }

    // ------------------------------------------------------------ what all parts share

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

    /// <summary>What has a tag is found by strangers, who hold on to it: so it must never come back as another part.</summary>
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
            Blow.parts.Add(child);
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

    /// <summary>Covers, moves with the effect, and where an effect goes on, the next one is there before the last one has faded.</summary>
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
