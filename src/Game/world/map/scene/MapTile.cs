namespace Game;

/// <summary>A dungeon on the island map. It can be tapped, and it has markers and lines to the next dungeons.</summary>
public sealed partial class MapTile : Component
{
    /// <summary>Height of the lines above the tiles, in units.</summary>
    const float LineHeight = .3f;

    /// <summary>Gap between the end of a line and its tile, in units.</summary>
    const float LineGap = .55f;

    public DungeonData_SO dungeonData;
    public Template lineRenderer;
    public List<Transform> nextDungeonPositions = [];
    public Material lockedLineMaterial, unlockedLineMaterial;
    public MarkerTarget navigationMarkerNormal, navigationMarkerInvasion;
    public List<SceneObject> instantiatedLineRenderers = [];
    public bool isAnyMapTileSelected, isStarted;

    public DungeonData_SO DungeonData => dungeonData;

    public List<Transform> NextDungeonPositions => nextDungeonPositions;

    // Stays subscribed while the tile is inactive. When the map is shown, the tiles are activated one after the other, and the first ones
    // already ask for the positions of the others.
    protected override void Created() => Listen(true);

    protected override void Destroyed() => Listen(false);

    protected override void Enabled()
    {
        if (isStarted)
            InstantiateLineRenderer();
        SetMarkers();
    }

    /// <summary>
    /// Draws the lines to the next dungeons. This can't happen earlier, because all other tiles must have subscribed to the event that asks
    /// for their positions.
    /// </summary>
    protected override void Started()
    {
        isStarted = true;
        InstantiateLineRenderer();
    }

    protected override void Disabled()
    {
        navigationMarkerNormal.IsEnabled = navigationMarkerInvasion.IsEnabled = false;
        instantiatedLineRenderers.ForEach(static line => Destroy(line));
        instantiatedLineRenderers.Clear();
    }

    public void OnClick()
    {
        if (isAnyMapTileSelected || !dungeonData.isUnlocked)
            return;
        MapCameras.Whoosh();
        EventManager.OpenMapDungeonSelectUi(dungeonData);
        EventManager.ActivateMapIndicatorCamera(Transform, MapVirtualCameraType.Normal);
    }

    public void PanCamera(DungeonData_SO dungeonSO, bool closeUp, bool lerp)
    {
        if (dungeonSO != dungeonData)
            return;
        if (closeUp)
            EventManager.ActivateMapIndicatorCamera(Transform, MapVirtualCameraType.Normal);
        else
            EventManager.PanMapCameraToPosition(Transform.Position, lerp);
    }

    public void GivePosition(MapTile mapTile)
    {
        if (mapTile.dungeonData.nextDungeons.Contains(dungeonData))
            mapTile.nextDungeonPositions.Add(Transform);
    }

    public void InstantiateLineRenderer()
    {
        if (!dungeonData.isUnlocked || dungeonData.nextDungeons.Count == 0)
            return;
        nextDungeonPositions.Clear();
        EventManager.GetPositionsOfDungeonsOnMap(this);
        foreach (var next in nextDungeonPositions)
        {
            Vector3 from = Transform.Position + At(0, LineHeight, 0), to = next.Position + At(0, LineHeight, 0);
            var line = Instantiate<MapLine>(lineRenderer, Transform);
            line.Show(MoveTowards(from, to, LineGap), MoveTowards(to, from, LineGap),
                next.Object.Get<MapTile>()!.dungeonData.isUnlocked ? unlockedLineMaterial : lockedLineMaterial);
            instantiatedLineRenderers.Add(line.Object);
        }
    }

    public void MapDungeonSelectUiOpened(DungeonData_SO dungeon) => isAnyMapTileSelected = true;

    public void MapDungeonSelectUiClosed() => isAnyMapTileSelected = false;

    void SetMarkers()
    {
        if (!IsRunning)
            return;
        bool hasQuest = dungeonData.HasMainQuest(), isInvadable = EventManager.IsIslandInInvasionMode(dungeonData.islandIndex);
        navigationMarkerNormal.ShowsOffScreen = (dungeonData.isUnlocked || hasQuest) && !dungeonData.isCompleted;
        navigationMarkerNormal.IsEnabled = !isInvadable && (dungeonData.isBeforeDungeonUnlocked || dungeonData.isUnlocked || hasQuest);
        navigationMarkerInvasion.ShowsOffScreen = dungeonData.InvasionModeData.IsInvadedInCurrentTier;
        navigationMarkerInvasion.IsEnabled = isInvadable;
        Get<MapTileLook>()?.Show(dungeonData);
    }

    /// <summary>Updates the markers whichever dungeon the event names, because an invasion also takes neighbouring dungeons.</summary>
    void InvasionStarted(DungeonData_SO dungeon) => SetMarkers();

    void TierChanged(int tier) => SetMarkers();

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnOpenMapDungeonSelectUi, MapDungeonSelectUiOpened, listens);
        EventManager.Listen(ref EventManager.OnMapDungeonSelectUiClosed, MapDungeonSelectUiClosed, listens);
        EventManager.Listen(ref EventManager.OnGetPositionsOfDungeonsOnMap, GivePosition, listens);
        EventManager.Listen(ref EventManager.OnPanMapCameraToPositionFromDungeonSO, PanCamera, listens);
        EventManager.Listen(ref EventManager.OnInvasionStarted, InvasionStarted, listens);
        EventManager.Listen(ref EventManager.OnInvasionTierChanged, TierChanged, listens);
    }
}

/// <summary>Marks the objects of a tile that have a marker. No code looks for this component.</summary>
public sealed class MapIndicator : Component;
