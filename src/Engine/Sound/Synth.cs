namespace Engine;

/// <summary>How a struck thing rings. Each partial has a level, and a pitch and a length relative to the main note.</summary>
public sealed record Timbre(params (float ratio, float level, float length)[] Partials)
{
    public static readonly Timbre
        Bell = new((.5f, .5f, 1.2f), (1, 1, 1), (1.19f, .5f, .8f), (1.5f, .35f, .7f), (2, .6f, .6f), (2.74f, .3f, .4f), (4.07f, .2f, .25f)),
        Glass = new((1, 1, 1), (2.32f, .6f, .7f), (4.25f, .5f, .45f), (6.63f, .35f, .3f), (9.38f, .2f, .2f)),
        Steel = new((1, .7f, 1), (1.47f, .6f, .9f), (2.09f, .8f, .8f), (2.56f, .6f, .75f), (3.39f, .7f, .6f),
            (4.08f, .5f, .5f), (5.62f, .5f, .4f), (7.11f, .3f, .3f)),
        Coin = new((1, .8f, .8f), (1.34f, 1, 1), (2.13f, .7f, .6f), (2.87f, .6f, .45f), (4.41f, .35f, .25f)),
        Wood = new((1, 1, 1), (1.83f, .5f, .5f), (2.76f, .45f, .35f), (4.3f, .3f, .2f), (5.4f, .25f, .15f)),
        Clay = new((1, .8f, 1), (1.52f, .9f, .8f), (2.31f, .7f, .7f), (3.17f, .6f, .5f), (4.46f, .5f, .4f), (6.12f, .35f, .25f)),
        Marimba = new((1, 1, 1), (3.93f, .35f, .3f), (9.2f, .12f, .12f));
}

/// <summary>
/// Builds a sound from layers. Times are in seconds, pitches in hertz, levels are shares of full loudness; a decay is the time until a
/// layer is a thousandth as loud. The same seed gives the same sound.
/// </summary>
/// <param name="pitch">Factor on the pitch of <see cref="Noise"/> and <see cref="Thump"/>. Notes stay in tune.</param>
public sealed partial class Synth(float seconds, int seed = 1, float pitch = 1)
{
    const int Rate = SoundClip.Rate;

    readonly float[] _samples = new float[(int)(seconds * Rate)];
    readonly Random _random = new(seed);
    uint _noise = (uint)seed * 2654435761 + 1;

    /// <summary>Adds breath, blows or dust: noise around a pitch that can glide. With a small width, it sounds like a whistle.</summary>
    public Synth Noise(float at, float level, float attack, float decay, float from, float to = 0, float width = 1)
    {
        (from, to) = (from * pitch, (to <= 0 ? from : to) * pitch);
        var (first, last) = Span(at, attack + decay);
        var envelope = new Envelope(attack, decay);
        // Filtered twice, to remove everything far from the pitch. Otherwise all noises would hiss alike.
        var (once, twice) = (default(BandPassFilter), default(BandPassFilter));
        float g = 0, k = 1 / Math.Clamp(1 / width, .4f, 30), a1 = 0, loud = level * 2.8f / MathF.Sqrt(k);
        for (int i = first; i < last; i++)
        {
            int age = i - first;
            if ((age & 15) == 0)
            {
                float hertz = from * MathF.Pow(to / from, Math.Min(1, age / ((attack + decay * .6f) * Rate)));
                g = MathF.Tan(MathF.PI * Math.Min(hertz, Rate * .45f) / Rate);
                a1 = 1 / (1 + g * (g + k));
            }
            _samples[i] += twice.Next(once.Next(White(), g, a1) * k, g, a1) * k * loud * envelope.Next();
        }
        return this;
    }

    /// <summary>Adds a pure note that can glide to another pitch. Harmonics make it warmer; at 1, it sounds like a reed.</summary>
    public Synth Tone(float at, float level, float attack, float decay, float from, float to = 0, float glide = .1f, float harmonics = 0)
    {
        to = to <= 0 ? from : to;
        var (first, last) = Span(at, attack + decay);
        var envelope = new Envelope(attack, decay);
        float phase = 0, step = from / Rate, bend = MathF.Pow(to / from, 1 / (glide * Rate));
        int glided = (int)(glide * Rate);
        for (int i = first; i < last; i++)
        {
            float sample = MathF.Sin(phase * MathF.Tau);
            if (harmonics > 0)
                sample += harmonics * (MathF.Sin(phase * 2 * MathF.Tau) * .5f + MathF.Sin(phase * 3 * MathF.Tau) * .33f
                    + MathF.Sin(phase * 5 * MathF.Tau) * .16f);
            _samples[i] += sample * level * envelope.Next();
            phase += step;
            phase -= MathF.Floor(phase);
            if (i - first < glided)
                step *= bend;
        }
        return this;
    }

    /// <summary>
    /// Adds the dull weight of a blow: a low note whose pitch drops quickly. Its harmonics make it audible on small speakers.
    /// </summary>
    public Synth Thump(float at, float level, float decay, float hertz) =>
        Tone(at, level * .45f, .001f, decay, hertz * pitch * 3.2f, hertz * pitch * 1.15f, decay * .3f, .5f);

    /// <summary>Adds the ringing of something that is struck.</summary>
    public Synth Strike(float at, float level, float decay, float note, Timbre timbre, float strayCents = 6)
    {
        foreach (var (ratio, share, length) in timbre.Partials)
        {
            float hertz = note * ratio * MathF.Pow(2, _random.Between(-strayCents, strayCents) / 1200);
            if (hertz < Rate * .45f)
                Ring(at, level * share / 2, decay * length, hertz);
        }
        return this;
    }

    /// <summary>Adds one partial, as a resonance that is excited once. This takes only two multiplications per sample.</summary>
    void Ring(float at, float level, float decay, float hertz)
    {
        var (first, last) = Span(at, decay);
        float turn = MathF.Tau * hertz / Rate, kept = MathF.Pow(10, -3 / (decay * Rate));
        float a = 2 * MathF.Cos(turn) * kept, b = kept * kept, before = 0, now = level * MathF.Sin(turn) * kept;
        for (int i = first; i < last; i++)
        {
            _samples[i] += now;
            (before, now) = (now, a * now - b * before);
        }
    }

    /// <summary>Adds a plucked string. A <c>bright</c> of 1 sounds like a harp, .2 like a muffled lute.</summary>
    public Synth Pluck(float at, float level, float decay, float note, float bright = .6f)
    {
        var (first, last) = Span(at, decay);
        float exact = Rate / note - .5f;
        int length = (int)exact;
        float between = exact - length, kept = MathF.Pow(10, -3 / (decay * note)), soft = 0;
        Span<float> line = stackalloc float[length + 1];
        for (int i = 0; i <= length; i++)
            line[i] = soft += (White() - soft) * bright;
        // Moves the average to 0, because a string swings around its resting position.
        float rest = 0;
        foreach (float place in line)
            rest += place / line.Length;
        foreach (ref float place in line)
            place -= rest;
        int now = 0;
        float low = 0;
        for (int i = first; i < last; i++)
        {
            int next = now == length ? 0 : now + 1;
            float heard = line[now] * (1 - between) + line[next] * between;
            _samples[i] += heard * level;
            line[now] = (heard + low) * .5f * kept;
            low = heard;
            now = next;
        }
        return this;
    }

    /// <summary>Adds horns or strings: several sawtooth waves that are slightly out of tune, and brighter when they are louder.</summary>
    public Synth Horn(float at, float level, float attack, float length, float note, float bright = 1, float release = .35f)
    {
        var (first, last) = Span(at, length + release);
        Span<float> phases = [.1f, .43f, .77f];
        ReadOnlySpan<float> detuned = [.9965f, 1, 1.0037f];
        float low = 0, lower = 0;
        for (int i = first; i < last; i++)
        {
            float time = (i - first) / (float)Rate;
            float loud = Smooth(Math.Min(1, time / attack)) * (time < length ? 1 - .25f * time / length : .75f * Falling((time - length) / release));
            float sample = 0, step = note / Rate * (1 + .003f * MathF.Sin(time * 33) * Math.Min(1, time * 2));
            for (int voice = 0; voice < 3; voice++)
            {
                float width = step * detuned[voice], phase = phases[voice] + width;
                phases[voice] = phase -= MathF.Floor(phase);
                sample += 2 * phase - 1 - Corner(phase, width);
            }
            float open = Math.Min(.9f, MathF.Tau * note * (1 + 5 * bright * loud * loud) / Rate);
            low += (sample / 3 - low) * open;
            lower += (low - lower) * open;
            _samples[i] += lower * level * loud;
        }
        return this;

        static float Falling(float share) => share >= 1 ? 0 : (1 - share) * (1 - share);

        // Rounds the jump in the sawtooth wave, which would otherwise hiss.
        static float Corner(float phase, float width) =>
            phase < width ? Bend(phase / width) : phase > 1 - width ? -Bend((1 - phase) / width) : 0;

        static float Bend(float t) => 2 * t - t * t - 1;
    }

    /// <summary>
    /// Adds many small events, close together at first, then rarer: splinters, coins, pebbles. <c>each</c> adds one event at the given
    /// time. It also gets a number that falls from 1 to 0, for example to make later events quieter.
    /// </summary>
    public Synth Scatter(float at, float length, int count, Action<Synth, float, float, Random> each)
    {
        for (int i = 0; i < count; i++)
        {
            float share = (i + _random.NextSingle()) / count;
            each(this, at + length * share * MathF.Sqrt(share), 1 - share, _random);
        }
        return this;
    }

    /// <summary>Adds another sound, which begins after <c>at</c> seconds. It is cut off where this sound ends.</summary>
    public Synth Add(Synth other, float at = 0, float level = 1)
    {
        var (first, last) = Span(at, other._samples.Length / (float)Rate);
        for (int i = first; i < last; i++)
            _samples[i] += other._samples[i - first] * level;
        return this;
    }

    (int first, int last) Span(float at, float length)
    {
        int first = Math.Clamp((int)(at * Rate), 0, _samples.Length);
        return (first, Math.Min(_samples.Length, first + (int)(length * Rate)));
    }

    float White()
    {
        _noise ^= _noise << 13;
        _noise ^= _noise >> 17;
        _noise ^= _noise << 5;
        return (int)_noise / 2147483648f;
    }

    /// <summary>
    /// A band-pass filter: it weakens everything that isn't close to a frequency. This frequency can change without causing clicks.
    /// </summary>
    struct BandPassFilter
    {
        float _low, _band;

        public float Next(float input, float g, float a1)
        {
            float band = a1 * (_band + g * (input - _low)), low = _low + g * band;
            (_band, _low) = (2 * band - _band, 2 * low - _low);
            return band;
        }
    }

    /// <summary>The volume of a layer over time: rises smoothly, then fades away.</summary>
    struct Envelope(float attack, float decay)
    {
        readonly float _rise = 1 / Math.Max(1, attack * Rate), _kept = MathF.Pow(10, -3 / (decay * Rate));
        float _risen, _loud = 1;

        public float Next()
        {
            if (_risen < 1)
            {
                _risen += _rise;
                return Smooth(Math.Min(1, _risen));
            }
            return _loud *= _kept;
        }
    }
}
