namespace Game;

/// <summary>The click of a control, through the sound manager of whichever scene it is in.</summary>
public sealed class ButtonOnClickSfx : Component, IPointerClick
{
    /// <summary>The click that closes something.</summary>
    public const int Back = 2;

    public int sfxId;

    public void PointerClick(PointerEvent pointer)
    {
        if (MainSceneAudioManager.Instance.OrNull() is { } camp)
            camp.PlayClickSound(sfxId);
        else
            InGameAudioManager.Instance.OrNull()?.PlayClickSound(sfxId);
    }
}
