namespace Engine;

/// <summary>Where new particles appear, and in which direction they fly.</summary>
public enum ParticleShape : byte
{
    /// <summary>At the position of the object, flying along <see cref="ParticleSystem.Way"/>.</summary>
    Point,
    /// <summary>Inside a ball, flying outwards.</summary>
    Sphere,
    /// <summary>On a disc, flying along <see cref="ParticleSystem.Way"/> and spreading out.</summary>
    Cone,
    /// <summary>On a horizontal circle, flying outwards.</summary>
    Ring,
    /// <summary>Inside a box of the size <see cref="ParticleSystem.Box"/>, flying along <see cref="ParticleSystem.Way"/>.</summary>
    Box,
    /// <summary>On a horizontal disc, flying along <see cref="ParticleSystem.Way"/>.</summary>
    Disc,
}

/// <summary>Several particles that are created at the same moment, once or several times in every round of the system.</summary>
/// <param name="At">Seconds from the start of the round to the first burst.</param>
/// <param name="Count">Number of particles in each burst.</param>
/// <param name="Times">Number of bursts in a round.</param>
/// <param name="Every">Seconds between two bursts.</param>
public readonly record struct Burst(float At, Spread Count, int Times = 1, float Every = .1f);

/// <summary>
/// Simulates many small things that fly and fade. Particles are only moved when something needs them, for example to draw them. This file
/// holds settings and queries. The code that creates particles is in ParticleSystem.Births.cs, and the code that moves and removes them in
/// ParticleSystem.Life.cs.
/// </summary>
public sealed partial class ParticleSystem : Component
{
    // ------------------------------------------------------------ timing

    /// <summary>Seconds of one round. Without <see cref="Loops"/>, no particles are created after the first round.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>Whether another round begins at the end of each round.</summary>
    public bool Loops { get; set; }

    /// <summary>Seconds to wait before the first round.</summary>
    public float Delay { get; set; }

    /// <summary>Whether a looping system starts as if one round had already passed.</summary>
    public bool IsPrewarmed { get; set; }

    public bool PlaysWhenShown { get; set; } = true;

    /// <summary>If true, the system runs on real time, so it continues while game time stands still.</summary>
    public bool UsesRealTime { get; set; }

    /// <summary>Whether <see cref="Component.ParticlesStopped"/> is called when the system has ended.</summary>
    public bool ReportsStop { get; set; } = true;

    /// <summary>Factor on the speed at which everything in this system happens.</summary>
    public float Speed { get; set; } = 1;

    // ------------------------------------------------------------ new particles

    /// <summary>Number of particles created per second, in addition to <see cref="Bursts"/>.</summary>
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

    /// <summary>Radius of the ball, the ring, the disc or the start of the cone, in units.</summary>
    public float Radius { get; set; } = .5f;

    /// <summary>Share of the radius that stays empty in the middle. 1 only leaves the rim.</summary>
    public float Hollow { get; set; }

    /// <summary>Degrees between the axis of a cone and its side.</summary>
    public float Angle { get; set; } = 25;

    /// <summary>Width, height and depth of the box.</summary>
    public Vector3 Box { get; set; } = Vector3.One;

    /// <summary>
    /// Direction in which particles start, relative to the object. Balls and rings ignore this, because their particles fly outwards.
    /// </summary>
    public Vector3 Way { get; set; } = Vector3.UnitZ;

    /// <summary>Seconds that a particle lives.</summary>
    public Spread Lifetime { get; set; } = 1;

    /// <summary>Initial speed in units per second. Below 0, particles fly inwards or backwards.</summary>
    public Spread StartSpeed { get; set; } = 1;

    public Spread StartSize { get; set; } = .2f;

    /// <summary>Initial rotation in degrees.</summary>
    public Spread StartTurn { get; set; }

    /// <summary>Speed of the rotation, in degrees per second.</summary>
    public Spread Spin { get; set; }

    public Colour StartColour { get; set; } = Colour.White;

    /// <summary>If set, every particle starts with a random mix of <see cref="StartColour"/> and this colour.</summary>
    public Colour? StartColourTo { get; set; }

    /// <summary>Share of the object's own velocity that is added to new particles. Ignored if the system is local.</summary>
    public float Inherits { get; set; }

    // ------------------------------------------------------------ flight

    /// <summary>Whether the particles move with the object. Otherwise they stay behind in the world.</summary>
    public bool IsLocal { get; set; }

    /// <summary>Factor on the gravity: with 1, particles fall like stones; below 0, they rise.</summary>
    public float Gravity { get; set; }

    /// <summary>Air resistance. With 1, particles lose about two thirds of their speed per second; with 0, they lose nothing.</summary>
    public float Drag { get; set; }

    /// <summary>Roughly how far particles sway from their path, in units.</summary>
    public float Turbulence { get; set; }

    /// <summary>Layers that particles bounce off, as a bit mask. With 0, they fly through everything.</summary>
    public int CollidesWith { get; set; }

    /// <summary>
    /// Whether <see cref="Component.ParticlesHit"/> is called when a particle hits something: on the components of the system's object and
    /// of the object that was hit.
    /// </summary>
    public bool ReportsHits { get; set; } = true;

    /// <summary>Share of the speed that is left after a bounce. At 0, particles stay where they land.</summary>
    public float Bounce { get; set; }

    // ------------------------------------------------------------ appearance

    public ParticleLook Look { get; set; }

    public ParticleFacing Facing { get; set; }

    /// <summary>
    /// Stretches a particle by the distance that it flies in this many seconds. Used for <see cref="ParticleFacing.Motion"/>, and for
    /// sparks in the interface.
    /// </summary>
    public float Stretch { get; set; } = .05f;

    /// <summary>
    /// Height of a flat particle divided by its width. Ignored for particles that are stretched; see <see cref="Stretch"/>.
    /// </summary>
    public float Tall { get; set; } = 1;

    /// <summary>Units by which particles are drawn closer to the camera, so that a body doesn't hide the effects on it.</summary>
    public float Nearer { get; set; }

    /// <summary>If true, particles look like light. Otherwise, they cover what is behind them.</summary>
    public bool Shines { get; set; } = true;

    public Gradient ColourOverLife { get; set; } = Gradient.FadeOut;

    /// <summary>Factor on a particle's size, depending on its <see cref="Particle.Age"/>. Null: the size stays the same.</summary>
    public Curve? SizeOverLife { get; set; }

    /// <summary>Shape of every particle if the look is <see cref="ParticleLook.Mesh"/>.</summary>
    public Shape? Mesh { get; set; }

    public Colour ColourOf(in Particle particle)
    {
        var (start, now) = (particle.Colour, ColourOverLife.Evaluate(particle.Age));
        return new(start.R * now.R, start.G * now.G, start.B * now.B, start.A * now.A);
    }

    public float SizeOf(in Particle particle) => SizeOverLife is { } curve ? particle.Size * curve.Evaluate(particle.Age) : particle.Size;

    // ------------------------------------------------------------ for drawing

    /// <summary>All active systems, including those without live particles.</summary>
    public static IReadOnlyList<ParticleSystem> Active => ParticleSystems.Active;

    /// <summary>Converts positions of particles to the world. The sizes of local particles have to be scaled by this, too.</summary>
    public Matrix4x4 ToWorld => IsLocal ? Transform.Matrix : Matrix4x4.Identity;

    /// <summary>
    /// Estimated sphere around the particles, in the world. Particles that a moving object has left behind may be outside. Much faster to
    /// read than <see cref="Particles"/>.
    /// </summary>
    public (Vector3 middle, float radius) Bounds => (Transform.Position, Reach());

    // ------------------------------------------------------------ control

    /// <summary>Whether the system still has live particles or may create more.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Whether the system still creates particles.</summary>
    public bool IsEmitting => IsPlaying && !_isEnding;

    /// <summary>Number of live particles.</summary>
    public int Count
    {
        get
        {
            CatchUp();
            return _count;
        }
    }

    /// <summary>The live particles, which may be read and changed. Only valid until the next frame.</summary>
    public Span<Particle> Particles
    {
        get
        {
            CatchUp();
            _wasHandedOut = _count > 0;
            return _all.AsSpan(0, _count);
        }
    }

    /// <summary>Copies the live particles, as many as fit, and returns their number.</summary>
    public int Read(Span<Particle> into)
    {
        CatchUp();
        int count = Math.Min(_count, into.Length);
        _all.AsSpan(0, count).CopyTo(into);
        return count;
    }

    /// <summary>Replaces all particles, for example with those that <see cref="Read"/> copied in an earlier frame.</summary>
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

    /// <summary>Starts the system from the beginning, unless it is inactive or still creates particles.</summary>
    public void Play(bool children = true)
    {
        if (IsRunning && !IsEmitting)
            Begin();
        if (children)
            Below(Transform, static system => system.Play(children: false));
    }

    /// <summary>Stops creating particles. Live particles stay until they die, unless <c>clear</c> is true.</summary>
    public void Stop(bool children = true, bool clear = false)
    {
        if (IsEmitting)
        {
            CatchUp();
            _isEnding = true;
            _nextReport = 0;
        }
        if (clear)
            RemoveAll();
        if (children)
            Below(Transform, clear ? static system => system.Stop(children: false, clear: true) : static system => system.Stop(children: false));
    }

    /// <summary>Removes all live particles without stopping the system.</summary>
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
