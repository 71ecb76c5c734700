namespace Game;

/// <summary>Moves a part of an effect in a circle.</summary>
public sealed class CirclingPart : Component
{
    const float TurnsPerSecond = .8f;

    public Vector3 middle;
    public float radius, share;

    protected override void Frame() =>
        Transform.LocalPosition = middle + OnCircle((float)((Clock.Time * TurnsPerSecond + share) % 1) * MathF.Tau, radius);
}
