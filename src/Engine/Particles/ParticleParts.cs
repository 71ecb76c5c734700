namespace Engine;

/// <summary>
/// Creates the parts of effects: objects with one particle system each. A fight ends dozens of them per second, so destroyed parts are
/// reused for new effects. Therefore no code may keep a part for longer than its effect lasts.
/// </summary>
public static class ParticleParts
{
    /// <summary>
    /// Frames that a part must have been destroyed before it is reused. By then, no list of the engine contains it any more.
    /// </summary>
    const int Rest = 2;

    /// <summary>Largest number of parts that are kept for reuse. A fight never starts this many at once.</summary>
    const int Most = 512;

    static readonly Queue<(ParticleSystem system, long since)> Ended = new(Most);

    /// <summary>Returns a particle system with default settings, on a new object of its own.</summary>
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

    /// <summary>Drops all kept parts. Otherwise they would keep their old scene in memory.</summary>
    internal static void Forget() => Ended.Clear();
}
