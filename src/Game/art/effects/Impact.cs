namespace Game;

/// <summary>Holds back what an effect shows of a strike until its attack really strikes.</summary>
public sealed class Impact : Component
{
    /// <summary>Seconds after which an effect stops waiting: its move was replaced before the strike.</summary>
    public const float Patience = 2.5f;

    public readonly List<SceneObject> parts = [], warnings = [];
    public EffectSound? sound;
    public AoeDestructibleBreaker? breaker;

    /// <summary>The particles that remove the effect, and how long it lasts after a strike. None for effects that go on.</summary>
    public ParticleSystem? end;
    public float seconds;

    /// <summary>None when the effect is only shown.</summary>
    public AttackData? attackData;

    public bool HasLanded { get; private set; }

    public void Land()
    {
        HasLanded = true;
        foreach (var warning in warnings)
            warning.SetActive(false);
        foreach (var part in parts)
        {
            // What is left in the air of the last strike stays there.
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

    /// <summary>The area has grown with the level of the skill, and what is seen of it does too.</summary>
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
