namespace Engine;

/// <summary>
/// Starts tweens, which change a value smoothly over time.
/// <code>
/// Tweens.To(() => slot.weight, value => slot.weight = value, 1, seconds: 1).With(Ease.OutBack).LivesWith(this);
/// </code>
/// </summary>
public static class Tweens
{
    static readonly List<Tween> Running = [];
    static long _steps;

    public static Tween<float> To(Func<float> read, Action<float> write, float end, float seconds) =>
        Start(new Tween<float>(read, write, end, seconds, static (a, b, share) => a + (b - a) * share));

    public static Tween<double> To(Func<double> read, Action<double> write, double end, float seconds) =>
        Start(new Tween<double>(read, write, end, seconds, static (a, b, share) => share == 1 ? b : a + (b - a) * share));

    public static Tween<Vector2> To(Func<Vector2> read, Action<Vector2> write, Vector2 end, float seconds) =>
        Start(new Tween<Vector2>(read, write, end, seconds, Vector2.Lerp));

    public static Tween<Vector3> To(Func<Vector3> read, Action<Vector3> write, Vector3 end, float seconds) =>
        Start(new Tween<Vector3>(read, write, end, seconds, Vector3.Lerp));

    /// <summary>Moves an object to a position in the world. Ends early if the object is destroyed.</summary>
    public static Tween<Vector3> Move(Transform thing, Vector3 to, float seconds) =>
        Bind(To(() => thing.Position, value => thing.Position = value, to, seconds), thing);

    public static Tween<Vector3> Scale(Transform thing, float to, float seconds) =>
        Bind(To(() => thing.LocalScale, value => thing.LocalScale = value, new Vector3(to), seconds), thing);

    public static Tween<float> Fade(IFades thing, float to, float seconds) =>
        Bind(To(() => thing.Opacity, value => thing.Opacity = value, to, seconds), thing as EngineObject);

    static Tween<T> Bind<T>(Tween<T> tween, EngineObject? life)
    {
        if (life is not null)
            tween.LivesWith(life is Transform place ? place.Object : life);
        return tween;
    }

    static Tween<T> Start<T>(Tween<T> tween)
    {
        Join(tween);
        return tween;
    }

    internal static void Join(Tween tween)
    {
        if (tween.IsListed)
            return;
        tween.IsListed = true;
        Running.Add(tween);
    }

    internal static void Step()
    {
        long steps = Clock.GameTicks / Clock.StepTicks;
        float physics = (steps - _steps) * Clock.StepLength;
        _steps = steps;
        // Tweens that are added during this loop start with the next frame.
        int count = Running.Count;
        for (int i = 0; i < count && i < Running.Count; i++)
        {
            var tween = Running[i];
            float seconds = tween.Clock switch { TweenClock.Real => Clock.RealDelta, TweenClock.Physics => physics, _ => Clock.Delta };
            if (seconds > 0)
                tween.Advance(seconds);
        }
        Running.RemoveAll(static tween =>
        {
            tween.IsListed = tween.Waits;
            return !tween.Waits;
        });
    }

    internal static void Reset()
    {
        Running.Clear();
        _steps = 0;
    }
}

/// <summary>Something with an opacity: 0 is invisible, 1 fully visible.</summary>
public interface IFades
{
    float Opacity { get; set; }
}

public interface IHasColour
{
    Colour Colour { get; set; }
}
