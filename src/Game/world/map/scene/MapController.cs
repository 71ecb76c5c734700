namespace Game;

/// <summary>Moves the map's camera to a place, or close to a dungeon or the expedition.</summary>
public sealed class MapController : Component
{
    public VirtualCamera indicatorCamera, indicatorCameraOfflineEarnings;
    public SceneObject mapCameraTarget;
    public OfflineEarningsIsland_MapObj offlineEarningsIsland;

    Tween? cameraPanTween;

    /// <summary>The point that the camera follows. The camera itself may still be on its way there.</summary>
    public Vector3 Focus => (CloseUp?.Follow.OrNull() ?? mapCameraTarget.Transform).Position;

    VirtualCamera? CloseUp => indicatorCamera.Object.ActiveSelf ? indicatorCamera
        : indicatorCameraOfflineEarnings.Object.ActiveSelf ? indicatorCameraOfflineEarnings : null;

    protected override void Enabled()
    {
        Listen(true);
        offlineEarningsIsland.Init();
    }

    protected override void Disabled() => Listen(false);

    public void SetMapCameraPosition(Vector3 position, bool lerp)
    {
        cameraPanTween?.Kill();
        if (lerp)
            cameraPanTween = Tweens.Move(mapCameraTarget.Transform, position, .6f).With(Ease.OutQuad);
        else
            mapCameraTarget.Transform.Position = position;
    }

    public void EnableIndicatorCamera(Transform target, MapVirtualCameraType mapVirtualCameraType)
    {
        DisableIndicatorCamera(Vector3.Zero);
        if (mapVirtualCameraType != MapVirtualCameraType.IslandOverview)
            (mapVirtualCameraType == MapVirtualCameraType.Normal ? indicatorCamera : indicatorCameraOfflineEarnings).CloseIn(target);
    }

    /// <param name="specificDisableLocation">
    /// Where the camera goes after a dungeon's close-up, as a local position. With zero, it stays over the dungeon.
    /// </param>
    public void DisableIndicatorCamera(Vector3 specificDisableLocation)
    {
        if (CloseUp is not { } camera)
            return;
        cameraPanTween?.Kill();
        camera.Leave(mapCameraTarget.Transform, camera == indicatorCamera ? specificDisableLocation : Islands.Expedition);
    }

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnActivateMapIndicatorCamera, EnableIndicatorCamera, listens);
        EventManager.Listen(ref EventManager.OnDeactivateMapIndicatorCamera, DisableIndicatorCamera, listens);
        EventManager.Listen(ref EventManager.OnPanMapCameraToPosition, SetMapCameraPosition, listens);
    }
}

/// <summary>Switches between the cameras of the overview: one for all islands, and one for a close-up of a single island.</summary>
public sealed class MapSmall : Component
{
    public VirtualCamera indicatorCamera, indicatorToMapCamera, smallMapCam;
    public SceneObject mapCameraTarget;

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    public void EnableIndicatorCamera(Transform target, MapVirtualCameraType mapVirtualCameraType)
    {
        DisableIndicatorCamera(Vector3.Zero);
        if (mapVirtualCameraType != MapVirtualCameraType.IslandOverview)
            return;
        indicatorToMapCamera.Follow = indicatorToMapCamera.LookAt = target;
        indicatorCamera.CloseIn(target);
        smallMapCam.Object.SetActive(false);
    }

    public void DisableIndicatorCamera(Vector3 specificDisableLocation)
    {
        if (!indicatorCamera.Object.ActiveSelf)
            return;
        smallMapCam.Object.SetActive(true);
        indicatorCamera.Leave(mapCameraTarget.Transform, specificDisableLocation);
    }

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnActivateMapIndicatorCamera, EnableIndicatorCamera, listens);
        EventManager.Listen(ref EventManager.OnDeactivateMapIndicatorCamera, DisableIndicatorCamera, listens);
    }
}
