namespace Game;

/// <summary>The two kinds of fixed sources that the sound managers stand on.</summary>
static class SoundSources
{
    /// <summary>Always there, for short sounds that may overlap.</summary>
    public static AudioSource OneShots(Transform parent, string name) =>
        new SceneObject(name, parent).Add<AudioSource>(static source => source.Group = Mixing.Effects);

    /// <summary>Hidden until its sound is wanted; plays when it is shown and hides when it has ended.</summary>
    public static AudioSource Shown(Transform parent, string name)
    {
        var made = new SceneObject(name, parent);
        made.SetActive(false);
        var source = made.Add<AudioSource>(static source => source.Group = Mixing.Effects);
        made.Add<AudioSourceDeactivateOnFinish>(end => end.source = source);
        return source;
    }

    /// <summary>Puts a clip on a source and shows it. One that still plays another clip begins anew; the same clip goes on.</summary>
    public static void Show(this AudioSource source, SoundClip? clip)
    {
        if (!ReferenceEquals(source.Clip, clip))
            source.Object.SetActive(false);
        source.Clip = clip;
        source.Object.SetActive(true);
    }

    /// <summary>None for a number that the list doesn't have.</summary>
    public static SoundClip? At(this List<SoundClip> clips, int index) => (uint)index < (uint)clips.Count ? clips[index] : null;
}
