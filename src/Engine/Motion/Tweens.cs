namespace Engine;

/// <summary>Values that glide from here to there.</summary>
public static class Tweens
{
    internal static void Step() { }

    internal static void Reset() { }
}
