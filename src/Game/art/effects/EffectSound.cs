namespace Game;

/// <summary>Plays the sound of an effect in a dungeon. The sound comes from the audio pool, so it may outlast the effect.</summary>
public sealed class EffectSound : Component
{
    static readonly AudioSourceCustomValuesData Settings =
        new() { volume = .5f, minDistance = 15, spatialBlend = 1, audioMixerGroup = Mixing.Weapon };

    public string soundName;
    public bool playsWhenShown;

    SoundClip? _clip;

    protected override void Started()
    {
        if (playsWhenShown)
            Play();
    }

    public void Play() =>
        InGameAudioManager.Instance?.PlayEmptyAudioSource(Transform, _clip ??= Sounds.Get(soundName), 0, Settings);
}
