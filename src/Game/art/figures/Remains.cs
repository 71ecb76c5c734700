namespace Game;

/// <summary>Lets a fallen enemy sink into the ground after a moment, so that the living don't wade through him. Sits beside the animator.</summary>
public sealed class Remains : Component
{
    // Seconds.
    const float Lies = .7f, Sinks = 1.1f;

    /// <summary>How thick somebody of size 1 is as he lies.</summary>
    const float Depth = 1.1f;

    /// <summary>Every death ends with this mark.</summary>
    public void DeathEnd() => StartRoutine(Sink());

    IEnumerator<Wait> Sink()
    {
        yield return Wait.Seconds(Lies);
        var place = Transform.LocalPosition;
        for (float share = 0; share < 1; share += Clock.Delta / Sinks)
        {
            Transform.LocalPosition = place - Vector3.UnitY * (share * share * Depth * Transform.LocalScale.Y);
            yield return Wait.NextFrame;
        }
        Object.SetActive(false);
    }
}
