namespace Game;

/// <summary>Removes the effects of a dropped item after some time. The item itself is already in the inventory.</summary>
public class Drop_Item : Drop_Base
{
    /// <summary>Seconds for which the whole effect is shown.</summary>
    const float Shown = 3;

    /// <summary>Seconds for which the marker stays on the ground after the rest of the effect.</summary>
    const float Glows = 8;

    /// <summary>Glowing marker on the ground where the item fell. Null until the rest of the effect is removed.</summary>
    public SceneObject? glow;

    public void Init() => CallLater(Shown, Clear);

    void Clear()
    {
        var drop = Transform.Parent!.Object;
        glow = drop.GetInChildren<ItemDropParticleTrigger>(inactive: true)?.InstantiatedObj;
        Transform.SetParent(null);
        Destroy(drop);
        Destroy(glow, Glows);
        Destroy(Object, Glows);
    }
}
