namespace Game;

partial class MyTools
{
    public float GetPercentageOfValue(float val, float percentage) => val / 100 * percentage;

    public double GetPercentageOfValue(double val, float percentage) => val / 100 * percentage;

    /// <summary>Maps a value from one range to another. Values outside the first range are not clamped.</summary>
    public float Normalize(float val, float valmin, float valmax, float min, float max) =>
        (val - valmin) / (valmax - valmin) * (max - min) + min;

    public double Normalize(double val, double valmin, double valmax, double min, double max) =>
        (val - valmin) / (valmax - valmin) * (max - min) + min;

    /// <summary>
    /// Maps a whole number from one range to another. Because of the integer division, every value between the ends of the first range
    /// gives <paramref name="min"/>.
    /// </summary>
    public int Normalize(int val, int valmin, int valmax, int min, int max) => (val - valmin) / (valmax - valmin) * (max - min) + min;

    public float Map(float value, float inMin, float inMax, float outMin, float outMax) => MapAndSnap(value, inMin, inMax, outMin, outMax);

    /// <summary>Maps a value from one range to another and clamps it to the ends. Each range may go upwards or downwards.</summary>
    /// <param name="snapStep">Rounds the result to a multiple of this step; 0 doesn't round.</param>
    /// <param name="curve">
    /// Converts the position in the first range to the position in the second one, both from 0 to 1. Takes precedence over
    /// <paramref name="shape"/>.
    /// </param>
    public float MapAndSnap(float value, float inMin, float inMax, float outMin, float outMax,
        float snapStep = 0, Curve? curve = null, Func<float, float>? shape = null)
    {
        if (IsEmptyRange(inMin, inMax))
            return Snap((outMin + outMax) * .5f, snapStep);
        float share = Math.Clamp((value - inMin) / (inMax - inMin), 0, 1);
        share = Math.Clamp(Bend(share, curve, shape), 0, 1);
        return Snap(outMin + (outMax - outMin) * share, snapStep);
    }

    public float MapUnclamped(float value, float inMin, float inMax, float outMin, float outMax,
        float snapStep = 0, Curve? curve = null, Func<float, float>? shape = null) =>
        IsEmptyRange(inMin, inMax)
            ? Snap((outMin + outMax) * .5f, snapStep)
            : Snap(outMin + (outMax - outMin) * Bend((value - inMin) / (inMax - inMin), curve, shape), snapStep);

    public int MapAndSnapToInt(float value, float inMin, float inMax, int outMin, int outMax,
        int snapStep = 1, Curve? curve = null, Func<float, float>? shape = null) =>
        (int)MathF.Round(MapAndSnap(value, inMin, inMax, outMin, outMax, Math.Max(1, snapStep), curve, shape));

    /// <summary>Returns the nearest multiple of the step. A step of 0 returns the value as it is.</summary>
    public float Snap(float value, float step) => step <= 0 ? value : MathF.Round(value / step) * step;

    /// <summary>Converts a timecode to seconds. The two digits after its point are frames: 1.12 is one second and 12 frames.</summary>
    public float TimecodeToSeconds(float timecode, int fps)
    {
        float seconds = MathF.Truncate(timecode);
        return seconds + MathF.Round((timecode - seconds) * 100) / fps;
    }

    static float Bend(float share, Curve? curve, Func<float, float>? shape) => curve?.Evaluate(share) ?? shape?.Invoke(share) ?? share;

    static bool IsEmptyRange(float from, float to) =>
        MathF.Abs(to - from) < MathF.Max(MathF.Max(MathF.Abs(from), MathF.Abs(to)) * .000001f, float.Epsilon * 8);
}
