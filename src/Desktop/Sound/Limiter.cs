namespace Desktop;

/// <summary>
/// Keeps the sound below full volume. The limiter looks a little ahead and lowers the volume before a peak is played, so that peaks aren't
/// cut off and distorted.
/// </summary>
sealed class Limiter
{
    /// <summary>
    /// Largest value of a sample; 1 is full volume. A margin of 1.5 decibels is needed, because a wave can be higher between two samples.
    /// </summary>
    public const float Most = .84f;

    /// <summary>Number of samples by which the limiter looks ahead: 2 milliseconds.</summary>
    const int Ahead = SoundClip.Rate / 500;

    /// <summary>How much the volume factor rises again with each sample after a peak: from 0 to 1 in 0.25 seconds.</summary>
    const float Recovery = 1 / (.25f * SoundClip.Rate);

    readonly float[] _waiting = new float[2 * Ahead];
    float _gain = 1, _lowest = 1, _fall;
    int _at, _held;

    /// <param name="samples">
    /// Interleaved stereo samples. They are replaced by the limited sound, which is delayed by 2 milliseconds.
    /// </param>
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
