/*
 * Lets an idle enemy find a hero, start the fight and, for an attack, pick a different target. The
 * party arrives through GroupInstantiated, either from the event subscribed in Started or directly
 * from Init if the run has already begun, and this starts a polling routine that runs until the
 * enemy has a target or is dead. A sighting ends in AggroOn, which the threat and flight code also
 * call, so the gate check and the boss's entrance apply there too. When a target dies and no hero
 * can be chosen by threat, the search is started again.
 */
using System.Runtime.CompilerServices;
using static System.FormattableString;

namespace Game;

// How an idle enemy notices the party.
partial class Enemy_Base
{
    const float UsualAggroRange = 14, BossAggroRange = 8;

    /// <summary>Seconds of real time between two searches for heroes.</summary>
    const float AggroCheckEvery = .3f;

    public List<PlayableCharacter_Base> playableGroup = [];

    public bool isStationary;

    /// <summary>
    /// Distance in metres at which the enemy notices heroes. Only used if <see cref="aggroRangeChanged"/>
    /// is set. A negative value means no limit.
    /// </summary>
    public float aggroRange;
    public bool aggroRangeChanged;

    bool isFirstTimeSettingAttackTarget = true, addedToBossCamera, bossHealthBarActivated;

    /// <summary>
    /// A changed range wins over the boss rule. After ChangeAggroRange(-1) the range is infinite,
    /// while 0 notices nobody, because the distance must be strictly smaller. Otherwise a boss uses
    /// 8, or 14 in the first fight scene.
    /// </summary>
    float SightRange => aggroRangeChanged ? (aggroRange < 0 ? float.PositiveInfinity : aggroRange)
        : IsBoss && !GlobalVariables.Instance.isFirstFightScene ? BossAggroRange
        : UsualAggroRange;

    public void ChangeAggroRange(float range) => (aggroRange, aggroRangeChanged) = (range, true);

    public bool IsBossBehindClosedGate() => IsBoss && IsBehindClosedGate();

    /// <summary>Returns whether the enemy is in the boss's room while the gate is closed. Such an enemy doesn't start a fight.</summary>
    public bool IsBehindClosedGate() => IsInBossRoom && !enemySpawner!.IsBossRoomGateOpen();

    public void GroupInstantiated(List<PlayableCharacter_Base> playableGroup)
    {
        // Keeps the caller's list itself, so later changes to that list show up here.
        this.playableGroup = playableGroup;
        WatchForHeroes();
    }

    void WatchForHeroes()
    {
        if (Object.ActiveInHierarchy)
            StartRoutine(CheckDistance());
    }

    IEnumerator<Wait> CheckDistance()
    {
        while (!isTargetable)
            yield return Wait.NextFrame;
        // AggroOn may refuse behind a closed gate. The target then stays null and the search goes
        // on, so the boss reacts soon after the gate opens.
        while (currentAttackingTarget == null && !isDead)
        {
            if (FindHeroInSight() is { } hero)
                AggroOn(hero);
            yield return Wait.Real(AggroCheckEvery);
        }
    }

    /// <summary>Returns the first living hero of the party who is in range. That needn't be the nearest one.</summary>
    PlayableCharacter_Base? FindHeroInSight()
    {
        foreach (var hero in playableGroup)
        {
            if (hero.IsAlive && DistanceTo(hero.Transform) < SightRange)
                return hero;
        }
        return null;
    }

    public void AggroOn(Character_InGame hero, [CallerMemberName] string caller = "")
    {
        if (IsBehindClosedGate())
            return;
        if (CustomDebug.shouldDebug && enemySO.enemyType != EnemyType.Minion)
        {
            CustomDebug.LogWarning(
                Invariant($"[Aggro] {Name} ({enemySO.enemyType}) aggroed on {hero.Name} from {DistanceTo(hero.Transform):F1}m (t={Clock.Time:F1}) | ")
                + $"inBossRoom={IsInBossRoom} gateOpen={enemySpawner.OrNull()?.IsBossRoomGateOpen()} surpriseBoss={isSurpriseBoss}\n{caller}");
        }
        // The entry starts with a threat of 0, so a hero who hasn't hit yet can still be chosen by
        // threat later.
        if (hero is PlayableCharacter_Base playable)
            GetOrCreateThreatEntry(playable);
        TakeTarget(hero);
        // The rest happens once per enemy, so a later change of target doesn't repeat the
        // entrance.
        if (!isFirstTimeSettingAttackTarget || enemySO.enemyType is not (EnemyType.MiniBoss or EnemyType.Boss))
            return;
        isFirstTimeSettingAttackTarget = false;
        if (IsBoss)
            MakeEntrance();
        ActivateBossHealthBar();
    }

    void MakeEntrance()
    {
        AddBossToCameraFollow();
        if (GlobalVariables.Instance.isFirstFightScene)
        {
            EventManager.PlayInGameTimeline(InGameTimelineController.BossEntrance);
        }
        else if (!isSurpriseBoss)
        {
            ShakeCamera(.25f, 10, 1.5f);
            // Enabling the source is what plays the roar.
            audioSource.OrNull()?.IsEnabled = true;
            animatorController.OrNull()?.Roar();
        }
    }

    public void ActivateBossHealthBar()
    {
        if (bossHealthBarActivated)
            return;
        bossHealthBarActivated = true;
        EventManager.ActivateBossHealthBar(this);
    }

    public void AddBossToCameraFollow()
    {
        if (addedToBossCamera)
            return;
        addedToBossCamera = true;
        EventManager.AddBossToCameraFollow(Object);
    }

    public override void MoveToPosition(Transform target)
    {
        // A stationary enemy never walks. He only reports arrival if the target is already within
        // stopping distance; otherwise nothing happens.
        if (!isStationary)
            base.MoveToPosition(target);
        else if (DistanceTo(target) <= agent.StoppingDistance)
            ReachedDestination();
    }

    public override void TryRetargetEnemyForAttackWithTargetSettings(Attack_Base_SO attack)
    {
        if (currentAttackingTarget == null)
            return;
        // With heroes at 9, 5 and 2 metres and a range of 6, the list is 5, 2: the first is the
        // farthest, the last the closest.
        var farthestFirst = playableGroup
            .Where(hero => hero.IsAlive && DistanceTo(hero.Transform) <= attack.targetRangeForTargetSettings)
            .OrderByDescending(hero => DistanceTo(hero.Transform)).ToList();
        if (farthestFirst.Count == 0)
        {
            // No hero is in range, so the enemy keeps his target, also after the attack.
            oldAttackingTarget = currentAttackingTarget;
            return;
        }
        // Farthest takes precedence over closest, and the class only counts if neither is set.
        TurnAsideTo(attack.targetFarthestAway ? farthestFirst[0]
            : attack.targetClosest ? farthestFirst[^1]
            : farthestFirst.Find(hero => hero.characterClass == attack.tryTargetSpecificClass));
        base.TryRetargetEnemyForAttackWithTargetSettings(attack);
    }
}
