namespace Game;

/// <summary>
/// A boss. If a fight against him takes too long, he can enrage: he then hits harder and faster, and is immune to status effects.
/// </summary>
public class Enemy_Boss : Enemy_Base
{
    static readonly Colour EnrageColor = Colour.Bytes(160, 12, 33, 128);

    public bool isEnraged;
    bool enrageSfxPlayed;

    /// <summary>Handlers for the countdown to the rage. Null until the countdown has started.</summary>
    TimerListener? enrageTimerListener;
    SceneObject? _flames;

    public bool IsEnraged => isEnraged;

    public bool HasEnrageTimer => enemySO is { CanEnrage: true } && !GlobalVariables.Instance.isFirstFightScene;

    public string EnrageTimerName => "BossEnrage_" + InstanceId;

    protected override void Enabled()
    {
        base.Enabled();
        EventManager.OnActivateBossHealthBar += OnFirstAggro;
    }

    protected override void Disabled()
    {
        base.Disabled();
        EventManager.OnActivateBossHealthBar -= OnFirstAggro;
        StopEnrageTimer();
        EndEnrageVisuals();
    }

    public override void Die()
    {
        if (isDead)
            return;
        StopEnrageTimer();
        EndEnrageVisuals();
        Effects.Dismiss(_flames);
        base.Die();
    }

    public override bool IsImmuneToStatusEffects() => isEnraged;

    public override void SetStatusColor(StatusEffect effect, bool isStart)
    {
        if (isEnraged)
            SetShaderStatusColor(EnrageColor);
        else
            base.SetStatusColor(effect, isStart);
    }

    void OnFirstAggro(Enemy_Base enemy)
    {
        if (enemy == this)
            StartEnrageTimer();
    }

    public void StartEnrageTimer()
    {
        if (enrageTimerListener is not null || isDead || !HasEnrageTimer)
            return;
        enrageTimerListener = new() { timerUpdate = OnEnrageTimerUpdate, timerEnd = OnEnrageTimerEnd };
        TimerManager.Instance.ListenTimer(EnrageTimerName, enrageTimerListener);
        TimerManager.Instance.StartTimer(EnrageTimerName, enemySO.enrageTime, false);
    }

    public void StopEnrageTimer()
    {
        // On quitting during a fight, the timer manager may already be destroyed.
        if (enrageTimerListener is null || TimerManager.Instance.OrNull() is not { } timers)
            return;
        timers.StopListenTimer(EnrageTimerName, enrageTimerListener);
        timers.StopTimer(EnrageTimerName);
    }

    void OnEnrageTimerUpdate(float remainingTime)
    {
        if (!isDead && remainingTime <= enemySO.enrageSfxLeadTime)
            PlayEnrageSfx();
    }

    void OnEnrageTimerEnd(TimerEndState timerEndState, string timerName)
    {
        StopEnrageTimer();
        if (!isDead && !isEnraged)
            Enrage();
    }

    public void Enrage()
    {
        isEnraged = true;
        RemoveAllStatusEffects();
        GetBuffed(StatType.Damage, enemySO.enrageDamageIncreasePercent, ElementType.NA, "Enrage_Boss");
        animatorController.OrNull()?.IncreaseAttackSpeed(enemySO.enrageAttackSpeedIncreasePercent);
        SetShaderStatusColor(EnrageColor);
        _flames = Instantiate(Effects.Get("Enrage"), Transform);
        PlayEnrageSfx();
        ShakeCameraOnEnrage();
        EventManager.BossEnrageStateChanged(this, true);
    }

    static void ShakeCameraOnEnrage() => ShakeCamera(.4f, 14, 1);

    void PlayEnrageSfx()
    {
        if (enrageSfxPlayed || enemySO.enrageSfx == null || InGameAudioManager.Instance is not { } sounds)
            return;
        enrageSfxPlayed = true;
        sounds.PlayEmptyAudioSource(Transform, enemySO.enrageSfx, 0, enemySO.EnrageSfxAudioSourceCustomValuesData);
    }

    public void EndEnrageVisuals()
    {
        if (isEnraged)
            EventManager.BossEnrageStateChanged(this, false);
    }
}
