namespace Desktop;

/// <summary>
/// Mixes all sounds that are playing. The game updates them once per frame, and the device requests samples on a thread of its own. Volumes
/// change gradually and stopped sounds fade out, because a sudden change would crackle.
/// </summary>
sealed class VoiceMixer
{
    /// <summary>Largest number of sounds at once. If there are more, music and ambience come first, then the loudest others.</summary>
    const int MostVoices = 40;

    /// <summary>Number of samples over which a stopped sound fades out: 8 milliseconds.</summary>
    const int FadeLength = SoundClip.Rate / 125;

    /// <summary>
    /// Number of samples at the end of a sound that are played even if the game no longer asks for the sound, unless it loops. The game's
    /// clock is a little ahead of the device, so the game may already have dropped a sound that is about to end.
    /// </summary>
    const int EndLength = SoundClip.Rate / 5;

    /// <summary>
    /// Number of samples after which all sounds fade out if the game no longer updates them, because it is minimised or busy.
    /// </summary>
    const int SilentAfter = SoundClip.Rate * 2;

    readonly Lock _lock = new();
    readonly List<Slot> _slots = [];

    /// <summary>
    /// Slots that aren't in use. There are twice as many slots as sounds that can play at once, because a stopped sound keeps its slot
    /// until it has faded out.
    /// </summary>
    readonly Stack<Slot> _idle = new(Enumerable.Range(0, 2 * MostVoices).Select(static _ => new Slot()));
    readonly List<(float loudness, Voice voice)> _wanted = [];

    /// <summary>Long clips, such as music, that were in use in the previous frame.</summary>
    List<SoundClip> _longBefore = [];

    /// <summary>Long clips that are in use in this frame.</summary>
    List<SoundClip> _long = [];

    readonly Reverb _leftHall = new(1.6f), _rightHall = new(1.75f, apart: Reverb.OtherEar);
    readonly float[] _echo = new float[4096], _worldSounds = new float[2 * 4096];
    readonly Compressor _compressor = new();
    readonly Limiter _limiter = new();
    int _samplesSinceUpdate, _samplesSinceSound;

    sealed class Slot
    {
        public readonly Recording.Reader Samples = new();
        public int Serial;
        public double Position, Pitch;
        public float Left, Right, Echo, LeftNow, RightNow;
        public bool Loops, IsInPlace, IsWanted, IsFading;
    }

    /// <summary>Sets the sounds that should be heard from now on. Called in every frame.</summary>
    public void Follow(IReadOnlyList<Voice> voices)
    {
        _wanted.Clear();
        for (int i = 0; i < voices.Count; i++)
        {
            var voice = voices[i];
            float loudness = voice.Left + voice.Right;
            if (voice.Clip.IsLong)
                _long.Add(voice.Clip);
            if (!voice.IsHeard || loudness <= .002f && !voice.Loops)
                continue;
            // Long clips, such as music, have priority over all other sounds. They only start when their samples are ready, so that the
            // beginning isn't lost.
            if (!voice.Clip.IsLong)
            {
                _wanted.Add((loudness, voice));
            }
            else if (voice.Clip.IsMade)
            {
                _wanted.Add((float.MaxValue, voice));
            }
            else
            {
                voice.Clip.Order();
                voice.Wait();
            }
        }
        ForgetLongClipsThatEnded();
        if (_wanted.Count > MostVoices)
        {
            _wanted.Sort(static (a, b) => b.loudness.CompareTo(a.loudness));
            _wanted.RemoveRange(MostVoices, _wanted.Count - MostVoices);
        }
        // Calculates missing samples before the lock is taken. Otherwise the device would have to wait for them.
        foreach (var (_, voice) in _wanted)
            _ = voice.Clip.Recording;
        lock (_lock)
        {
            _samplesSinceUpdate = 0;
            foreach (var slot in _slots)
                slot.IsWanted = false;
            foreach (var (_, voice) in _wanted)
                Follow(voice);
            foreach (var slot in _slots)
                slot.IsFading |= !slot.IsWanted && (slot.Loops || slot.Position < slot.Samples.Length - EndLength);
        }
    }

    void ForgetLongClipsThatEnded()
    {
        foreach (var clip in _longBefore)
        {
            if (!_long.Contains(clip))
                clip.Forget();
        }
        (_longBefore, _long) = (_long, _longBefore);
        _long.Clear();
    }

    void Follow(Voice voice)
    {
        Slot? slot = null;
        foreach (var candidate in _slots)
        {
            if (candidate.Serial == voice.Serial && !candidate.IsFading)
                slot = candidate;
        }
        if (slot is null)
        {
            // If all slots are in use, because the device lags behind, the sound is tried again in the next frame.
            if (!_idle.TryPop(out slot))
                return;
            slot.Serial = voice.Serial;
            slot.Samples.Open(voice.Clip.Recording);
            (slot.IsFading, slot.IsInPlace) = (false, voice.IsInPlace);
            // A sound that has just begun is played from its first sample. A sound that starts in the middle has to fade in.
            bool isNew = voice.Position < .1;
            slot.Position = isNew ? 0 : voice.Position * SoundClip.Rate;
            (slot.LeftNow, slot.RightNow) = isNew ? (voice.Left, voice.Right) : (0, 0);
            _slots.Add(slot);
        }
        float room = voice.Clip.IsLong ? _compressor.MusicGain : 1;
        (slot.Left, slot.Right, slot.Echo) = (voice.Left * room, voice.Right * room, voice.Echo);
        (slot.Pitch, slot.Loops, slot.IsWanted) = (Math.Clamp(voice.Pitch, 0, 4), voice.Loops, true);
    }

    /// <summary>Fills a buffer with interleaved stereo samples.</summary>
    public void Mix(Span<float> into)
    {
        while (into.Length > _echo.Length * 2)
        {
            Mix(into[..(_echo.Length * 2)]);
            into = into[(_echo.Length * 2)..];
        }
        into.Clear();
        var echo = _echo.AsSpan(0, into.Length / 2);
        var worldSounds = _worldSounds.AsSpan(0, into.Length);
        echo.Clear();
        worldSounds.Clear();
        lock (_lock)
        {
            _samplesSinceUpdate += echo.Length;
            for (int i = _slots.Count - 1; i >= 0; i--)
            {
                var slot = _slots[i];
                slot.IsFading |= _samplesSinceUpdate > SilentAfter;
                if (Add(slot, slot.IsInPlace ? worldSounds : into, echo))
                    continue;
                slot.Samples.Open(null);
                _idle.Push(slot);
                _slots.RemoveAt(i);
            }
        }
        AddEcho(echo, worldSounds);
        _compressor.Tame(worldSounds);
        for (int i = 0; i < into.Length; i++)
            into[i] += worldSounds[i];
        _limiter.Keep(into);
    }

    /// <summary>Adds the samples of one sound. Returns false if the sound has ended or has faded out.</summary>
    static bool Add(Slot slot, Span<float> into, Span<float> echo)
    {
        var samples = slot.Samples;
        int length = samples.Length, frames = echo.Length;
        if (length == 0)
            return false;
        int glide = slot.IsFading ? Math.Min(frames, FadeLength) : frames;
        float left = slot.LeftNow, right = slot.RightNow;
        float leftStep = ((slot.IsFading ? 0 : slot.Left) - left) / glide, rightStep = ((slot.IsFading ? 0 : slot.Right) - right) / glide;
        double position = slot.Position;
        for (int i = 0; i < frames; i++)
        {
            if (i < glide)
                (left, right) = (left + leftStep, right + rightStep);
            else if (slot.IsFading)
                return false;
            int at = (int)position;
            if (at >= length)
            {
                if (!slot.Loops)
                    return false;
                position -= length;
                at = (int)position;
            }
            int next = at + 1 < length ? at + 1 : slot.Loops ? 0 : at;
            var sample = Vector2.Lerp(samples[at], samples[next], (float)(position - at));
            into[2 * i] += sample.X * left;
            into[2 * i + 1] += sample.Y * right;
            echo[i] += (sample.X * left + sample.Y * right) * slot.Echo;
            position += slot.Pitch;
        }
        (slot.Position, slot.LeftNow, slot.RightNow) = (position, left, right);
        return !slot.IsFading;
    }

    void AddEcho(ReadOnlySpan<float> dry, Span<float> into)
    {
        // Three seconds after the last sound, its echo has faded away and needn't be calculated any more.
        _samplesSinceSound = dry.IndexOfAnyExcept(0f) < 0 ? _samplesSinceSound + dry.Length : 0;
        if (_samplesSinceSound > 3 * SoundClip.Rate)
            return;
        for (int i = 0; i < dry.Length; i++)
        {
            into[2 * i] += _leftHall.Next(dry[i]) * .5f;
            into[2 * i + 1] += _rightHall.Next(dry[i]) * .5f;
        }
    }
}
