namespace Game;

/// <summary>Tells when the particles beside it have ended.</summary>
public sealed class ParticleStopListener : Component
{
    public Action? action;
    public Action<SceneObject>? actionWithObj;

    /// <summary>Only the last one who asked hears of it.</summary>
    public void Listen(Action action) => this.action = action;

    protected override void ParticlesStopped()
    {
        action?.Invoke();
        actionWithObj?.Invoke(Object);
    }
}

/// <summary>Hides a whole effect when its particles have ended, so that it can be shown again.</summary>
public sealed class HitExplosionParticle : Component
{
    public ParticleStopListener particleStopListener;

    protected override void Started() => particleStopListener.Listen(ParticleFinished);

    void ParticleFinished() => Object.SetActive(false);
}
