namespace Game;

/// <summary>Plays the click sound of a control, through the audio manager of the current scene if there is one.</summary>
public sealed class ButtonOnClickSfx : Component, IPointerClick
{
    /// <summary>Id of the click sound for buttons that close a screen.</summary>
    public const int Back = 2;

    public int sfxId;

    /// <summary>Click sound for scenes that have no audio manager. Null plays nothing there.</summary>
    public SoundClip? withoutScene;

    public void PointerClick(PointerEvent pointer)
    {
        if (MainSceneAudioManager.Instance is { } camp)
            camp.PlayClickSound(sfxId);
        else if (InGameAudioManager.Instance is { } dungeon)
            dungeon.PlayClickSound(sfxId);
        else if (withoutScene is not null)
            InterSceneAudioPlayer.Instance?.PlayAudioClip(withoutScene, 1);
    }
}
