namespace Game;

/// <summary>The sound of an attack, and the moments at which it is played.</summary>
public class HitSfxData
{
    public SoundClip? hitSfx;

    /// <summary>Seconds by which the sound is delayed.</summary>
    public float hitSfxDelay;

    /// <summary>Whether to play the sound when the attack hits a fighter.</summary>
    public bool hitSfxOnHitEvent;

    /// <summary>Whether to play the sound at the animation event "HitSFX".</summary>
    public bool hitSfxOnHitSfxEvent;

    /// <summary>Whether to play the sound when the attack starts.</summary>
    public bool hitSfxOnStart;

    public bool customizeAudioSourceValues;
    public AudioSourceCustomValuesData? audioSourceCustomValuesData;
}
