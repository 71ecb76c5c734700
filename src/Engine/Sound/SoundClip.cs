namespace Engine;

/// <summary>Something to hear: samples at a fixed rate.</summary>
public sealed class SoundClip : EngineObject
{
    public const int Rate = 44100;

    /// <summary>Long clips are made one after the other, so that the game keeps its processors.</summary>
    static Task _workshop = Task.CompletedTask;

    readonly Func<Recording> _render;
    volatile Lazy<Recording> _samples;
    bool _isOrdered;

    /// <summary>The samples are made when somebody first listens, so a game without a sound device never makes any.</summary>
    public SoundClip(string name, float seconds, Func<Recording> render)
    {
        Name = name;
        Length = seconds;
        _render = render;
        _samples = new(_render);
    }

    /// <summary>May be asked for from any thread. Waits until they are made.</summary>
    public Recording Recording => _samples.Value;

    /// <summary>Seconds.</summary>
    public float Length { get; }

    /// <summary>Music and ambience: too long to be made within a frame, and too large to be kept when nobody listens.</summary>
    public bool IsLong { get; init; }

    /// <summary>The others of its kind.</summary>
    public Takes? Takes
    {
        get;
        init
        {
            field = value;
            value?.Add(this);
        }
    }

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
        _workshop.Detach();
    }

    /// <summary>Lets the samples go, and calls off an order that has not been begun.</summary>
    public void Forget() => (_samples, _isOrdered) = (new(_render), false);
}
