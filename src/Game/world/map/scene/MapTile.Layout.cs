namespace Game;

partial class MapTile
{
    /// <summary>
    /// How far a tile lies below the ground, in units. Lines are drawn above their tile by <see cref="LineHeight"/>, so they are just above
    /// the ground.
    /// </summary>
    public const float Depth = LineHeight - .1f;

    static readonly Material UnlockedLine = MapLine.Dotted(Colour.Hex(0xfff0c0)), LockedLine = MapLine.Dotted(Colour.Hex(0x9aa8d0));

    /// <param name="size">Size of the dungeon's landmark; 1 is the usual size.</param>
    public static MapTile Build(Transform map, DungeonData_SO dungeon, Vector3 place, float size = 1)
    {
        var thing = new SceneObject($"Tile {dungeon.id}", map) { Transform = { Position = place } };
        return thing.Add<MapTile>(tile =>
        {
            (tile.dungeonData, tile.lineRenderer, tile.unlockedLineMaterial, tile.lockedLineMaterial) =
                (dungeon, MapLine.Template, UnlockedLine, LockedLine);
            tile.navigationMarkerNormal = Target("Marker", DungeonIndicatorUI.Template);
            tile.navigationMarkerInvasion = Target("Invasion Marker", DungeonIndicatorInvasionUi.Template);

            var touch = new SceneObject("Touch", thing.Transform);
            touch.Add<CapsuleCollider>(body => (body.Radius, body.Height, body.Centre) = (.95f * size, 2.6f * size, At(0, .8f * size, 0)));
            touch.Add<FingerSelectable>().Selected.Bind(_ => tile.OnClick());
        });

        MarkerTarget Target(string name, Template marker) => new SceneObject(name, thing.Transform).Add<MapIndicator>().Object
            .Add<MarkerTarget>(target => (target.Marker, target.IsEnabled) = (marker, false));
    }
}
