namespace Game;

// How a hero chooses an enemy: the nearest one, unless that would lead him away from the party.
partial class PlayableCharacter_Base
{
    /// <summary>Seconds from the loading of the hero's model to his first search for a target, unless an enemy appears earlier.</summary>
    const float FirstChoiceDelay = 2;

    /// <summary>Seconds until a hero who found no enemy searches again.</summary>
    const float LookAgainAfter = .5f;

    /// <summary>
    /// If the enemy who is nearest to a hero is more than this many metres away
    /// from the leader's target, the hero attacks the leader's target instead.
    /// </summary>
    const float SameFightRange = 12;

    const float FleeingTargetSwitchRange = 8;

    double _nextChoice = double.MaxValue;

    /// <summary>All heroes of this run in the order of the party, even the dead ones.</summary>
    public static IEnumerable<PlayableCharacter_Base> Party => (EventManager.GetActivePlayableCharacters() ?? [])
        .Select(static hero => hero.OrNull()?.Get<PlayableCharacter_Base>()).OfType<PlayableCharacter_Base>();

    void ChooseTargetIn(float seconds) => _nextChoice = Clock.Time + seconds;

    void ChooseTargetIfDue()
    {
        if (Clock.Time < _nextChoice)
            return;
        _nextChoice = double.MaxValue;
        if (currentAttackingTarget == null || !startPlaying)
            SetAttackingTarget();
    }

    public override void SetAttackingTarget()
    {
        if (isDead)
            return;
        if (EventManager.GetClosestEnemy(agent).OrNull() is not { } closest)
        {
            // Searches again soon, because the remaining enemies may still be making their entrance.
            ChooseTargetIn(LookAgainAfter);
            return;
        }
        Character_InGame chosen = closest;
        if (Party.FirstOrDefault() is { TargetFighter: { isDead: false } ofLeader } leader && leader != this
            && closest.DistanceTo(ofLeader.Transform) > SameFightRange)
            chosen = ofLeader;
        if (chosen.isDead)
            ChooseTargetIn(0);
        else
            TakeTarget(chosen);
    }

    /// <summary>
    /// Attacks the nearest enemy in reach, if there is one. A hero whose target is behind other enemies would otherwise take their hits
    /// without fighting back. If only friends are in his way, he keeps his target.
    /// </summary>
    protected override bool TurnsAgainstBlocker()
    {
        if (IsBusy || NearestNotFleeing(Enemy_Base.Standing.Where(CanStrike), TargetFighter) is not { } blocker)
            return false;
        TakeTarget(blocker);
        return true;
    }

    /// <summary>Whether the hero can attack this enemy from where he stands.</summary>
    bool CanStrike(Enemy_Base enemy) => enemy.isTargetable && DistanceTo(enemy.Transform) <= ReachTo(enemy)
        && !Ground.Ray(agent.SimulatedPosition, enemy.agent.SimulatedPosition, out _, agent.AreaMask);

    public void ForceAttackTarget(Enemy_Base? newTarget)
    {
        if (!isDead && newTarget is { IsAlive: true } && newTarget != TargetFighter)
            TakeTarget(newTarget);
    }

    public void EnemySpawned(Enemy_Base enemy)
    {
        // If the hero's model isn't loaded yet, CharacterPrefabInstantiated handles the enemy later.
        if (attackControler is null)
            return;
        if (currentAttackingTarget == null)
            SetAttackingTarget();
        else if (!shouldAttack && !IsBusy)
            StartMoving(currentAttackingTarget!);
        Affixes.EnemySpawned(enemy);
    }

    public override void OnFocusedAttackingTargetDied()
    {
        base.OnFocusedAttackingTargetDied();
        retreatPending = false;
        SetAttackingTarget();
        if (currentAttackingTarget.Exists() && !IsBusy)
            StartMoving(currentAttackingTarget);
    }

    /// <summary>
    /// Called when an enemy starts to flee. If he is this hero's target, the hero attacks another enemy who is nearby or whom the party is
    /// fighting, if there is one.
    /// </summary>
    public void AttackTargetStartedFleeing(Enemy_Base fleeingEnemy)
    {
        if (isDead || TargetFighter != fleeingEnemy)
            return;
        if ((GetClosestEnemyInRangeExcept(fleeingEnemy) ?? GetGroupTargetExcept(fleeingEnemy)) is { } other)
            TakeTarget(other);
    }

    Enemy_Base? GetClosestEnemyInRangeExcept(Enemy_Base except) =>
        NearestNotFleeing(EventManager.GetEnemiesByRange(agent, FleeingTargetSwitchRange, true), except);

    Enemy_Base? GetGroupTargetExcept(Enemy_Base except) =>
        NearestNotFleeing(Party.Select(static hero => hero.TargetFighter).OfType<Enemy_Base>(), except);

    Enemy_Base? NearestNotFleeing(IEnumerable<Enemy_Base>? enemies, Character_InGame? except) => enemies?
        .Where(enemy => enemy is { IsAlive: true, isFleeing: false } && enemy != except)
        .MinBy(enemy => DistanceTo(enemy.Transform));

    /// <summary>
    /// Switches to another target for an attack. For heroes, the two flags are swapped:
    /// targetClosest chooses the farthest enemy, and targetFarthestAway the closest.
    /// </summary>
    public override void TryRetargetEnemyForAttackWithTargetSettings(Attack_Base_SO attack)
    {
        if (currentAttackingTarget == null)
            return;
        var farthestFirst = (EventManager.GetEnemiesByRange(agent, attack.targetRangeForTargetSettings, false) ?? [])
            .OrderByDescending(enemy => DistanceTo(enemy.Transform));
        TurnAsideTo(attack.targetClosest ? farthestFirst.FirstOrDefault() : attack.targetFarthestAway ? farthestFirst.LastOrDefault() : null);
        base.TryRetargetEnemyForAttackWithTargetSettings(attack);
    }
}
