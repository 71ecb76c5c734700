/*
 * Builds the island as a root that is left active and a child that starts inactive. The component
 * sits on the root, so it can listen to events and reveal the child while the island is still
 * hidden. The tile inside the child starts inactive too, until EnableIndicator turns it on and
 * then its marker.
 */
namespace Game;

partial class OfflineEarningsIsland_MapObj
{
    /// <summary>Id of the dungeon that must be won before the island rises.</summary>
    const int RisesAfterDungeon = 6;

    /// <param name="mapCanvas">The map's canvas. It ignores taps while the island rises.</param>
    public static OfflineEarningsIsland_MapObj Build(Transform map, Canvas mapCanvas)
    {
        var root = new SceneObject("Expedition Island", map) { Transform = { LocalPosition = Islands.Expedition } };
        var island = new SceneObject("Island", root.Transform);
        island.SetActive(false);
        island.Add<AnimationEventListener>();
        var animator = island.Add<Animator>(static made => (made.Skeleton, made.Moveset) = (new("item"), Moveset.Get("ExpeditionIsland")));
        var land = new SceneObject("Land", island.Transform);
        land.Add<MeshRenderer>(static renderer => renderer.Shape = ExpeditionIsland.Shape);
        // Land hangs from the animated joint, so the animation moves the shape. The tile is
        // attached to the island itself and does not follow the joint.
        animator.Mount(land.Transform, Joint.Hips);
        BuildTile(island.Transform);
        return root.Add<OfflineEarningsIsland_MapObj>(made =>
        {
            (made.islandObj, made.graphicRaycaster, made.requiredDungeonIdToUnlock) = (island, mapCanvas, RisesAfterDungeon);
            made.camTarget = made.camCloseUpTarget = root.Transform;
            made.unlockSound = Assets.Get<SoundClip>("IslandUnlock");
        });
    }

    static void BuildTile(Transform island)
    {
        var thing = new SceneObject("Expedition Tile", island);
        thing.SetActive(false);
        thing.Add<SphereCollider>(static reach => (reach.Centre, reach.Radius) = (new(0, .4f, 0), 2));
        var tile = thing.Add<OfflineEarningsTile>();
        thing.Add<FingerSelectable>().Selected.Bind(_ => tile.OnClick());
        // The marker starts disabled so that EnableIndicator can show it one second after the tile
        // when the island has just risen.
        tile.marker = thing.Add<MarkerTarget>(static target =>
            (target.Marker, target.Offset, target.IsEnabled) = (OfflineEarningsIndicator.Template, new(0, 0, 2.5f), false));
    }
}
