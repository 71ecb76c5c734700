namespace Game;

/// <summary>What an effect sounds like in a dungeon. The sound is played by the pool, so it may outlast the effect.</summary>
public sealed class EffectSound : Component
{
    static readonly AudioSourceCustomValuesData Heard = new() { volume = .5f, minDistance = 15, spatialBlend = 1 };

    /// <summary>Of a sound, or of its takes without their number.</summary>
    public string soundName;
    public bool playsWhenShown;

    protected override void Started()
    {
        if (playsWhenShown)
            Play();
    }

    public void Play()
    {
        if (InGameAudioManager.Instance.OrNull() is not { } audio)
            return;
        var takes = Sounds.Takes(soundName);
        audio.PlayEmptyAudioSource(Transform, takes[(int)(Clock.Frame % takes.Count)], 0, Heard);
    }
}
