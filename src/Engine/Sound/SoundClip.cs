namespace Engine;

/// <summary>A recording: mono samples at a fixed rate.</summary>
public sealed class SoundClip : EngineObject
{
    public const int Rate = 44100;

    public SoundClip(string name, float[] samples)
    {
        Name = name;
        Samples = samples;
    }

    public float[] Samples { get; }

    /// <summary>Seconds.</summary>
    public float Length => Samples.Length / (float)Rate;
}

/// <summary>Sources of one kind share a volume: music, steps, weapons.</summary>
public sealed class MixerGroup : EngineObject
{
    public MixerGroup(string name) => Name = name;
}
