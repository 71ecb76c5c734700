namespace Engine;

// Layers that fill a whole sound, for backgrounds such as wind.
public sealed partial class Synth
{
    /// <summary>Number of samples between two updates of slow changes, such as volume and pitch.</summary>
    const int Block = 64;

    /// <summary>Adds wind, surf or flames: noise that fills the whole sound, and whose volume and pitch vary randomly.</summary>
    /// <param name="swell">How much the volume varies: 0 is steady; at 1, the sound can die away between two gusts.</param>
    /// <param name="every">Seconds from one random strength to the next.</param>
    public Synth Rush(float level, float pitch, float width, float swell, float every)
    {
        var (once, twice) = (default(BandPassFilter), default(BandPassFilter));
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

    /// <summary>
    /// Adds many small events, spread over the whole sound without a rhythm: drops, sparks, chirps. <c>each</c> adds one event at the given
    /// time.
    /// </summary>
    public Synth Sprinkle(float perSecond, Action<Synth, float, Random> each)
    {
        for (int i = 0; i < perSecond * _samples.Length / Rate; i++)
            each(this, (i + _random.NextSingle()) / perSecond, _random);
        return this;
    }
}
