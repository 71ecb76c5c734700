namespace Game;

/// <summary>Plays sounds that go on when the scene changes. This component lives as long as the program.</summary>
public class InterSceneAudioPlayer : Component
{
    public static InterSceneAudioPlayer? Instance { get => field.OrNull(); private set; }

    public AudioSource source;

    public static InterSceneAudioPlayer Build(Transform parent) =>
        new SceneObject("Inter Scene Audio Player", parent).Add<InterSceneAudioPlayer>(player =>
            player.source = SoundSources.OneShots(parent, "Inter Scene Source"));

    public void PlayAudioClip(SoundClip clip, float volume)
    {
        source.Volume = volume;
        source.PlayOneShot(clip);
    }

    protected override void Created() => Instance = this;
}
