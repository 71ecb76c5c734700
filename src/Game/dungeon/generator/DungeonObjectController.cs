namespace Game;

/// <summary>Decoration that belongs to one landscape only.</summary>
public class DungeonObjectController : Component
{
    public Biome biomeToActivate;

    protected override void Created()
    {
        // A tile that is only looked at shows all that it has.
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
