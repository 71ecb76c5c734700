namespace Engine;

// Layers for long sounds: noise that never ends.
public sealed partial class Synth
{
    /// <summary>Samples for which slow things, such as loudness and vibrato, move in a straight line.</summary>
    const int Block = 64;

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
