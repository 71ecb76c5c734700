namespace Game;

/// <summary>Removes a whole effect when the particles beside this component have ended.</summary>
public sealed class DestroyParticleParentAfterParticleEnds : Component
{
    protected override void Created()
    {
        if (Get<ParticleSystem>() is { } system)
            system.ReportsStop = true;
    }

    protected override void ParticlesStopped() => Destroy(Transform.Parent.OrNull()?.Object ?? Object);
}
