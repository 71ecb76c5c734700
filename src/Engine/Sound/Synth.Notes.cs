namespace Engine;

/// <summary>Something that plays notes of any length: two waves, of which the first turns into the second while the note ages.</summary>
/// <param name="young">Levels of the harmonics when a note begins, from the lowest.</param>
/// <param name="old">The same when it has mellowed. None: they stay.</param>
public sealed class Instrument(float[] young, float[]? old = null)
{
    internal const int Steps = 1024;

    internal float[] Young { get; } = Wave(young);

    internal float[] Old { get; } = Wave(old ?? young);

    /// <summary>Seconds until a note is fully there, and until it is gone after its end.</summary>
    public float Attack { get; init; } = .05f;

    public float Release { get; init; } = .25f;

    /// <summary>Seconds in which a held note falls to a third. Plucked ones do so soon.</summary>
    public float Fading { get; init; } = 8;

    /// <summary>Seconds in which it has mostly mellowed.</summary>
    public float Mellowing { get; init; } = .3f;

    /// <summary>Share of the pitch by which a held note wavers.</summary>
    public float Vibrato { get; init; }

    /// <summary>Share of the pitch by which a second player is off.</summary>
    public float Chorus { get; init; }

    /// <summary>Equally strong, whatever the harmonics. One step longer than a period, for reading between steps.</summary>
    static float[] Wave(float[] harmonics)
    {
        float strength = MathF.Sqrt(harmonics.Sum(static level => level * level));
        return [.. Enumerable.Range(0, Steps + 1).Select(step =>
            harmonics.Select((level, i) => level * MathF.Sin(MathF.Tau * (i + 1) * step / Steps + i * i)).Sum() / strength)];
    }
}

// Layers for long sounds: notes of music, and noise that never ends.
public sealed partial class Synth
{
    /// <summary>Samples for which slow things, such as loudness and vibrato, move in a straight line.</summary>
    const int Block = 64;

    void Note(float at, float level, float length, float pitch, Instrument instrument)
    {
        var (first, last) = Span(at, length + instrument.Release);
        float phase = 0, second = .3f, loud = 0, share = instrument.Chorus > 0 ? .4f : 0;
        for (int start = first; start < last; start += Block)
        {
            float time = (start - first + Block) / (float)Rate, ending = 1 - Math.Clamp((time - length) / instrument.Release, 0, 1);
            float wanted = level * Smooth(Math.Min(1, time / instrument.Attack)) * MathF.Exp(-time / instrument.Fading) * ending * ending;
            float rise = (wanted - loud) / Block, youth = MathF.Exp(-time / instrument.Mellowing);
            float step = pitch / Rate * (1 + instrument.Vibrato * MathF.Sin(time * 31) * Math.Min(1, time * 1.5f));
            for (int i = start, end = Math.Min(last, start + Block); i < end; i++)
            {
                float sample = Read(instrument, ref phase, step, youth);
                if (share > 0)
                    sample += Read(instrument, ref second, step * (1 + instrument.Chorus), youth) * share;
                _samples[i] += sample * (loud += rise);
            }
        }

        static float Read(Instrument instrument, ref float phase, float step, float youth)
        {
            phase += step;
            if (phase >= 1)
                phase -= 1;
            float exact = phase * Instrument.Steps;
            int at = (int)exact;
            float young = float.Lerp(instrument.Young[at], instrument.Young[at + 1], exact - at);
            return float.Lerp(float.Lerp(instrument.Old[at], instrument.Old[at + 1], exact - at), young, youth);
        }
    }

    /// <summary>Wind, surf, flames: noise around a pitch from start to end, which swells and rises by chance.</summary>
    /// <param name="swell">0 is steady; at 1 it dies away between its gusts.</param>
    /// <param name="every">Seconds from one strength to the next.</param>
    public Synth Rush(float level, float pitch, float width, float swell, float every)
    {
        var (once, twice) = (default(Band), default(Band));
        float k = width, g = 0, a1 = 0, loud = 0, from = _random.NextSingle(), to = _random.NextSingle(), way = 0;
        for (int i = 0; i < _samples.Length; i++)
        {
            if (i % Block == 0)
            {
                way += Block / (every * Rate);
                if (way >= 1)
                    (from, to, way) = (to, _random.NextSingle(), 0);
                float gust = 1 - swell * float.Lerp(from, to, Smooth(way));
                g = MathF.Tan(MathF.PI * pitch * (.6f + .4f * gust) / Rate);
                (a1, loud) = (1 / (1 + g * (g + k)), level * gust * MathF.Sqrt(1000 / (pitch * k)));
            }
            _samples[i] += twice.Next(once.Next(White(), g, a1) * k, g, a1) * k * loud;
        }
        return this;
    }

    /// <summary>Many small events, evenly but never in step: drops, sparks, chirps. The call gets its time.</summary>
    public Synth Sprinkle(float perSecond, Action<Synth, float, Random> each)
    {
        for (int i = 0; i < perSecond * _samples.Length / Rate; i++)
            each(this, (i + _random.NextSingle()) / perSecond, _random);
        return this;
    }
}
