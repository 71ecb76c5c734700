namespace Game;

/// <summary>Hides its object when the sound has ended. Showing the object plays the sound again.</summary>
public class AudioSourceDeactivateOnFinish : Component
{
    public AudioSource source;

    protected override void Enabled() => StartRoutine(HideWhenDone());

    IEnumerator<Wait> HideWhenDone()
    {
        while (source.IsPlaying)
            yield return Wait.EndOfFrame;
        Object.SetActive(false);
    }
}
