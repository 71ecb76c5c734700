namespace Engine;

/// <summary>Makes voices audible. The program provides a device; a test needs none.</summary>
public interface ISoundDevice
{
    /// <summary>
    /// Called once per frame with all current voices, including paused ones. A voice that is missing has ended or was stopped.
    /// </summary>
    void Hear(IReadOnlyList<Voice> voices);
}

/// <summary>Keeps track of everything that is playing. Sounds advance and end even without a sound device.</summary>
public static class Sound
{
    static readonly List<Voice> Voices = [];
    static readonly Stack<Voice> Idle = [];
    static long _now;

    public static ISoundDevice? Device
    {
        get;
        set
        {
            field = value;
            DeviceChanged?.Invoke();
        }
    }

    /// <summary>Raised when the sound device is set. Unused.</summary>
    public static event Action? DeviceChanged;

    /// <summary>All current voices, including paused and delayed ones.</summary>
    public static IReadOnlyList<Voice> Playing => Voices;

    internal static Voice Start(AudioSource source, SoundClip clip, float volume, float delay, bool isOneShot)
    {
        if (!Idle.TryPop(out var voice))
            voice = new();
        voice.Begin(source, clip, volume, delay, isOneShot);
        Voices.Add(voice);
        return voice;
    }

    internal static void EndAll(AudioSource source)
    {
        foreach (var voice in Voices)
        {
            if (!ReferenceEquals(voice.Source, source) || voice.HasEnded)
                continue;
            voice.HasEnded = true;
            source.HasEnded(voice);
        }
    }

    internal static void Step()
    {
        Mixer.Step();
        long passed = Clock.RealTicks - _now;
        _now = Clock.RealTicks;
        int kept = 0;
        for (int i = 0; i < Voices.Count; i++)
        {
            var voice = Voices[i];
            if (!voice.HasEnded)
            {
                voice.Advance(passed);
                if (voice.HasEnded)
                    voice.Source.HasEnded(voice);
            }
            if (!voice.HasEnded)
            {
                Voices[kept++] = voice;
                continue;
            }
            // Cleared, because the idle voice would otherwise keep the source's scene in memory.
            voice.Source = null!;
            Idle.Push(voice);
        }
        Voices.RemoveRange(kept, Voices.Count - kept);
        if (Device is not { } device)
            return;
        foreach (var voice in Voices)
            Place(voice);
        device.Hear(Voices);
    }

    /// <summary>Sets a voice's volume for each ear, and its echo.</summary>
    static void Place(Voice voice)
    {
        var source = voice.Source;
        float gain = voice.Volume * Math.Clamp(source.Volume, 0, 1) * (source.Group?.Gain ?? 1), side = 0;
        if (source.SpatialBlend > 0 && AudioListener.Ears is { } ears)
        {
            var way = source.Transform.Position - ears.Position;
            float least = Math.Max(source.MinDistance, .01f);
            float near = least / Math.Clamp(way.Length(), least, Math.Max(source.MaxDistance, least));
            gain *= float.Lerp(1, near, source.SpatialBlend);
            side = Aside(way, ears) * source.SpatialBlend;
        }
        voice.Left = gain * MathF.Sqrt(1 - side);
        voice.Right = gain * MathF.Sqrt(1 + side);
        voice.IsInPlace = source.Group is { IsInPlace: true };
        voice.Echo = voice.IsInPlace ? Mixer.Echo : 0;
    }

    /// <summary>Returns the stereo position of a sound, from -0.7 (left) to 0.7 (right), so that both ears always hear it.</summary>
    static float Aside(Vector3 way, Transform ears)
    {
        const float Most = .7f;
        float across = Vector3.Dot(way, ears.Right), ahead = MathF.Abs(Vector3.Dot(way, ears.Forward));
        float edge = Camera.Main?.HalfSizeAt(ahead).right ?? ahead;
        return across == 0 ? 0 : Most * across / MathF.Sqrt(across * across + 2 * edge * edge);
    }

    internal static void Reset()
    {
        Voices.Clear();
        Mixer.Reset();
        DeviceChanged = null;
        (Device, _now) = (null, 0);
    }
}
