namespace Game;

/// <summary>What an attack sounds like. Without a clip, a hero's class decides.</summary>
public class HitSfxData
{
    public SoundClip? hitSfx;

    /// <summary>Seconds.</summary>
    public float hitSfxDelay;

    // When it is heard: as the hit lands, on the animation's own mark for it, as the attack starts.
    public bool hitSfxOnHitEvent, hitSfxOnHitSfxEvent, hitSfxOnStart;

    public bool customizeAudioSourceValues;
    public AudioSourceCustomValuesData? audioSourceCustomValuesData;
}
