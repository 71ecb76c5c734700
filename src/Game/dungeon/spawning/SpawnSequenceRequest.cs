namespace Game;

/// <summary>
/// Keeps a new enemy out of the fight until his model is loaded and has made its entrance, or until a timeout. Meanwhile, he can't be hit,
/// doesn't attack, and blocks nobody's way.
/// </summary>
public sealed class SpawnSequenceRequest : Component
{
    /// <summary>Longest time to wait for the model, in game seconds.</summary>
    const float ModelLoadTimeout = 5;

    readonly List<Collider> disabledColliders = [];
    readonly List<Component> disabledBehaviours = [];
    Enemy_Base? enemy;
    WalkAgent? agent;
    Body? rb;
    SpawnSequence? sequence;
    SpawnContext ctx;
    Routine? sequenceRoutine;
    bool isLocked, wasKinematic, hadRootMotion;

    /// <summary>Game time at which the enemy joins the fight, even if his model or entrance isn't finished.</summary>
    double releaseTime;

    /// <summary>The object that the enemy comes out of, or null. It is hidden when the model appears.</summary>
    public SceneObject? ReplacedObject { get; set; }

    /// <summary>Adds the component and locks the enemy. Must be called before the enemy is initialised.</summary>
    public static SpawnSequenceRequest Add(SceneObject enemyRoot, SceneObject? replacedObject)
    {
        var request = enemyRoot.Add<SpawnSequenceRequest>(made => made.ReplacedObject = replacedObject);
        request.Lock();
        return request;
    }

    protected override void Frame()
    {
        if (!isLocked || Clock.Time < releaseTime)
            return;
        CustomDebug.LogWarning($"SpawnSequenceRequest: {Name} sequence took too long or model never loaded, releasing it.");
        Release(timedOut: true);
    }

    protected override void Destroyed() => EventManager.OnEnemySpawned -= EnemyModelReady;

    void Lock()
    {
        isLocked = true;
        (enemy, agent, rb) = (Get<Enemy_Base>(), Get<WalkAgent>(), Get<Body>());
        enemy?.isTargetable = false;
        ctx = new() { Root = Transform, SpawnPosition = Transform.Position };
        DisableBehaviour(enemy);
        DisableBehaviour(agent);
        disabledColliders.AddRange(Object.GetAll<Collider>().Where(static collider => collider.IsEnabled));
        disabledColliders.ForEach(static collider => collider.IsEnabled = false);
        wasKinematic = rb is { IsKinematic: true };
        rb?.IsKinematic = true;
        releaseTime = Clock.Time + ModelLoadTimeout;
        EventManager.OnEnemySpawned += EnemyModelReady;
    }

    void DisableBehaviour(Component? behaviour)
    {
        if (behaviour is not { IsEnabled: true })
            return;
        behaviour.IsEnabled = false;
        disabledBehaviours.Add(behaviour);
    }

    void EnemyModelReady(Enemy_Base spawnedEnemy)
    {
        if (spawnedEnemy != enemy)
            return;
        EventManager.OnEnemySpawned -= EnemyModelReady;
        Object.GetAll<AgentController>().ForEach(DisableBehaviour);
        rb?.IsKinematic = true;
        ReplacedObject.OrNull()?.SetActive(false);
        sequence = GetInChildren<SpawnSequence>(inactive: true);
        if (sequence is null)
        {
            Release(timedOut: false);
            return;
        }
        // Reads the position again, because an earlier handler of this event may have moved the enemy.
        (ctx.SpawnPosition, ctx.Model, ctx.ReplacedObject) = (Transform.Position, sequence.Object, ReplacedObject);
        (ctx.Animator, ctx.AnimatorController) = (spawnedEnemy.animator, spawnedEnemy.animatorController);
        if (ctx.Animator is { } animator)
        {
            hadRootMotion = animator.ApplyRootMotion;
            animator.ApplyRootMotion &= !sequence.disableRootMotion;
        }
        releaseTime = Clock.Time + sequence.maxDuration;
        sequenceRoutine = StartRoutine(PlaySequence(sequence.Play(ctx)));
    }

    IEnumerator<Wait> PlaySequence(IEnumerator<Wait> steps)
    {
        while (steps.MoveNext())
            yield return steps.Current;
        Release(timedOut: false);
    }

    void Release(bool timedOut)
    {
        if (!isLocked)
            return;
        isLocked = false;
        EventManager.OnEnemySpawned -= EnemyModelReady;
        StopRoutine(sequenceRoutine);
        if (sequence != null)
        {
            sequence.StopAll();
            ctx.Animator.OrNull()?.ApplyRootMotion = hadRootMotion;
            if (timedOut)
                Transform.Position = ctx.SpawnPosition;
        }
        rb.OrNull()?.IsKinematic = wasKinematic;
        foreach (var component in disabledColliders.Concat(Enumerable.Reverse(disabledBehaviours)))
            component.OrNull()?.IsEnabled = true;
        // Moves the enemy onto walkable ground. A mimic stands where its chest was, which may not be walkable.
        if (agent.OrNull() is { IsEnabled: true } walker
            && Ground.Nearest(Transform.Position, EnemySpawner.RuntimeSpawnNavMeshSampleDistance, out var ground, walker.AreaMask))
            walker.Warp(ground);
        if (enemy != null)
            CallHeroes(enemy);
        Destroy(this);
    }

    /// <summary>
    /// Makes the enemy a target. Heroes without a target attack him at once. If he is outside the boss's room, heroes who are attacking an
    /// enemy of that room attack him instead.
    /// </summary>
    static void CallHeroes(Enemy_Base newcomer)
    {
        newcomer.isTargetable = true;
        foreach (var hero in CharacterInstantiator.LivingHeroes())
        {
            var target = hero.currentAttackingTarget.OrNull();
            if (target is null || !newcomer.IsInBossRoom && target.Object.Get<Enemy_Base>() is { IsInBossRoom: true })
                hero.ForceAttackTarget(newcomer);
        }
    }
}
