namespace Game;

/// <summary>Makes a part of the interface fully visible and moves it to its first position whenever it is activated.</summary>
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

/// <summary>Moves an object in the world back to its first position and rotation whenever it is activated.</summary>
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
