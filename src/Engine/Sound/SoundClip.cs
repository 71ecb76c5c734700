namespace Engine;

/// <summary>A sound that can be played. It has <see cref="Rate"/> samples per second.</summary>
public sealed class SoundClip : EngineObject
{
    public const int Rate = 44100;

    /// <summary>The rendering that was ordered last. The next one waits for it, so that the game keeps enough processor time.</summary>
    static Task _rendering = Task.CompletedTask;

    readonly Func<Recording> _render;
    volatile Lazy<Recording> _samples;
    bool _isOrdered;

    /// <summary>Creates a clip whose samples are rendered at their first use, or earlier by <see cref="Order"/>.</summary>
    public SoundClip(string name, float seconds, Func<Recording> render)
    {
        Name = name;
        Length = seconds;
        _render = render;
        _samples = new(_render);
    }

    /// <summary>The samples. If necessary, they are rendered first, which can take long. Safe on any thread.</summary>
    public Recording Recording => _samples.Value;

    /// <summary>Length in seconds.</summary>
    public float Length { get; }

    /// <summary>
    /// Whether this is music or ambience. Such a clip is rendered in the background and only starts when it is ready, because a frame can't
    /// wait for it.
    /// </summary>
    public bool IsLong { get; init; }

    /// <summary>All variants of this sound, or null if it is the only one.</summary>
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

    /// <summary>Renders the samples on another thread, after all clips that were ordered earlier.</summary>
    public void Order()
    {
        if (_isOrdered)
            return;
        _isOrdered = true;
        var ordered = _samples;
        _rendering = _rendering.ContinueWith(before =>
        {
            if (ordered == _samples)
                _ = ordered.Value;
        }, TaskScheduler.Default);
        _rendering.Detach();
    }

    /// <summary>Releases the samples, and cancels a rendering that hasn't begun.</summary>
    public void Forget() => (_samples, _isOrdered) = (new(_render), false);
}
