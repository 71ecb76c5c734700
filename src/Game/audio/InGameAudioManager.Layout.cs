/*
 * Builds the dungeon's sound manager as a small object tree and fills in its clips, mixer groups
 * and fixed sources. The pooler starts without sources; the manager's start routine fills it by
 * label.
 */
namespace Game;

partial class InGameAudioManager
{
    /// <summary>Builds the sound manager of the dungeon scene, with its audio sources and clips.</summary>
    public static InGameAudioManager Build(Transform? parent = null)
    {
        var top = new SceneObject("In Game Audio Manager", parent);
        var at = top.Transform;
        return top.Add<InGameAudioManager>(sound =>
        {
            // Stone gives the label "FootstepStone". NA gets no entry, so its lookup finds no
            // label and no footsteps are loaded.
            foreach (var ground in Enum.GetValues<SoundEnvironment>().Where(ground => ground != SoundEnvironment.NA))
                sound.environmentFootstepAdresses.Add(new() { environment = ground, label = $"Footstep{ground}" });
            sound.audioPooler = new SceneObject("Audio Pooler", at).Add<AudioPooler>();
            (sound.footstepMixer, sound.weaponMixer, sound.miscMixer) = (Mixing.Footstep, Mixing.Weapon, Mixing.Misc);

            (sound.winSfx, sound.loseSfx) = (Sounds.Get("Victory"), Sounds.Get("Defeat"));
            sound.winLoseAudioSource = SoundSources.Shown(at, "Win Lose Source");
            sound.levelUpAudioSource = SoundSources.OneShots(at, "Level Up Source");
            // PlayLevelUp shows this source and then plays its clip as a one-shot, so playing on
            // show would double the sound.
            sound.levelUpAudioSource.PlaysWhenShown = false;
            sound.levelUpAudioSource.Clip = Sounds.Get("LevelUp");
            sound.generalAudioSource = SoundSources.OneShots(at, "General Source");
            sound.clickButtonSfxs = Sounds.Row("Click");
            sound.clickButtonAudioSource = SoundSources.OneShots(at, "Click Source");
        });
    }
}
