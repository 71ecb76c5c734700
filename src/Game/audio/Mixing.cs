namespace Game;

/// <summary>
/// The game's mixer groups. The player's volume settings are stored in the engine's <see cref="Mixer"/> under the volume names.
/// </summary>
public static class Mixing
{
    public static readonly MixerGroup Music = new("Music", volumeName: "musicVolume");
    public static readonly MixerGroup Ambience = new("Ambience", volumeName: "ambientVolume");
    public static readonly MixerGroup Effects = new("Effects", volumeName: "sfxVolume");

    /// <summary>Settings of an audio source for very loud sounds.</summary>
    public static readonly AudioSourceCustomValuesData Mighty = new() { volume = 1, minDistance = 15, spatialBlend = 1 };

    /// <summary>Decibels by which sounds in dungeons are raised, because the listener is at the camera, far above the fighters.</summary>
    const float FightGain = 11;

    // Only the following groups have the echo of the current place.
    public static readonly MixerGroup Footstep = new("Footstep", Effects, isInPlace: true, level: FightGain);
    public static readonly MixerGroup Weapon = new("Weapon", Effects, isInPlace: true, level: FightGain);
    public static readonly MixerGroup Misc = new("Misc", Effects, isInPlace: true, level: FightGain);
}
