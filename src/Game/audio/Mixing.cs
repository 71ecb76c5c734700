namespace Game;

/// <summary>
/// The groups that every source of the game feeds. The settings page turns them by the volume names "musicVolume", "sfxVolume" and
/// "ambientVolume" of the engine's <see cref="Mixer"/>.
/// </summary>
public static class Mixing
{
    public static readonly MixerGroup Music = new("Music", volumeName: "musicVolume");
    public static readonly MixerGroup Ambience = new("Ambience", volumeName: "ambientVolume");
    public static readonly MixerGroup Effects = new("Effects", volumeName: "sfxVolume");

    /// <summary>Of a boss and of his doors.</summary>
    public static readonly AudioSourceCustomValuesData Mighty = new() { volume = 1, minDistance = 15, spatialBlend = 1 };

    /// <summary>Decibels. A fight is 20 metres from the ears, and its sounds are played at a share of their volume.</summary>
    const float Near = 11;

    // Only what sounds inside a dungeon echoes from its walls.
    public static readonly MixerGroup Footstep = new("Footstep", Effects, isInPlace: true, level: Near);
    public static readonly MixerGroup Weapon = new("Weapon", Effects, isInPlace: true, level: Near);
    public static readonly MixerGroup Misc = new("Misc", Effects, isInPlace: true, level: Near);
}
