namespace Engine;

/// <summary>Something that plays notes of any length: two waves, of which the first turns into the second while the note ages.</summary>
/// <param name="young">Levels of the harmonics when a note begins, from the lowest.</param>
/// <param name="old">The same when it has mellowed. None: they stay.</param>
public sealed class Instrument(float[] young, float[]? old = null)
{
    const int Steps = 1024;

    /// <summary>How loud the second player is.</summary>
    internal const float Share = .4f;

    readonly float[] _young = Wave(young), _old = Wave(old ?? young);

    /// <summary>Seconds until a note is fully there, and until it is gone after its end.</summary>
    public float Attack { get; init; } = .05f;

    public float Release { get; init; } = .25f;

    /// <summary>Seconds in which a held note falls to a third. Plucked ones do so soon.</summary>
    public float Fading { get; init; } = 8;

    /// <summary>Seconds in which it has mostly mellowed.</summary>
    public float Mellowing { get; init; } = .3f;

    /// <summary>Share of the pitch by which a held note wavers.</summary>
    public float Vibrato { get; init; }

    /// <summary>
    /// Share of the pitch by which a second player is off, who sits on the other side. Something that is struck has its own second tone there,
    /// nearly two octaves up.
    /// </summary>
    public float Chorus { get; init; }

    /// <summary>How much air, bow or skin is heard beside the notes; most of it as they begin.</summary>
    public float Breath { get; init; }

    /// <summary>Share of the pitch by which a drum begins higher.</summary>
    public float Drop { get; init; }

    internal static float BreathAt(float youth) => .25f + .75f * youth;

    /// <param name="phase">Periods. It moves on by a step.</param>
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

    /// <summary>How loud the ear finds a steady note of this pitch: the mean square at a level of 1.</summary>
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

    /// <summary>Equally strong, whatever the harmonics. One step longer than a period, for reading between steps.</summary>
    static float[] Wave(float[] harmonics)
    {
        float strength = MathF.Sqrt(harmonics.Sum(static level => level * level));
        return [.. Enumerable.Range(0, Steps + 1).Select(step =>
            harmonics.Select((level, i) => level * MathF.Sin(MathF.Tau * (i + 1) * step / Steps + i * i)).Sum() / strength)];
    }
}
