namespace Game;

// What clips call by name, and what states call on entering and leaving.
partial class AnimatorController
{
    /// <summary>Seconds in which the same mark of an enemy doesn't count again.</summary>
    const float EnemyLock = .2f;

    /// <summary>Called once, by the next mark.</summary>
    public Action? castListener, cameraShakeListener;

    /// <summary>Called by every mark, until the next attack.</summary>
    public Action? hitListener, hitSfxListener;

    /// <summary>When each mark came last, in game time.</summary>
    public Dictionary<string, double> doubleEventChecks = [];

    double _hitLockEnd, _hitSfxLockEnd, _attackEndLockEnd;

    public bool letHitEventPlay => Clock.Time >= _hitLockEnd;
    public bool letHitSfxEventPlay => Clock.Time >= _hitSfxLockEnd;
    public bool letAttackEndEventPlay => Clock.Time >= _attackEndLockEnd;

    /// <summary>Both layers, or a clip and its state, may call in one frame. Only the first one counts.</summary>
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

    /// <summary>A new attack begins. Its end counts, however soon after that of the last one it comes.</summary>
    public void AwaitAttackEnd() => _attackEndLockEnd = 0;

    /// <summary>Ends an attack whose move goes round until it is told to stop.</summary>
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

    /// <summary>Entrances read from the clip when this comes; nothing is left to do here.</summary>
    public void TouchGround() { }

    public void DeathEnd()
    {
        if (!IsDoubleEvent("DeathEnd"))
            Fighter?.DeathAnimationComplete();
    }

    public void UltimateStart() => Fighter?.attackControler?.UltimateStart();

    public void UltimateEnd() => Fighter?.attackControler?.UltimateEnd();

    /// <summary>Whether a mark counts. If so, and it is an enemy's, the next one has to wait.</summary>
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

/// <summary>Hands the mark "AnimationEvent" of a clip to whoever asked last.</summary>
public sealed class AnimationEventListener : Component
{
    public Action? action;

    public void ListenAnimationEvent(Action action) => this.action = action;

    public void AnimationEvent() => action?.Invoke();
}
