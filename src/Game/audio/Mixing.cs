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

    // Only what sounds inside a dungeon echoes from its walls.
    public static readonly MixerGroup Footstep = new("Footstep", Effects, echoes: true);
    public static readonly MixerGroup Weapon = new("Weapon", Effects, echoes: true);
    public static readonly MixerGroup Misc = new("Misc", Effects, echoes: true);
}
