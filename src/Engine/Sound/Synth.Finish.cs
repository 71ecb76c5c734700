namespace Engine;

public sealed partial class Synth
{
    /// <summary>The highest peak that a finished sound has: 3 decibels under full.</summary>
    public const float Peak = .7079f;

    /// <summary>Takes away what lies above.</summary>
    public Synth LowPass(float hertz)
    {
        float open = 1 - MathF.Exp(-MathF.Tau * hertz / Rate), low = 0, lower = 0;
        for (int i = 0; i < _samples.Length; i++)
        {
            low += (_samples[i] - low) * open;
            lower += (low - lower) * open;
            _samples[i] = lower;
        }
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
    public float[] Finish(float decibels)
    {
        HighPass(35);
        float gain = Mixer.ToGain(decibels) / Math.Max(Loudness(), 1e-6f);
        const float Knee = Peak * .6f;
        int rise = Rate / 1000, fall = Math.Min(_samples.Length / 4, Rate / 20);
        for (int i = 0; i < _samples.Length; i++)
        {
            float sample = _samples[i] * gain, size = MathF.Abs(sample);
            if (size > Knee)
                sample = MathF.CopySign(Knee + (Peak - Knee) * MathF.Tanh((size - Knee) / (Peak - Knee)), sample);
            _samples[i] = sample * Smooth(Math.Min(1, i / (float)rise)) * Smooth(Math.Min(1, (_samples.Length - 1 - i) / (float)fall));
        }
        return _samples;
    }

    /// <summary>The same for a loop: instead of meeting silence, its last seconds are blended into its first, and cut off.</summary>
    public float[] FinishLoop(float decibels, float overlap)
    {
        HighPass(35);
        float gain = Mixer.ToGain(decibels) / Math.Max(Loudness(), 1e-6f);
        int blended = (int)(overlap * Rate);
        float[] loop = _samples[..^blended];
        for (int i = 0; i < blended; i++)
        {
            // Two noises add up by their power, so the joint has no dip.
            var (rising, falling) = MathF.SinCos(MathF.PI / 2 * i / blended);
            loop[i] = loop[i] * rising + _samples[loop.Length + i] * falling;
        }
        foreach (ref float sample in loop.AsSpan())
            sample *= gain;
        return loop;
    }

    /// <summary>The ear hardly notices deep notes and is quick to notice bright ones.</summary>
    float Loudness()
    {
        var (audible, bright) = (new Highs(140), new Highs(1500));
        float[] tenth = new float[Rate / 10];
        double sum = 0, most = 0;
        for (int i = 0; i < _samples.Length; i++)
        {
            float heard = audible.Next(_samples[i]) + bright.Next(_samples[i]) * .6f;
            ref float oldest = ref tenth[i % tenth.Length];
            sum += heard * heard - (double)oldest;
            oldest = heard * heard;
            most = Math.Max(most, sum);
        }
        return (float)Math.Sqrt(most / tenth.Length);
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
