namespace Game;

/// <summary>
/// The mixer groups of all audio sources in the game. The settings screen changes their volumes by the names "musicVolume", "sfxVolume" and
/// "ambientVolume" in the engine's <see cref="Mixer"/>.
/// </summary>
public static class Mixing
{
    public static readonly MixerGroup Music = new("Music", volumeName: "musicVolume");
    public static readonly MixerGroup Ambience = new("Ambience", volumeName: "ambientVolume");
    public static readonly MixerGroup Effects = new("Effects", volumeName: "sfxVolume");

    /// <summary>Settings for the sounds of a boss and of the door to his room.</summary>
    public static readonly AudioSourceCustomValuesData Mighty = new() { volume = 1, minDistance = 15, spatialBlend = 1 };

    /// <summary>Decibels by which sounds of fights are raised, because fights are 20 metres away from the listener.</summary>
    const float FightGain = 11;

    // Only these groups have the echo of the dungeon.
    public static readonly MixerGroup Footstep = new("Footstep", Effects, isInPlace: true, level: FightGain);
    public static readonly MixerGroup Weapon = new("Weapon", Effects, isInPlace: true, level: FightGain);
    public static readonly MixerGroup Misc = new("Misc", Effects, isInPlace: true, level: FightGain);
}
