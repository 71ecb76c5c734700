namespace Game;

/// <summary>Hides the parts of an effect that show the strike until the attack really strikes.</summary>
public sealed class Impact : Component
{
    /// <summary>Seconds that an effect waits for the strike. None comes if the attacker starts another move first.</summary>
    public const float Patience = 2.5f;

    public readonly List<SceneObject> parts = [], warnings = [];
    public EffectSound? sound;
    public AoeDestructibleBreaker? breaker;

    /// <summary>The particle system whose end removes the effect. Null for effects that go on.</summary>
    public ParticleSystem? end;

    /// <summary>Seconds that the effect lasts after a strike.</summary>
    public float seconds;

    /// <summary>The attack that the effect belongs to. Null if the effect is only shown.</summary>
    public AttackData? attackData;

    public bool HasLanded { get; private set; }

    public void Land()
    {
        HasLanded = true;
        foreach (var warning in warnings)
            warning.SetActive(false);
        foreach (var part in parts)
        {
            // Particles of the last strike that are still in the air stay there.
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

    /// <summary>Enlarges the visible parts, because the skill's level has enlarged the area.</summary>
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
