namespace Engine;

public sealed partial class Synth
{
    /// <summary>Level that peaks can't exceed after they are rounded off: 3 decibels below full.</summary>
    public const float Peak = .7079f;

    /// <summary>Level above which peaks are rounded off.</summary>
    const float Knee = Peak * .6f;

    /// <summary>Weakens everything above this frequency.</summary>
    public Synth LowPass(float hertz)
    {
        var lows = new LowPassFilter(hertz);
        foreach (ref float sample in _samples.AsSpan())
            sample = lows.Next(sample);
        return this;
    }

    /// <summary>Weakens everything below this frequency.</summary>
    public Synth HighPass(float hertz)
    {
        var highs = new HighPassFilter(hertz);
        foreach (ref float sample in _samples.AsSpan())
            sample = highs.Next(sample);
        return this;
    }

    /// <summary>Compresses and roughens the sound: 1 a little, 5 a lot.</summary>
    public Synth Drive(float amount)
    {
        for (int i = 0; i < _samples.Length; i++)
            _samples[i] = MathF.Tanh(_samples[i] * amount) / MathF.Tanh(amount);
        return this;
    }

    /// <summary>Adds the echo of a room.</summary>
    public Synth Room(float seconds, float wet, float dull = .35f)
    {
        var reverb = new Reverb(seconds, dull);
        for (int i = 0; i < _samples.Length; i++)
            _samples[i] += reverb.Next(_samples[i]) * wet;
        return this;
    }

    /// <summary>Finishes the sound: removes what is too deep to hear, sets the loudness, rounds off peaks, and fades both ends.</summary>
    /// <param name="loudness">Loudness of the loudest 0.4 seconds, from both speakers, in LUFS.</param>
    public Recording Finish(float loudness)
    {
        HighPass(HighPassFilter.LowestAudible);
        float peak = _samples.Max(MathF.Abs), gain = Knee / peak;
        // Rounding the peaks makes the sound a little quieter, so the loudness is corrected up to twice.
        for (int round = 0; round == 0 || round < 3 && peak * gain > Knee; round++)
        {
            var meter = new LoudnessMeter();
            for (int i = 0; i < _samples.Length; i++)
                meter.Add(new(Rounded(_samples[i] * gain, i, _samples.Length)));
            gain *= meter.GainFor(loudness, meter.Loudest);
        }
        return new(_samples.Length, at => Rounded(_samples[at] * gain, at, _samples.Length));
    }

    /// <summary>Makes an endless loop from two sounds, one for each ear. Each ear also hears a little of the other sound.</summary>
    /// <param name="loudness">Loudness of the whole loop, in LUFS.</param>
    /// <param name="overlap">Seconds at the end that are blended into the beginning and then cut off.</param>
    public static Recording FinishLoop(Synth left, Synth right, float loudness, float overlap)
    {
        const float Other = .3f;
        int length = left.Blend(overlap);
        right.Blend(overlap);
        var meter = new LoudnessMeter();
        for (int i = 0; i < length; i++)
            meter.Add(Heard(i));
        float gain = meter.GainFor(loudness, meter.Mean);
        return new(length, at => Heard(at) * gain);

        Vector2 Heard(int at) => new(left._samples[at] + right._samples[at] * Other, right._samples[at] + left._samples[at] * Other);
    }

    /// <summary>Blends the end into the beginning and returns the length of the loop, in samples.</summary>
    int Blend(float overlap)
    {
        HighPass(HighPassFilter.LowestAudible);
        int blended = (int)(overlap * Rate), length = _samples.Length - blended;
        for (int i = 0; i < blended; i++)
        {
            // The squares of both factors add up to 1, so that the blended part is as loud as the rest.
            var (rising, falling) = MathF.SinCos(MathF.PI / 2 * i / blended);
            _samples[i] = _samples[i] * rising + _samples[length + i] * falling;
        }
        return length;
    }

    static float Rounded(float sample, int at, int length) => Rounded(sample) * Edge(at, length);

    internal static float Rounded(float sample)
    {
        return MathF.Abs(sample) is > Knee and var size
            ? MathF.CopySign(Knee + (Peak - Knee) * MathF.Tanh((size - Knee) / (Peak - Knee)), sample)
            : sample;
    }

    /// <summary>Returns a factor that fades in the beginning of a sound and fades out its end.</summary>
    internal static float Edge(int at, int length)
    {
        int rise = Rate / 1000, fall = Math.Min(length / 4, Rate / 20);
        return Smooth(Math.Min(1, at / (float)rise)) * Smooth(Math.Min(1, (length - 1 - at) / (float)fall));
    }

    /// <summary>Measures the loudness of a sound: of the whole, and of its loudest 0.4 seconds.</summary>
    sealed class LoudnessMeter
    {
        readonly float[] _recent = new float[Rate * 2 / 5];
        Weighting _left, _right;
        double _all, _sum, _most;
        int _count;

        public double Mean => _all / Math.Max(1, _count);

        public double Loudest => _most / _recent.Length;

        public void Add(Vector2 sample)
        {
            float left = _left.Next(sample.X), right = _right.Next(sample.Y), power = left * left + right * right;
            ref float oldest = ref _recent[_count++ % _recent.Length];
            _sum += power - (double)oldest;
            oldest = power;
            _all += power;
            _most = Math.Max(_most, _sum);
        }

        public float GainFor(float loudness, double meanSquare) => Mixer.ToGain(loudness - (float)Weighting.Loudness(meanSquare));
    }
}
