namespace Tests;

/// <summary>
/// Measures a sound as a sound engineer would: loudness in LUFS (ITU-R BS.1770, with its gates), the peak, how much of the energy lies
/// above 2 kHz, and how much the left and right channels differ.
/// </summary>
sealed class LoudnessMeter
{
    const int Tenth = SoundClip.Rate / 10;

    /// <summary>
    /// Number of points per sample at which the wave is calculated to find the
    /// peak, and number of samples on either side that each point depends on.
    /// </summary>
    const int Points = 4, Neighbours = 8;

    static readonly float[][] Between = [.. Enumerable.Range(0, Points).Select(static point => Enumerable.Range(0, 2 * Neighbours)
        .Select(tap => Sinc(tap - Neighbours + 1 - point / (float)Points)).ToArray())];

    readonly List<double> _tenths = [];
    readonly float[] _left = new float[2 * Neighbours], _right = new float[2 * Neighbours];
    Weighting _leftEar, _rightEar;
    HighPass _leftHighPass, _rightHighPass;
    double _sum, _bright, _middle, _side;
    float _highest;
    int _count;

    public static LoudnessMeter Of(SoundClip clip)
    {
        var meter = new LoudnessMeter();
        // Measures silence before and after the sound, as in the game. Loudness
        // is an average over 0.4 seconds, and many sounds are shorter.
        meter.HearSilence();
        foreach (var sample in clip.Samples())
            meter.Hear(sample.X, sample.Y);
        meter.HearSilence();
        return meter;
    }

    /// <summary>Loudness of the whole sound in LUFS. Parts that are very quiet, or much quieter than the rest, are ignored.</summary>
    public double Loudness
    {
        get
        {
            double[] blocks = [.. Blocks.Where(static block => Weighting.Loudness(block) > -70)];
            if (blocks.Length == 0)
                return double.NegativeInfinity;
            double gate = Weighting.Loudness(blocks.Average()) - 10;
            return Weighting.Loudness(blocks.Where(block => Weighting.Loudness(block) > gate).Average());
        }
    }

    /// <summary>Loudness of the loudest 0.4 seconds, in LUFS.</summary>
    public double Loudest => Weighting.Loudness(Blocks.DefaultIfEmpty(0).Max());

    /// <summary>Highest peak in decibels. 0 is full loudness, and negative numbers are quieter.</summary>
    public double Peak => 20 * Math.Log10(Math.Max(_highest, 1e-6));

    /// <summary>Share of the energy above 2 kHz, in per cent.</summary>
    public double Bright => 100 * _bright / Math.Max(_middle + _side, 1e-12);

    /// <summary>Share of the energy that is lost in mono, in per cent.</summary>
    public double Width => 100 * _side / Math.Max(_middle + _side, 1e-12);

    IEnumerable<double> Blocks => Enumerable.Range(0, Math.Max(0, _tenths.Count - 3)).Select(at => _tenths.Skip(at).Take(4).Average());

    public override string ToString() => FormattableString.Invariant(
        $"{Loudness,7:0.0} {Loudest,7:0.0} {Peak,7:0.0} {Bright,6:0.0} {Width,6:0.0}");

    public void Hear(float left, float right)
    {
        float heardLeft = _leftEar.Next(left), heardRight = _rightEar.Next(right);
        _sum += heardLeft * heardLeft + heardRight * heardRight;
        if (++_count % Tenth == 0)
        {
            _tenths.Add(_sum / Tenth);
            _sum = 0;
        }
        float brightLeft = _leftHighPass.Next(left), brightRight = _rightHighPass.Next(right);
        _bright += brightLeft * brightLeft + brightRight * brightRight;
        _middle += (left + right) * (left + right) / 2;
        _side += (left - right) * (left - right) / 2;
        _highest = Math.Max(_highest, Math.Max(PeakAfter(_left, left), PeakAfter(_right, right)));
    }

    void HearSilence()
    {
        for (int i = 0; i < 3 * Tenth; i++)
            Hear(0, 0);
    }

    float PeakAfter(float[] last, float sample)
    {
        last.AsSpan(1).CopyTo(last);
        last[^1] = sample;
        // If this sample is far below the highest peak so far, the points beside it can't be higher, and aren't calculated.
        float peak = Math.Abs(last[Neighbours]);
        if (peak < _highest * .6f)
            return 0;
        foreach (float[] taps in Between)
        {
            float sum = 0;
            for (int i = 0; i < taps.Length; i++)
                sum += taps[i] * last[i];
            peak = Math.Max(peak, Math.Abs(sum));
        }
        return peak;
    }

    static float Sinc(float distance) => distance == 0 ? 1
        : MathF.Sin(MathF.PI * distance) / (MathF.PI * distance) * (.5f + .5f * MathF.Cos(MathF.PI * distance / (Neighbours + 1)));

    /// <summary>A filter that keeps sound above 2 kHz. Below that, the sound gets quieter by 48 decibels per octave.</summary>
    struct HighPass
    {
        static readonly double K = Math.Tan(Math.PI * 2000 / SoundClip.Rate);
        static readonly double[] Qualities = [.5098, .6013, .9, 2.5629];

        Stage _a, _b, _c, _d;

        public float Next(float sample) =>
            (float)_d.Next(_c.Next(_b.Next(_a.Next(sample, Qualities[0]), Qualities[1]), Qualities[2]), Qualities[3]);

        struct Stage
        {
            double _once, _twice;

            public double Next(double sample, double quality)
            {
                double all = 1 + K / quality + K * K, heard = sample / all + _once;
                _once = -2 * sample / all - 2 * (K * K - 1) / all * heard + _twice;
                _twice = sample / all - (1 - K / quality + K * K) / all * heard;
                return heard;
            }
        }
    }
}
