namespace Game;

/// <summary>A small random generator that gives the same numbers on every machine.</summary>
public struct Pcg32
{
    const ulong Multiplier = 6364136223846793005;

    public ulong state;

    /// <summary>The increment of the generator, which must be odd.</summary>
    public ulong inc;

    public Pcg32(ulong seed)
    {
        inc = seed << 1 | 1;
        state = unchecked((inc + seed) * Multiplier + inc);
    }

    public uint NextUInt()
    {
        ulong old = state;
        state = unchecked(old * Multiplier + inc);
        return BitOperations.RotateRight((uint)((old >> 18 ^ old) >> 27), (int)(old >> 59));
    }
}
