namespace Engine;

/// <summary>A low-pass filter, which lets through what lies below a pitch.</summary>
struct LowPassFilter(float hertz)
{
    readonly float _open = 1 - MathF.Exp(-MathF.Tau * hertz / SoundClip.Rate);
    float _low, _lower;

    public float Next(float sample)
    {
        _low += (sample - _low) * _open;
        return _lower += (_low - _lower) * _open;
    }
}

/// <summary>A high-pass filter, which lets through what lies above a pitch.</summary>
struct HighPassFilter(float hertz)
{
    /// <summary>Pitch in hertz below which nothing is heard. Removing such parts leaves more room for the audible ones.</summary>
    public const float LowestAudible = 35;

    readonly float _kept = MathF.Exp(-MathF.Tau * hertz / SoundClip.Rate);
    float _before, _heard;

    public float Next(float sample)
    {
        (_heard, _before) = (_kept * (_heard + sample - _before), sample);
        return _heard;
    }
}
