namespace Engine;

public sealed partial class Synth
{
    /// <summary>The highest peak that a finished sound has: 3 decibels under full.</summary>
    public const float Peak = .7079f;

    /// <summary>Hertz. What lies below is not heard, and only takes room.</summary>
    const float Standstill = 35;

    /// <summary>Takes away what lies above.</summary>
    public Synth LowPass(float hertz)
    {
        var lows = new Lows(hertz);
        foreach (ref float sample in _samples.AsSpan())
            sample = lows.Next(sample);
        return this;
    }

    /// <summary>Takes away what lies below.</summary>
    public Synth HighPass(float hertz)
    {
        var highs = new Highs(hertz);
        foreach (ref float sample in _samples.AsSpan())
            sample = highs.Next(sample);
        return this;
    }

    /// <summary>Presses the sound together and roughens it: 1 a little, 5 a lot.</summary>
    public Synth Drive(float amount)
    {
        for (int i = 0; i < _samples.Length; i++)
            _samples[i] = MathF.Tanh(_samples[i] * amount) / MathF.Tanh(amount);
        return this;
    }

    /// <summary>Puts the sound into a room.</summary>
    public Synth Room(float seconds, float wet, float dull = .35f)
    {
        var reverb = new Reverb(seconds, dull);
        for (int i = 0; i < _samples.Length; i++)
            _samples[i] += reverb.Next(_samples[i]) * wet;
        return this;
    }

    /// <summary>
    /// Brings the sound to a loudness (decibels, as the ear hears its loudest tenth of a second), rounds off peaks, takes away
    /// anything that stands still and lets both ends meet silence.
    /// </summary>
    public Recording Finish(float decibels)
    {
        float gain = GainFor(decibels);
        return new(_samples.Length, at => Rounded(_samples[at] * gain, at, _samples.Length));
    }

    /// <summary>The same for a loop: instead of meeting silence, its last seconds are blended into its first, and cut off.</summary>
    public Recording FinishLoop(float decibels, float overlap)
    {
        float gain = GainFor(decibels);
        int blended = (int)(overlap * Rate), length = _samples.Length - blended;
        for (int i = 0; i < blended; i++)
        {
            // Two noises add up by their power, so the joint has no dip.
            var (rising, falling) = MathF.SinCos(MathF.PI / 2 * i / blended);
            _samples[i] = _samples[i] * rising + _samples[length + i] * falling;
        }
        return new(length, at => _samples[at] * gain);
    }

    /// <summary>First takes away what stands still.</summary>
    float GainFor(float decibels)
    {
        HighPass(Standstill);
        var ear = new Ear();
        foreach (float sample in _samples)
            ear.Hear(sample);
        return ear.GainFor(decibels);
    }

    static float Rounded(float sample, int at, int length)
    {
        const float Knee = Peak * .6f;
        int rise = Rate / 1000, fall = Math.Min(length / 4, Rate / 20);
        if (MathF.Abs(sample) is > Knee and var size)
            sample = MathF.CopySign(Knee + (Peak - Knee) * MathF.Tanh((size - Knee) / (Peak - Knee)), sample);
        return sample * Smooth(Math.Min(1, at / (float)rise)) * Smooth(Math.Min(1, (length - 1 - at) / (float)fall));
    }

    /// <summary>Finds the loudest tenth of a second. It hardly notices deep notes and is quick to notice bright ones.</summary>
    sealed class Ear
    {
        const int Tenth = Rate / 10;

        readonly float[] _recent = new float[Tenth];
        Highs _audible = new(140), _bright = new(1500);
        double _sum, _most;
        int _count;

        /// <summary>Passes the sample on.</summary>
        public float Hear(float sample)
        {
            float heard = _audible.Next(sample) + _bright.Next(sample) * .6f;
            ref float oldest = ref _recent[_count++ % Tenth];
            _sum += heard * heard - (double)oldest;
            oldest = heard * heard;
            _most = Math.Max(_most, _sum);
            return sample;
        }

        public float GainFor(float decibels) => Mixer.ToGain(decibels) / Math.Max((float)Math.Sqrt(_most / Tenth), 1e-6f);
    }

    /// <summary>Lets through what lies below a pitch.</summary>
    struct Lows(float hertz)
    {
        readonly float _open = 1 - MathF.Exp(-MathF.Tau * hertz / Rate);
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
        readonly float _kept = MathF.Exp(-MathF.Tau * hertz / Rate);
        float _before, _heard;

        public float Next(float sample)
        {
            (_heard, _before) = (_kept * (_heard + sample - _before), sample);
            return _heard;
        }
    }
}
