namespace Engine;

/// <summary>Everybody who walks on the ground, and how they avoid each other.</summary>
public static class Crowd
{
    internal static void Step() { }

    internal static void Reset() { }
}
