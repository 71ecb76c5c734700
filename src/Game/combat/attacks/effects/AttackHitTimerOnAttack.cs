namespace Game;

/// <summary>Makes an effect hit after a certain time, instead of at an animation event.</summary>
public sealed class AttackHitTimerOnAttack : Component
{
    public event Action? OnHit;

    /// <summary>
    /// Calls the action once, after <c>hitTime</c> seconds. If the time is 0, the action is called before this method returns.
    /// </summary>
    public void Init(float hitTime, Action hitAction) => StartRoutine(Timer(hitTime, hitAction));

    IEnumerator<Wait> Timer(float hitTime, Action hitAction)
    {
        // Counts whole physics steps. If their lengths were added up, rounding errors could cause one step too many.
        for (int steps = (int)MathF.Ceiling(hitTime / Clock.StepLength - 1e-3f); steps > 0; steps--)
            yield return Wait.PhysicsStep;
        hitAction();
        OnHit?.Invoke();
    }
}
