namespace Engine;

/// <summary>The two movements that most things make. Each is a <see cref="TweenComponent"/>, which begins whenever its object is shown.</summary>
public static class Movements
{
    /// <summary>Springs from another size to its own.</summary>
    /// <param name="waits">It begins only when somebody plays it.</param>
    public static TweenComponent Pops(
        this SceneObject thing, float from, float seconds, Ease ease = Ease.OutBack, TweenClock clock = default, bool waits = false) =>
        thing.Add<TweenComponent>(pop =>
        {
            (pop.target, pop.from, pop.to, pop.duration) = (TweenTarget.Scale, from, 1, seconds);
            (pop.ease, pop.clock, pop.playsWhenEnabled) = (ease, clock, !waits);
        });

    /// <summary>Goes softly to and fro for ever, so many seconds each way.</summary>
    /// <param name="waits">It begins only when somebody plays it.</param>
    public static TweenComponent Sways(
        this SceneObject thing, TweenTarget target, TweenValue from, TweenValue to, float seconds, TweenClock clock = default,
        float delay = 0, bool waits = false) =>
        thing.Add<TweenComponent>(sway =>
        {
            (sway.target, sway.from, sway.to, sway.duration, sway.delay) = (target, from, to, seconds, delay);
            (sway.ease, sway.loops, sway.yoyo, sway.clock, sway.playsWhenEnabled) = (Ease.InOutSine, -1, true, clock, !waits);
        });
}
