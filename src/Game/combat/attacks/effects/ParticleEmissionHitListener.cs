namespace Game;

/// <summary>Reports a hit in each frame in which an effect has more particles than in the frame before.</summary>
public sealed class ParticleEmissionHitListener : Component
{
    public ParticleSystem _particleSystem;
    public Action? onHit;
    public int oldParticleCount;

    public void AddListener(Action action) => onHit += action;

    public void AddAttackEndAction(float attackEndTime, Action? attackEnd)
    {
        if (attackEnd is not null && Object.ActiveInHierarchy)
            CallLater(attackEndTime, attackEnd);
    }

    protected override void LateFrame()
    {
        int count = _particleSystem.Count;
        if (count > oldParticleCount)
            onHit?.Invoke();
        oldParticleCount = count;
    }
}

/// <summary>
/// Plays a sound for each hit that a <see cref="ParticleEmissionHitListener"/> reports. Each hit plays the next sound of the list.
/// </summary>
public sealed class ParticleEmissionAudioPlayer : Component
{
    public List<AudioSource> audioSources = [];
    public ParticleEmissionHitListener particleEmissionHitListener;
    public int lastPlayedAudioSourceId = -1;

    protected override void Started() => particleEmissionHitListener.AddListener(PlaySound);

    public void PlaySound()
    {
        lastPlayedAudioSourceId = (lastPlayedAudioSourceId + 1) % audioSources.Count;
        var source = audioSources[lastPlayedAudioSourceId];
        source.Stop();
        source.PlayDelayed(2 * Clock.Delta);
    }
}

/// <summary>Writes to the debug log when particles hit something.</summary>
public sealed class ParticleSystemCollisionListener : Component
{
    protected override void ParticlesHit(ParticleHit hit) => CustomDebug.Log("particle collision");
}
