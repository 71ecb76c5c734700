namespace Engine;

/// <summary>The game's shared random generator. Its numbers differ in every run, unless the game is started with a seed.</summary>
public static class Dice
{
    static Random _random = new();

    /// <summary>Returns a random integer. The upper limit is exclusive, unless both limits are equal.</summary>
    public static int Range(int least, int most) => most <= least ? least : _random.Next(least, most);

    /// <summary>Returns a random number. Both limits are inclusive.</summary>
    public static float Range(float least, float most) => least + (float)(_random.Next() / (double)(int.MaxValue - 1)) * (most - least);

    public static T Pick<T>(IReadOnlyList<T> from) => from[_random.Next(from.Count)];

    /// <summary>Returns a random point, evenly distributed over a disc of radius 1.</summary>
    public static Vector2 InDisc()
    {
        float angle = Range(0, MathF.Tau), far = MathF.Sqrt(Range(0f, 1f));
        return new(MathF.Cos(angle) * far, MathF.Sin(angle) * far);
    }

    internal static void Reset(int? seed) => _random = seed is { } known ? new(known) : new();
}
