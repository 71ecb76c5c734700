namespace Game;

/// <summary>
/// Shows and changes the height of the map's camera. Zooming out beyond the greatest height opens the overview, and zooming in there leads
/// back to the map.
/// </summary>
public sealed partial class MapZoomPanel : Component
{
    public MapCameraConstraints mapCameraConstraints;
    public Slider slider;
    public SceneObject overviewIndicator, handle;
    public MapZoomButton zoomOutButton, zoomInButton;

    /// <summary>How far the player has to zoom beyond the limit to switch between the map and the overview, in units.</summary>
    public float overscrollThreshold = 3;

    /// <summary>Real seconds without zooming after which a gesture counts as finished.</summary>
    public float gestureEndDelay = .3f;

    public MapUiViewState currentState;
    public bool zoomPanelDisabled;

    readonly FingerFilter _fingers = new();
    float overscroll;
    double lastZoomInputTime;
    bool waitForGestureEnd;

    /// <summary>Camera height between its limits: 0 is the lowest, 1 the highest.</summary>
    public float CamZoomNormalized =>
        (mapCameraConstraints.Transform.LocalPosition.Y - mapCameraConstraints.y_min) / (mapCameraConstraints.y_max - mapCameraConstraints.y_min);

    public static void ClickZoomButton(MapZoomButton zoomButton)
    {
        if (zoomButton.Get<Button>() is { IsRunning: true, CanBeUsed: true } button)
            button.Clicked.Raise();
    }

    public void OnMapUiViewStateChanged(MapUiViewState state)
    {
        (currentState, overscroll) = (state, 0);
        bool isOverview = state == MapUiViewState.Overview;
        overviewIndicator.SetActive(isOverview);
        handle.SetActive(!isOverview);
        slider.Interactable = !isOverview;
        (zoomInButton.Get<Button>()!.Interactable, zoomOutButton.Get<Button>()!.Interactable) = (isOverview, !isOverview);
    }

    /// <summary>Moves the camera to a height from 0 to 1. Called when the player moves the slider.</summary>
    public void ZoomTo(float height)
    {
        var camera = mapCameraConstraints;
        if (camera.CanZoom)
            camera.MoveUpOrDown((height - CamZoomNormalized) * (camera.y_max - camera.y_min) / MapCameras.Forward.Y);
    }

    public void OnDisableMapZoomPanel(bool disable)
    {
        zoomPanelDisabled = disable;
        foreach (var child in Transform.Children)
            child.Object.SetActive(!disable);
    }

    // Subscribes for the panel's whole life, because the panel must also handle these events while it is hidden.
    protected override void Created()
    {
        Listen(true);
        OnMapUiViewStateChanged(MapUiViewState.Normal);
    }

    protected override void Destroyed() => Listen(false);

    protected override void PhysicsStep() => slider.SetSilently(currentState == MapUiViewState.Overview ? 1 : CamZoomNormalized);

    protected override void Frame()
    {
        float input = MapCameraConstraints.GetZoomInput(_fingers);
        bool isFlying = zoomOutButton.TransitionRunning || zoomInButton.TransitionRunning;
        // The camera's flight counts as zooming, so that the gesture can't end before the new view has opened.
        if (input != 0 || isFlying)
            lastZoomInputTime = Clock.RealTime;
        else if (_fingers.Fingers.Count == 0 && Clock.RealTime - lastZoomInputTime >= gestureEndDelay)
            (overscroll, waitForGestureEnd) = (0, false);
        if (input == 0 || waitForGestureEnd || zoomPanelDisabled || isFlying)
            return;
        bool isOverview = currentState == MapUiViewState.Overview;
        bool isBeyond = isOverview ? input > 0 : input < 0 && mapCameraConstraints.CanZoom && CamZoomNormalized >= .99f;
        overscroll = isBeyond ? overscroll + MathF.Abs(input) : 0;
        if (overscroll < overscrollThreshold)
            return;
        (overscroll, waitForGestureEnd) = (0, true);
        ClickZoomButton(isOverview ? zoomInButton : zoomOutButton);
    }

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnMapUiViewStateChanged, OnMapUiViewStateChanged, listens);
        EventManager.Listen(ref EventManager.OnDisableMapZoomPanel, OnDisableMapZoomPanel, listens);
    }
}
