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

    // ------------------------------------------------------------ many small things

    /// <summary>Thin bright streaks that fly apart.</summary>
    public EffectKit Sparks(Tint tint, float count, float speed, Action<ParticleSystem>? more = null) =>
        Add(ParticleLook.Spark, tint.Light, count, (.22f, .5f), (.16f, .28f), system =>
        {
            (system.Shape, system.Radius, system.StartSpeed) = (ParticleShape.Sphere, .12f, (speed * .45f, speed));
            (system.Facing, system.Stretch, system.Drag, system.Gravity, system.Nearer) = (ParticleFacing.Motion, .07f, 2.5f, .5f, InFront);
        }, more);

    /// <summary>Solid splinters that fly up and fall.</summary>
    public EffectKit Chips(Tint tint, float count, float speed, Action<ParticleSystem>? more = null) =>
        Add(ParticleLook.Shard, tint.Body, count, (.4f, .75f), (.14f, .3f), system =>
        {
            (system.Shape, system.Radius, system.Angle, system.Way) = (ParticleShape.Cone, .2f, 58, Vector3.UnitY);
            (system.StartSpeed, system.Gravity, system.Shines, system.Nearer) = ((speed * .5f, speed), 1.5f, false, InFront);
            (system.StartTurn, system.Spin, system.SizeOverLife) = ((0, 360), (-500, 500), Shrink);
        }, more);

    /// <summary>Soft clouds that swell.</summary>
    public EffectKit Puffs(Tint tint, float count, float size, float radius, Action<ParticleSystem>? more = null) =>
        Add(ParticleLook.Smoke, tint.Body, count, (.5f, .9f), (size * .7f, size), system =>
        {
            (system.Shape, system.Radius, system.StartSpeed, system.Drag) = (ParticleShape.Ring, radius, (.4f, 1.1f), 2);
            (system.Gravity, system.StartTurn, system.Spin, system.StartColour) = (-.06f, (0, 360), (-40, 40), Colour.White.Cover(.8f));
            (system.Shines, system.SizeOverLife) = (false, Swell);
        }, more);

    /// <summary>Small lights that rise and stray.</summary>
    public EffectKit Embers(Tint tint, float count, float radius, Action<ParticleSystem>? more = null) =>
        Add(ParticleLook.Glow, tint.Light, count, (.6f, 1.1f), (.12f, .24f), system =>
        {
            (system.Shape, system.Radius, system.Way, system.StartSpeed) = (ParticleShape.Disc, radius, Vector3.UnitY, (.5f, 1.5f));
            (system.Turbulence, system.Drag, system.Nearer) = (.25f, .6f, InFront / 2);
        }, more);

    /// <summary>Tongues of fire on a piece of ground.</summary>
    public EffectKit Flames(Tint tint, float count, float radius, float size, Action<ParticleSystem>? more = null) =>
        Add(ParticleLook.Flame, tint.Body, count, (.3f, .55f), (size * .6f, size), system =>
        {
            (system.Shape, system.Radius, system.Way, system.StartSpeed) = (ParticleShape.Disc, radius, Vector3.UnitY, (.3f, .8f));
            (system.Facing, system.Tall, system.StartTurn, system.Shines, system.SizeOverLife, system.Nearer) =
                (ParticleFacing.Upright, 1.5f, (-8, 8), false, Flare, InFront / 3);
        }, more);

    /// <summary>Signs that pop up and rise: crosses, arrowheads, flakes.</summary>
    public EffectKit Signs(ParticleLook look, Tint tint, float count, float size, float radius, Action<ParticleSystem>? more = null) =>
        Add(look, tint.Body, count, (.6f, .95f), (size * .7f, size), system =>
        {
            (system.Shape, system.Radius, system.Way, system.StartSpeed) = (ParticleShape.Disc, radius, Vector3.UnitY, (.8f, 1.7f));
            (system.Drag, system.Shines, system.SizeOverLife, system.Nearer) = (.8f, false, Pop, InFront);
        }, more);

    /// <summary>Solid shapes that shoot out of the ground in a circle and sink back.</summary>
    public EffectKit Spikes(Shape shape, float count, float radius, float size, Action<ParticleSystem>? more = null) =>
        Add(ParticleLook.Mesh, Gradient.White, count, (.75f, 1), (size * .6f, size), system =>
        {
            (system.Mesh, system.Shape, system.Radius, system.Hollow, system.StartSpeed) = (shape, ParticleShape.Disc, radius, .6f, 0);
            (system.StartTurn, system.Shines, system.SizeOverLife) = ((-24, 24), false, Sprout);
        }, more);

    /// <summary>Solid things that fall from where the part is to the ground, within the seconds.</summary>
    public EffectKit Falling(Shape shape, float count, float radius, float size, float seconds) =>
        Add(ParticleLook.Mesh, Gradient.White, count, seconds, (size * .7f, size), system =>
        {
            (system.Mesh, system.Shape, system.Radius, system.Way) = (shape, ParticleShape.Disc, radius, -Vector3.UnitY);
            (system.StartSpeed, system.StartTurn, system.Spin, system.Shines) = ((_place.Y + height) / seconds, (0, 360), (-200, 200), false);
        }, null);

    /// <summary>Streaks that fall from where the part is to the ground.</summary>
    public EffectKit Rain(Tint tint, float count, float radius, Action<ParticleSystem>? more = null) =>
        Add(ParticleLook.Spark, tint.Body, count, _place.Y / 13, (.3f, .42f), system =>
        {
            (system.Shape, system.Radius, system.Way, system.StartSpeed) = (ParticleShape.Disc, radius, -Vector3.UnitY, 13);
            (system.Facing, system.Stretch, system.Shines) = (ParticleFacing.Motion, .06f, false);
        }, more);

    /// <summary>Small rings where drops or sparks hit the ground.</summary>
    public EffectKit Splashes(Tint tint, float count, float radius, Action<ParticleSystem>? more = null) =>
        Add(ParticleLook.Ring, tint.Body, count, .32f, (.5f, .9f), system =>
        {
            (system.Shape, system.Radius, system.StartSpeed, system.Facing) = (ParticleShape.Disc, radius, 0, ParticleFacing.Ground);
            (system.Shines, system.SizeOverLife) = (false, Spread);
        }, more);

    /// <summary>Anything small that stays around the part's place, or behind it where the effect flies.</summary>
    public EffectKit Add(ParticleLook look, Tint tint, float count, float seconds, float size, Action<ParticleSystem>? more = null) =>
        Add(look, tint.Body, count, (seconds * .7f, seconds), (size * .7f, size), static system =>
        {
            (system.Shape, system.Radius, system.StartSpeed) = (ParticleShape.Sphere, .1f, (0, .4f));
            (system.StartTurn, system.Shines, system.SizeOverLife, system.Nearer) = ((0, 360), false, Shrink, InFront);
        }, more);

    /// <summary>A sign that runs around the part's place, beginning at this share of the circle.</summary>
    public EffectKit Circling(ParticleLook look, Tint tint, float size, float radius, float share)
    {
        Sign(look, tint, size, .5f);
        root.Transform.Children[^1].Object.Add<CirclingPart>(part => (part.middle, part.radius, part.share) = (_place, radius, share));
        return this;
    }

    // ------------------------------------------------------------ one large thing

    /// <summary>A short soft light in the air. A large one also lies on the ground, which would cut it off.</summary>
    public EffectKit Flash(Tint tint, float size, float seconds = .25f)
    {
        float inAir = MathF.Max(.9f, 2.5f * (_place.Y + height));
        if (size > inAir)
        {
            var place = _place;
            At(_place.X, .05f, _place.Z).One(ParticleLook.Glow, tint.Light, seconds, size,
                static system => (system.Facing, system.Shines, system.SizeOverLife) = (ParticleFacing.Ground, true, Burst));
            _place = place;
        }
        return One(ParticleLook.Glow, tint.Light, seconds, MathF.Min(size, inAir),
            static system => (system.Shines, system.SizeOverLife) = (true, Burst));
    }

    /// <summary>A ring that runs outwards over the ground.</summary>
    public EffectKit Wave(Tint tint, float radius, float seconds = .45f, Action<ParticleSystem>? more = null) =>
        One(ParticleLook.Ring, tint.Body, seconds, radius * 2.2f,
            system => (system.Facing, system.SizeOverLife) = (ParticleFacing.Ground, Spread), more);

    /// <summary>Something that lies on the ground for a while.</summary>
    public EffectKit Mark(ParticleLook look, Tint tint, float radius, float seconds, Action<ParticleSystem>? more = null) =>
        One(look, tint.Steady, seconds, radius * 2, system => system.Facing = ParticleFacing.Ground, more);

    /// <summary>A blade's way through the air, level around the effect. <see cref="Turned"/> tilts it.</summary>
    public EffectKit Slash(Tint tint, float radius, float seconds = .26f, Action<ParticleSystem>? more = null)
    {
        void Swing(ParticleSystem system) =>
            (system.Facing, system.StartTurn, system.Spin, system.SizeOverLife) = (ParticleFacing.Ground, 55, -85 / seconds, Widen);
        One(ParticleLook.Slash, tint.Body, seconds, radius * 2, Swing, more);
        return One(ParticleLook.Slash, tint.Hot, seconds, radius * 1.86f, Swing, more);
    }

    /// <summary>A straight cut through a body, as the player sees it. 0 degrees is upright, 90 level.</summary>
    public EffectKit Cut(Tint tint, float length, float degrees, float seconds = .22f)
    {
        const float Thin = 2.2f;
        void Through(ParticleSystem system) => (system.StartTurn, system.Tall, system.SizeOverLife, system.Nearer) = (degrees, Thin, Rip, InFront);
        One(ParticleLook.Spark, tint.Body, seconds, length / Thin, Through);
        return One(ParticleLook.Spark, tint.Hot, seconds * .8f, length * .7f / Thin, Through);
    }

    /// <summary>Lightning from the sky.</summary>
    public EffectKit Bolt(Tint tint, float high, float seconds = .2f, Action<ParticleSystem>? more = null) =>
        One(ParticleLook.Bolt, tint.Hot, seconds, high / 2.4f,
            system => (system.Facing, system.Tall, system.StartTurn, system.Nearer) = (ParticleFacing.Upright, 2.4f, (-9, 9), InFront), more);

    /// <summary>A pillar of light.</summary>
    public EffectKit Beam(Tint tint, float width, float high, float seconds)
    {
        One(ParticleLook.Beam, tint.Steady, seconds, width, system => (system.Facing, system.Tall) = (ParticleFacing.Upright, high / width));
        return One(ParticleLook.Beam, tint.Light, seconds, width * .45f,
            system => (system.Facing, system.Tall, system.Shines) = (ParticleFacing.Upright, high * 1.9f / width, true));
    }

    /// <summary>A sign or ball in the air that faces the camera.</summary>
    public EffectKit Sign(ParticleLook look, Tint tint, float size, float seconds, Action<ParticleSystem>? more = null) =>
        One(look, tint.Steady, seconds, size, static system => system.Nearer = InFront, more);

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
