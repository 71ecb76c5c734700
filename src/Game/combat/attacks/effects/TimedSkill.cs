namespace Game;

/// <summary>Lets an effect strike again and again, and removes it when its time is over.</summary>
public sealed class TimedSkill : Component
{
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

    IEnumerator<Wait> Timer(float time, float attackFrequency, float startAttackingTime, float attackEndTime, Action actionHit)
    {
        float passed = 0, untilHit = attackFrequency;
        while (true)
        {
            bool waits = startAttackingTime > 0 && passed <= startAttackingTime;
            if (!waits && passed > time)
                break;
            yield return Wait.EndOfFrame;
            passed += Clock.Delta;
            untilHit -= Clock.Delta;
            if (waits || untilHit > 0 || attackEndTime != 0 && passed > attackEndTime)
                continue;
            actionHit();
            OnHit?.Invoke();
            untilHit = attackFrequency;
        }
        DestroyThis();
    }
}
