namespace Tests;

/// <summary>
/// What a sound engineer reads off: loudness in LUFS (ITU-R BS.1770, with its gates), the peak between samples, how much of the energy
/// lies above 2 kHz, and how far left and right differ.
/// </summary>
sealed class LoudnessMeter
{
    const int Tenth = SoundClip.Rate / 10;

    /// <summary>Between two samples so many points are worked out for the peak, each from so many neighbours on either side.</summary>
    const int Points = 4, Neighbours = 8;

    static readonly float[][] Between = [.. Enumerable.Range(0, Points).Select(static point => Enumerable.Range(0, 2 * Neighbours)
        .Select(tap => Sinc(tap - Neighbours + 1 - point / (float)Points)).ToArray())];

    readonly List<double> _tenths = [];
    readonly float[] _left = new float[2 * Neighbours], _right = new float[2 * Neighbours];
    Weighting _leftEar, _rightEar;
    Air _leftAir, _rightAir;
    double _sum, _bright, _middle, _side;
    float _highest;
    int _count;

    public static LoudnessMeter Of(SoundClip clip)
    {
        var meter = new LoudnessMeter();
        // Silence around it, as in the game: a short sound doesn't fill the window of the ear.
        meter.Rest();
        foreach (var sample in clip.Samples())
            meter.Hear(sample.X, sample.Y);
        meter.Rest();
        return meter;
    }

    /// <summary>LUFS. What is very quiet, or far below the rest, doesn't count.</summary>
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

    /// <summary>LUFS of the loudest 0.4 seconds.</summary>
    public double Loudest => Weighting.Loudness(Blocks.DefaultIfEmpty(0).Max());

    /// <summary>Decibels under full loudness.</summary>
    public double Peak => 20 * Math.Log10(Math.Max(_highest, 1e-6));

    /// <summary>Percent of the energy above 2 kHz.</summary>
    public double Bright => 100 * _bright / Math.Max(_middle + _side, 1e-12);

    /// <summary>Percent of the energy that is gone in mono.</summary>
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
        float brightLeft = _leftAir.Next(left), brightRight = _rightAir.Next(right);
        _bright += brightLeft * brightLeft + brightRight * brightRight;
        _middle += (left + right) * (left + right) / 2;
        _side += (left - right) * (left - right) / 2;
        _highest = Math.Max(_highest, Math.Max(PeakAfter(_left, left), PeakAfter(_right, right)));
    }

    void Rest()
    {
        for (int i = 0; i < 3 * Tenth; i++)
            Hear(0, 0);
    }

    float PeakAfter(float[] last, float sample)
    {
        last.AsSpan(1).CopyTo(last);
        last[^1] = sample;
        // Only near the highest peak so far does it matter what lies between the samples.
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

    /// <summary>Lets through what lies above 2 kHz, 48 decibels an octave.</summary>
    struct Air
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
