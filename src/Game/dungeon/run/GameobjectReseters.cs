namespace Game;

/// <summary>A part of the interface that is fully visible and in its first place whenever it is shown.</summary>
public sealed class GameobjectOriginalPositionAndAlphaReseter : Component
{
    public Vector2 position;

    protected override void Created() => position = new(Transform.LocalPosition.X, Transform.LocalPosition.Y);

    protected override void Enabled()
    {
        Get<CanvasGroup>()?.Opacity = 1;
        if (position.LengthSquared() >= 1e-10f)
            Transform.LocalPosition = new(position, 0);
    }

    protected override void Disabled() => Transform.LocalPosition = new(position, 0);
}

/// <summary>Something in the world that stands as it did at first whenever it is shown.</summary>
public sealed class GameobjectPositionAndRotationReseter : Component
{
    public Vector3 position, rotation;
    public bool isSet;

    protected override void Created() => (position, rotation, isSet) = (Transform.Position, Transform.EulerAngles, true);

    protected override void Enabled()
    {
        if (!isSet)
            return;
        CustomDebug.Log("giriyor");
        (Transform.Position, Transform.EulerAngles) = (position, rotation);
    }
}
