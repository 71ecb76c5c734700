namespace Engine;

/// <summary>
/// The parts of effects: objects that hold a particle system. A fight ends dozens of them a second, so one that was destroyed comes back as
/// a new one. Therefore nobody may hold on to a part for longer than to its effect.
/// </summary>
public static class ParticleParts
{
    /// <summary>Frames that a part stays destroyed: by then no list of the engine knows it any more.</summary>
    const int Rest = 2;

    /// <summary>More than a fight begins at once.</summary>
    const int Most = 512;

    static readonly Queue<(ParticleSystem system, long since)> Ended = new(Most);

    /// <summary>A system that nothing has been set on, alone on a new object.</summary>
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

    /// <summary>They would keep their scene in memory.</summary>
    internal static void Forget() => Ended.Clear();
}
