namespace Engine;

/// <summary>Adds common movements to an object. Each is a <see cref="TweenComponent"/>.</summary>
public static class Movements
{
    /// <summary>Changes the object's scale from <c>from</c> to 1 whenever the object is activated.</summary>
    /// <param name="waits">If true, the movement doesn't start until it is played by code.</param>
    public static TweenComponent Pops(
        this SceneObject thing, float from, float seconds, Ease ease = Ease.OutBack, TweenClock clock = default, bool waits = false) =>
        thing.Add<TweenComponent>(pop =>
        {
            (pop.target, pop.from, pop.to, pop.duration) = (TweenTarget.Scale, from, 1, seconds);
            (pop.ease, pop.clock, pop.playsWhenEnabled) = (ease, clock, !waits);
        });

    /// <summary>
    /// Changes the position, the size or another property of an object gently back and forth, for ever. <c>seconds</c> is the time for one
    /// direction.
    /// </summary>
    /// <param name="waits">If true, the movement doesn't start until it is played by code.</param>
    public static TweenComponent Sways(
        this SceneObject thing, TweenTarget target, TweenValue from, TweenValue to, float seconds, TweenClock clock = default,
        float delay = 0, bool waits = false) =>
        thing.Add<TweenComponent>(sway =>
        {
            (sway.target, sway.from, sway.to, sway.duration, sway.delay) = (target, from, to, seconds, delay);
            (sway.ease, sway.loops, sway.yoyo, sway.clock, sway.playsWhenEnabled) = (Ease.InOutSine, -1, true, clock, !waits);
        });
}
