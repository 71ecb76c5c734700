using System.Runtime.CompilerServices;
using static System.FormattableString;

namespace Game;

// Whoever chooses a target asks it to tell of its death, and takes that back when it leaves.
partial class Character_InGame
{
    public Transform? currentAttackingTarget;

    /// <summary>Where it goes back to after a skill that chose a target of its own.</summary>
    public Transform? oldAttackingTarget;

    /// <summary>Others may choose it.</summary>
    public bool isTargetable = true;

    // Only kept while somebody reads the log.
    readonly Dictionary<object, string> debugListenerLogs = [];
    string debugListenersAtDeath = "not dead";
    Transform? debugLoggedDeadTarget;

    Character_InGame? _lastTarget;

    public Transform? CurrentAttackingTarget { get => currentAttackingTarget; set => currentAttackingTarget = value; }

    public bool IsTargetable => isTargetable;

    /// <summary>The fighter that is its target, dead or alive.</summary>
    public Character_InGame? TargetFighter
    {
        get
        {
            if (!currentAttackingTarget.Exists())
                return null;
            return ReferenceEquals(_lastTarget?.Transform, currentAttackingTarget) ? _lastTarget : _lastTarget = FighterOf(currentAttackingTarget);
        }
    }

    public static Character_InGame? FighterOf(Transform? body) => body.OrNull()?.Object.Get<Character_InGame>();

    public void SetTargetable(bool isTargetable) => this.isTargetable = isTargetable;

    /// <summary>999 without a target.</summary>
    public float GetDistanceWithAttackTarget() => currentAttackingTarget.Exists() ? DistanceTo(currentAttackingTarget) : 999;

    public virtual void SetAttackingTarget() { }

    /// <summary>Called on the target. One that is dead already says so at once.</summary>
    public void LockAsAttackTarget(Action deathListener, [CallerMemberName] string caller = "")
    {
        if (isDead)
        {
            deathListener();
            return;
        }
        deathListeners = deathListeners - deathListener + deathListener;
        NoteListener(deathListener, "Registered", caller);
    }

    public void RemoveFromAttackTarget(Action deathListener, [CallerMemberName] string caller = "")
    {
        deathListeners -= deathListener;
        NoteListener(deathListener, "Unregistered", caller);
    }

    /// <summary>Leaves the present target for this one.</summary>
    protected void TakeTarget(Character_InGame target, [CallerMemberName] string caller = "")
    {
        TargetFighter?.RemoveFromAttackTarget(OnFocusedAttackingTargetDied, caller);
        currentAttackingTarget = target.Transform;
        target.LockAsAttackTarget(OnFocusedAttackingTargetDied, caller);
    }

    /// <summary>Remembers the present target and leaves it, for the length of one skill. With none it stays.</summary>
    protected void TurnAsideTo(Character_InGame? target, [CallerMemberName] string caller = "")
    {
        oldAttackingTarget = currentAttackingTarget;
        TargetFighter?.RemoveFromAttackTarget(OnFocusedAttackingTargetDied, caller);
        currentAttackingTarget = target?.Transform ?? currentAttackingTarget;
    }

    public virtual void OnFocusedAttackingTargetDied()
    {
        shouldAttack = false;
        CancelReposition();
        currentAttackingTarget = null;
        itemBonusStatController?.FocusedAttackingTargetDied();
    }

    public virtual void TryRetargetEnemyForAttackWithTargetSettings(Attack_Base_SO attack)
    {
        // Here and below, the target is asked for the taunt, not this fighter: who fights somebody who was taunted stays with him.
        if (TargetFighter is { } target && !target.DoesStatusEffectExists(StatusEffect.Taunt))
            target.LockAsAttackTarget(OnFocusedAttackingTargetDied);
    }

    public virtual void TryReturnToOldAttackTarget()
    {
        if (TargetFighter is { } target && FighterOf(oldAttackingTarget) is { } old && old != target
            && !target.DoesStatusEffectExists(StatusEffect.Taunt))
            TakeTarget(old);
    }

    /// <summary>A taunt gives a fighter a target that doesn't know of it, and so can't tell of its death.</summary>
    void LetGoOfDeadTarget()
    {
        if (currentAttackingTarget is null || (currentAttackingTarget.Exists() && TargetFighter is not { isDead: true }))
            return;
        if (CustomDebug.shouldDebug && TargetFighter is { } dead && debugLoggedDeadTarget != currentAttackingTarget)
        {
            debugLoggedDeadTarget = currentAttackingTarget;
            CustomDebug.LogWarning(Invariant($"[DeadTarget] {Name} targets dead {dead.Name} (t={Clock.Time:F1})\n")
                + $"Registered on it when it died: {dead.debugListenersAtDeath}\n"
                + $"Last change of {Name} on it: {dead.debugListenerLogs.GetValueOrDefault(this, "never registered")}");
        }
        OnFocusedAttackingTargetDied();
    }

    void NoteListener(Action listener, string change, string caller)
    {
        if (CustomDebug.shouldDebug && listener.Target is { } owner)
            debugListenerLogs[owner] = Invariant($"{change} at {Clock.Time:F1}\n{caller}");
    }

    void NoteListenersAtDeath()
    {
        if (CustomDebug.shouldDebug)
        {
            debugListenersAtDeath = deathListeners is null ? "none"
                : string.Join(", ", deathListeners.GetInvocationList().Select(static listener => (listener.Target as Component)?.Name ?? "?"));
        }
    }
}
