namespace Engine;

/// <summary>The unseeded draws of the game. A test may seed them all the same.</summary>
public static class Dice
{
    static Random _random = new();

    /// <summary>The highest value is left out.</summary>
    public static int Range(int least, int most) => most <= least ? least : _random.Next(least, most);

    /// <summary>Both ends can come.</summary>
    public static float Range(float least, float most) => least + (float)(_random.Next() / (double)(int.MaxValue - 1)) * (most - least);

    public static T Pick<T>(IReadOnlyList<T> from) => from[_random.Next(from.Count)];

    /// <summary>Evenly spread over a disc of radius 1.</summary>
    public static Vector2 InDisc()
    {
        float angle = Range(0, MathF.Tau), far = MathF.Sqrt(Range(0f, 1f));
        return new(MathF.Cos(angle) * far, MathF.Sin(angle) * far);
    }

    internal static void Reset(int? seed) => _random = seed is { } known ? new(known) : new();
}
