namespace Engine;

/// <summary>Objects and components that will be destroyed at the end of this frame or later.</summary>
static class Graveyard
{
    static readonly List<(EngineObject thing, long due)> Waiting = [];

    public static void Add(EngineObject? thing, float delay)
    {
        if (thing.Exists())
            Waiting.Add((thing, delay > 0 ? Clock.TicksAfter(delay) : 0));
    }

    public static void Bury()
    {
        if (Waiting.Count == 0)
            return;
        // A component may destroy other objects while it is destroyed, so the list can grow during the loop.
        for (int i = 0; i < Waiting.Count; i++)
        {
            var (thing, due) = Waiting[i];
            if (due > Clock.GameTicks && !thing.IsDestroyed)
                continue;
            Waiting[i] = (thing, -1);
            End(thing);
        }
        Waiting.RemoveAll(static entry => entry.due < 0);
    }

    public static void End(EngineObject thing)
    {
        if (thing.IsDestroyed)
            return;
        if (thing is SceneObject whole)
            whole.End();
        else if (thing is Component part)
            part.Object.Remove(part);
    }

    public static void Reset() => Waiting.Clear();
}
