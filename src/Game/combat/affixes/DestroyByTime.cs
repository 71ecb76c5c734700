namespace Game;

/// <summary>Destroys its object after a number of seconds of game time.</summary>
public sealed class DestroyByTime : Component
{
    public void Init(float time) => StartRoutine(Count(time));

    IEnumerator<Wait> Count(float time)
    {
        for (float sum = 0; sum < time; sum += Clock.Delta)
            yield return Wait.NextFrame;
        Destroy(Object);
    }
}
