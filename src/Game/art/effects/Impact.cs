namespace Game;

/// <summary>Plays some parts of an effect only when the attack strikes, and then hides the warning on the ground.</summary>
public sealed class Impact : Component
{
    /// <summary>
    /// Seconds after which an effect ends if the attack hasn't struck, for example because the attacker has started another move. Effects
    /// that go on until they are removed aren't affected.
    /// </summary>
    public const float Patience = 2.5f;

    public readonly List<SceneObject> parts = [], warnings = [];
    public EffectSound? sound;
    public AoeDestructibleBreaker? breaker;

    /// <summary>The invisible particle system that lasts as long as the effect. Null if the effect doesn't end by itself.</summary>
    public ParticleSystem? end;

    /// <summary>Seconds that the effect lasts after a strike.</summary>
    public float seconds;

    /// <summary>The attack that the effect belongs to. Null if the effect is shown without an attack.</summary>
    public AttackData? attackData;

    public bool HasLanded { get; private set; }

    public void Land()
    {
        HasLanded = true;
        foreach (var warning in warnings)
            warning.SetActive(false);
        foreach (var part in parts)
        {
            // Restart the particle system instead of hiding it, so that particles from the previous strike stay visible.
            if (part.ActiveSelf && part.Get<ParticleSystem>() is { } system)
            {
                Replay(system);
                continue;
            }
            part.SetActive(false);
            part.SetActive(true);
        }
        sound?.Play();
        breaker?.TriggerSkillHit();
        if (end is null)
            return;
        end.Duration = seconds;
        Replay(end);
    }

    /// <summary>Scales all parts by a factor, so that the effect fits a skill whose area depends on its level.</summary>
    public void Grow(float factor)
    {
        foreach (var part in Transform.Children)
            (part.LocalPosition, part.LocalScale) = (part.LocalPosition * new Vector3(factor, 1, factor), part.LocalScale * factor);
    }

    static void Replay(ParticleSystem system)
    {
        system.Stop(children: false);
        system.Play(children: false);
    }
}
