namespace Engine;

/// <summary>
/// Plays several tracks at once, for a cut-scene or an animation of several objects. <see cref="Bind"/> sets the object of a track, also
/// while the timeline plays.
/// </summary>
public sealed class Timeline : Component
{
    float _time, _signalledUntil;
    float? _duration;

    public List<TimelineTrack> Tracks { get; } = [];

    /// <summary>Whether the timeline starts whenever its object is activated.</summary>
    public bool PlaysOnActivation { get; set; } = true;

    /// <summary>If true, the timeline runs on real time, so it continues while game time stands still.</summary>
    public bool IgnoreTimeScale { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Raised whenever a playing timeline stops, whatever the reason.</summary>
    public event Action<Timeline>? Stopped;

    /// <summary>
    /// Seconds from the beginning. Setting this skips the signals in between. The tracks change in the next frame if the timeline plays, or
    /// when <see cref="Evaluate"/> is called.
    /// </summary>
    public float Time
    {
        get => _time;
        set => _time = _signalledUntil = Math.Clamp(value, 0, Duration);
    }

    /// <summary>Length in seconds. If it isn't set, the timeline ends when all tracks have ended.</summary>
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

    /// <summary>Adds a track and returns it, so that it can be filled.</summary>
    public T Add<T>(T track) where T : TimelineTrack
    {
        Tracks.Add(track);
        return track;
    }

    /// <summary>Makes every track of this name act on the object. Returns false if there is no such track.</summary>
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

    /// <summary>Plays from the current <see cref="Time"/>.</summary>
    public void Play()
    {
        if (IsPlaying || !IsActiveAndEnabled)
            return;
        // Starts slightly earlier, so that signals at exactly this time are called, too.
        _signalledUntil = _time - 1e-4f;
        IsPlaying = true;
        Evaluate();
    }

    /// <summary>
    /// Stops the timeline, returns to the beginning and raises <see cref="Stopped"/>. Objects stay where the tracks have moved them.
    /// </summary>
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

    /// <summary>Shows all tracks as they are at the current <see cref="Time"/>.</summary>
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
        float from = _signalledUntil;
        _signalledUntil = _time;
        // A signal may stop the timeline or change its time. The remaining tracks then show the new time.
        for (int i = 0; i < Tracks.Count && _signalledUntil == _time; i++)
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
