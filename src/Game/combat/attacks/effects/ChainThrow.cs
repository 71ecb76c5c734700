namespace Game;

/// <summary>Throws a hook at the target and pulls him to the thrower. The object must be a child of the thrower's object.</summary>
public sealed class ChainThrow : Component
{
    // Seconds before the throw, and between the hook's hit and the pull.
    const float WindUp = .8f, PauseBeforePull = .1f;

    // Metres from the victim and from the thrower at which the hook has arrived. The rates decide how fast it flies there and back.
    const float CatchDistance = .3f, ReturnDistance = 2, ThrowRate = 12, PullRate = 5;

    /// <summary>The end of the chain in the thrower's hand, and the end with the hook.</summary>
    public SceneObject chainEnd, chainStart;

    /// <summary>The victim's chest, and the victim himself.</summary>
    public Transform target, currentAttackingTarget;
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
        // Pulls the victim to the thrower's own z position, because the hand may be further forward or back.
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
