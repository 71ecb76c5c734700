namespace Game;

/// <summary>Clears the show of a dropped item away. The item itself is in the inventory by then.</summary>
public class Drop_Item : Drop_Base
{
    /// <summary>Seconds that the whole is shown, and that its marker stays after that.</summary>
    const float Shown = 3, Glows = 8;

    /// <summary>The marker that was left on the ground.</summary>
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
