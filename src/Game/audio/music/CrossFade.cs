namespace Game;

/// <summary>
/// Fades between the two audio sources of music or background sound. Fades run in physics steps, and so pause with the game.
/// </summary>
static class CrossFade
{
    /// <summary>Seconds that a change from one place's sound to the next takes.</summary>
    public const float Time = 2;

    public static List<AudioSource> Sources(Transform parent, MixerGroup group, bool loops) =>
    [
        .. Enumerable.Range(1, 2).Select(number => new SceneObject($"Source {number}", parent)
            .Add<AudioSource>(source => (source.Group, source.Loops, source.PlaysWhenShown) = (group, loops, false))),
    ];

    /// <summary>
    /// Returns a source for the next sound, and the source that is still playing, if any. If both are playing, the second one is reused.
    /// </summary>
    public static (AudioSource free, AudioSource? old) Choose(List<AudioSource> sources)
    {
        var old = sources.Find(static source => source.IsPlaying);
        return (sources.Find(static source => !source.IsPlaying) ?? sources.Find(source => source != old)!, old);
    }

    public static IEnumerator<Wait> In(AudioSource source, float seconds)
    {
        source.Volume = 0;
        for (int step = 0; step * Clock.StepLength < seconds; step++)
        {
            yield return Wait.PhysicsStep;
            source.Volume = Math.Min(1, source.Volume + (float)Clock.StepLength / seconds);
        }
        source.Volume = 1;
    }

    /// <summary>Fades out from the current volume, then stops the source by removing its clip.</summary>
    public static IEnumerator<Wait> Out(AudioSource source, float seconds)
    {
        for (int step = 0; step * Clock.StepLength < seconds; step++)
        {
            yield return Wait.PhysicsStep;
            source.Volume = Math.Max(0, source.Volume - (float)Clock.StepLength / seconds);
        }
        (source.Volume, source.Clip) = (0, null);
    }
}
