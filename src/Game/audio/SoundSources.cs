namespace Game;

/// <summary>Creates audio sources for sounds without a position.</summary>
static class SoundSources
{
    /// <summary>Creates a source for short sounds, which may overlap.</summary>
    public static AudioSource OneShots(Transform parent, string name) =>
        new SceneObject(name, parent).Add<AudioSource>(static source => source.Group = Mixing.Effects);

    /// <summary>Creates a hidden source. It plays its sound when it is shown, and hides again when the sound has ended.</summary>
    public static AudioSource Shown(Transform parent, string name)
    {
        var made = new SceneObject(name, parent);
        made.SetActive(false);
        var source = made.Add<AudioSource>(static source => source.Group = Mixing.Effects);
        made.Add<AudioSourceDeactivateOnFinish>(end => end.source = source);
        return source;
    }

    /// <summary>Plays a clip by showing the source. Another clip is cut off. If the same clip is still playing, it just goes on.</summary>
    public static void Show(this AudioSource source, SoundClip? clip)
    {
        if (!ReferenceEquals(source.Clip, clip))
            source.Object.SetActive(false);
        source.Clip = clip;
        source.Object.SetActive(true);
    }

    /// <summary>Returns the clip with this index, or null if the list has no such index.</summary>
    public static SoundClip? At(this List<SoundClip> clips, int index) => (uint)index < (uint)clips.Count ? clips[index] : null;
}
