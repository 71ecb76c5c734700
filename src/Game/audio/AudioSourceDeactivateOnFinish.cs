/*
 * Hides its object once the source stops playing, checking again each frame after the object is
 * shown.
 */
namespace Game;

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
