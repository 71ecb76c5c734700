namespace Engine;

/// <summary>
/// An instrument that plays notes of any length. Its sound consists of two waves: the first one turns into the second while a note ages.
/// </summary>
/// <param name="young">Levels of the harmonics when a note begins, from the lowest.</param>
/// <param name="old">Levels of the harmonics when a note has mellowed. Null: they stay the same.</param>
public sealed class Instrument(float[] young, float[]? old = null)
{
    const int Steps = 1024;

    /// <summary>Volume of the second voice, compared with the first. See <see cref="Chorus"/>.</summary>
    internal const float Share = .4f;

    readonly float[] _young = Wave(young), _old = Wave(old ?? young);

    /// <summary>Seconds from the start of a note to its full volume.</summary>
    public float Attack { get; init; } = .05f;

    /// <summary>Seconds from the end of a note until it is silent.</summary>
    public float Release { get; init; } = .25f;

    /// <summary>Seconds in which a held note fades to about a third of its volume. Short for plucked instruments.</summary>
    public float Fading { get; init; } = 8;

    /// <summary>Seconds in which most of the change from the first wave to the second is done.</summary>
    public float Mellowing { get; init; } = .3f;

    /// <summary>Share of the pitch by which a held note wavers up and down.</summary>
    public float Vibrato { get; init; }

    /// <summary>
    /// How much higher the second voice of this instrument is, as a share of the pitch. 0: there is no second voice. A small value makes
    /// the sound fuller.
    /// </summary>
    public float Chorus { get; init; }

    /// <summary>Volume of the noise that breath, a bow or a drumskin adds to a note.</summary>
    public float Breath { get; init; }

    /// <summary>Share of the pitch by which a note begins too high, for drums.</summary>
    public float Drop { get; init; }

    internal static float BreathAt(float youth) => .25f + .75f * youth;

    /// <param name="phase">Position in the wave, in periods. Increased by <c>step</c>.</param>
    internal float Read(ref float phase, float step, float youth)
    {
        phase += step;
        if (phase >= 1)
            phase -= 1;
        float exact = phase * Steps;
        int at = (int)exact;
        float fresh = float.Lerp(_young[at], _young[at + 1], exact - at);
        return float.Lerp(float.Lerp(_old[at], _old[at + 1], exact - at), fresh, youth);
    }

    /// <summary>Returns the power of a steady note at a level of 1, weighted as people hear it; see <see cref="Weighting"/>.</summary>
    internal float Power(float pitch)
    {
        float all = 0, heard = 0;
        for (int i = 0; i < (old ?? young).Length; i++)
        {
            float level = (old ?? young)[i];
            (all, heard) = (all + level * level, heard + level * level * Weighting.Gain(pitch * (i + 1)));
        }
        float second = Chorus > 0 ? Share * Share : 0;
        return (1 + second) * heard / all / 2 + MathF.Pow(Breath * BreathAt(MathF.Exp(-.1f / Mellowing)), 2) * .2f;
    }

    /// <summary>
    /// Calculates one period of a wave. All waves have the same power. The first value is repeated at the end, so that values can be
    /// interpolated.
    /// </summary>
    static float[] Wave(float[] harmonics)
    {
        float strength = MathF.Sqrt(harmonics.Sum(static level => level * level));
        return [.. Enumerable.Range(0, Steps + 1).Select(step =>
            harmonics.Select((level, i) => level * MathF.Sin(MathF.Tau * (i + 1) * step / Steps + i * i)).Sum() / strength)];
    }
}
