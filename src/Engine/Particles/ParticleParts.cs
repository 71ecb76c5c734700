namespace Engine;

/// <summary>
/// Creates the parts of effects: objects with one particle system each. Destroyed parts are reused, so no code may keep a reference to a
/// part when its effect has ended.
/// </summary>
public static class ParticleParts
{
    /// <summary>
    /// Smallest number of frames between the destruction of a part and its reuse. By then, no list of the engine contains the part any
    /// more.
    /// </summary>
    const int Rest = 2;

    /// <summary>Largest number of destroyed parts that are kept for reuse.</summary>
    const int Most = 512;

    static readonly Queue<(ParticleSystem system, long since)> Ended = new(Most);

    /// <summary>Returns a particle system with default settings, on an object of its own.</summary>
    public static ParticleSystem New(string name, Transform parent)
    {
        if (!Ended.TryPeek(out var oldest) || Clock.Frame - oldest.since < Rest)
            return new SceneObject(name, parent) { IsPart = true }.Add<ParticleSystem>();
        var system = Ended.Dequeue().system;
        system.Renew();
        system.Object.Renew(name, parent);
        return (ParticleSystem)system.Object.Attach(system);
    }

    internal static void Keep(SceneObject part)
    {
        if (Ended.Count < Most && part.Components is [ParticleSystem system, ..])
            Ended.Enqueue((system, Clock.Frame));
    }

    /// <summary>Drops all parts that are kept for reuse. Otherwise, they would keep their old scene in memory.</summary>
    internal static void Forget() => Ended.Clear();
}
