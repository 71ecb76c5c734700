namespace Engine;

/// <summary>Decides which virtual camera the picture is seen through, and blends between them.</summary>
public static class CameraDirector
{
    internal static void Step() { }

    internal static void Reset() { }
}
