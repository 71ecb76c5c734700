namespace Game;

/// <summary>Ends a buff when the effect that shows it is destroyed.</summary>
public sealed class BuffParticle : Component
{
    /// <summary>Called when the effect is destroyed, to end the buff.</summary>
    public Action? action;

    /// <summary>Length of the buff in seconds.</summary>
    public float time;

    public void Init(Action action, float time, bool destroyParticleOnTimeEnd)
    {
        (this.action, this.time) = (action, time);
        Get<ParticlesToIncreaseDuration>()?.Init(time);
        if (destroyParticleOnTimeEnd)
            CallLater(time, () => Effects.Dismiss(Object));
    }

    protected override void Destroyed() => action?.Invoke();
}

/// <summary>Makes the particles of an effect last as long as the buff.</summary>
public sealed class ParticlesToIncreaseDuration : Component
{
    public List<ParticleSystem> particles = [];

    public void Init(float time)
    {
        foreach (var system in particles)
        {
            system.Stop();
            system.Duration = time;
            system.Play();
        }
    }
}
