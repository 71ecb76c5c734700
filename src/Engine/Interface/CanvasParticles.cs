namespace Engine;

/// <summary>
/// Shows the particle systems of its object and of those below it on the canvas, at its place among the other graphics.
/// One unit of theirs is one canvas unit.
/// </summary>
public sealed class CanvasParticles : Graphic
{
    readonly List<ParticleSystem> _systems = [];

    public CanvasParticles() => CatchesPointer = false;

    /// <summary>What every particle shows. None: the look of its system.</summary>
    public Sprite? Picture { get; set; }

    public IReadOnlyList<ParticleSystem> Systems
    {
        get
        {
            Object.GetAllInChildren(_systems);
            return _systems;
        }
    }

    /// <summary>From the canvas to this rectangle, for particles that stay behind when their object moves.</summary>
    public Matrix4x4 FromCanvas => Matrix4x4.Invert(Transform.Matrix, out var back) ? back : Matrix4x4.Identity;
}

/// <summary>Pulls the particles of a system to the middle of its own rectangle. They arrive when their life ends.</summary>
public sealed class ParticleAttractor : Component
{
    public ParticleSystem? System { get; set; }

    /// <summary>Share of its life that a particle flies freely.</summary>
    public float FreeFlight { get; set; } = .35f;

    /// <summary>A particle has arrived.</summary>
    public event Action? Arrived;

    protected override void LateFrame()
    {
        if (!System.Exists() || !System.IsPlaying)
            return;
        var goal = Object.Rect.Middle;
        if (System.IsLocal)
            goal = System.Transform.ToLocal(goal);
        float time = System.UsesRealTime ? Clock.RealDelta : Clock.Delta;
        foreach (ref var particle in System.Particles)
        {
            if (particle.Age < FreeFlight)
                continue;
            // What is left of the way is shared out over what is left of the life: nobody comes late.
            particle.Velocity = (goal - particle.Position) / MathF.Max(particle.Remaining, time)
                * MathF.Min(1, (particle.Age - FreeFlight) * 3 + .3f);
            if (particle.Remaining > time * 1.01f)
                continue;
            particle.Position = goal;
            particle.Remaining = 0;
            Arrived?.Invoke();
        }
    }
}
