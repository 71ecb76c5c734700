namespace Engine;

/// <summary>Where particles are born and which way they start.</summary>
public enum ParticleShape : byte
{
    /// <summary>At the object, along <see cref="ParticleSystem.Way"/>.</summary>
    Point,
    /// <summary>In a ball, outwards.</summary>
    Sphere,
    /// <summary>On a small disc, spreading along <see cref="ParticleSystem.Way"/>.</summary>
    Cone,
    /// <summary>On a level circle, outwards.</summary>
    Ring,
    /// <summary>In a box of <see cref="ParticleSystem.Box"/>, along <see cref="ParticleSystem.Way"/>.</summary>
    Box,
    /// <summary>On a level disc, along <see cref="ParticleSystem.Way"/>.</summary>
    Disc,
}

/// <summary>So many particles at once, at this second of every round; again after so many seconds if told so.</summary>
public readonly record struct Burst(float At, Spread Count, int Times = 1, float Every = .1f);

/// <summary>
/// Many small things that fly and fade. It only describes them: the window draws every system in <see cref="Active"/>.
/// Nothing is moved until somebody looks, yet counts, reports and stop notices come at the right moment.
/// When the last particle of an ended system is gone, the components of its object hear <see cref="Component.ParticlesStopped"/>.
/// This file holds what can be set and asked; births are in ParticleSystem.Births.cs, flight and death in ParticleSystem.Life.cs.
/// </summary>
public sealed partial class ParticleSystem : Component
{
    // ------------------------------------------------------------ when

    /// <summary>Seconds of one round of births.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>Begins the next round at the end of one.</summary>
    public bool Loops { get; set; }

    /// <summary>Seconds before the first round.</summary>
    public float Delay { get; set; }

    /// <summary>A looping system starts as if one round had passed.</summary>
    public bool IsPrewarmed { get; set; }

    public bool PlaysWhenShown { get; set; } = true;

    /// <summary>Goes on while the game stands still. For the interface.</summary>
    public bool UsesRealTime { get; set; }

    /// <summary>Whether the components of this object hear of the end.</summary>
    public bool ReportsStop { get; set; } = true;

    /// <summary>How fast it runs.</summary>
    public float Speed { get; set; } = 1;

    // ------------------------------------------------------------ births

    /// <summary>Births per second.</summary>
    public float Rate
    {
        get => _rate;
        set
        {
            if (_rate == value)
                return;
            CatchUp();
            _rate = value;
            (_rateSince, _rateBorn) = (_clock, 0);
        }
    }

    public Burst[] Bursts
    {
        get;
        set
        {
            field = value;
            if (_burstsDone.Length < value.Length)
                _burstsDone = new int[value.Length];
        }
    } = [];

    public int MaxParticles { get; set; } = 1000;

    public ParticleShape Shape { get; set; }

    /// <summary>Of the ball, ring, disc or the foot of the cone.</summary>
    public float Radius { get; set; } = .5f;

    /// <summary>Share of the radius that stays empty in the middle: 1 is only the rim.</summary>
    public float Hollow { get; set; }

    /// <summary>Degrees from the middle of a cone to its side.</summary>
    public float Angle { get; set; } = 25;

    /// <summary>Width, height and depth of the box.</summary>
    public Vector3 Box { get; set; } = Vector3.One;

    /// <summary>Where shapes without an outside send their particles, seen from the object.</summary>
    public Vector3 Way { get; set; } = Vector3.UnitZ;

    /// <summary>Seconds.</summary>
    public Spread Lifetime { get; set; } = 1;

    /// <summary>Units per second. Below 0 they fly inwards or back.</summary>
    public Spread StartSpeed { get; set; } = 1;

    public Spread StartSize { get; set; } = .2f;

    /// <summary>Degrees.</summary>
    public Spread StartTurn { get; set; }

    /// <summary>Degrees per second.</summary>
    public Spread Spin { get; set; }

    public Colour StartColour { get; set; } = Colour.White;

    /// <summary>Particles take any colour between the two.</summary>
    public Colour? StartColourTo { get; set; }

    /// <summary>Share of the object's own velocity that its particles take along. Only in the world.</summary>
    public float Inherits { get; set; }

    // ------------------------------------------------------------ flight

    /// <summary>The particles move with the object. Otherwise they stay behind in the world.</summary>
    public bool IsLocal { get; set; }

    /// <summary>1 falls like a stone, below 0 rises.</summary>
    public float Gravity { get; set; }

    /// <summary>Share of the speed that is lost per second, roughly; 0 is empty space.</summary>
    public float Drag { get; set; }

    /// <summary>How far particles stray from their way, in units.</summary>
    public float Turbulence { get; set; }

    /// <summary>Layers that particles bounce off, as a mask. 0: they fly through everything.</summary>
    public int CollidesWith { get; set; }

    /// <summary>Whether both objects hear <see cref="Component.ParticlesHit"/>.</summary>
    public bool ReportsHits { get; set; } = true;

    /// <summary>Share of the speed that is left after a bounce. At 0 particles stay where they land.</summary>
    public float Bounce { get; set; }

    // ------------------------------------------------------------ looks

    public ParticleLook Look { get; set; }

    public ParticleFacing Facing { get; set; }

    /// <summary>Seconds of its way that a particle covers at once. Only for <see cref="ParticleFacing.Motion"/>.</summary>
    public float Stretch { get; set; } = .05f;

    /// <summary>Times as high as wide. One that follows its way has <see cref="Stretch"/> instead.</summary>
    public float Tall { get; set; } = 1;

    /// <summary>Units that particles are drawn closer to the camera than they are: so a body doesn't hide what happens to it.</summary>
    public float Nearer { get; set; }

    /// <summary>Adds its light to what is behind it, instead of covering it.</summary>
    public bool Shines { get; set; } = true;

    public Gradient ColourOverLife { get; set; } = Gradient.FadeOut;

    /// <summary>Times the size at birth. None: it stays.</summary>
    public Curve? SizeOverLife { get; set; }

    /// <summary>What <see cref="ParticleLook.Mesh"/> shows.</summary>
    public Shape? Mesh { get; set; }

    public Colour ColourOf(in Particle particle)
    {
        var (start, now) = (particle.Colour, ColourOverLife.Evaluate(particle.Age));
        return new(start.R * now.R, start.G * now.G, start.B * now.B, start.A * now.A);
    }

    public float SizeOf(in Particle particle) => SizeOverLife is { } curve ? particle.Size * curve.Evaluate(particle.Age) : particle.Size;

    // ------------------------------------------------------------ for whoever draws

    /// <summary>Every system that may have something to show.</summary>
    public static IReadOnlyList<ParticleSystem> Active => ParticleSystems.Active;

    /// <summary>Brings the particles to the world; sizes of local particles grow with it.</summary>
    public Matrix4x4 ToWorld => IsLocal ? Transform.Matrix : Matrix4x4.Identity;

    /// <summary>A ball in the world that no particle leaves. Asking costs nothing, so look here before <see cref="Particles"/>.</summary>
    public (Vector3 middle, float radius) Bounds => (Transform.Position, Reach());

    // ------------------------------------------------------------ control

    /// <summary>Births go on, or particles are still alive.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Births go on.</summary>
    public bool IsEmitting => IsPlaying && !_isEnding;

    /// <summary>Live particles.</summary>
    public int Count
    {
        get
        {
            CatchUp();
            return _count;
        }
    }

    /// <summary>The live particles, to read and to change. Holds until the next frame.</summary>
    public Span<Particle> Particles
    {
        get
        {
            CatchUp();
            _wasHandedOut = _count > 0;
            return _all.AsSpan(0, _count);
        }
    }

    /// <summary>Copies the live particles and answers how many fitted.</summary>
    public int Read(Span<Particle> into)
    {
        CatchUp();
        int count = Math.Min(_count, into.Length);
        _all.AsSpan(0, count).CopyTo(into);
        return count;
    }

    /// <summary>Replaces all particles, also with ones that were read in an earlier frame.</summary>
    public void Write(ReadOnlySpan<Particle> from)
    {
        CatchUp();
        MakeRoom(from.Length);
        from.CopyTo(_all);
        _count = from.Length;
        for (int i = 0; i < _count; i++)
            _all[i].Dies = _clock + Clock.Ticks(_all[i].Remaining);
        _wasHandedOut = true;
    }

    /// <summary>Starts a new round, unless one is running. Refused on an inactive object.</summary>
    public void Play(bool children = true)
    {
        if (IsRunning && !IsEmitting)
            Begin();
        if (children)
            Below(Transform, static system => system.Play(children: false));
    }

    /// <summary>No more births. What lives ends in its own time, unless it is cleared.</summary>
    public void Stop(bool children = true, bool clear = false)
    {
        if (IsEmitting)
        {
            CatchUp();
            _isEnding = true;
            _wake = 0;
        }
        if (clear)
            RemoveAll();
        if (children)
            Below(Transform, clear ? static system => system.Stop(children: false, clear: true) : static system => system.Stop(children: false));
    }

    /// <summary>Removes what lives. Births go on.</summary>
    public void Clear(bool children = true)
    {
        CatchUp();
        RemoveAll();
        if (children)
            Below(Transform, static system => system.Clear(children: false));
    }

    protected override void Enabled()
    {
        ParticleSystems.Active.Add(this);
        if (PlaysWhenShown)
            Begin();
    }

    protected override void Disabled()
    {
        ParticleSystems.Active.RemoveLast(this);
        IsPlaying = false;
        RemoveAll();
        GiveBackRoom();
    }

    static void Below(Transform top, Action<ParticleSystem> call)
    {
        for (int i = 0; i < top.ChildCount; i++)
        {
            var child = top.GetChild(i);
            if (!child.Object.ActiveSelf)
                continue;
            if (child.Object.Get<ParticleSystem>() is { } system)
                call(system);
            Below(child, call);
        }
    }
}
