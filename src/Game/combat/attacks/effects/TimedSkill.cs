namespace Game;

/// <summary>Makes an effect hit repeatedly, and removes the effect when its time is over.</summary>
public sealed class TimedSkill : Component
{
    /// <summary>Tolerance in seconds, because sums of times aren't exact.</summary>
    const double Tolerance = 1e-3;

    public Action? attackEnd;

    public event Action? OnHit;

    /// <summary>Starts the hits. All times are in seconds. The parameter <c>animationDuration</c> is ignored.</summary>
    /// <param name="attackEndTime">
    /// After this time there are no more hits, but the effect stays. If 0, hits continue until the effect ends.
    /// </param>
    public void Init(
        float time, float attackFrequency, float startAttackingTime, float attackEndTime, float animationDuration,
        Action actionHit, Action? attackEnd)
    {
        this.attackEnd = attackEnd;
        StartRoutine(Timer(time, attackFrequency, startAttackingTime, attackEndTime, actionHit));
    }

    public void DestroyThis()
    {
        attackEnd?.Invoke();
        Effects.Dismiss(Object);
    }

    /// <summary>Hits at fixed times, so that the number of hits doesn't depend on the frame rate.</summary>
    IEnumerator<Wait> Timer(float time, float attackFrequency, float startAttackingTime, float attackEndTime, Action actionHit)
    {
        double start = Clock.Time, due = Math.Max(attackFrequency, startAttackingTime);
        float last = attackEndTime != 0 ? MathF.Min(attackEndTime, time) : time, end = MathF.Max(time, startAttackingTime);
        for (double passed = 0; passed <= end; passed = Clock.Time - start)
        {
            yield return Wait.EndOfFrame;
            for (; due <= Math.Min(last, Clock.Time - start) + Tolerance; due += MathF.Max(attackFrequency, Clock.StepLength))
            {
                actionHit();
                OnHit?.Invoke();
            }
        }
        DestroyThis();
    }
}
