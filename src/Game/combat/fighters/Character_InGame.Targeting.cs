using System.Runtime.CompilerServices;
using static System.FormattableString;

namespace Game;

// How fighters choose targets. TakeTarget subscribes a fighter to the death of his new target, and unsubscribes him from the previous one.
partial class Character_InGame
{
    public Transform? currentAttackingTarget;

    /// <summary>Target before a skill chose another one. The fighter may return to it after the skill.</summary>
    public Transform? oldAttackingTarget;

    /// <summary>Whether heroes may choose this fighter as their target. False while an enemy makes his entrance.</summary>
    public bool isTargetable = true;

    // The next three fields are only updated while debug logging is on.
    readonly Dictionary<object, string> debugListenerLogs = [];
    string debugListenersAtDeath = "not dead";
    Transform? debugLoggedDeadTarget;

    Character_InGame? _lastTarget;

    public Transform? CurrentAttackingTarget { get => currentAttackingTarget; set => currentAttackingTarget = value; }

    public bool IsTargetable => isTargetable;

    /// <summary>The fighter's target, dead or alive. Null if there is none.</summary>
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

    /// <summary>Returns the distance to the target in metres, or 999 without a target.</summary>
    public float GetDistanceWithAttackTarget() => currentAttackingTarget.Exists() ? DistanceTo(currentAttackingTarget) : 999;

    public virtual void SetAttackingTarget() { }

    /// <summary>
    /// Subscribes an attacker to the death of this fighter. If this fighter is already dead, the handler is called at once.
    /// </summary>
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

    /// <summary>Leaves the current target and attacks the given one.</summary>
    protected void TakeTarget(Character_InGame target, [CallerMemberName] string caller = "")
    {
        TargetFighter?.RemoveFromAttackTarget(OnFocusedAttackingTargetDied, caller);
        currentAttackingTarget = target.Transform;
        target.LockAsAttackTarget(OnFocusedAttackingTargetDied, caller);
    }

    /// <summary>
    /// Switches to another target for one skill, and remembers the current
    /// target. If the parameter <c>target</c> is null, the current target stays.
    /// </summary>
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
        // This checks whether the target is taunted, not whether this fighter is. TryReturnToOldAttackTarget does the same, so a fighter
        // whose target is taunted keeps that target after the skill.
        if (TargetFighter is { } target && !target.DoesStatusEffectExists(StatusEffect.Taunt))
            target.LockAsAttackTarget(OnFocusedAttackingTargetDied);
    }

    public virtual void TryReturnToOldAttackTarget()
    {
        if (TargetFighter is { } target && FighterOf(oldAttackingTarget) is { } old && old != target
            && !target.DoesStatusEffectExists(StatusEffect.Taunt))
            TakeTarget(old);
    }

    /// <summary>
    /// Leaves a target that has died. Needed after a taunt, because a taunt sets a target without subscribing to its death.
    /// </summary>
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
