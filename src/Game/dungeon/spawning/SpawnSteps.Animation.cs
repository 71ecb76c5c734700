namespace Game;

/// <summary>Plays an animation, chosen by its numbers, and waits until it has ended.</summary>
public class PlayAnimationStep : SpawnStep
{
    /// <summary>Game seconds within which the animation must begin.</summary>
    const float StartTimeout = 2;

    public int triggerNumber, actionNumber;

    public override IEnumerator<Wait> Run(SpawnContext ctx)
    {
        if (ctx.AnimatorController == null || ctx.Animator.OrNull() is not { } animator)
            yield break;
        ctx.LastPlayedStateHash = 0;
        // Gives a new model its first animation state. Otherwise that state would be mistaken for the requested one.
        animator.Update(0);
        int before = GetStateInfo(animator).FullPathHash;
        ctx.AnimatorController.PlayAttackAnimation(triggerNumber, actionNumber, 1);
        animator.Update(0);
        for (double end = Clock.Time + StartTimeout; GetStateInfo(animator).FullPathHash == before;)
        {
            if (Clock.Time >= end)
            {
                CustomDebug.LogWarning(
                    $"PlayAnimationStep: animator didn't change state for TriggerNumber {triggerNumber} / ActionNumber {actionNumber}");
                yield break;
            }
            yield return Wait.NextFrame;
        }
        ctx.LastPlayedStateHash = GetStateInfo(animator).ShortNameHash;
        yield return WaitForStateEnd(animator, ctx.LastPlayedStateHash);
    }
}

/// <summary>Waits until an animation has reached a certain point, or has ended.</summary>
public class WaitForAnimationTimeStep : SpawnStep
{
    /// <summary>Name of the animation state to wait for. If empty, waits for the animation that was started last.</summary>
    public string stateName = "";

    /// <summary>The point to wait for, as a share of the animation: 1 is its end.</summary>
    public float normalizedTime = .5f;

    public override IEnumerator<Wait> Run(SpawnContext ctx)
    {
        int wanted = string.IsNullOrEmpty(stateName) ? 0 : Animator.Hash(stateName);
        bool wasEntered = false;
        for (double end = Clock.Time + Patience; ctx.Animator != null && Clock.Time < end;)
        {
            if (wanted == 0)
                wanted = ctx.LastPlayedStateHash;
            var state = GetStateInfo(ctx.Animator);
            bool isPlaying = wanted != 0 && state.ShortNameHash == wanted;
            if (isPlaying ? state.NormalizedTime >= normalizedTime : wasEntered)
                yield break;
            wasEntered |= isPlaying;
            yield return Wait.NextFrame;
        }
    }
}

/// <summary>
/// Activates an object when the running animation reaches an event, or after a
/// long timeout. If the animation is left before the event, nothing happens.
/// </summary>
public class ActivateOnAnimationEventStep : SpawnStep
{
    public string eventName = "";
    public SceneObject? target;

    public override IEnumerator<Wait> Run(SpawnContext ctx)
    {
        if (ctx.Animator.OrNull() is not { } animator || target == null || string.IsNullOrEmpty(eventName))
            yield break;
        bool wasEntered = false;
        for (double end = Clock.Time + Patience; Clock.Time < end;)
        {
            float? left = SecondsUntilEvent(animator);
            if (left <= 0)
                break;
            if (left is null && wasEntered)
                yield break;
            wasEntered = left is not null;
            yield return Wait.NextFrame;
        }
        target.SetActive(true);
    }

    /// <summary>Returns the seconds until the event, or null if no running animation has it.</summary>
    float? SecondsUntilEvent(Animator animator)
    {
        foreach (var clip in animator.IsInTransition() ? animator.GetNextClips() : animator.GetCurrentClips())
        {
            foreach (var happening in clip.Events)
            {
                if (happening.Name == eventName)
                    return happening.Time - GetStateInfo(animator).NormalizedTime * clip.Length;
            }
        }
        return null;
    }
}
