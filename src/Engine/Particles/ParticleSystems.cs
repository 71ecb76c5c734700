namespace Engine;

/// <summary>All particle systems that are switched on.</summary>
static class ParticleSystems
{
    public static readonly List<ParticleSystem> Active = [];
    static uint _started;
    static long _game, _real;

    /// <summary>Ticks since the last step.</summary>
    public static long GameDelta { get; private set; }

    public static long RealDelta { get; private set; }

    /// <summary>Systems start alike in the same order, whatever else the game draws by chance.</summary>
    public static uint NextSeed() => ++_started * 0x9E3779B9;

    public static void Step()
    {
        (GameDelta, RealDelta) = (Clock.GameTicks - _game, Clock.RealTicks - _real);
        (_game, _real) = (Clock.GameTicks, Clock.RealTicks);
        // A report may show or hide other systems.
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
