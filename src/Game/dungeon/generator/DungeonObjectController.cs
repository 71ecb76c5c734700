namespace Game;

/// <summary>Decoration that is only shown in one landscape.</summary>
public class DungeonObjectController : Component
{
    public Biome biomeToActivate;

    protected override void Created()
    {
        // Without a current dungeon, all decoration stays visible.
        if (GlobalVariables.instance.OrNull()?.currentDungeon_SO is { } dungeon)
            Show(Transform, dungeon.biome == biomeToActivate);
    }

    static void Show(Transform top, bool isShown)
    {
        foreach (var child in top.Children)
            Show(child, isShown);
        top.Object.SetActive(isShown);
    }
}
