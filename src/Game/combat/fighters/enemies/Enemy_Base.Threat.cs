namespace Game;

/// <summary>The threat of one hero to one enemy.</summary>
public class ThreatEntry(PlayableCharacter_Base hero)
{
    public PlayableCharacter_Base hero = hero;
    public float threat;
}

// How an enemy chooses the hero with the highest threat as his target.
partial class Enemy_Base
{
    /// <summary>
    /// Factor by which another hero's threat must be higher before the enemy attacks him instead.
    /// Otherwise, the enemy would keep switching between heroes with about the same threat.
    /// </summary>
    const float SwitchMargin = 1.1f;

    /// <summary>Shortest time between two switches to a hero with a higher threat, in seconds.</summary>
    const float SwitchCooldown = 1;

    /// <summary>
    /// The heroes whom the enemy has noticed, the earliest first. If two heroes have the same threat, he prefers the earlier one.
    /// </summary>
    readonly List<ThreatEntry> threatList = [];
    bool threatTargetDirty, startedThreatAggro;
    double lastTargetSwitchTime;

    public IReadOnlyList<ThreatEntry> ThreatList => threatList;

    public float GetThreat(Character_InGame hero) => FindThreatEntry(hero)?.threat ?? 0;

    public void RequestThreatTargetUpdate() => threatTargetDirty = true;

    public void AddThreat(DamageData hit) =>
        AddThreat(hit.damageDealer as PlayableCharacter_Base, hit.threatMultiplier * hit.damage + hit.threatFlat);

    public void AddThreat(PlayableCharacter_Base? hero, float amount)
    {
        if (isDead || hero is not { IsAlive: true })
            return;
        GetOrCreateThreatEntry(hero).threat += MathF.Max(amount, 0);
        OnThreatChanged();
    }

    void OnThreatChanged()
    {
        if (currentAttackingTarget != null)
            threatTargetDirty = true;
        else if (!startedThreatAggro)
            StartRoutine(AggroFromThreatNextFrame());
    }

    /// <summary>Attacks the hero with the highest threat, one frame later. By then, all hits of this frame have been counted.</summary>
    IEnumerator<Wait> AggroFromThreatNextFrame()
    {
        startedThreatAggro = true;
        yield return Wait.NextFrame;
        startedThreatAggro = false;
        if (!isDead && currentAttackingTarget == null && GetHighestThreatEntry() is { } highest)
            AggroOn(highest.hero);
    }

    void TryUpdateTargetByThreat()
    {
        if (isDead || TargetFighter is not { } target)
        {
            threatTargetDirty = false;
            return;
        }
        if (isRepositioning || IsBusy || IsTauntedOrStunned || Clock.Time - lastTargetSwitchTime < SwitchCooldown)
            return;
        threatTargetDirty = false;
        if (GetHighestThreatEntry() is { } highest && (target.isDead || highest.threat > SwitchMargin * GetThreat(target)))
            SwitchAttackTarget(highest.hero);
    }

    bool IsTauntedOrStunned => DoesStatusEffectExists(StatusEffect.Taunt) || DoesStatusEffectExists(StatusEffect.Stun);

    public void SwitchAttackTarget(Character_InGame? newTarget)
    {
        if (isDead || newTarget is not { IsAlive: true } || newTarget == TargetFighter)
            return;
        // Also replaces oldAttackingTarget, so that the enemy doesn't return to his old target later.
        (oldAttackingTarget, lastTargetSwitchTime) = (newTarget.Transform, Clock.Time);
        TakeTarget(newTarget);
    }

    public override void OnFocusedAttackingTargetDied()
    {
        base.OnFocusedAttackingTargetDied();
        if (isDead)
            return;
        if (GetHighestThreatEntry() is { } highest && !IsBehindClosedGate())
            AggroOn(highest.hero);
        else
            WatchForHeroes();
    }

    ThreatEntry? GetHighestThreatEntry()
    {
        RemoveDeadFromThreatList();
        ThreatEntry? highest = null;
        foreach (var entry in threatList)
        {
            if (CanReachForThreat(entry.hero) && (highest is null || entry.threat > highest.threat))
                highest = entry;
        }
        return highest;
    }

    void RemoveDeadFromThreatList() => threatList.RemoveAll(static entry => !entry.hero.IsAlive);

    /// <summary>Whether the enemy can attack this hero. Enemies that never walk can only attack heroes nearby.</summary>
    bool CanReachForThreat(PlayableCharacter_Base hero) => !isStationary || DistanceTo(hero.Transform) <= agent.StoppingDistance + 1;

    ThreatEntry? FindThreatEntry(Character_InGame hero)
    {
        foreach (var entry in threatList)
        {
            if (ReferenceEquals(entry.hero, hero))
                return entry;
        }
        return null;
    }

    ThreatEntry GetOrCreateThreatEntry(PlayableCharacter_Base hero)
    {
        if (FindThreatEntry(hero) is not { } entry)
            threatList.Add(entry = new(hero));
        return entry;
    }
}
