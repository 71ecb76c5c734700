namespace Game;

// Whom a hero fights: the nearest enemy, unless that would take it away from the party.
partial class PlayableCharacter_Base
{
    /// <summary>Seconds after the model is there.</summary>
    const float FirstChoiceDelay = 2;

    /// <summary>Seconds between two looks around of a hero who found nobody.</summary>
    const float LookAgainAfter = .5f;

    /// <summary>An enemy further than this from the leader's is another fight.</summary>
    const float SameFightRange = 12;

    const float FleeingTargetSwitchRange = 8;

    double _nextChoice = double.MaxValue;

    /// <summary>The heroes of this run in the order of the party, the fallen ones too.</summary>
    public static IEnumerable<PlayableCharacter_Base> Party => (EventManager.GetActivePlayableCharacters() ?? [])
        .Select(static hero => hero.OrNull()?.Get<PlayableCharacter_Base>()).OfType<PlayableCharacter_Base>();

    void ChooseTargetIn(float seconds) => _nextChoice = Clock.Time + seconds;

    void LookForWork()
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
            // Those who are left may not have landed yet.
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

    public void ForceAttackTarget(Enemy_Base? newTarget)
    {
        if (!isDead && newTarget is { IsAlive: true } && newTarget != TargetFighter)
            TakeTarget(newTarget);
    }

    public void EnemySpawned(Enemy_Base enemy)
    {
        // A hero without a model catches up with all of this when it has one.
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

    /// <summary>Lets it run if there is somebody else to fight: nearby, or where the others are.</summary>
    public void AttackTargetStartedFleeing(Enemy_Base fleeingEnemy)
    {
        if (isDead || TargetFighter != fleeingEnemy)
            return;
        if ((GetClosestEnemyInRangeExcept(fleeingEnemy) ?? GetGroupTargetExcept(fleeingEnemy)) is { } other)
            TakeTarget(other);
    }

    Enemy_Base? GetClosestEnemyInRangeExcept(Enemy_Base except) =>
        NearestThatStays(EventManager.GetEnemiesByRange(agent, FleeingTargetSwitchRange, true), except);

    Enemy_Base? GetGroupTargetExcept(Enemy_Base except) =>
        NearestThatStays(Party.Select(static hero => hero.TargetFighter).OfType<Enemy_Base>(), except);

    Enemy_Base? NearestThatStays(IEnumerable<Enemy_Base>? enemies, Enemy_Base except) => enemies?
        .Where(enemy => enemy is { IsAlive: true, isFleeing: false } && enemy != except)
        .MinBy(enemy => DistanceTo(enemy.Transform));

    /// <summary>For heroes the two flags work the other way round: targetClosest takes the farthest enemy, targetFarthestAway the closest.</summary>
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
