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
        HighPass(_samples, _samples, hertz);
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
        HighPass(_samples, _samples, 35);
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

    /// <summary>The ear hardly notices deep notes and is quick to notice bright ones.</summary>
    float Loudness()
    {
        float[] heard = new float[_samples.Length], bright = new float[_samples.Length];
        HighPass(_samples, heard, 140);
        HighPass(_samples, bright, 1500);
        for (int i = 0; i < heard.Length; i++)
            heard[i] += bright[i] * .6f;
        int window = Math.Min(heard.Length, Rate / 10);
        double sum = 0, most = 0;
        for (int i = 0; i < heard.Length; i++)
        {
            sum += heard[i] * heard[i];
            if (i >= window)
                sum -= heard[i - window] * heard[i - window];
            most = Math.Max(most, sum);
        }
        return (float)Math.Sqrt(most / (Rate / 10));
    }

    static void HighPass(float[] from, float[] into, float hertz)
    {
        float kept = MathF.Exp(-MathF.Tau * hertz / Rate), before = 0, heard = 0;
        for (int i = 0; i < from.Length; i++)
        {
            float sample = from[i];
            heard = kept * (heard + sample - before);
            before = sample;
            into[i] = heard;
        }
    }
}
