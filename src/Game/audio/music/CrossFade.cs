namespace Game;

/// <summary>What music and ambience do alike with their two sources. Fades go by physics steps, so they stand still with the game.</summary>
static class CrossFade
{
    /// <summary>Seconds from one place's sound to the next.</summary>
    public const float Time = 2;

    public static List<AudioSource> Sources(Transform parent, MixerGroup group, bool loops) =>
    [
        .. Enumerable.Range(1, 2).Select(number => new SceneObject($"Source {number}", parent)
            .Add<AudioSource>(source => (source.Group, source.Loops, source.PlaysWhenShown) = (group, loops, false))),
    ];

    /// <summary>When all are playing, the first one is the old one and the next is taken over.</summary>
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

    /// <summary>From wherever the volume is. Taking the clip away ends the source.</summary>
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
