namespace Game;

/// <summary>Destroys the effect that this object is a part of, once the particle system on this object has ended.</summary>
public sealed class DestroyParticleParentAfterParticleEnds : Component
{
    /// <summary>If true, the effect is hidden instead of destroyed, so that it can be shown again.</summary>
    public bool isKept;

    protected override void Created()
    {
        if (Get<ParticleSystem>() is { } system)
            system.ReportsStop = true;
    }

    protected override void ParticlesStopped()
    {
        var effect = Transform.Parent.OrNull()?.Object ?? Object;
        if (isKept)
            effect.SetActive(false);
        else
            Destroy(effect);
    }
}
