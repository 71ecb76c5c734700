namespace Game;

/// <summary>Takes its object away after some game time.</summary>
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

/// <summary>Keeps an effect on somebody who moves, as high above him as it was at first.</summary>
public sealed class FollowObjectsTransform : Component
{
    public Transform? objectToFollow;
    public float difference;

    public void Init(Transform objectToFollow) =>
        (this.objectToFollow, difference) = (objectToFollow, Transform.Position.Y - objectToFollow.Position.Y);

    protected override void Frame()
    {
        if (objectToFollow != null)
            Transform.Position = objectToFollow.Position + Vector3.UnitY * difference;
    }
}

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
