namespace Engine;

/// <summary>Bodies: rays, sweeps, overlaps and triggers by layer, and loose pieces that fall and settle.</summary>
public static class Space
{
    internal static void Step() { }

    internal static void Reset() { }
}

public abstract class Collider : Component;

public readonly record struct Collision(Collider Other, Vector3 Point, Vector3 Normal);
