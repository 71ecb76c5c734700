namespace Game;

/// <summary>
/// Holds the markers of the map and sets up each new one. Remembers the selected dungeon for markers that are created later.
/// </summary>
[Needs(typeof(MarkerLayer), typeof(WindowWide))]
public sealed class MapMarkers : Component
{
    /// <summary>The dungeon whose card is open, or null. While a card is open, the markers of all other dungeons are hidden.</summary>
    public DungeonData_SO? selected;

    /// <summary>Builds the layer for the markers. The upper edge of the screen with the top bar is left out.</summary>
    public static MapMarkers Build(Ui ui) =>
        ui.Part<MapMarkers>("Markers", static markers => markers.Get<MarkerLayer>()!.Spacing = 32).Fill(new(0, 0, 96, 0));

    /// <summary>
    /// Keeps the icons at the edge of the screen away from the zoom buttons, from the card at the bottom and from the event's card, which
    /// appears with the first invasions.
    /// </summary>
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

    /// <summary>Updates all markers, because an invasion also takes neighbouring dungeons, but the event names only one.</summary>
    void InvasionStarted(DungeonData_SO dungeon) => Refresh();

    void TierChanged(int tier) => Refresh();

    /// <summary>Updates the visible markers. Hidden ones are updated when they are shown again.</summary>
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
