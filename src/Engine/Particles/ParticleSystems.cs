namespace Engine;

/// <summary>Updates all active particle systems.</summary>
static class ParticleSystems
{
    public static readonly List<ParticleSystem> Active = [];
    static uint _started;
    static long _game, _real;

    /// <summary>Ticks of game time between the last two steps.</summary>
    public static long GameDelta { get; private set; }

    public static long RealDelta { get; private set; }

    /// <summary>
    /// Returns the seed for a system that starts. It depends only on the order in which systems start, not
    /// on other random numbers of the game.
    /// </summary>
    public static uint NextSeed() => ++_started * 0x9E3779B9;

    public static void Step()
    {
        (GameDelta, RealDelta) = (Clock.GameTicks - _game, Clock.RealTicks - _real);
        (_game, _real) = (Clock.GameTicks, Clock.RealTicks);
        // The handler of an event may activate or deactivate other systems, so the index is checked.
        for (int i = Active.Count - 1; i >= 0; i--)
        {
            if (i < Active.Count)
                Active[i].Step();
        }
    }

    public static void Reset()
    {
        Active.Clear();
        _started = 0;
        (_game, _real) = (0, 0);
    }
}
