namespace Desktop;

/// <summary>
/// Takes back what grows too loud, as an engineer's hand at the slider does: one blow keeps its weight, twenty at once don't bury everything, and
/// the music steps back while they last.
/// </summary>
sealed class Press
{
    /// <summary>LUFS from where on it presses, and what it leaves of each decibel above.</summary>
    const float Threshold = -21.5f, Left = .25f;

    /// <summary>Samples between two looks at the loudness.</summary>
    const int Block = 32;

    /// <summary>How much of the way to a new loudness is gone in a block: it needs 0.3 seconds, in which a single blow is over.</summary>
    const float Pace = Block / (.3f * SoundClip.Rate);

    /// <summary>LUFS from where on the music gives way, its share of each decibel, and the most that it gives. It takes four times as long.</summary>
    const float Heard = -30, Yields = .3f, Most = 3;

    Weighting _left, _right;
    float _power, _crowd, _gain = 1;

    /// <summary>What is left to the music, as a factor.</summary>
    public float Room => Mixer.ToGain(-Math.Clamp(((float)Weighting.Loudness(_crowd) - Heard) * Yields, 0, Most));

    /// <param name="samples">For left and right in turn.</param>
    public void Tame(Span<float> samples)
    {
        for (int start = 0; start < samples.Length; start += 2 * Block)
        {
            var block = samples[start..Math.Min(samples.Length, start + 2 * Block)];
            float sum = 0;
            for (int i = 0; i < block.Length; i += 2)
            {
                float left = _left.Next(block[i]), right = _right.Next(block[i + 1]);
                sum += left * left + right * right;
            }
            float power = sum / (block.Length / 2);
            _power += (power - _power) * Pace;
            _crowd += (power - _crowd) * Pace / 4;
            float over = (float)Weighting.Loudness(_power) - Threshold;
            float wanted = over > 0 ? Mixer.ToGain(over * (Left - 1)) : 1, step = (wanted - _gain) / (block.Length / 2);
            for (int i = 0; i < block.Length; i += 2)
            {
                _gain += step;
                block[i] *= _gain;
                block[i + 1] *= _gain;
            }
        }
    }
}
