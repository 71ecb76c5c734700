namespace Game;

/// <summary>Hides an effect when its particles have ended. The hidden effect can be shown again.</summary>
public sealed class HitExplosionParticle : Component
{
    public ParticleStopListener particleStopListener;

    protected override void Started() => particleStopListener.Listen(ParticleFinished);

    void ParticleFinished() => Object.SetActive(false);
}
