namespace Game;

/// <summary>Hides a whole effect when its particles have ended, so that it can be shown again.</summary>
public sealed class HitExplosionParticle : Component
{
    public ParticleStopListener particleStopListener;

    protected override void Started() => particleStopListener.Listen(ParticleFinished);

    void ParticleFinished() => Object.SetActive(false);
}
