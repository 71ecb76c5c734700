namespace Game;

/// <summary>Asks for the ring on the ground below its fighter, and gives it back.</summary>
public sealed class EntityProjectorComponent : Component
{
    /// <summary>The bone that the ring follows.</summary>
    public Transform? projectorTargetTransform;

    /// <summary>Heroes and bosses get one even when there are too few for all.</summary>
    public bool isPriorityEntity;

    public void Initialize(Transform targetTransform, bool isPriority) => (projectorTargetTransform, isPriorityEntity) = (targetTransform, isPriority);

    public void RequestProjector() { }

    public void OnDeath() { }
}
