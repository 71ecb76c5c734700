namespace Game;

/// <summary>A button that moves the camera from the map to the overview, or back.</summary>
public sealed class MapZoomButton : Component
{
    /// <summary>Duration of the camera's flight, in seconds of game time.</summary>
    const float Flight = .6f;

    public bool zoomOut;

    /// <summary>Virtual camera for the flight from the map to the overview.</summary>
    public SceneObject mapToSmall;

    /// <summary>Virtual camera for the flight from the overview to the map.</summary>
    public SceneObject smallToMap;

    /// <summary>Virtual camera for the overview of all islands.</summary>
    public SceneObject mapSmall;

    /// <summary>Virtual camera for the map.</summary>
    public SceneObject vcMap;
    public SceneObject mapSmallObj, mapObj;

    /// <summary>Virtual camera for the close-up of an island.</summary>
    public SceneObject mapIslandIndicator;

    /// <summary>
    /// Virtual camera for the flight from the close-up of an island to the map. Only set for the button on the island's panel.
    /// </summary>
    public SceneObject? vcamMapIslandIndicatorToMap;
    public bool transitionRunning;
    public MapOverviewPanel mapOverviewPanel;
    public IslandInfoPanel islandInfoPanel;
    public SceneObject basePanel;
    public MapTopBanner baseBanner;

    /// <summary>Catches all taps during a flight. Otherwise a tap could open something on a view that is about to disappear.</summary>
    public SceneObject blocker;
    public MapZoomButton other;

    /// <summary>Currently unused. Called near the end of the camera's next flight between map and overview.</summary>
    public Action? transitionCompletedAction;

    public bool TransitionRunning => transitionRunning;

    internal static MapZoomButton On(Button button, bool zoomOut)
    {
        var zoom = button.Object.Add<MapZoomButton>(made => made.zoomOut = zoomOut);
        button.Clicked.Bind(zoom.OnClick);
        return zoom;
    }

    internal void Connect(MapWorld world, MapPanel map, SceneObject basePanel, SceneObject blocker)
    {
        (mapToSmall, smallToMap, mapSmall, vcMap) = (world.ToOverview.Object, world.ToMap.Object, world.AllIslands.Object, world.View.Object);
        (mapSmallObj, mapObj, mapIslandIndicator) = (world.Overview, world.Map, world.OneIsland.Object);
        (mapOverviewPanel, islandInfoPanel, baseBanner) = (map.overviewPanel, map.islandInfoPanel, map.mapTopBanner);
        (this.basePanel, this.blocker) = (basePanel, blocker);
    }

    public void OnClick()
    {
        // Runs the routine on another object, because it would stop when the flight hides this button.
        if (!transitionRunning && !other.transitionRunning)
            MyTools.Instance.StartRoutine(Transition());
    }

    public IEnumerator<Wait> Transition()
    {
        transitionRunning = true;
        blocker.SetActive(true);
        MainSceneAudioManager.Instance?.PlayCameraTransitionSound(0);
        // Stops when the scene has ended and this button is destroyed.
        for (var steps = zoomOut ? ToOverview() : ToMap(); !IsDestroyed && steps.MoveNext();)
            yield return steps.Current;
        (transitionRunning, transitionCompletedAction) = (false, null);
        blocker.SetActive(false);
    }

    protected override void Enabled() => transitionCompletedAction = null;

    protected override void Disabled() => transitionRunning = false;

    IEnumerator<Wait> ToOverview()
    {
        mapToSmall.SetActive(true);
        yield return Wait.Seconds(Flight);
        mapSmallObj.SetActive(true);
        transitionCompletedAction?.Invoke();
        yield return Wait.EndOfFrame;
        mapSmall.SetActive(true);
        Hide(basePanel, baseBanner.Object, mapToSmall, vcMap, mapObj);
        mapOverviewPanel.Init();
        EventManager.MapUiViewStateChanged(MapUiViewState.Overview);
    }

    IEnumerator<Wait> ToMap()
    {
        (vcamMapIslandIndicatorToMap ?? smallToMap).SetActive(true);
        mapIslandIndicator.SetActive(false);
        mapObj.SetActive(true);
        yield return Wait.Seconds(Flight);
        yield return Wait.EndOfFrame;
        Hide(mapSmallObj, smallToMap, mapSmall, vcamMapIslandIndicatorToMap);
        vcMap.SetActive(true);
        basePanel.SetActive(true);
        // This must happen before the banner is updated, because the island's panel moves the camera when it closes.
        Hide(mapOverviewPanel.Object, islandInfoPanel.Object);
        baseBanner.ShowIslandUnderCamera();
        EventManager.MapUiViewStateChanged(MapUiViewState.Normal);
        yield return Wait.EndOfFrame;
        transitionCompletedAction?.Invoke();
    }

    static void Hide(params ReadOnlySpan<SceneObject?> things)
    {
        foreach (var thing in things)
            thing?.SetActive(false);
    }
}
