namespace Game;

/// <summary>
/// Sits on the effect of a whirling attack. When the fighter's target has
/// died, the fighter walks on to the next target instead of standing still.
/// </summary>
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
