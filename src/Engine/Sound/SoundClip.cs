namespace Engine;

/// <summary>A recording: mono samples at a fixed rate.</summary>
public sealed class SoundClip : EngineObject
{
    public const int Rate = 44100;

    readonly Lazy<float[]> _samples;

    public SoundClip(string name, float[] samples)
    {
        Name = name;
        Length = samples.Length / (float)Rate;
        _samples = new(samples);
    }

    /// <summary>The samples are made when somebody first listens, so a game without a sound device never makes any.</summary>
    public SoundClip(string name, float seconds, Func<float[]> render)
    {
        Name = name;
        Length = seconds;
        _samples = new(render);
    }

    /// <summary>May be asked for from any thread.</summary>
    public float[] Samples => _samples.Value;

    /// <summary>Seconds.</summary>
    public float Length { get; }
}
