namespace Game;

// Animation events: methods that animation clips call by name, and that animator states call when they begin or end.
partial class AnimatorController
{
    /// <summary>After an enemy's animation event "Hit", "HitSFX" or "AttackEnd", the same event is ignored for this many seconds.</summary>
    const float EnemyLock = .2f;

    /// <summary>Handler of the animation event "Cast". Removed after its first call.</summary>
    public Action? castListener;

    /// <summary>Handler of the animation event "CameraShake". Removed after its first call.</summary>
    public Action? cameraShakeListener;

    /// <summary>Handler of the animation event "Hit". Not removed when it is called.</summary>
    public Action? hitListener;

    /// <summary>Handler of the animation event "HitSFX". Not removed when it is called.</summary>
    public Action? hitSfxListener;

    /// <summary>Game time of the last <see cref="IsDoubleEvent"/> call for each animation event, by the event's name.</summary>
    public Dictionary<string, double> doubleEventChecks = [];

    double _hitLockEnd, _hitSfxLockEnd, _attackEndLockEnd;

    public bool letHitEventPlay => Clock.Time >= _hitLockEnd;
    public bool letHitSfxEventPlay => Clock.Time >= _hitSfxLockEnd;
    public bool letAttackEndEventPlay => Clock.Time >= _attackEndLockEnd;

    /// <summary>
    /// Returns whether this animation event was already raised in this frame.
    /// Two animation layers, or a clip and its state, can raise the same event.
    /// </summary>
    public bool IsDoubleEvent(string eventName)
    {
        bool isDouble = doubleEventChecks.TryGetValue(eventName, out double last) && last == Clock.Time;
        doubleEventChecks[eventName] = Clock.Time;
        return isDouble;
    }

    public void Hit()
    {
        if (!IsDoubleEvent("Hit") && Passes(ref _hitLockEnd))
            hitListener?.Invoke();
    }

    public void HitSFX()
    {
        if (Passes(ref _hitSfxLockEnd))
            hitSfxListener?.Invoke();
    }

    public void AttackEnd()
    {
        if (!IsDoubleEvent("AttackEnd") && Passes(ref _attackEndLockEnd))
            Fighter?.attackControler?.AttackEnd();
    }

    /// <summary>
    /// Called when an attack begins. Makes sure that the event "AttackEnd" isn't
    /// ignored for this attack, even if the previous attack has only just ended.
    /// </summary>
    public void AwaitAttackEnd() => _attackEndLockEnd = 0;

    /// <summary>Ends an attack with a looped animation, which wouldn't stop by itself.</summary>
    public void AttackEndTimed()
    {
        if (animator == null)
            return;
        EndLoop();
        AttackEnd();
    }

    public void ResetEndLoopBool()
    {
        if (!IsDoubleEvent("ResetEndLoopBool"))
            animator?.SetBool("EndLoopBool", false);
    }

    public void Cast()
    {
        if (!IsDoubleEvent("Cast"))
            CallOnce(ref castListener);
    }

    public void CameraShake() => CallOnce(ref cameraShakeListener);

    public void Footstep()
    {
        if (Fighter is { } fighter)
            InGameAudioManager.Instance?.PlayFootstep(fighter.characterData is null ? 0 : fighter.uniqueCharacterId, Transform);
    }

    /// <summary>
    /// Animation event for the moment when a figure lands. Does nothing: entrances read the time of the landing from the clip.
    /// </summary>
    public void TouchGround() { }

    public void DeathEnd()
    {
        if (!IsDoubleEvent("DeathEnd"))
            Fighter?.DeathAnimationComplete();
    }

    public void UltimateStart() => Fighter?.attackControler?.UltimateStart();

    public void UltimateEnd() => Fighter?.attackControler?.UltimateEnd();

    /// <summary>
    /// Returns whether an animation event counts. If an enemy's event counts,
    /// the same event is then ignored for <see cref="EnemyLock"/> seconds.
    /// </summary>
    bool Passes(ref double lockEnd)
    {
        if (Clock.Time < lockEnd)
            return false;
        if (Fighter is { characterData: null })
            lockEnd = Clock.Time + EnemyLock;
        return true;
    }

    static void CallOnce(ref Action? listener)
    {
        var action = listener;
        listener = null;
        action?.Invoke();
    }
}

/// <summary>Passes the animation event "AnimationEvent" on to the handler that was set last.</summary>
public sealed class AnimationEventListener : Component
{
    public Action? action;

    public void ListenAnimationEvent(Action action) => this.action = action;

    public void AnimationEvent() => action?.Invoke();
}
