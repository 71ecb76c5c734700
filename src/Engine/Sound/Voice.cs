namespace Engine;

/// <summary>One clip that is playing. The engine keeps its time; a sound device makes it heard.</summary>
public sealed class Voice
{
    static int _lastSerial;

    bool _waits, _hasTake;

    public SoundClip Clip { get; private set; } = null!;

    /// <summary>Changes when the voice jumps. While it stays, a device runs on by itself.</summary>
    public int Serial { get; private set; }

    /// <summary>Seconds from the start of the clip.</summary>
    public double Position { get; private set; }

    /// <summary>Loudness in each ear: 1 is as recorded.</summary>
    public float Left { get; internal set; }

    public float Right { get; internal set; }

    /// <summary>Share that echoes around the place.</summary>
    public float Echo { get; internal set; }

    /// <summary>One of the crowd of a fight, not of the screens or the music.</summary>
    public bool IsInPlace { get; internal set; }

    public float Pitch => Source.Pitch;

    public bool Loops => Source.Loops && !IsOneShot;

    /// <summary>Its delay is over and it isn't paused.</summary>
    public bool IsHeard => !IsPaused && Clock.RealTicks >= Starts;

    internal AudioSource Source { get; set; } = null!;
    internal float Volume { get; private set; }
    internal long Starts { get; private set; }
    internal bool IsOneShot { get; private set; }
    internal bool IsPaused { get; set; }
    internal bool HasEnded { get; set; }

    /// <summary>Voices are used again and again.</summary>
    internal void Begin(AudioSource source, SoundClip clip, float volume, float delay, bool isOneShot)
    {
        (Source, Clip, Volume, IsOneShot) = (source, clip, volume, isOneShot);
        Starts = Clock.RealTicks + Clock.Ticks(delay);
        (IsPaused, HasEnded, _waits, _hasTake) = (false, false, false, false);
        Seek(0);
    }

    /// <summary>Said by a device that can't play it yet: its time stands still for a frame.</summary>
    public void Wait() => _waits = true;

    internal void Seek(double position)
    {
        Position = Math.Clamp(position, 0, Clip.Length);
        Serial = ++_lastSerial;
    }

    /// <summary>Moves on by the real time of a frame, or by the part of it that lies after the start.</summary>
    internal void Advance(long ticks)
    {
        // Not before it is heard: others of its kind may come first.
        if (IsHeard && !_hasTake)
            (Clip, _hasTake) = (Clip.Takes?.Next() ?? Clip, true);
        ticks = Math.Min(ticks, Clock.RealTicks - Starts);
        bool waits = _waits;
        _waits = false;
        if (IsPaused || waits || ticks <= 0)
            return;
        Position += ticks / 1e7 * Math.Max(0, Pitch);
        if (Position < Clip.Length)
            return;
        if (Loops && Clip.Length > 0)
            Position %= Clip.Length;
        else
            HasEnded = true;
    }
}
