using Desktop;

namespace Tests;

/// <summary>
/// Records the sound that the player would hear, while a test moves the clock. The sound comes from the same mixer as in the window.
/// </summary>
sealed class Listener : ISoundDevice
{
    readonly VoiceMixer _mixer = new();
    long _frames = FramesUntilNow;

    /// <summary>Starts recording the current world.</summary>
    public Listener() => Sound.Device = this;

    static long FramesUntilNow => (long)Math.Round(Clock.RealTime * SoundClip.Rate);

    /// <summary>Measurements of everything that was played since <see cref="Begin"/>.</summary>
    public LoudnessMeter Meter { get; private set; } = new();

    /// <summary>All samples since <see cref="Begin"/>, for left and right in turn. 1 is full loudness.</summary>
    public List<float> Samples { get; } = [];

    /// <summary>Deletes the recording and starts a new one.</summary>
    public void Begin()
    {
        Meter = new();
        Samples.Clear();
    }

    void ISoundDevice.Hear(IReadOnlyList<Voice> voices)
    {
        // Waits until the clips are rendered. Music is rendered on another thread, and game time runs much faster here than that thread.
        foreach (var voice in voices)
            _ = voice.Clip.Recording;
        _mixer.Follow(voices);
        float[] heard = new float[2 * (FramesUntilNow - _frames)];
        _frames = FramesUntilNow;
        _mixer.Mix(heard);
        for (int i = 0; i < heard.Length; i += 2)
            Meter.Hear(heard[i], heard[i + 1]);
        Samples.AddRange(heard);
    }
}
