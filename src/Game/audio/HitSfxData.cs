namespace Game;

/// <summary>The sound of an attack, and the moments at which it is played.</summary>
public class HitSfxData
{
    public SoundClip? hitSfx;

    /// <summary>Seconds before the sound plays.</summary>
    public float hitSfxDelay;

    /// <summary>Whether to play the sound when the attack hits a fighter.</summary>
    public bool hitSfxOnHitEvent;

    /// <summary>Whether to play the sound at the moment that the attack's animation sets for it.</summary>
    public bool hitSfxOnHitSfxEvent;

    /// <summary>Whether to play the sound when the attack starts.</summary>
    public bool hitSfxOnStart;

    public bool customizeAudioSourceValues;
    public AudioSourceCustomValuesData? audioSourceCustomValuesData;
}
