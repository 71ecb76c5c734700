namespace Engine;

public readonly record struct ParticleHit(SceneObject Other, Vector3 Point);

static class ParticleSystems
{
    public static void Step() { }

    public static void Reset() { }
}
