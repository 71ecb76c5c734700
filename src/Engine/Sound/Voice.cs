namespace Engine;

/// <summary>One clip that is playing. The engine keeps track of its position; a sound device makes it audible.</summary>
public sealed class Voice
{
    static int _lastSerial;

    bool _waits, _hasTake;

    public SoundClip Clip { get; private set; } = null!;

    /// <summary>
    /// Number that changes when the voice starts a clip or is set to another position. While it stays the same, a sound device can simply
    /// play on.
    /// </summary>
    public int Serial { get; private set; }

    /// <summary>Position in the clip, in seconds.</summary>
    public double Position { get; private set; }

    /// <summary>Factor on the volume for the left ear. 1 changes nothing.</summary>
    public float Left { get; internal set; }

    public float Right { get; internal set; }

    /// <summary>Strength of the echo, from 0 to 1.</summary>
    public float Echo { get; internal set; }

    /// <summary>Whether this sound comes from the world, such as a fight, and not from the interface or the music.</summary>
    public bool IsInPlace { get; internal set; }

    public float Pitch => Source.Pitch;

    public bool Loops => Source.Loops && !IsOneShot;

    /// <summary>Whether the voice can be heard: its delay is over and it isn't paused.</summary>
    public bool IsHeard => !IsPaused && Clock.RealTicks >= Starts;

    internal AudioSource Source { get; set; } = null!;
    internal float Volume { get; private set; }
    internal long Starts { get; private set; }
    internal bool IsOneShot { get; private set; }
    internal bool IsPaused { get; set; }
    internal bool HasEnded { get; set; }

    /// <summary>Starts this voice for a clip. Voices are reused.</summary>
    internal void Begin(AudioSource source, SoundClip clip, float volume, float delay, bool isOneShot)
    {
        (Source, Clip, Volume, IsOneShot) = (source, clip, volume, isOneShot);
        Starts = Clock.RealTicks + Clock.Ticks(delay);
        (IsPaused, HasEnded, _waits, _hasTake) = (false, false, false, false);
        Seek(0);
    }

    /// <summary>Called by a sound device that can't play this voice yet. The voice then stands still for a frame.</summary>
    public void Wait() => _waits = true;

    internal void Seek(double position)
    {
        Position = Math.Clamp(position, 0, Clip.Length);
        Serial = ++_lastSerial;
    }

    /// <summary>Advances the voice by the real time of a frame, or by the part of it that lies after the voice's start.</summary>
    internal void Advance(long ticks)
    {
        // Chooses the variant after the delay, not before: otherwise, the same variant could be heard twice in a row.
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
