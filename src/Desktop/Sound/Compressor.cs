namespace Desktop;

/// <summary>
/// Compressor for the sounds of the world. A single blow keeps its volume, but if there are many at once, all are lowered so that they
/// don't drown everything else. The music is lowered as well.
/// </summary>
sealed class Compressor
{
    /// <summary>Loudness in LUFS above which the sounds are lowered, and the share that remains of each decibel above it.</summary>
    const float Threshold = -21.5f, RemainingShare = .25f;

    /// <summary>Number of samples between two measurements of the loudness.</summary>
    const int Block = 32;

    /// <summary>
    /// Share by which the measured loudness approaches the current one with each block. This takes 0.3 seconds, so a single short blow is
    /// over before the sounds are lowered.
    /// </summary>
    const float Pace = Block / (.3f * SoundClip.Rate);

    /// <summary>
    /// Loudness in LUFS above which the music is lowered, by how many decibels for each decibel above, and the most by which it is lowered.
    /// The music follows four times as slowly as the sounds.
    /// </summary>
    const float MusicThreshold = -30, MusicShare = .3f, MostForMusic = 3;

    Weighting _left, _right;
    float _power, _slowPower, _gain = 1;

    /// <summary>Factor on the volume of the music. Below 1 while the sounds of the world are loud.</summary>
    public float MusicGain =>
        Mixer.ToGain(-Math.Clamp(((float)Weighting.Loudness(_slowPower) - MusicThreshold) * MusicShare, 0, MostForMusic));

    /// <param name="samples">Samples for left and right in turn. Their volume is changed in place.</param>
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
            _slowPower += (power - _slowPower) * Pace / 4;
            float over = (float)Weighting.Loudness(_power) - Threshold;
            float wanted = over > 0 ? Mixer.ToGain(over * (RemainingShare - 1)) : 1, step = (wanted - _gain) / (block.Length / 2);
            for (int i = 0; i < block.Length; i += 2)
            {
                _gain += step;
                block[i] *= _gain;
                block[i + 1] *= _gain;
            }
        }
    }
}
