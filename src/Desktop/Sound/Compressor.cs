namespace Desktop;

/// <summary>
/// Lowers all sounds of the world while they are too loud together. Also calculates how much the music is lowered while the world is loud.
/// </summary>
sealed class Compressor
{
    /// <summary>Loudness in LUFS above which the sounds are lowered.</summary>
    const float Threshold = -21.5f;

    /// <summary>Share that remains of each decibel above the threshold.</summary>
    const float RemainingShare = .25f;

    /// <summary>Number of samples between two measurements of the loudness.</summary>
    const int Block = 32;

    /// <summary>
    /// Share by which the average loudness approaches the loudness of each new block. The average follows slowly, so a single short
    /// sound hardly lowers the volume.
    /// </summary>
    const float Pace = Block / (.3f * SoundClip.Rate);

    /// <summary>Loudness of the world's sounds, in LUFS, above which the music is lowered.</summary>
    const float MusicThreshold = -30;

    /// <summary>Decibels by which the music is lowered for each decibel of the world's sounds above the music's threshold.</summary>
    const float MusicShare = .3f;

    /// <summary>Largest number of decibels by which the music is lowered.</summary>
    const float MostForMusic = 3;

    Weighting _left, _right;
    float _power, _slowPower, _gain = 1;

    /// <summary>Factor on the volume of music and ambience. Below 1 while the sounds of the world are loud.</summary>
    public float MusicGain =>
        Mixer.ToGain(-Math.Clamp(((float)Weighting.Loudness(_slowPower) - MusicThreshold) * MusicShare, 0, MostForMusic));

    /// <summary>Lowers the volume of the world's sounds if they are too loud.</summary>
    /// <param name="samples">Interleaved stereo samples. They are changed in place.</param>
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
