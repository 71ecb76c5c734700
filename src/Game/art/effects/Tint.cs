namespace Game;

/// <summary>
/// Colours for the particles of an effect: a core colour, which is usually light, a main colour, and a deeper one that most particles take
/// as they fade.
/// </summary>
public sealed class Tint(uint core, uint main, uint deep)
{
    public static readonly Tint
        Steel = new(0xffffff, 0xf2f4ff, 0xa8b4ec),
        Fire = new(0xfff2a8, 0xff8c1a, 0xd62a08),
        Frost = new(0xf4feff, 0x5cd2ff, 0x2464ea),
        Storm = new(0xffffff, 0xffe64a, 0x8a6cff),
        Venom = new(0xf8ff9a, 0xa2f020, 0x187a34),
        // Dark green, mostly for marks on the ground below green particles, which alone would be hard to see on grass.
        Bog = new(0x2e6e3a, 0x123f2c, 0x2a1246),
        Blood = new(0xff9a8c, 0xe42a36, 0x7c0818),
        Shadow = new(0xf4d2ff, 0xa544f4, 0x34107c),
        Gold = new(0xffffe0, 0xffd24c, 0xf08a18),
        Life = new(0xccffdc, 0x5cf494, 0x0ea468),
        Guard = new(0xf2faff, 0x64acff, 0x2a54d4),
        Rage = new(0xffd8b4, 0xff4c3a, 0xa80c20),
        Dust = new(0xf4eef8, 0xc2bad2, 0x8c84a6),
        Stone = new(0xc8bccc, 0x94869c, 0x64586e),
        Crack = new(0x6a5a68, 0x2c2434, 0x2c2434);

    /// <summary>Colours for <see cref="ParticleLook.Fire"/>, which is already orange by itself.</summary>
    public static readonly Gradient Burning =
        new((0, Colour.Hex(0xfffbe0)), (.6f, Colour.Hex(0xfff0b8)), (.8f, Colour.Hex(0xffa868)), (1, Colour.Hex(0xe05030, 0)));

    public readonly Colour Main = Colour.Hex(main);

    /// <summary>Colours for particles that add their light to what is behind them.</summary>
    public readonly Gradient Light = new((0, Colour.Hex(core)), (.3f, Colour.Hex(main)), (1, Colour.Hex(deep, 0)));

    /// <summary>Colours for particles that keep the core colour for half of their life.</summary>
    public readonly Gradient Hot = new((0, Colour.Hex(core)), (.5f, Colour.Hex(core)), (.75f, Colour.Hex(main)), (1, Colour.Hex(main, 0)));

    /// <summary>Colours for particles that cover what is behind them.</summary>
    public readonly Gradient Body = new((0, Colour.Hex(core)), (.22f, Colour.Hex(main)), (.65f, Colour.Hex(main)), (1, Colour.Hex(deep, 0)));

    /// <summary>Colours for particles that last a while: they fade in and out.</summary>
    public readonly Gradient Steady = new((0, Colour.Hex(main, 0)), (.18f, Colour.Hex(main)), (.7f, Colour.Hex(main)), (1, Colour.Hex(deep, 0)));

    public static Tint Of(Rarity rarity) => rarity switch
    {
        Rarity.Common => Common,
        Rarity.Rare => Rare,
        Rarity.Epic => Epic,
        Rarity.Legendary => Legendary,
        _ => Mythic,
    };

    static readonly Tint Common = new(0xffffff, 0xc4cce0, 0x7c88a4), Rare = new(0xe4f0ff, 0x528dff, 0x2048d0),
        Epic = new(0xf8e4ff, 0xb860ff, 0x6420c8),
        Legendary = new(0xfff8d0, 0xffa828, 0xe06008), Mythic = new(0xffe4d8, 0xff444c, 0xb00828);
}
