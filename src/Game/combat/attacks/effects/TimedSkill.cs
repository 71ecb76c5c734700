namespace Game;

/// <summary>Lets an effect strike again and again, and removes it when its time is over.</summary>
public sealed class TimedSkill : Component
{
    /// <summary>Seconds. Sums of them aren't exact.</summary>
    const double Hair = 1e-3;

    public Action? attackEnd;

    public event Action? OnHit;

    /// <summary>All in seconds. How long the move is changes nothing here.</summary>
    /// <param name="attackEndTime">It stays after this, but strikes no more. 0: it strikes to the end.</param>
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

    /// <summary>Strikes are due at fixed times, so short and long frames see the same number of them.</summary>
    IEnumerator<Wait> Timer(float time, float attackFrequency, float startAttackingTime, float attackEndTime, Action actionHit)
    {
        double start = Clock.Time, due = Math.Max(attackFrequency, startAttackingTime);
        float last = attackEndTime != 0 ? MathF.Min(attackEndTime, time) : time, end = MathF.Max(time, startAttackingTime);
        for (double passed = 0; passed <= end; passed = Clock.Time - start)
        {
            yield return Wait.EndOfFrame;
            for (; due <= Math.Min(last, Clock.Time - start) + Hair; due += MathF.Max(attackFrequency, Clock.StepLength))
            {
                actionHit();
                OnHit?.Invoke();
            }
        }
        DestroyThis();
    }
}
