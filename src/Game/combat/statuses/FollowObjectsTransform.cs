namespace Game;

/// <summary>Moves an effect along with an object, and keeps its original height above that object.</summary>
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
