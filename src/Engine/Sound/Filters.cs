namespace Engine;

/// <summary>Lets through what lies below a pitch.</summary>
struct Lows(float hertz)
{
    readonly float _open = 1 - MathF.Exp(-MathF.Tau * hertz / SoundClip.Rate);
    float _low, _lower;

    public float Next(float sample)
    {
        _low += (sample - _low) * _open;
        return _lower += (_low - _lower) * _open;
    }
}

/// <summary>Lets through what lies above a pitch.</summary>
struct Highs(float hertz)
{
    /// <summary>Hertz. What lies below is not heard, and only takes room.</summary>
    public const float Standstill = 35;

    readonly float _kept = MathF.Exp(-MathF.Tau * hertz / SoundClip.Rate);
    float _before, _heard;

    public float Next(float sample)
    {
        (_heard, _before) = (_kept * (_heard + sample - _before), sample);
        return _heard;
    }
}
