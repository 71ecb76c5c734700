namespace Game;

/// <summary>Holds the markers of the map. It fills each new one, and remembers the selected dungeon for those that come into view later.</summary>
[Needs(typeof(MarkerLayer), typeof(WindowWide))]
public sealed class MapMarkers : Component
{
    /// <summary>While its card is open, all other dungeons go without a marker.</summary>
    public DungeonData_SO? selected;

    /// <summary>The top bar and the banner lie above it.</summary>
    public static MapMarkers Build(Ui ui) =>
        ui.Part<MapMarkers>("Markers", static markers => markers.Get<MarkerLayer>()!.Spacing = 32).Fill(new(0, 0, 96, 0));

    /// <summary>Arrows keep clear of the zoom panel, the continue card, and the event's panel, which comes with the invasions.</summary>
    protected override void Frame() => Get<MarkerLayer>()!.Margin =
        new(30, 70, EventManager.IsIslandInInvasionMode(0) && !MapBasePanel.HasRoomBesideBanner ? 122 : 58, 108);

    protected override void Created() => Listen(true);

    protected override void Destroyed() => Listen(false);

    static void Fill(Marker marker)
    {
        if (marker.Target.GetInParents<MapTile>() is { } tile)
            marker.Get<DungeonMarker>()!.Init(tile.dungeonData);
        else if (marker.Target.GetInParents<OverviewMapIsland>() is { } island)
            marker.Get<OverviewMapIslandIndicatorUi>()!.Init(island);
    }

    void Opened(DungeonData_SO? dungeon)
    {
        selected = dungeon;
        Refresh();
    }

    void Closed() => Opened(null);

    /// <summary>An invasion also takes neighbours, without a word of them.</summary>
    void InvasionStarted(DungeonData_SO dungeon) => Refresh();

    void TierChanged(int tier) => Refresh();

    /// <summary>Those that are hidden do it when they are shown.</summary>
    void Refresh() => GetAllInChildren<DungeonMarker>().ForEach(static marker => marker.Refresh());

    void Listen(bool listens)
    {
        if (listens)
            MarkerLayer.MarkerCreated += Fill;
        else
            MarkerLayer.MarkerCreated -= Fill;
        EventManager.Listen(ref EventManager.OnOpenMapDungeonSelectUi, Opened, listens);
        EventManager.Listen(ref EventManager.OnMapDungeonSelectUiClosed, Closed, listens);
        EventManager.Listen(ref EventManager.OnInvasionStarted, InvasionStarted, listens);
        EventManager.Listen(ref EventManager.OnInvasionTierChanged, TierChanged, listens);
    }
}
