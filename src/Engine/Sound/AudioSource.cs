namespace Engine;

/// <summary>Plays clips from where its object is. It falls silent when the object is hidden.</summary>
public sealed class AudioSource : Component
{
    Voice? _main;
    int _oneShots;

    /// <summary>What <see cref="Play"/> plays. Another clip, or none, ends the one that is playing.</summary>
    public SoundClip? Clip
    {
        get;
        set
        {
            if (ReferenceEquals(field, value))
                return;
            field = value;
            End(_main);
        }
    }

    public float Volume { get; set; } = 1;

    /// <summary>2 is an octave higher and twice as fast.</summary>
    public float Pitch { get; set; } = 1;

    public bool Loops { get; set; }

    /// <summary>Starts whenever the object becomes visible.</summary>
    public bool PlaysWhenShown { get; set; } = true;

    /// <summary>0: equally loud everywhere. 1: as loud as the place of the object makes it.</summary>
    public float SpatialBlend { get; set; }

    /// <summary>Up to here it is as loud as it can be; twice as far is half as loud.</summary>
    public float MinDistance { get; set; } = 1;

    /// <summary>From here on it gets no quieter.</summary>
    public float MaxDistance { get; set; } = 500;

    public MixerGroup? Group { get; set; }

    /// <summary>The clip or a one-shot is playing, or about to play after its delay.</summary>
    public bool IsPlaying => _main is { IsPaused: false } || _oneShots > 0;

    /// <summary>Seconds from the start of the clip.</summary>
    public float PlayPosition
    {
        get => (float)(_main?.Position ?? 0);
        set => _main?.Seek(value);
    }

    /// <summary>From the start, or from where it was paused.</summary>
    public void Play()
    {
        if (_main is { IsPaused: true } paused)
            paused.IsPaused = false;
        else
            PlayDelayed(0);
    }

    /// <summary>From the start, after so many real seconds.</summary>
    public void PlayDelayed(float seconds)
    {
        End(_main);
        if (IsRunning && Clip is { } clip)
            _main = Sound.Start(this, clip, 1, seconds, isOneShot: false);
    }

    /// <summary>Over whatever else this source plays.</summary>
    public void PlayOneShot(SoundClip? clip, float volume = 1)
    {
        if (!IsRunning || clip is null)
            return;
        _oneShots++;
        Sound.Start(this, clip, volume, 0, isOneShot: true);
    }

    public void Pause()
    {
        if (_main is { } main)
            main.IsPaused = true;
    }

    /// <summary>Ends one-shots too.</summary>
    public void Stop()
    {
        End(_main);
        if (_oneShots > 0)
            Sound.EndAll(this);
    }

    internal void HasEnded(Voice voice)
    {
        if (voice.IsOneShot)
            _oneShots--;
        else if (ReferenceEquals(voice, _main))
            _main = null;
    }

    protected override void Enabled()
    {
        if (PlaysWhenShown)
            PlayDelayed(0);
    }

    protected override void Disabled() => Stop();

    void End(Voice? voice)
    {
        if (voice is null)
            return;
        voice.HasEnded = true;
        _main = null;
    }
}
