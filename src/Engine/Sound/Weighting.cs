namespace Engine;

/// <summary>
/// Filters sound as people hear it: deep notes count less, bright ones more. The mean square of the result gives the loudness (ITU-R
/// BS.1770).
/// </summary>
public struct Weighting
{
    /// <summary>Difference between the loudness in LUFS and the mean square in decibels.</summary>
    public const float Offset = -.691f;

    /// <summary>Makes high notes louder, as a human head does.</summary>
    static readonly Filter Head = Filter.Shelf(1681.97f, .7072f, 4);

    /// <summary>Makes deep notes quieter.</summary>
    static readonly Filter Depths = Filter.HighPass(38.14f, .5f);

    double _a, _b, _c, _d;

    public float Next(float sample) => (float)Depths.Next(Head.Next(sample, ref _a, ref _b), ref _c, ref _d);

    /// <summary>Returns the factor by which this filter changes the power of a steady note.</summary>
    public static float Gain(float hertz) => (float)(Head.Power(hertz) * Depths.Power(hertz));

    /// <summary>Converts a mean square to a loudness in LUFS.</summary>
    public static double Loudness(double meanSquare) => Offset + 10 * Math.Log10(Math.Max(meanSquare, 1e-12));

    readonly record struct Filter(double B0, double B1, double B2, double A1, double A2)
    {
        public double Next(double sample, ref double once, ref double twice)
        {
            double heard = B0 * sample + once;
            once = B1 * sample - A1 * heard + twice;
            twice = B2 * sample - A2 * heard;
            return heard;
        }

        public double Power(double hertz)
        {
            var once = Complex.Exp(new(0, -Math.Tau * hertz / SoundClip.Rate));
            var gain = (B0 + once * (B1 + once * B2)) / (1 + once * (A1 + once * A2));
            return gain.Real * gain.Real + gain.Imaginary * gain.Imaginary;
        }

        public static Filter Shelf(double hertz, double quality, double decibels)
        {
            double k = Math.Tan(Math.PI * hertz / SoundClip.Rate), high = Math.Pow(10, decibels / 20), middle = Math.Pow(high, .4997);
            double all = 1 + k / quality + k * k;
            return new(
                (high + middle * k / quality + k * k) / all, 2 * (k * k - high) / all, (high - middle * k / quality + k * k) / all,
                2 * (k * k - 1) / all, (1 - k / quality + k * k) / all);
        }

        public static Filter HighPass(double hertz, double quality)
        {
            double k = Math.Tan(Math.PI * hertz / SoundClip.Rate), all = 1 + k / quality + k * k;
            return new(1, -2, 1, 2 * (k * k - 1) / all, (1 - k / quality + k * k) / all);
        }
    }
}
