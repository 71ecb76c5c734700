namespace Engine;

/// <summary>The echo of a room. Six delays feed back into themselves, and three more delays make the echo dense.</summary>
/// <param name="seconds">Seconds until the echo is a thousandth as loud.</param>
/// <param name="dull">How much high notes are muffled: 0 is bare stone, .9 thick carpets.</param>
/// <param name="apart">Samples to add to each delay. Use different values for the two ears: otherwise, the room sounds narrow.</param>
public sealed class Reverb(float seconds, float dull = .35f, int apart = 0)
{
    /// <summary>Value of <c>apart</c> for the second ear.</summary>
    public const int OtherEar = 29;

    readonly FeedbackDelay[] _delays =
        [.. ((int[])[1557, 1617, 1491, 1422, 1277, 1356]).Select(length => new FeedbackDelay(length + apart, seconds, dull))];

    readonly DensityDelay[] _densityDelays = [new(225 + apart), new(556 + apart), new(441 + apart)];

    /// <summary>Takes the next sample and returns the echo of all earlier ones.</summary>
    public float Next(float dry)
    {
        float wet = 0;
        foreach (var delay in _delays)
            wet += delay.Next(dry * .25f);
        foreach (var delay in _densityDelays)
            wet = delay.Next(wet);
        return wet;
    }

    sealed class FeedbackDelay(int length, float seconds, float dull)
    {
        readonly float[] _line = new float[length];
        readonly float _kept = MathF.Pow(10, -3 * length / (seconds * SoundClip.Rate));
        int _at;
        float _low;

        public float Next(float dry)
        {
            float heard = _line[_at];
            // Muffles the high notes, because walls absorb them first.
            _low += (heard - _low) * (1 - dull);
            _line[_at] = dry + _low * _kept;
            _at = _at + 1 == _line.Length ? 0 : _at + 1;
            return heard;
        }
    }

    sealed class DensityDelay(int length)
    {
        readonly float[] _line = new float[length];
        int _at;

        public float Next(float sample)
        {
            float heard = _line[_at] - sample * .5f;
            _line[_at] = sample + heard * .5f;
            _at = _at + 1 == _line.Length ? 0 : _at + 1;
            return heard;
        }
    }
}
