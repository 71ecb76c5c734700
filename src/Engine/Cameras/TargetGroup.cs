namespace Engine;

/// <summary>One target of a <see cref="TargetGroup"/>. A weight of 0 ignores the target, 1 counts it in full.</summary>
public struct TargetSlot(Transform? target, float weight, float radius)
{
    public Transform? target = target;
    public float weight = weight, radius = radius;
}

/// <summary>
/// Several targets that a virtual camera keeps in view together. While a camera follows or looks at the group's object, that object moves
/// to the weighted average position of the targets.
/// </summary>
public sealed class TargetGroup : Component
{
    /// <summary>The targets. Single slots may be changed, or the whole array replaced.</summary>
    public TargetSlot[] targets = [];

    /// <summary>Whether no existing target has a weight above 0. The group's object then stays where it was.</summary>
    public bool IsEmpty { get; private set; } = true;

    internal void Gather()
    {
        var sum = Vector3.Zero;
        float weight = 0;
        foreach (var slot in targets)
        {
            if (slot.target.Exists() && slot.weight > 0)
            {
                sum += slot.target.Position * slot.weight;
                weight += slot.weight;
            }
        }
        IsEmpty = weight <= 0;
        if (!IsEmpty)
            Transform.Position = sum / weight;
    }
}
