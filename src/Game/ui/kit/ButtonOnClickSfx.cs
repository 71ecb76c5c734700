namespace Game;

/// <summary>The click of a control, through the sound manager of whichever scene it is in.</summary>
public sealed class ButtonOnClickSfx : Component, IPointerClick
{
    /// <summary>The click that closes something.</summary>
    public const int Back = 2;

    public int sfxId;

    /// <summary>Heard where neither camp nor dungeon is there yet. None: nothing is.</summary>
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
