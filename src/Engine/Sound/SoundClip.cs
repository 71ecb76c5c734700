namespace Engine;

/// <summary>A recording: mono samples at a fixed rate.</summary>
public sealed class SoundClip : EngineObject
{
    public const int Rate = 44100;

    /// <summary>In a recording, which takes half the memory of fractions. Peaks may be twice as loud.</summary>
    public const float FullLoudness = 1 << 14;

    /// <summary>Long clips are made one after the other, so that the game keeps its processors.</summary>
    static Task _workshop = Task.CompletedTask;

    readonly Func<float[]> _render;
    volatile Lazy<short[]> _samples;
    bool _isOrdered;

    public SoundClip(string name, float[] samples) : this(name, samples.Length / (float)Rate, () => samples) { }

    /// <summary>The samples are made when somebody first listens, so a game without a sound device never makes any.</summary>
    public SoundClip(string name, float seconds, Func<float[]> render)
    {
        Name = name;
        Length = seconds;
        _render = render;
        _samples = new(Record);
    }

    /// <summary>May be asked for from any thread. Waits until they are made.</summary>
    public short[] Recording => _samples.Value;

    /// <summary>A copy of the recording in which 1 is full loudness, for those who measure it.</summary>
    public float[] Samples => Array.ConvertAll(Recording, static sample => sample / FullLoudness);

    /// <summary>Seconds.</summary>
    public float Length { get; }

    /// <summary>Music and ambience: too long to be made within a frame, and too large to be kept when nobody listens.</summary>
    public bool IsLong { get; init; }

    public bool IsMade => _samples.IsValueCreated;

    /// <summary>Has the samples made beside the game.</summary>
    public void Order()
    {
        if (_isOrdered)
            return;
        _isOrdered = true;
        var ordered = _samples;
        _workshop = _workshop.ContinueWith(before =>
        {
            if (ordered == _samples)
                _ = ordered.Value;
        }, TaskScheduler.Default);
    }

    /// <summary>Lets the samples go, and calls off an order that has not been begun.</summary>
    public void Forget() => (_samples, _isOrdered) = (new(Record), false);

    short[] Record() => Array.ConvertAll(_render(), static sample => short.CreateSaturating(MathF.Round(sample * FullLoudness)));
}
