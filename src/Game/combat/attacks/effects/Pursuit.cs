namespace Game;

/// <summary>On the effect of somebody who spins: when his target has fallen, he spins on to the next one instead of staying where he is.</summary>
public sealed class Pursuit : Component
{
    Character_InGame? _fighter;

    protected override void Started() => _fighter = GetInParents<Character_InGame>();

    protected override void Frame()
    {
        if (_fighter is { isDead: false, isMoving: false, shouldAttack: false, currentAttackingTarget: { } target })
            _fighter.StartMoving(target);
    }
}
