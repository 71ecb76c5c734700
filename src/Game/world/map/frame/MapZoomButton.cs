namespace Game;

/// <summary>Flies from the map to the overview, or back.</summary>
public sealed class MapZoomButton : Component
{
    /// <summary>Game seconds that the camera needs.</summary>
    const float Flight = .6f;

    public bool zoomOut;

    /// <summary>The cameras: of the two flights, of the overview, of the map.</summary>
    public SceneObject mapToSmall, smallToMap, mapSmall, vcMap;
    public SceneObject mapSmallObj, mapObj;

    /// <summary>The close-up of an island.</summary>
    public SceneObject mapIslandIndicator;

    /// <summary>The flight from that close-up, for the button of the island's panel.</summary>
    public SceneObject? vcamMapIslandIndicatorToMap;
    public bool transitionRunning;
    public MapOverviewPanel mapOverviewPanel;
    public IslandInfoPanel islandInfoPanel;
    public SceneObject basePanel;
    public MapTopBanner baseBanner;

    /// <summary>Takes all taps during a flight: what they opened would be left behind on a map that is gone.</summary>
    public SceneObject blocker;
    public MapZoomButton other;

    /// <summary>Runs once, near the end of the next flight.</summary>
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
        // The flight hides some of these buttons, so it can't run on them.
        if (!transitionRunning && !other.transitionRunning)
            MyTools.Instance.StartRoutine(Transition());
    }

    public IEnumerator<Wait> Transition()
    {
        transitionRunning = true;
        blocker.SetActive(true);
        MainSceneAudioManager.Instance?.PlayCameraTransitionSound(0);
        // The scene may end meanwhile.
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
        // Before the banner: the island's panel moves the camera as it goes.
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
