namespace Game;

/// <summary>
/// Builds the map's islands, tiles and cameras. The map and the overview share the same islands, so that the camera can fly from one to the
/// other without a cut.
/// </summary>
sealed class MapWorld
{
    /// <summary>
    /// How far the camera may move beyond the outermost dungeon or the expedition's island in the north, east and west, in units.
    /// </summary>
    const float Leeway = 2;

    /// <summary>
    /// How far the camera may move beyond the southernmost dungeon, in units. It needs more room there, because it moves back as it rises.
    /// </summary>
    const float LeewayToSouth = 7;

    const float OverviewDistance = 126, LineHeight = 4;

    static readonly Vector3 OverviewMiddle = At(4.8f, 0, -20.4f);

    static readonly Material Golden = MapLine.Dotted(Theme.Gold, .62f), Dashed = MapLine.Dotted(Theme.Cream, 1.15f);

    /// <summary>Root of the sea and the islands. Hidden until the map is opened.</summary>
    public readonly SceneObject Land = Root("Archipelago");

    /// <summary>Root of everything that only the map shows, such as the tiles. Hidden until the map is opened.</summary>
    public readonly SceneObject Map = Root("Map");

    /// <summary>Root of everything that only the overview shows. Hidden until the overview is opened.</summary>
    public readonly SceneObject Overview = Root("Overview Map");

    /// <summary>The place of each island, to which the camera moves.</summary>
    public readonly List<Transform> IslandPlaces = [];

    public readonly MapCameraConstraints Target;
    public readonly MapCameraRaycast Ray;

    /// <summary>The map's usual camera.</summary>
    public readonly VirtualCamera View;

    /// <summary>The overview's camera for all islands.</summary>
    public readonly VirtualCamera AllIslands;

    /// <summary>The overview's camera for the close-up of one island.</summary>
    public readonly VirtualCamera OneIsland;

    /// <summary>The camera for the flight from the map to the overview.</summary>
    public readonly VirtualCamera ToOverview;

    /// <summary>The camera for the flight from the overview to the map.</summary>
    public readonly VirtualCamera ToMap;

    /// <summary>The camera for the flight from the close-up of an island to the map.</summary>
    public readonly VirtualCamera FromIslandToMap;

    public MapWorld(Canvas mapCanvas, MenuCameraController cameras)
    {
        Target = BuildTarget();
        var target = Target.Transform;
        cameras.mapToGroupTransition.Get<VirtualCamera>()!.Follow = target;
        cameras.mapLand = Land;
        View = Target.view = MapCameras.View("Map View", target, MapCameras.Distance, priority: 10);
        View.Object.Add<CameraShaker>();
        var middle = new SceneObject("Overview Middle") { Transform = { Position = OverviewMiddle } }.Transform;
        AllIslands = InactiveView("Overview", middle, OverviewDistance, priority: 30);
        OneIsland = InactiveView("Island Close-Up", null, 58, priority: 35, height: .71f);
        ToMap = InactiveView("Overview To Map", target, MapCameras.Distance, priority: 40);
        ToOverview = InactiveView("Map To Overview", middle, OverviewDistance, priority: 41);
        // The overview looks down more steeply, so that the islands in the north appear about as large as those in the south.
        AllIslands.Transform.Rotation = ToOverview.Transform.Rotation = Euler(62, 180, 0);
        FromIslandToMap = InactiveView("Island To Map", null, MapCameras.Distance, priority: 42);

        BuildTiles(Land.Add<Archipelago>());
        for (int island = 0; island < Islands.All.Length; island++)
            BuildIsland(island);
        var controller = new SceneObject("Map Controller", Map.Transform).Add<MapController>(made =>
        {
            made.indicatorCamera = InactiveView("Dungeon Close-Up", null, 28, priority: 20, height: .67f);
            made.indicatorCameraOfflineEarnings = InactiveView("Expedition Close-Up", null, 31, priority: 20, height: .64f);
            (made.mapCameraTarget, made.offlineEarningsIsland) = (Target.Object, OfflineEarningsIsland_MapObj.Build(Map.Transform, mapCanvas));
            made.offlineEarningsIsland.Transform.SiblingIndex = 0;
        });
        Overview.Add<OverviewExpedition>(copy => copy.original = controller.offlineEarningsIsland);
        Overview.Add<MapSmall>(small =>
            (small.indicatorCamera, small.indicatorToMapCamera, small.smallMapCam, small.mapCameraTarget) =
                (OneIsland, FromIslandToMap, AllIslands, Target.Object));
        foreach (var root in (ReadOnlySpan<SceneObject>)[Land, Map, Overview])
            root.SetLayer(SceneLayers.Map);
        Ray = BuildRay(controller);
    }

    static SceneObject Root(string name)
    {
        var root = new SceneObject(name);
        root.SetActive(false);
        return root;
    }

    static VirtualCamera InactiveView(string name, Transform? follow, float distance, int priority, float height = .5f)
    {
        var camera = MapCameras.View(name, follow, distance, priority, height);
        camera.Object.SetActive(false);
        return camera;
    }

    MapCameraConstraints BuildTarget()
    {
        var thing = new SceneObject("Map Camera Target", Map.Transform);
        var places = Islands.Stops.Select(static stop => stop.landmark.Place).Append(new(Islands.Expedition.X, Islands.Expedition.Z)).ToList();
        Vector2 low = places.Aggregate(Vector2.Min), high = places.Aggregate(Vector2.Max);
        return thing.Add<MapCameraConstraints>(bounds =>
        {
            (bounds.x_min, bounds.x_max, bounds.z_min, bounds.z_max) = (low.X - Leeway, high.X + Leeway, low.Y - Leeway, high.Y + LeewayToSouth);
            (bounds.y_min, bounds.y_max) = (-7, 13);
            bounds.dragComponent = thing.Add<FingerDrag>(static drag => drag.GroundHeight = Islands.All[0].Land.Height);
        });
    }

    void BuildTiles(Archipelago archipelago)
    {
        foreach (var dungeon in GlobalVariables.Instance.allDungeons)
        {
            var (island, landmark) = Islands.Stops[dungeon.id];
            var ground = island.Stand(landmark.Place);
            var tile = MapTile.Build(Map.Transform, dungeon, ground - At(0, MapTile.Depth, 0), landmark.Size);
            MapTileLook.AddTo(tile.Object, archipelago, ground, landmark.Size);
        }
    }

    void BuildIsland(int index)
    {
        var art = Islands.All[index];
        var thing = new SceneObject($"Island {index}", Overview.Transform) { Transform = { Position = art.Middle } };
        IslandPlaces.Add(thing.Transform);
        var island = thing.Add<OverviewMapIsland>(made => (made.islandIndex, made.camLookAt) = (index, thing.Transform));
        var toSouthCoast = At(0, LineHeight, MathF.Min(art.Land.High.Y - art.Middle.Z + 1, 6.4f));
        island.marker = new SceneObject("Marker", thing.Transform).Add<MarkerTarget>(target =>
            (target.Marker, target.ShowsOffScreen, target.Offset) = (OverviewMapIslandIndicatorUi.Template, false, toSouthCoast));
        (island.normalLine, island.dashedLine) = (Line("Line", Golden), Line("Dashed Line", Dashed));
        thing.Add<FingerSelectable>().Selected.Bind(_ => island.OnClick());
        foreach (var disc in art.Land.Discs)
        {
            float withBeach = 2 * (disc.Radius + art.Land.Beach);
            new SceneObject("Touch", thing.Transform) { Transform = { Position = At(disc.X, art.Land.Height, disc.Z) } }
                .Add<BoxCollider>(land => land.Size = At(withBeach, 1, withBeach));
        }

        if (GlobalVariables.Instance.allDungeons.FindLast(dungeon => dungeon.islandIndex == index - 1) is not { } before)
            return;
        island.clouds = Clouds(thing.Transform).Object;
        var bank = Clouds(Map.Transform);
        bank.Object.Add<MapCloud>(cloud =>
        {
            (cloud.dungeonSoRequiredToUnlock, cloud.cloudId, cloud.clouds) = (before, index - 1, bank);
            (cloud.cameraTarget, cloud.cameraPanPoint) = (Target.Object, thing);
        });

        // Puts the clouds' object at the world's origin, because the local positions of its clouds are meant as world positions.
        CloudBank Clouds(Transform parent) =>
            new SceneObject($"Clouds {index}", parent) { Transform = { Position = Vector3.Zero } }.Add<CloudBank>(made => made.island = art);

        // Builds a line from this island's marker to the next island. The last island's lines stay empty.
        SceneObject Line(string name, Material material)
        {
            var line = MapLine.Build(new(name, thing.Transform), .5f);
            if (index + 1 < Islands.All.Length)
                line.Show(art.Middle + island.marker.Offset, Islands.All[index + 1].Middle + island.marker.Offset, material);
            return line.Object;
        }
    }

    /// <summary>
    /// Builds the ray that finds the island in view, and a flat collider for each island and the sea around it. The expedition's island
    /// shares the collider of the first island.
    /// </summary>
    MapCameraRaycast BuildRay(MapController controller)
    {
        const float Waters = 2.2f;
        Layers.Name(SceneLayers.MapIslands, MapCameraRaycast.LayerName);
        for (int index = 0; index < Islands.All.Length; index++)
        {
            Vector2 low = Islands.All[index].Land.Low - new Vector2(Waters), high = Islands.All[index].Land.High + new Vector2(Waters);
            if (index == 0)
                high.X = Islands.Expedition.X + Waters;
            var waters = new SceneObject($"Waters {index}", Map.Transform) { Layer = SceneLayers.MapIslands };
            waters.Add<BoxCollider>(box =>
                (box.Centre, box.Size) = (At(low.X + high.X, 0, low.Y + high.Y) / 2, At(high.X - low.X, 1, high.Y - low.Y)));
            waters.Add<MapIslandIndex>().islandIndex = index;
        }
        return new SceneObject("Map Ray", Map.Transform) { Transform = { Rotation = MapCameras.Turn } }
            .Add<MapCameraRaycast>(ray => ray.controller = controller);
    }
}
