namespace Game;

/// <summary>Lets an effect strike by the clock instead of at a mark of a move.</summary>
public sealed class AttackHitTimerOnAttack : Component
{
    public event Action? OnHit;

    /// <summary>Strikes once for every call; without any time, inside the call.</summary>
    public void Init(float hitTime, Action hitAction) => StartRoutine(Timer(hitTime, hitAction));

    IEnumerator<Wait> Timer(float hitTime, Action hitAction)
    {
        // Whole steps: a sum of them would fall a hair short and wait for one more.
        for (int steps = (int)MathF.Ceiling(hitTime / Clock.StepLength - 1e-3f); steps > 0; steps--)
            yield return Wait.PhysicsStep;
        hitAction();
        OnHit?.Invoke();
    }
}
