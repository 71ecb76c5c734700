namespace Engine;

/// <summary>
/// Plays tracks beside each other: a cut-scene, or an animation of several things. Tracks are bound to objects by name, also while the game runs.
/// </summary>
public sealed class Timeline : Component
{
    float _time, _told;
    float? _duration;

    public List<TimelineTrack> Tracks { get; } = [];

    /// <summary>Starts whenever the object is shown.</summary>
    public bool PlaysOnActivation { get; set; } = true;

    /// <summary>Goes on while game time stands still.</summary>
    public bool IgnoreTimeScale { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>It has come to its end, was stopped, or its object was switched off.</summary>
    public event Action<Timeline>? Stopped;

    /// <summary>Seconds from the beginning. A jump shows with the next <see cref="Evaluate"/> and calls no signals on its way.</summary>
    public float Time
    {
        get => _time;
        set => _time = _told = Math.Clamp(value, 0, Duration);
    }

    /// <summary>Until the last track ends, unless it is set.</summary>
    public float Duration
    {
        get
        {
            if (_duration is { } known)
                return known;
            float end = 0;
            foreach (var track in Tracks)
                end = MathF.Max(end, track.End);
            return end;
        }
        set => _duration = value;
    }

    /// <summary>Adds a track and answers it, to be filled.</summary>
    public T Add<T>(T track) where T : TimelineTrack
    {
        Tracks.Add(track);
        return track;
    }

    /// <summary>Every track of this name acts on the object from now on. False when there is none.</summary>
    public bool Bind(string track, SceneObject? to)
    {
        bool found = false;
        foreach (var candidate in Tracks)
        {
            if (candidate.Name != track)
                continue;
            if (!ReferenceEquals(candidate.Binding, to))
                candidate.Release();
            candidate.Binding = to;
            found = true;
        }
        return found;
    }

    /// <summary>From the moment that is set. After a stop that is the beginning.</summary>
    public void Play()
    {
        if (IsPlaying || !IsActiveAndEnabled)
            return;
        // What happens at this very moment belongs to the play.
        _told = _time - 1e-4f;
        IsPlaying = true;
        Evaluate();
    }

    /// <summary>Gives everything back, goes to the beginning and tells whoever waits for the end.</summary>
    public void Stop()
    {
        if (!IsPlaying)
            return;
        IsPlaying = false;
        Time = 0;
        foreach (var track in Tracks)
            track.Release();
        Stopped?.Invoke(this);
    }

    /// <summary>Shows the present moment.</summary>
    public void Evaluate() => Show(0);

    protected override void Enabled()
    {
        if (!PlaysOnActivation)
            return;
        Time = 0;
        Play();
    }

    protected override void Disabled() => Stop();

    protected override void Frame()
    {
        if (!IsPlaying)
            return;
        float seconds = IgnoreTimeScale ? Clock.RealDelta : Clock.Delta;
        _time = MathF.Min(_time + seconds, Duration);
        Show(seconds);
        if (IsPlaying && _time >= Duration)
            Stop();
    }

    void Show(float seconds)
    {
        float from = _told;
        _told = _time;
        // A signal may stop or jump; then the rest of this moment is no longer wanted.
        for (int i = 0; i < Tracks.Count && _told == _time; i++)
        {
            try
            {
                Tracks[i].Show(_time, seconds);
                if (IsPlaying)
                    Tracks[i].Signal(from, _time);
            }
            catch (Exception error)
            {
                Log.Error(error, this);
            }
        }
    }
}
