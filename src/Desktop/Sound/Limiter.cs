namespace Desktop;

/// <summary>
/// Keeps every peak below full loudness. It sees them coming and is turned down by the time they are heard, so nothing is cut off.
/// </summary>
sealed class Limiter
{
    /// <summary>1.5 decibels below full: between two samples a wave rises a little higher.</summary>
    public const float Most = .84f;

    /// <summary>Samples by which it looks ahead: 2 thousandths of a second. It needs 0.25 seconds to recover.</summary>
    const int Ahead = SoundClip.Rate / 500;
    const float Recovery = 1 / (.25f * SoundClip.Rate);

    readonly float[] _waiting = new float[2 * Ahead];
    float _gain = 1, _lowest = 1, _fall;
    int _at, _held;

    /// <param name="samples">For left and right in turn.</param>
    public void Keep(Span<float> samples)
    {
        for (int i = 0; i < samples.Length; i += 2)
        {
            float peak = Math.Max(MathF.Abs(samples[i]), MathF.Abs(samples[i + 1]));
            if (peak * (_gain + Ahead * Recovery) > Most)
            {
                _lowest = Math.Min(_lowest, Most / peak);
                _fall = Math.Max(_fall, (_gain - _lowest) / Ahead);
                _held = Ahead + 1;
            }
            if (_held > 0)
            {
                _held--;
                _gain = Math.Max(_lowest, _gain - _fall);
            }
            else
            {
                (_lowest, _fall) = (1, 0);
                _gain = Math.Min(1, _gain + Recovery);
            }
            (samples[i], _waiting[_at]) = (_waiting[_at] * _gain, samples[i]);
            (samples[i + 1], _waiting[_at + 1]) = (_waiting[_at + 1] * _gain, samples[i + 1]);
            _at = (_at + 2) % _waiting.Length;
        }
    }
}
