/*
 * Builds the map's screen and connects its panels with the islands of MapWorld. The order matters,
 * because later panels take objects from earlier ones: the overview needs the zoom buttons and the
 * back button, the island panel needs the overview, and the hero selection needs the banner. The
 * zoom buttons are connected last, when every object they switch or cover exists. Afterwards
 * MapPanel.Init shows the screen and chooses where the camera goes.
 */
namespace Game;

partial class MapPanel
{
    /// <summary>Distance of the banner from the top of the screen, in canvas units. The banner is just below the top bar.</summary>
    const float HeaderTop = TopPanel.Height + 3;

    /// <summary>Builds the map's screen, the panels that open over it, and the islands behind it.</summary>
    public static MapPanel Build(Ui ui, MenuCameraController cameras) => ui.Screen<MapPanel>("Map Panel", map =>
    {
        var world = new MapWorld(map.Get<Canvas>()!, cameras);
        (map.mapObj, map.land) = (world.Map, world.Land);
        var markers = MapMarkers.Build(ui);
        ui.Layer(Shade, "Shade").Top(120);

        // Assigned only after the base panel is built. The card's click handler captures the
        // variable, not its value, so it finds the finished panel when the player clicks.
        MapZoomPanel zoom = null!;
        var basePanel = ui.Part<MapBasePanel>("Base Panel", panel =>
        {
            ui.AtWindowEdges(() =>
            {
                // This is the place for a narrow window, 80 units below the banner's top. It must
                // match the initial state of MapBasePanel, whose Frame moves the card up by the
                // same 80 once there is room beside the banner.
                var card = CommunityMissionPanelSmall.Build(ui)
                    .At(Theme.Margin, HeaderTop + MapBasePanel.BelowBanner, CommunityMissionPanelSmall.Width, CommunityMissionPanelSmall.Height);
                // A click opens the overview, which explains the event and marks its islands.
                Ui.Pressable(card, () => MapZoomPanel.ClickZoomButton(zoom.zoomOutButton));
                panel.communityMissionSmallPanel = card.Hidden();
            });
            map.BuildContinue(ui);
        }).Fill();
        map.mapTopBanner = MapTopBanner.Build(ui, world.Ray).At(58, HeaderTop, 332, 54);
        var back = ui.SignButton(Signs.Back, cameras.CloseMap).At(Theme.Margin, HeaderTop + 6, 40, 40).Named("Leave Map");
        back.Get<ButtonOnClickSfx>()!.sfxId = ButtonOnClickSfx.Back;

        ui.AtWindowEdges(() => zoom = MapZoomPanel.Build(ui, world.Target));
        map.overviewPanel = MapOverviewPanel.Build(ui, map, zoom.zoomInButton, back.Object);
        map.BuildIslandPanel(ui, world, back.Object);
        var heroSelect = MapHeroSelectPanel.Build(ui, world.Map, cameras, map.mapTopBanner.Object, [basePanel.Object, back.Object, markers.Object]);
        map.chapterInfoPanel = ChapterInfoPanel.Build(ui, heroSelect);
        map.overviewPanel.BuildTierPicker(ui);

        // An invisible picture that reaches 2000 units past each edge. While it is shown, it
        // catches taps meant for the controls under it. It starts hidden and is handed to the
        // three zoom buttons below.
        var flight = ui.Picture(null, colour: Colour.Clear).Fill(new(-2000)).Named("Flight");
        flight.CatchesPointer = true;
        var goTo = map.islandInfoPanel.goToButton;
        // The island panel's button is a third way to zoom in the map, so it gets the same
        // connections as the two regular ones.
        var fromIsland = MapZoomButton.On(goTo, zoomOut: false);
        (fromIsland.other, fromIsland.vcamMapIslandIndicatorToMap) = (zoom.zoomOutButton, world.FromIslandToMap.Object);
        foreach (var button in (ReadOnlySpan<MapZoomButton>)[zoom.zoomOutButton, zoom.zoomInButton, fromIsland])
            button.Connect(world, map, basePanel.Object, flight.Hidden());
    }, hidden: true);

    /// <summary>Dark gradient behind the top bar, which keeps it readable over snow and clouds.</summary>
    static readonly Piece Shade = new("Shade", new Field(new(-2000, -2000, 0, 0), 0, Colour.Hex(0x0c1a44, .7f), Colour.Hex(0x0c1a44, 0)));

    /// <summary>
    /// Called while the base panel is being built, so the card becomes part of it and is hidden
    /// along with it.
    /// </summary>
    void BuildContinue(Ui ui)
    {
        (stageBgNormal, stageBgMainQuest, stageBgOfflineEarnings) = (StageBands.Normal, StageBands.MainQuest, StageBands.Expedition);
        continuePanel = Stages.Card(ui, "Continue Card", OnClickContinue, out stageBg, out chapterText, out biomeText);
        // Must follow Stages.Card, which sets chapterText.
        chapterTextTMP = chapterText.tmpUi!;
    }

    /// <summary>
    /// Reads overviewPanel, so that must be built first. The map's back button also serves as the
    /// island panel's close button.
    /// </summary>
    void BuildIslandPanel(Ui ui, MapWorld world, SceneObject back)
    {
        islandInfoPanel = IslandInfoPanel.Build(ui);
        (islandInfoPanel.overviewPanel, islandInfoPanel.map, islandInfoPanel.closeButton) = (overviewPanel.Object, world.Map, back);
        islandInfoPanel.islandPositions = world.IslandPlaces;
    }
}
