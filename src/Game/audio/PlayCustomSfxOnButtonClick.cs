namespace Game;

/// <summary>Plays a special sound when the button on the same object is clicked.</summary>
public class PlayCustomSfxOnButtonClick : Component, IPointerClick
{
    public SoundClip clip;

    /// <summary>Whether the sound goes on when the click leads to another scene.</summary>
    public bool playInterScene;
    public float volume = 1;

    public void PointerClick(PointerEvent pointer)
    {
        if (Get<Button>() is { Interactable: false })
            return;
        var state = playInterScene ? GameState.NA : GlobalVariables.Instance.GameState;
        if (state == GameState.InMainScene)
            MainSceneAudioManager.Instance?.PlayCustomSfx(clip, volume);
        else if (state == GameState.InGameScene)
            InGameAudioManager.Instance?.PlayCustomSfx(clip, volume);
        else
            InterSceneAudioPlayer.Instance?.PlayAudioClip(clip, volume);
    }
}
