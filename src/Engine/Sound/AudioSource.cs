namespace Engine;

/// <summary>Plays clips at the place of its object. When the component is disabled, its sounds stop.</summary>
public sealed class AudioSource : Component
{
    Voice? _main;
    int _oneShots;

    /// <summary>The clip that <see cref="Play"/> plays. Setting another clip or null stops the current one.</summary>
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

    /// <summary>Factor on pitch and speed: 2 is an octave higher and twice as fast.</summary>
    public float Pitch { get; set; } = 1;

    public bool Loops { get; set; }

    /// <summary>Whether the clip starts whenever this component becomes active.</summary>
    public bool PlaysWhenShown { get; set; } = true;

    /// <summary>
    /// How much the position of the object affects the sound, from 0 to 1. At 0, the sound is equally loud everywhere.
    /// </summary>
    public float SpatialBlend { get; set; }

    /// <summary>Distance in units up to which the sound has its full volume.</summary>
    public float MinDistance { get; set; } = 1;

    /// <summary>Distance in units beyond which the sound doesn't get any quieter.</summary>
    public float MaxDistance { get; set; } = 500;

    public MixerGroup? Group { get; set; }

    /// <summary>Whether the clip or a one-shot is playing or still waiting for its delay.</summary>
    public bool IsPlaying => _main is { IsPaused: false } || _oneShots > 0;

    /// <summary>Position in the clip, in seconds.</summary>
    public float PlayPosition
    {
        get => (float)(_main?.Position ?? 0);
        set => _main?.Seek(value);
    }

    /// <summary>Plays the clip from the start, or continues after a pause.</summary>
    public void Play()
    {
        if (_main is { IsPaused: true } paused)
            paused.IsPaused = false;
        else
            PlayDelayed(0);
    }

    /// <summary>Plays the clip from the start, after this many seconds of real time.</summary>
    public void PlayDelayed(float seconds)
    {
        End(_main);
        if (IsRunning && Clip is { } clip)
            _main = Sound.Start(this, clip, 1, seconds, isOneShot: false);
    }

    /// <summary>Plays a clip once, in addition to everything else that this source is playing.</summary>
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

    /// <summary>Stops the clip and all one-shots.</summary>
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
