namespace Game;

/// <summary>Deactivates the object of an audio source when the sound has ended.</summary>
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
