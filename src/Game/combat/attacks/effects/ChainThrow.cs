namespace Game;

/// <summary>Throws a hook at the target and drags him to the thrower, below whom it hangs.</summary>
public sealed class ChainThrow : Component
{
    // Seconds.
    const float WindUp = .8f, Bite = .1f;

    // How near the hook comes to the victim and back to the thrower, and the share of the way that it makes in a second.
    const float Caught = .3f, Delivered = 2, ThrowRate = 12, PullRate = 5;

    /// <summary>The end that stays in the hand, and the hook.</summary>
    public SceneObject chainEnd, chainStart;

    /// <summary>The victim's chest, and the victim.</summary>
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

    /// <summary>Also when a stun or death has broken the throw off.</summary>
    protected override void Destroyed() => LetGo();

    public IEnumerator<Wait> ChainMove()
    {
        CustomDebug.Log("Chain Throw Start");
        yield return Wait.Seconds(WindUp);
        var (hook, hand) = (chainStart.Transform, chainEnd.Transform);
        _thrower = GetInParents<Character_InGame>()!;
        _thrower.lookAtTarget = false;
        while (target != null && Vector3.Distance(hook.Position, target.Position) > Caught)
        {
            Approach(hook, target.Position, ThrowRate);
            yield return Wait.EndOfFrame;
        }

        if (target != null && particleToSpawnOnTarget is not null)
            Instantiate(particleToSpawnOnTarget, currentAttackingTarget);
        yield return Wait.Seconds(Bite);
        Get<AttackCustomLogicData>()!.attack.Hit();
        _dragged = currentAttackingTarget.OrNull()?.Object.Get<Body>();
        _dragged?.Interpolates = false;
        // The victim comes to where the thrower stands, also when his hand is further forward or back.
        float z = _thrower.Transform.Position.Z;
        while (target != null && Vector3.Distance(hook.Position, hand.Position) > Delivered)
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
