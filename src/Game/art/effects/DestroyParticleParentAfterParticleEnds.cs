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

/// <summary>Hides a whole effect when the particles beside this component have ended, so that it can be shown again.</summary>
public sealed class HideParticleParentAfterParticleEnds : Component
{
    protected override void ParticlesStopped() => Transform.Parent!.Object.SetActive(false);
}
