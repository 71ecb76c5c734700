namespace Game;

/// <summary>Breaks the vases and props within the trigger of an effect when the effect hits.</summary>
public sealed class AoeDestructibleBreaker : Component
{
    public bool affectDestructibleProps = true, affectVases = true;

    /// <summary>
    /// If true, each vase bursts from its own centre. If false, its pieces fly away from the effect. Props always burst from their own
    /// centre.
    /// </summary>
    public bool useIndividualPositionsForImpact = true;
    public bool breakOnlyOnce = true;
    public float aoeForceMultiplier = 2;
    public ParticleEmissionHitListener? particleHitListener;

    /// <summary>Whether the component that times the effect's hits is found automatically.</summary>
    public bool autoBindTimingComponents;
    public TimedSkill? timedSkillReference;
    public AttackHitTimerOnAttack? attackHitTimerReference;

    /// <summary>Layers of objects that can break, as a bit mask. 0 allows all layers.</summary>
    public int layerFilter;

    readonly List<DestructibleProp> _destructibleProps = [];
    readonly List<VaseBreak> _vases = [];
    bool _hasTriggeredBreak;

    protected override void Created()
    {
        if (Get<Collider>() is not { IsTrigger: false } trigger)
            return;
        CustomDebug.LogWarning($"[AoeDestructibleBreaker] Collider on {Name} was not set as Trigger. Forcing to trigger.");
        trigger.IsTrigger = true;
    }

    protected override void Enabled()
    {
        particleHitListener?.AddListener(TriggerSkillHit);
        if (autoBindTimingComponents)
            ForceRebindTimingComponents();
    }

    protected override void Disabled() => Unbind();

    protected override void TriggerEntered(Collider other)
    {
        if (layerFilter != 0 && !Layers.Contains(layerFilter, other.Object.Layer))
            return;
        if (affectDestructibleProps && other.GetInParents<DestructibleProp>() is { } prop && !_destructibleProps.Contains(prop))
            _destructibleProps.Add(prop);
        if (affectVases && other.GetInParents<VaseBreak>() is { } vase && !_vases.Contains(vase))
            _vases.Add(vase);
    }

    protected override void TriggerLeft(Collider other)
    {
        if (affectDestructibleProps && other.GetInParents<DestructibleProp>() is { } prop)
            _destructibleProps.Remove(prop);
        if (affectVases && other.GetInParents<VaseBreak>() is { } vase)
            _vases.Remove(vase);
    }

    public void TriggerSkillHit() => BreakAll(Transform.Position);

    public void BreakAll(Vector3 centre)
    {
        if (_hasTriggeredBreak && breakOnlyOnce)
            return;
        foreach (var prop in _destructibleProps)
            prop.OrNull()?.Break(ImpactOn(prop), aoeForceMultiplier);
        foreach (var vase in _vases)
            vase.OrNull()?.BreakVase(ImpactOn(vase), aoeForceMultiplier);
        _hasTriggeredBreak = breakOnlyOnce;

        Vector3 ImpactOn(Component thing) => useIndividualPositionsForImpact ? thing.Transform.Position : centre;
    }

    public void ResetTracking()
    {
        _destructibleProps.Clear();
        _vases.Clear();
        _hasTriggeredBreak = false;
    }

    public void ForceRebindTimingComponents()
    {
        if (Object.ActiveInHierarchy)
            StartRoutine(Bind());
    }

    /// <summary>
    /// Searches in each frame until it finds the component that times the hits. The attack adds that component after creating the effect.
    /// </summary>
    IEnumerator<Wait> Bind()
    {
        for (Unbind(); IsRunning; Unbind())
        {
            timedSkillReference = GetInParents<TimedSkill>();
            attackHitTimerReference = timedSkillReference is null ? GetInParents<AttackHitTimerOnAttack>() : null;
            timedSkillReference?.OnHit += TriggerSkillHit;
            attackHitTimerReference?.OnHit += TriggerSkillHit;
            if (timedSkillReference is not null || attackHitTimerReference is not null)
                yield break;
            yield return Wait.NextFrame;
        }
    }

    void Unbind()
    {
        timedSkillReference?.OnHit -= TriggerSkillHit;
        attackHitTimerReference?.OnHit -= TriggerSkillHit;
    }
}
