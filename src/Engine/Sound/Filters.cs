namespace Engine;

/// <summary>A low-pass filter: it weakens everything above a frequency.</summary>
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

/// <summary>A high-pass filter: it weakens everything below a frequency.</summary>
struct HighPassFilter(float hertz)
{
    /// <summary>Frequency in hertz below which hardly anything can be heard. Without such deep parts, a sound can be louder.</summary>
    public const float LowestAudible = 35;

    readonly float _kept = MathF.Exp(-MathF.Tau * hertz / SoundClip.Rate);
    float _before, _heard;

    public float Next(float sample)
    {
        (_heard, _before) = (_kept * (_heard + sample - _before), sample);
        return _heard;
    }
}
