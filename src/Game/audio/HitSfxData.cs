namespace Game;

/// <summary>The hit sound of an attack. Without a clip, the hero's class decides the sound.</summary>
public class HitSfxData
{
    public SoundClip? hitSfx;

    /// <summary>Seconds before the sound plays.</summary>
    public float hitSfxDelay;

    // When the sound plays: when the hit lands, at the animation's own event for this sound, or when the attack starts.
    public bool hitSfxOnHitEvent, hitSfxOnHitSfxEvent, hitSfxOnStart;

    public bool customizeAudioSourceValues;
    public AudioSourceCustomValuesData? audioSourceCustomValuesData;
}
