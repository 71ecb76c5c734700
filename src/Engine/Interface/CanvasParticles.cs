namespace Engine;

/// <summary>
/// Shows the particle systems of its object and all children on the canvas. The particles are drawn together with this object, so graphics
/// that are drawn later cover them. Sizes and distances of particles are in canvas units.
/// </summary>
public sealed class CanvasParticles : Graphic
{
    readonly List<ParticleSystem> _systems = [];

    public CanvasParticles() => CatchesPointer = false;

    /// <summary>The image of every particle. Null uses the look of the particle system.</summary>
    public Sprite? Picture { get; set; }

    public IReadOnlyList<ParticleSystem> Systems
    {
        get
        {
            Object.GetAllInChildren(_systems);
            return _systems;
        }
    }

    /// <summary>Matrix that converts positions on the canvas to positions in this rectangle.</summary>
    public Matrix4x4 FromCanvas => Matrix4x4.Invert(Transform.Matrix, out var back) ? back : Matrix4x4.Identity;
}

/// <summary>
/// Pulls the particles of a system to the middle of this object's rectangle. Each particle arrives at the end of its life.
/// </summary>
public sealed class ParticleAttractor : Component
{
    public ParticleSystem? System { get; set; }

    /// <summary>Share of a particle's life before the pull begins.</summary>
    public float FreeFlight { get; set; } = .35f;

    /// <summary>Raised for each particle that arrives.</summary>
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
            // This speed brings the particle to the goal by the end of its life. At the beginning of the pull, the particle is slower.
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
