namespace Game;

/// <summary>
/// Lets a dead enemy sink into the ground after a moment, so that the living don't walk through the body.
/// Must be on the object of the animator.
/// </summary>
public sealed class Remains : Component
{
    /// <summary>Seconds that a dead enemy lies on the ground before he sinks.</summary>
    const float LyingSeconds = .7f;

    /// <summary>Seconds that a dead enemy takes to sink into the ground.</summary>
    const float SinkingSeconds = 1.1f;

    /// <summary>Metres that a dead enemy of size 1 sinks.</summary>
    const float Depth = 1.1f;

    /// <summary>Called by an event of the death animation.</summary>
    public void DeathEnd() => StartRoutine(Sink());

    IEnumerator<Wait> Sink()
    {
        yield return Wait.Seconds(LyingSeconds);
        var place = Transform.LocalPosition;
        for (float share = 0; share < 1; share += Clock.Delta / SinkingSeconds)
        {
            Transform.LocalPosition = place - Vector3.UnitY * (share * share * Depth * Transform.LocalScale.Y);
            yield return Wait.NextFrame;
        }
        Object.SetActive(false);
    }
}
