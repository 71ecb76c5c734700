/*
 * Builds looping particle systems as children of the object that it is given. Each public method
 * stands for one look and combines calls to Drift, which sets the common values, with small
 * changes of its own. Twinkle is such a call with stars that hardly move.
 */
namespace Game;

/// <summary>
/// Adds the particles that float behind the heroes in the hall of fame. The first three places in the ranking have different particles,
/// and all other places have fireflies.
/// </summary>
public static class PlaceEffects
{
    /// <summary>
    /// Height at which falling particles start. At 1 to 1.5 metres per second, coins fall 3.4 to 6
    /// metres in their life of 3.4 to 4 seconds, so a change here needs a look at speed and
    /// lifetime too.
    /// </summary>
    const float Top = 4.4f;

    public static void GoldRain(SceneObject air)
    {
        Drift(air, ParticleLook.Coin, 0xffd050, 0xffe890, rate: 13, (.16f, .26f), from: Top, (-1.5f, -1), static coins => coins.Shines = false);
        Drift(air, ParticleLook.Shard, 0xff5a4a, 0xffe060, rate: 16, (.1f, .18f), from: Top, (-1.2f, -.8f), static bits => bits.Shines = false);
        Twinkle(air, 0xfff0b0);
    }

    public static void SilverStars(SceneObject air)
    {
        Drift(air, ParticleLook.Star, 0xffffff, 0x9fd4ff, rate: 15, (.2f, .42f), from: Top, (-1.1f, -.7f));
        Twinkle(air, 0xcfeafa);
    }

    public static void Embers(SceneObject air)
    {
        Drift(air, ParticleLook.Glow, 0xff7a30, 0xffd070, rate: 26, (.08f, .2f), from: -.2f, (.6f, 1.2f));
        Drift(air, ParticleLook.Flame, 0xff6a28, 0xffb050, rate: 7, (.16f, .3f), from: -.2f, (.5f, .9f),
            static flames => (flames.StartTurn, flames.Spin) = (0, 0));
    }

    /// <summary>
    /// Fireflies hardly rise, so they need a box 3.4 metres high. In the usual one of .2 they would
    /// stay in a thin layer.
    /// </summary>
    public static void Fireflies(SceneObject air) =>
        Drift(air, ParticleLook.Glow, 0x60ffd8, 0xe0ffb0, rate: 10, (.08f, .18f), from: 1.6f,
            (-.1f, .2f), static flies => flies.Box = At(6, 3.4f, 1));

    /// <summary>
    /// The short life makes the stars flash up briefly: at 8 per second and about .7 seconds each,
    /// some 6 are visible at a time.
    /// </summary>
    static void Twinkle(SceneObject air, uint colour) => Drift(air, ParticleLook.Star, colour, 0xffffff, rate: 8, (.3f, .6f), from: 2, (0, .05f),
        static stars => (stars.Box, stars.Lifetime, stars.Spin) = (At(5, 3.4f, .6f), (.5f, .9f), 0));

    /// <param name="rise">Metres per second upwards. Particles with a negative value fall.</param>
    static void Drift(
        SceneObject air, ParticleLook look, uint colour, uint other, float rate, Spread size, float from,
        Spread rise, Action<ParticleSystem>? more = null) =>
        new SceneObject(look.ToString(), air.Transform) { Transform = { LocalPosition = At(0, from, -1.8f) } }.Add<ParticleSystem>(bits =>
        {
            (bits.Loops, bits.IsPrewarmed, bits.Duration, bits.Rate, bits.Lifetime) = (true, true, 4, rate, (3.4f, 4));
            (bits.Shape, bits.Box, bits.Way, bits.StartSpeed, bits.Turbulence) = (ParticleShape.Box, At(6, .2f, 1), Vector3.UnitY, rise, .3f);
            (bits.Look, bits.StartSize, bits.StartTurn, bits.Spin) = (look, size, (0, 360), (-120, 120));
            (bits.StartColour, bits.StartColourTo, bits.ColourOverLife) = (Colour.Hex(colour), Colour.Hex(other), Gradient.FadeInOut);
            // Has to run last, because it replaces values set above, such as box, lifetime and
            // spin.
            more?.Invoke(bits);
        });
}
