namespace Game;

/// <summary>A buff lasts as long as the effect that this sits on.</summary>
public sealed class BuffParticle : Component
{
    /// <summary>Ends the buff.</summary>
    public Action? action;

    /// <summary>Seconds.</summary>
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

/// <summary>Lets particles go on for as long as a buff.</summary>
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
