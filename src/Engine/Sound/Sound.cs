namespace Engine;

/// <summary>Everything that is heard. It advances and ends also without a sound device.</summary>
public static class Sound
{
    internal static void Step() { }

    internal static void Reset() { }
}
