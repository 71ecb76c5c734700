using Desktop;

namespace Tests;

/// <summary>Hears the game as the player does, through the mixer of the window, while a test steps the clock.</summary>
sealed class Listener : ISoundDevice
{
    readonly VoiceMixer _mixer = new();
    long _frames = FramesUntilNow;

    /// <summary>Starts to listen to the world.</summary>
    public Listener() => Sound.Device = this;

    static long FramesUntilNow => (long)Math.Round(Clock.RealTime * SoundClip.Rate);

    /// <summary>What has been heard since <see cref="Begin"/>.</summary>
    public LoudnessMeter Meter { get; private set; } = new();

    /// <summary>The same as samples for left and right in turn. 1 is full loudness.</summary>
    public List<float> Samples { get; } = [];

    /// <summary>Forgets what it has heard.</summary>
    public void Begin()
    {
        Meter = new();
        Samples.Clear();
    }

    void ISoundDevice.Hear(IReadOnlyList<Voice> voices)
    {
        // Game time runs much faster here than the workshop in which music is made.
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
