namespace Game;

/// <summary>Throws a hook at the target and pulls him to the thrower. The chain must be a child of the thrower's object.</summary>
public sealed class ChainThrow : Component
{
    /// <summary>Seconds before the hook is thrown.</summary>
    const float WindUp = .8f;

    /// <summary>Seconds between the hook's hit and the pull.</summary>
    const float PauseBeforePull = .1f;

    /// <summary>Metres from the victim at which the hook has caught him.</summary>
    const float CatchDistance = .3f;

    /// <summary>Metres from the thrower's hand at which the pull ends.</summary>
    const float ReturnDistance = 2;

    /// <summary>Speed of the throw, in metres per second for each metre that is left to the victim.</summary>
    const float ThrowRate = 12;

    /// <summary>Speed of the pull, in metres per second for each metre that is left to the thrower's hand.</summary>
    const float PullRate = 5;

    /// <summary>End of the chain in the thrower's hand.</summary>
    public SceneObject chainEnd;

    /// <summary>End of the chain with the hook.</summary>
    public SceneObject chainStart;

    /// <summary>Chest of the victim, to which the hook flies.</summary>
    public Transform target;

    /// <summary>The fighter whom the hook pulls.</summary>
    public Transform currentAttackingTarget;
    public AttackData attackData;
    public Template? particleToSpawnOnTarget;

    Character_InGame? _thrower;
    Body? _dragged;

    protected override void Started()
    {
        attackData = Get<AttackCustomLogicData>()!.attackData;
        (currentAttackingTarget, target) = (attackData.targetCharacter!.Transform, attackData.targetCharacter.Chest());
        StartRoutine(ChainMove());
    }

    /// <summary>Releases the victim, even if a stun or a death has interrupted the throw.</summary>
    protected override void Destroyed() => LetGo();

    public IEnumerator<Wait> ChainMove()
    {
        CustomDebug.Log("Chain Throw Start");
        yield return Wait.Seconds(WindUp);
        var (hook, hand) = (chainStart.Transform, chainEnd.Transform);
        _thrower = GetInParents<Character_InGame>()!;
        _thrower.lookAtTarget = false;
        while (target != null && Vector3.Distance(hook.Position, target.Position) > CatchDistance)
        {
            Approach(hook, target.Position, ThrowRate);
            yield return Wait.EndOfFrame;
        }

        if (target != null && particleToSpawnOnTarget is not null)
            Instantiate(particleToSpawnOnTarget, currentAttackingTarget);
        yield return Wait.Seconds(PauseBeforePull);
        Get<AttackCustomLogicData>()!.attack.Hit();
        _dragged = currentAttackingTarget.OrNull()?.Object.Get<Body>();
        _dragged?.Interpolates = false;
        // Pulls the hook to the thrower's own z position, not to that of his hand.
        float z = _thrower.Transform.Position.Z;
        while (target != null && Vector3.Distance(hook.Position, hand.Position) > ReturnDistance)
        {
            Approach(hook, hand.Position with { Z = z }, PullRate);
            currentAttackingTarget.Object.Get<WalkAgent>()?.Warp(hook.Position with { Y = currentAttackingTarget.Position.Y });
            yield return Wait.EndOfFrame;
        }

        LetGo();
        attackData.animator!.AttackEnd();
        Destroy(Object);
    }

    static void Approach(Transform hook, Vector3 goal, float rate) =>
        hook.Position = Vector3.Lerp(hook.Position, goal, Math.Clamp(Clock.Delta * rate, 0, 1));

    void LetGo()
    {
        _dragged.OrNull()?.Interpolates = true;
        _thrower.OrNull()?.lookAtTarget = true;
        (_dragged, _thrower) = (null, null);
    }
}
