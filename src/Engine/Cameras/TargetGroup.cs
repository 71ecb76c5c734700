namespace Engine;

/// <summary>One member of a <see cref="TargetGroup"/>. A weight of 0 leaves it out, 1 counts it in full.</summary>
public struct TargetSlot(Transform? target, float weight, float radius)
{
    public Transform? target = target;
    public float weight = weight, radius = radius;
}

/// <summary>Several things that a camera keeps in the picture together. Its object stands in the middle of them.</summary>
public sealed class TargetGroup : Component
{
    /// <summary>Slots may be changed one by one, or the array replaced as a whole.</summary>
    public TargetSlot[] targets = [];

    /// <summary>False while no member has any weight; then the group stays where it was.</summary>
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
